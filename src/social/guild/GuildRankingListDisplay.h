#pragma once
// The best guilds. The player's own is added at the end when it isn't among them.
#include "social/guild/GuildListDisplay.h"

class GuildRankingListDisplay : public GuildListDisplay
{
public:
    Ref<SceneObject> m_loadingContainer;

    void Start() override { GetGuildRanking(); }

    void GetGuildRanking();
    /// Bound to a button: explains the ranking.
    void ShowInfo();

private:
    void ShowRanking(const Value& p_reply);

    Guilds _guilds;

    BOOST_DESCRIBE_CLASS(GuildRankingListDisplay, (GuildListDisplay), (m_loadingContainer, ShowInfo), (), ())
};
