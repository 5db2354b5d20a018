#pragma once
// What a guild shows of itself: in the player's bar, on a guild's page, in the rows of lists. Follows newer replies about its
// guild by itself.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/GuildEvents.h"

class GuildBannerDisplay;
class Text;

class GuildDisplay : public Component,
                     public Hears<GuildDisplay, GuildUpdateEvent>
{
public:
    bool m_userGuild = false;      ///< shows the player's own from the start, unless it was given another one by then
    bool m_isTitleDisplay = false; ///< writes the place as "#7", not as "7."
    Ref<SceneObject> m_hideIfNull; ///< hidden without a guild
    // All may be absent.
    Ref<Text> m_name, m_message, m_trophies, m_position, m_memberCount, m_entryCondition, m_entryConditionLeague;
    Ref<GuildBannerDisplay> m_bannerDisplay;

    void Start() override;
    void HandleEvent(const GuildUpdateEvent& p_event);

    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild);

private:
    void ShowEntryCondition() const;

    std::shared_ptr<Guild> _guild;

    BOOST_DESCRIBE_CLASS(GuildDisplay, (Component),
                         (m_userGuild, m_isTitleDisplay, m_hideIfNull, m_name, m_message, m_trophies, m_position, m_memberCount,
                          m_entryCondition, m_entryConditionLeague, m_bannerDisplay),
                         (), ())
};
