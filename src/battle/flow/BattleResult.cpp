/*
 * Turns the end of a battle into what the player gets and sees. The constructor for a live battle
 * fixes who won, works out the reward from the share of capture points, and after a victory writes
 * unlocks and the next campaign stage straight into the session. CountedShare() feeds both the
 * reward and the title, so the two agree. JSON() and the constructor from a Value are a pair that
 * stores and restores a result. Cancel() relies on the stage that the constructor remembered.
 */
#include "battle/flow/BattleResult.h"

#include "army/Roster.h"
#include "battle/map/Objective.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "plan/OpenPlan.h"
#include "plan/replay/Replay.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/ConquestRewardContent.h"
#include "world/CampaignStage.h"
#include "world/DailyMission.h"
#include "world/PVEStageData.h"
#include "world/map/WorldmapCampaign.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

namespace
{
/// Outposts pay by the player's league, everything else has its own reward.
std::shared_ptr<BattleReward> RewardOf(const IBattle& p_battle)
{
    const BattleType type = p_battle.GetBattleType();
    if (IsConquest(type))
        return ConquestRewardContent::Reward(type == BattleType::ConquestPVE);
    return p_battle.GetReward();
}
} // namespace

// IsWon() reads m_status, so m_status has to stay declared before _isWon: members are initialised
// in the order of their declaration, not of this list.
BattleResult::BattleResult(BattleType p_type, BattleStatus p_status, int p_secured, int p_total, bool p_flee)
    : m_status(p_status), m_battleType(p_type), m_flee(p_flee), m_controlPointsSecured(p_secured), m_controlPointsTotal(p_total),
      _isWon(IsWon())
{
    const std::shared_ptr<IBattle> battle = Session::BattleCurrent();
    if (battle)
        m_opponentName = battle->GetName();
    // A replay gets only the opponent's name and the points. It must not go further, since the
    // code below pays and unlocks.
    if (Session::State() == UserState::WatchingReplay)
        return;
    if (const std::shared_ptr<BattleReward> reward = battle ? RewardOf(*battle) : nullptr)
    {
        // The same share is priced twice, once limited to the free room and once in full. If a
        // tier pays 500 of a currency and only 300 fit, m_reward keeps 300 and the currency goes
        // into m_fullStorages.
        m_reward = reward->Fitting();
        const float share = CountedShare();
        const Price fitting = m_reward->ComputeRewardPrice(share);
        for (const Money& earned : BankAccount::Storable(reward->ComputeRewardPrice(share)).m_values)
            if (earned.m_value > fitting.Value(earned.m_currency))
                m_fullStorages.push_back(earned.m_currency);
    }
    const auto& mission = Session::MissionCurrent();
    m_enableMissionPoint = mission && mission->Ongoing(); // read now, because the points may fill the mission's chest
    UpdateReward();
    // From here on the user and the campaign change, so a defeat has to leave first.
    if (!PlayerWin())
        return;
    if (const std::shared_ptr<PVEStageData> stage = Session::PVEStageDataCurrent())
        InitUnlock(*stage);
    if (battle)
        UpdateCampaignCurrent(*battle);
}

// JSON() stores neither the points nor who won. Both come from the scene and the session, so the
// objectives must already have their final owners. m_reward stays empty, and UpdateReward() then
// keeps the amounts that were read.
BattleResult::BattleResult(const Value& p_data)
    : m_status(Reading::Enumerator<BattleStatus>(p_data, "s")), m_battleType(Reading::Enumerator<BattleType>(p_data, "b")),
      m_flee(Reading::Truth(p_data, "f")), m_controlPointsSecured(Objective::NbObjective(ObjectiveOwner::PlayerPassive)),
      m_controlPointsTotal(static_cast<int>(Objective::m_allObjectives.size())), m_opponentName(p_data["o"].AsText()),
      m_rewardPrice(p_data["r"]), m_rewardLeaguePoint(Reading::Integer(p_data, "lp", 0)),
      m_rewardMissionPoint(Reading::Integer(p_data, "mp", 0)), m_rewardTrophiesPoint(Reading::Integer(p_data, "tp", 0)),
      m_campaignMasterLock(Reading::Integer(p_data, "m", 0)), _isWon(IsWon())
{
}

// The keys must match those that the constructor from a Value reads. Status and type are written
// as the names of their enumerators, so renaming an enumerator changes the stored format.
Value BattleResult::JSON() const
{
    return Value::Of({{"m", m_campaignMasterLock},
                      {"f", m_flee},
                      {"r", m_rewardPrice.JSON()},
                      {"lp", m_rewardLeaguePoint},
                      {"mp", m_rewardMissionPoint},
                      {"tp", m_rewardTrophiesPoint},
                      {"s", boost::describe::enum_to_string(m_status, "")},
                      {"b", boost::describe::enum_to_string(m_battleType, "")},
                      {"o", m_opponentName}});
}

BattleType BattleResult::CurrentType()
{
    // A watched replay goes first, because its type comes from the recording and not from the
    // session's battle.
    if (Session::State() == UserState::WatchingReplay && Session::ReplayCurrent())
        return Session::ReplayCurrent()->m_battleType;
    const std::shared_ptr<IBattle>& battle = Session::BattleCurrent();
    return Session::Practice() || !battle ? BattleType::Practice : battle->GetBattleType();
}

