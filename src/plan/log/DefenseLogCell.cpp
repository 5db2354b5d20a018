/*
 * Fills a row from a replay as the defender sees it, so a win of the passive user is a win of the
 * player. UpdateWith stores the replay and its origin, then writes the texts, the signs of the
 * outcome and the gains; the helpers it calls rely on the replay being there. A later tap uses the
 * same stored replay, either for the menu or to play it.
 */
#include "plan/log/DefenseLogCell.h"

#include "base/view/TimerDisplay.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "plan/OpenPlan.h"
#include "plan/replay/Replay.h"
#include "session/Session.h"
#include "world/Map.h"
#include "world/map/OpenWorldmap.h"

#include <boost/algorithm/string/replace.hpp>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
/// Writes the points, in another colour when they are lost.
void ShowPoints(const Ref<Text>& p_label, int p_points)
{
    Write(p_label, Quorvel::Utils::GroupNumberSeparated(p_points));
    // Zero and gains leave the label's colour alone.
    if (p_label && p_points < 0)
        p_label->m_color = PriceContainer::kLacking;
}
} // namespace

void DefenseLogCell::UpdateWith(const std::shared_ptr<Replay>& p_replay, int, DefenseLogOrigin p_origin)
{
    _replay = p_replay;
    _origin = p_origin;
    // Without a replay the texts stay as they were, and OpenMenu ignores taps.
    if (!_replay)
        return;
    Write(m_activePlayerName, _replay->m_userActiveName);
    Write(m_replayDate, Age(_replay->m_date));
    Write(m_replayMap, Story());
    ShowOutcome();
    ShowGains();
}

void DefenseLogCell::UpdateBackground(int p_index)
{
    // Rows 1, 3, 5 and so on get the other colour; even rows keep their own.
    if (m_backgroundImage && p_index % 2 != 0)
        m_backgroundImage->m_color = m_alternateBackgroundColor;
}

std::string DefenseLogCell::Age(int p_date)
{
    // Measured at the moment of the call, so the text doesn't grow older until the row is filled
    // again.
    const double age = Quorvel::Utils::TimestampDouble(true) - p_date;
    return LanguageManager::GetStringForKey("defenselog.cell.date", {{"[1]", TimerDisplay::StringForTime(age, true, false)}});
}

void DefenseLogCell::ShowOutcome()
{
    const bool isConquest = _replay->m_battleType == BattleType::ConquestPVP, isWin = _replay->m_userPassiveWin;
    // Exactly one of the three kinds is true, and a conquest counts as such even if it is marked
    // as a challenge. So one of the six signs below is shown: a lost raid shows m_raidDefeat
    // alone.
    const bool isChallenge = !isConquest && _replay->m_challenge, isRaid = !isConquest && !_replay->m_challenge;
    for (const auto& part : m_battleConquest)
        Show(part, isConquest);
    Show(m_conquestDefeat, isConquest && !isWin);
    Show(m_conquestWin, isConquest && isWin);
    Show(m_challengeDefeat, isChallenge && !isWin);
    Show(m_challengeWin, isChallenge && isWin);
    Show(m_raidDefeat, isRaid && !isWin);
    Show(m_raidWin, isRaid && isWin);
    Show(m_trophies, isRaid && _replay->m_trophies != 0); // a player without trophies loses none
    ShowPoints(m_trophiesValue, _replay->m_trophies);
}

void DefenseLogCell::ShowGains()
{
    // Works on a copy, because SubPrice would otherwise change the replay and a second filling of
    // the row would subtract the loot again.
    Price gains = _replay->m_unharvestedMoney;
    gains.SubPrice(_replay->m_passiveUserLoot);
    if (m_resourcesDisplay)
    {
        m_resourcesDisplay->SetPrefixString("+");
        m_resourcesDisplay->SetPrice(gains, false); // else a gain that is larger than the player's balance is red, like a loss
    }
    Show(m_leaguePoint, _replay->m_leaguePoint != 0);
    ShowPoints(m_leaguePointValue, _replay->m_leaguePoint);
}

/// Tells what happened on which map, with the number of the plan where there are several.
std::string DefenseLogCell::Story() const
{
    const bool isConquest = _replay->m_battleType == BattleType::ConquestPVP;
    // Follows the same precedence as ShowOutcome, so text and signs agree. A raid that was beaten
    // off gives the key "defenselog.cell.raid.victory".
    const std::string battle = isConquest ? ".conquest" : _replay->m_challenge ? ".challenge" : ".raid";
    std::string text = LanguageManager::GetStringForKey("defenselog.cell" + battle + (_replay->m_userPassiveWin ? ".victory" : ".defeat"));
    const std::string number = _replay->Number();
    // Removes the space along with the placeholder: "Plan [NUMBER] held" becomes "Plan held",
    // without a double space. A placeholder with no space before it is emptied by the last
    // replacement.
    if (number.empty())
        boost::algorithm::replace_all(text, " [NUMBER]", "");
    boost::algorithm::replace_all(text, "[1]", _replay->m_map ? LanguageManager::GetStringForKey(_replay->m_map->m_nameKey) : "");
    boost::algorithm::replace_all(text, "[NUMBER]", number);
    return text;
}

/// Whether a tap opens the menu of the replay instead of playing it.
bool DefenseLogCell::HasMenu() const
{
    // On the replay's own map, with the world map closed, the menu depends on the guild chat;
    // without that, a tap plays the replay at once.
    const bool isElsewhere = Session::MapCurrent() != _replay->m_map || OpenWorldmap::WorldmapDisplayed();
    return Session::UserCurrent()->IsTutorialDone() && (isElsewhere || Session::IsGuildChatAvailable()) &&
           OpenPlan::CanEdit(_replay->m_map);
}

void DefenseLogCell::OpenMenu()
{
    // HasMenu reads the replay's map, so this check has to come first.
    if (!_replay)
        return;
    if (HasMenu())
        NotificationSystem::Publish(MenuReplayDisplayEvent{Ref<Component>(this), _replay, m_rootMenu});
    else
        _replay->Watch(_origin);
}
