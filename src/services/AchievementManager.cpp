/*
 * Turns game events into progress on fixed tiers. Each event handler picks the Report functions
 * whose value may have changed; these take the value from the session or from a stage and pass it
 * to ReportTiers, which lets TierProgress compute the fractions. No values are kept between
 * events, so a repeated event just reports the current numbers again. Events arrive only after
 * Initialize has subscribed the object.
 */
#include "services/AchievementManager.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/shop/BuyHeroEvent.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "core/storage/PathManager.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

#include <algorithm>
#include <array>

namespace
{
// The id ends with the tier's value, not its index: a campaign value of 20 reports "campaign.5"
// and "campaign.18" with 1 and "campaign.32" with 0.625, and nothing for 53. Changing a tier's
// number therefore changes its id as well.
void ReportTiers(const char* p_family, int p_value, std::span<const int> p_tiers)
{
    const std::vector<float> progress = AchievementManager::TierProgress(p_value, p_tiers);
    for (std::size_t i = 0; i < progress.size(); ++i)
        AchievementManager::UpdateAchivementProgress(progress[i], p_family + std::to_string(p_tiers[i]));
}

void ReportCampaign(const std::shared_ptr<CampaignStage>& p_stage)
{
    constexpr std::array kTiers{5, 18, 32, 53};
    if (p_stage)
        ReportTiers("campaign.", p_stage->m_ordering, kTiers);
}

void ReportHeroes()
{
    constexpr std::array kTiers{4, 6, 7, 9};
    ReportTiers("heroes.", static_cast<int>(Session::UserCurrent()->UnitRoster()->Heroes().size()), kTiers);
}

void ReportTroops()
{
    constexpr std::array kTiers{3, 4, 6};
    const auto isUnlocked = [](const std::shared_ptr<UnitData>& p_troop) { return Session::UserCurrent()->IsUnlocked(p_troop); };
    ReportTiers("troops.", static_cast<int>(std::ranges::count_if(Session::AllTroops(), isUnlocked)), kTiers);
}

void ReportHeroLevel()
{
    constexpr std::array kTiers{6, 36, 57};
    // Without heroes this stays 0, and only "herolevel.6" is reported, with progress 0.
    int highest = 0;
    for (const std::shared_ptr<UnitStock>& hero : Session::UserCurrent()->UnitRoster()->Heroes())
        highest = std::max(highest, UnitEvolutionsContainer::GetUnitLevel(hero->UnitData()));
    ReportTiers("herolevel.", highest, kTiers);
}
} // namespace

AchievementManager::AchievementManager() = default;

void AchievementManager::Start()
{
    StartRoutine(Initialize());
}

Routine AchievementManager::Initialize()
{
    // Looks again each frame. Events sent before the subscription below don't reach this object.
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    NotificationSystem::Subscribe(this);
}

std::vector<float> AchievementManager::TierProgress(int p_value, std::span<const int> p_tiers)
{
    std::vector<float> progress;
    for (const int tier : p_tiers)
    {
        // The casts keep the fraction that a division of integers would lose, and min caps a
        // passed tier at 1. The tiers must be above 0 and in rising order, because the loop ends
        // at the first one that isn't reached.
        progress.push_back(std::min(static_cast<float>(p_value) / static_cast<float>(tier), 1.0f));
        if (p_value < tier)
            break;
    }
    return progress;
}

void AchievementManager::HandleEvent(const BattleEndEvent& p_event)
{
    const auto data = Session::PVEStageDataCurrent();
    if (!data || !data->IsCampaign() || !p_event.m_result || !p_event.m_result->PlayerWin())
        return;
    // The cast gives null when the current battle isn't a CampaignStage; the session's current
    // campaign stage is used then.
    const auto stage = std::dynamic_pointer_cast<CampaignStage>(Session::BattleCurrent());
    ReportCampaign(stage ? stage : Session::CampaignCurrent());
    if (p_event.m_result->m_unlockUnit)
        ReportTroops();
    if (p_event.m_result->m_unlockHero)
        ReportHeroes();
}

void AchievementManager::HandleEvent(const BuyHeroEvent&)
{
    ReportHeroes();
}

void AchievementManager::HandleEvent(const HeroUpgradeEvent& p_event)
{
    if (p_event.m_finish)
        ReportHeroLevel();
}

void AchievementManager::HandleEvent(const CampaignCurrentUpdateEvent&)
{
    ReportCampaign(Session::CampaignCurrent());
}

void AchievementManager::HandleEvent(const RosterUpdateEvent& p_event)
{
    if (p_event.m_troopUpdate)
        return ReportTroops();
    ReportHeroes();
    ReportHeroLevel();
}

void AchievementButton::Awake()
{
    Destroy(&Owner());
}