bool BattleResult::IsWon() const
{
    // Every status except ActiveWin counts for the defender, and so does the viewer of a replay:
    // ActiveLose is a victory in PlayingPassive and in WatchingReplay. In a state outside these
    // three the result is never a win.
    const bool activeWins = m_status == BattleStatus::ActiveWin;
    return HasAny(activeWins ? UserState::PlayingActive : UserState::PlayingPassive | UserState::WatchingReplay, Session::State());
}

std::string BattleResult::Title() const
{
    static constexpr const char* kTitles[] = {"epicdefeattitle", "costlydefeattitle", "defeattitle",
                                              "victorytitle",    "goodvictorytitle",  "perfectvictorytitle"};
    constexpr int kVictory = 3;
    // A map's only capture point earns the best reward, but only the title of a plain victory.
    const int tier = BattleReward::Tier(CountedShare());
    const int title = m_controlPointsTotal == 1 ? std::min(tier, kVictory) : tier;
    return Quorvel::LanguageManager::GetStringForKey(std::string("battleresult.") + kTitles[title]);
}

void BattleResult::UpdateReward()
{
    if (!m_reward)
        return;
    const float share = CountedShare();
    m_rewardPrice = m_reward->ComputeRewardPrice(share);
    m_rewardLeaguePoint = m_reward->ComputeRewardLeaguePoint(share);
    m_rewardMissionPoint = m_reward->ComputeRewardMissionPoint(share);
    // A defeat can't push the trophies below zero: with 30 trophies, a loss of 50 becomes max(-50,
    // -30) = -30.
    m_rewardTrophiesPoint = std::max(m_reward->ComputeRewardTrophiesPoint(share), -Session::UserCurrent()->Trophies());
}

void BattleResult::Cancel() const
{
    // Empty unless the constructor moved the campaign on. It isn't cleared afterwards, so a second
    // call just sets the same stage again.
    if (!_campaignBefore)
        return;
    Session::SetCampaignCurrent(_campaignBefore);
    WorldmapCampaign::CloudAnimation = false;
}

bool BattleResult::HasConquered() const
{
    // In the tutorial, a won conquest battle is enough; after it, the map's outpost must really
    // belong to the player.
    return _isWon && IsConquest(m_battleType) && (!Session::UserCurrent()->IsTutorialDone() || OpenPlan::OwnOutpost(Session::MapCurrent()));
}

float BattleResult::CountedShare() const
{
    constexpr float kBestDefeat = 0.4f, kLeastVictory = 0.5f;
    const float share =
        m_controlPointsTotal > 0 ? static_cast<float>(m_controlPointsSecured) / static_cast<float>(m_controlPointsTotal) : 0;
    // A defeat with 3 of 5 points falls from 0.6 to 0.4, and a victory with 0 of 3 rises to 0.5. A
    // map without points has share 0 instead of a division by zero.
    return _isWon ? std::max(share, kLeastVictory) : std::min(share, kBestDefeat);
}

void BattleResult::InitUnlock(const PVEStageData& p_stage)
{
    User& user = *Session::UserCurrent();
    // The result names a unit only if UnlockUnit() returns true. For the hero, the same answer
    // decides whether it joins the roster.
    if (user.UnlockUnit(p_stage.m_unlockUnit))
        m_unlockUnit = p_stage.m_unlockUnit;
    if (user.UnlockUnit(p_stage.m_unlockHero))
    {
        Roster::AddHero(p_stage.m_unlockHero);
        m_unlockHero = p_stage.m_unlockHero;
    }
    m_unlockTurtle = p_stage.m_unlockTurtle;
    // Unlike the units and the building, this has no check for an earlier unlock. Each result made
    // for such a stage adds one.
    if (m_unlockTurtle)
        user.SetNbTurtleUnlocked(user.NbTurtleUnlocked() + 1);
    m_unlockHeroShop = p_stage.m_unlockHeroShop;
    // The check keeps a stage that is won again from adding its building a second time.
    if (!p_stage.m_unlockBuilding.empty() && !Session::CheckBuildingUnlocked(p_stage.CampaignStage()))
    {
        user.BuildingsUnlocked().push_back(p_stage.m_unlockBuilding);
        m_unlockBuilding = p_stage.m_unlockBuilding;
    }
}

void BattleResult::UpdateCampaignCurrent(const IBattle& p_battle)
{
    const std::shared_ptr<CampaignStage> won = Session::CampaignCurrent();
    // Reset before the early return, so that an animation due from an earlier victory doesn't play
    // after another kind of battle.
    WorldmapCampaign::CloudAnimation = false;
    if (!won || p_battle.GetBattleType() != BattleType::Campaign)
        return;
    if (won->m_masterlockLevel > 0)
    {
        m_campaignMasterLock = won->m_masterlockLevel;
        Session::UserCurrent()->SetMasterLockLevel(won->m_masterlockLevel);
    }
    // Stages follow each other by m_ordering: after stage 7 comes 8. The lookup may find none, and
    // then the session's current stage becomes null.
    const std::shared_ptr<CampaignStage> next = CampaignStage::CampaignStageForIndex(won->m_ordering + 1);
    _campaignBefore = won;
    Session::SetCampaignCurrent(next);
    WorldmapCampaign::CloudAnimation = next && next->m_locationIndex > 0;
    WorldmapCampaign::CampaignUpdated = true;
}
