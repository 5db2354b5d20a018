/*
 * Fills a guild's texts and banner, and fills them again when an event brings newer data for the
 * same guild. UpdateWithGuild does the work, whether Start, an event or another class calls it. It
 * keeps the guild in _guild, which later events are checked against.
 */
#include "social/guild/GuildDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/Guild.h"
#include "social/guild/GuildBannerDisplay.h"
#include "social/guild/GuildUnlock.h"

using OptionalParts::Write;

void GuildDisplay::Start()
{
    if (m_userGuild)
        UpdateWithGuild(Session::UserCurrent()->Guild());
    NotificationSystem::Subscribe(this);
}

void GuildDisplay::HandleEvent(const GuildUpdateEvent& p_event)
{
    // IDs are compared, not pointers, since the event may carry another Guild object for the same
    // guild.
    if (_guild && _guild->ID() == p_event.m_guild->ID())
        UpdateWithGuild(p_event.m_guild);
}

void GuildDisplay::UpdateWithGuild(const std::shared_ptr<Guild>& p_guild)
{
    // Stored even when null, so that updates for the guild shown before are then ignored.
    _guild = p_guild;
    OptionalParts::Show(m_hideIfNull, p_guild != nullptr);
    if (!p_guild)
        return;
    // Reached only with a guild: a null one leaves the flag as it was.
    m_userGuild = false;
    const std::string position = std::to_string(p_guild->Position());
    Write(m_name, p_guild->Name());
    Write(m_message, p_guild->Message());
    Write(m_trophies, Quorvel::Utils::GroupNumberSeparated(p_guild->Trophies()));
    Write(m_position, m_isTitleDisplay ? "#" + position : position + ".");
    Write(m_memberCount, std::to_string(p_guild->Size()) + "/" + std::to_string(ContentRevisionSystem::m_guildData.GuildMaxSize()));
    if (m_bannerDisplay)
        m_bannerDisplay->ShowBanner(*p_guild);
    ShowEntryCondition();
}

void GuildDisplay::ShowEntryCondition() const
{
    Write(m_entryCondition, Quorvel::LanguageManager::GetStringForKey("faction.entryCondition"));
    Write(m_entryConditionLeague, GuildUnlock::ConditionText(_guild->FilterLeagueNameKey()));
}
