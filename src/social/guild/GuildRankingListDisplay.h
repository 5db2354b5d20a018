#pragma once
// The best guilds. The player's own stands at the end when it is none of them.
#include "social/guild/GuildListDisplay.h"

class GuildRankingListDisplay : public GuildListDisplay
{
public:
    Ref<SceneObject> m_loadingContainer;

    void Start() override { GetGuildRanking(); }

    void GetGuildRanking();
    /// Bound to a button: what the ranking is about.
    void ShowInfo();

private:
    void ShowRanking(const Value& p_reply);

    Guilds _guilds;

    BOOST_DESCRIBE_CLASS(GuildRankingListDisplay, (GuildListDisplay), (m_loadingContainer, ShowInfo), (), ())
};
