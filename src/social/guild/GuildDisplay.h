#pragma once
// The texts and the banner of a guild. Follows newer replies about the guild.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/GuildEvents.h"

class GuildBannerDisplay;
class Text;

class GuildDisplay : public Component,
                     public Hears<GuildDisplay, GuildUpdateEvent>
{
public:
    bool m_userGuild = false;      ///< shows the player's guild, unless UpdateWithGuild was called first
    bool m_isTitleDisplay = false; ///< shows the position as "#7" instead of "7."
    Ref<SceneObject> m_hideIfNull; ///< hidden when there is no guild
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
