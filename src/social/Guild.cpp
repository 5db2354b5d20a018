/*
 * Turns a reply of the server into a Guild and notes when it has gone out of date. ParseGuild
 * creates the object, lets Read fill it, announces it and then decides whether it is the player's
 * own. From then on the player's guild hears the chat, and HandleEvent marks it once members or
 * ranks have changed; nothing here resets that mark, as a new reply builds a new object.
 */
#include "social/Guild.h"

#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/GuildEvents.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>

namespace
{
std::string OptionalText(const Value& p_dictionary, std::string_view p_key)
{
    // Only a value that is none becomes empty text; any other is read like a required field.
    return p_dictionary[p_key].IsNone() ? std::string() : Reading::Text(p_dictionary, p_key);
}
} // namespace

std::shared_ptr<Guild> Guild::ParseGuild(const Value& p_dictionary, bool p_userGuild)
{
    auto guild = std::make_shared<Guild>();
    try
    {
        guild->Read(p_dictionary);
    }
    catch (const ReadError&)
    {
        // A guild that was read only in part is dropped before any event is published.
        return nullptr;
    }
    NotificationSystem::Publish(GuildUpdateEvent{guild});

    const std::shared_ptr<Guild>& own = Session::UserCurrent()->Guild();
    // The player's guild is also recognised by its id, when the caller passed false.
    guild->_isUserGuild = p_userGuild || (own && own->_id == guild->_id);
    if (guild->_isUserGuild)
        NotificationSystem::Subscribe(guild.get());
    return guild;
}

void Guild::Read(const Value& p_dictionary)
{
    _id = Reading::Text(p_dictionary, "id");
    _name = Reading::Text(p_dictionary, "name");
    _banner = Reading::Integer(p_dictionary, "banner");
    _symbol = Reading::Integer(p_dictionary, "symbol");
    _position = Reading::Integer(p_dictionary, "position", 0);
    _trophies = Reading::Integer(p_dictionary, "trophies", 0);
    _message = OptionalText(p_dictionary, "message");
    _chatChannelURL = OptionalText(p_dictionary, "chat_channel_url");
    _size = Reading::Integer(p_dictionary, "size", 0);
    _filterLeagueNameKey = OptionalText(p_dictionary, "filter_league_name_key");
    // An invalid member is skipped without rejecting the guild, so Members() can be shorter than
    // Size().
    for (const Value& entry : p_dictionary["members"].Items())
        if (auto member = Member::ParseMember(entry))
            _members.push_back(std::move(member));
    // Members with equal trophies keep the order of the reply: 30, 50, 30 becomes 50, 30, 30 with
    // the first 30 still ahead.
    std::ranges::stable_sort(_members, std::greater(), &Member::Trophies);
}

std::string Guild::GetPermissionRankLocalized(GuildPermissionRank p_rank)
{
    // Knight, for example, gives the key "faction.rank.knight".
    const std::string name = boost::algorithm::to_lower_copy(std::string(boost::describe::enum_to_string(p_rank, "")));
    return Quorvel::LanguageManager::GetStringForKey("faction.rank." + name);
}

std::string Guild::GetPermissionRankLocalized(const std::string& p_rankString)
{
    return GetPermissionRankLocalized(Quorvel::Utils::GetEnumValueFromDescription<GuildPermissionRank>(p_rankString));
}

void Guild::HandleEvent(const ChatMessageEvent& p_event)
{
    // Relies on the notices being consecutive, join = 1 to kick = 5. Shared replays (6),
    // challenges (7) and unknown messages (0) leave the mark alone.
    if (_isUserGuild && p_event.m_type >= ChatMessageType::join && p_event.m_type <= ChatMessageType::kick)
        _needMemberUpdate = true;
}
