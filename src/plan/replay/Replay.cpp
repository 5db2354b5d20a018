/*
 * Turns the server's summary of an attack into a replay, and back into text for the chat. The
 * summary is checked for its mandatory keys first; optional ones fall back to defaults. Watch
 * either starts the tutorial's stage or announces the replay and requests its details. The
 * original summary is kept beside the parsed fields, because JSONShared writes that and not the
 * fields.
 */
#include "plan/replay/Replay.h"

#include "battle/flow/CommandData.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "plan/Zerkavon.h"
#include "plan/replay/ReplayEvents.h"
#include "plan/replay/ReplayRequester.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/Session.h"
#include "world/Map.h"
#include "world/PVEStage.h"
#include "world/PVEStageData.h"

#include <algorithm>

namespace
{
constexpr const char* kMandatoryKeys[] = {"id",          "map_name_key", "created_at",       "passive_user_is_victorious",
                                          "active_user", "url",          "passive_user_loot"};
}

bool Replay::DictionaryIsValid(const Value& p_dictionary)
{
    return std::ranges::all_of(kMandatoryKeys, [&](const char* p_key) { return p_dictionary.Has(p_key); });
}

Replay::Replay(const Value& p_dictionary) : Replay()
{
    // The delegated constructor has already set the defaults, so leaving here gives an empty
    // replay with a null map.
    if (!DictionaryIsValid(p_dictionary))
        return;
    // A copy of its own, because JSONShared changes the summary later and the caller's value must
    // stay as it is.
    _dictionary = p_dictionary.Copy();
    const auto text = [&](const char* p_key) { return p_dictionary[p_key].ToText(); };
    const auto integer = [&](const char* p_key) { return Reading::TryInteger(p_dictionary, p_key).value_or(0); };
    m_id = text("id");
    m_date = integer("created_at");
    m_index = integer("battle_plan_index");
    m_fileUrl = text("url");
    m_passiveUserLoot = Price(p_dictionary["passive_user_loot"]);
    m_userActiveName = text("active_user");
    m_userPassiveName = text("passive_user");
    m_userPassiveWin = Reading::Truth(p_dictionary, "passive_user_is_victorious");
    m_unharvestedMoney = Price(p_dictionary["passive_user_auto_harvest"]);
    m_leaguePoint = integer("passive_user_league_points");
    constexpr int kUsualTrophies = 10; // for entries without trophies
    // A lost defence without the key counts as -10, a won one as 10. An entry that has the key
    // keeps its number, even 0.
    m_trophies = Reading::TryInteger(p_dictionary, "passive_user_trophies").value_or(m_userPassiveWin ? kUsualTrophies : -kUsualTrophies);
    m_shared = Reading::Truth(p_dictionary, "shared");

    const std::string type = text("game_type");
    // Every type but the conquest counts as a raid, so "raid:practice" gives RaidPVP with
    // m_challenge set.
    m_battleType = type == "conquest:pvp" ? BattleType::ConquestPVP : BattleType::RaidPVP;
    m_challenge = type == "raid:practice";

    m_map = Session::FindMap(text("map_name_key"));
}

Replay::Replay(const std::string& p_id, int p_date, const std::string& p_userActiveName, const std::string& p_mapId, bool p_userPassiveWin)
    : Replay()
{
    m_id = p_id;
    m_date = p_date;
    m_userActiveName = p_userActiveName;
    m_map = Session::FindMap(p_mapId);
    m_userPassiveWin = p_userPassiveWin;
}

void Replay::Watch(DefenseLogOrigin p_origin)
{
    if (m_fakeReplay)
    {
        Session::SetBattleCurrent(std::make_shared<PVEStage>(-1, m_fakeReplay->m_name, nullptr, Price()));
        m_fakeReplay->Load(m_fakeReplay->m_PVEPassive ? TeamPlayer::Active : TeamPlayer::Passive);
        return Session::StartPVEPassive();
    }
    ScreenView::Log("Replay", {{GAKey::DimWinLose, m_userPassiveWin ? GAKey::Win : GAKey::Lose}});
    // The event and the request both get shared ownership, so the replay must itself be held by a
    // shared_ptr.
    const auto self = Share(*this);
    NotificationSystem::Publish(WatchReplayEvent{self, p_origin});
    ReplayRequester::RequestReplayDetails(self);
}

std::string Replay::Number() const
{
    const auto& options = Session::UserCurrent()->OptionsUnlocked();
    const auto isUnlocked = [&](const char* p_option) { return std::ranges::find(options, p_option) != options.end(); };
    // The range check also protects the lookup in kNumbers below, which has three entries. One
    // unlocked option is enough, but the map must have at least two plans too: index 1 then gives
    // the second sign.
    if (!m_map || m_index < 0 || m_index > 2 || (!isUnlocked("multi_plan_2") && !isUnlocked("multi_plan_3")) ||
        User::GetZerkavon(m_map->m_nameKey)->m_plans.size() < 2)
        return "";
    constexpr const char* kNumbers[] = {"➊", "➋", "➌"};
    return kNumbers[m_index];
}

std::string Replay::JSONShared()
{
    if (!_dictionary.IsDictionary())
        return "";
    // The text is written between the two changes of the flag: the chat gets true, and the summary
    // kept here ends with false.
    _dictionary.Set("shared", true);
    _dictionary.Set("passive_user", Session::UserCurrent()->NickName());
    std::string text = WriteJson(_dictionary);
    _dictionary.Set("shared", false);
    return text;
}
