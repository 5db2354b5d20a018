// What each step of the tutorial gives the player. Every step can be entered from any other, after a restart for instance,
// so each update covers everything.
#include "army/Army.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/TimerBuildingSystem.h"
#include "battle/flow/BattleReward.h"
#include "engine/object/Json.h"
#include "net/parser/ParserArmy.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/StagesContainer.h"

#include <algorithm>

namespace
{
using UnitPtr = std::shared_ptr<UnitData>;

/// A list of completed evolutions, as the server sends it.
Value Reached(std::initializer_list<const char*> p_names)
{
    Value evolutions = Value::NewList();
    for (const char* const name : p_names)
        evolutions.Add(Value::Of({{"name_key", name}, {"completed_at", 0}}));
    return evolutions;
}

// Sets the stock to one instead of adding to it, so entering a step again doesn't give a second
// hero.
void GiveHero(User& p_user, const UnitPtr& p_hero, const Value& p_evolutions)
{
    p_user.UnitRoster()->SetStock(p_hero, 1, -1);
    UnitEvolutionsContainer::ParseUnitEvolutions(p_hero, p_evolutions);
}

/// Also makes the training short, because the player watches it to its end.
void MakeTrainingCheap(const UnitData& p_hero)
{
    // The list holds pointers, so the changes below reach the hero's own upgrade although p_hero
    // is const. They also outlast this call.
    const auto training = std::ranges::find_if(p_hero.m_evolutions, [](const auto& p_each)
                                               { return p_each->m_category == "leadership_peasant" && p_each->m_upgrade.m_level == 3; });
    if (training == p_hero.m_evolutions.end())
        return;
    Upgrade& upgrade = (*training)->m_upgrade;
    upgrade.m_duration = 4;
    // Only the first value of the price changes. An upgrade without a price keeps none.
    if (!upgrade.m_price.m_values.empty())
        upgrade.m_price.m_values.front().m_value = 10;
}

// Brings the unlocked units and the heroes' stock and evolutions in line with the step. Whatever a
// later step would give is taken away again, except that in Step03_Worldmap the sculptor's
// unlocking stays as it was found.
void UpdateUnits(User& p_user, TutorialState p_state)
{
    const UnitPtr peasant = Session::FindUnit("unit.peasant.name");
    const UnitPtr dwarf = Session::FindUnit("unit.dwarf.name");
    const UnitPtr sculptor = Session::FindUnit("unit.sculptor.name");
    const UnitPtr archer = Session::FindUnit("unit.archer.name");
    if (peasant)
        p_user.UnlockUnit(peasant);
    if (dwarf)
        p_user.UnlockUnit(dwarf);
    // The battle of Step02_CampaignHero unlocks the sculptor, and announces only heroes that weren't unlocked before.
    if (sculptor && p_state >= TutorialState::Step04_ActiveCapture)
        p_user.UnlockUnit(sculptor);
    else if (p_state <= TutorialState::Step02_CampaignHero)
        std::erase(p_user.m_unlockedUnits, sculptor);
    if (archer && p_state >= TutorialState::Step11_SetupArcher)
        p_user.UnlockUnit(archer);
    else
        std::erase(p_user.m_unlockedUnits, archer);

    if (dwarf)
        GiveHero(p_user, dwarf, Reached({"leadership_peasant_2", "leadership_archer_1"}));
    if (!sculptor)
        return;
    // The sculptor has a stock of 0 through Step02, is given with two evolutions from Step03
    // through Step08, and has leadership_peasant_3 as well from then on. The training is shortened
    // only in the middle range, where that evolution isn't in the list yet.
    if (p_state <= TutorialState::Step02_CampaignHero)
        p_user.UnitRoster()->SetStock(sculptor, 0, -1);
    else if (p_state <= TutorialState::Step08_TrainingHero)
    {
        MakeTrainingCheap(*sculptor);
        GiveHero(p_user, sculptor, Reached({"leadership_peasant_2", "leadership_archer_1"}));
    }
    else
        GiveHero(p_user, sculptor, Reached({"leadership_peasant_2", "leadership_archer_1", "leadership_peasant_3"}));
}

void UpdateCampaign(TutorialState p_state)
{
    // Step02 gives 0, Step03 and Step10 give 1, and Step11 gives 2.
    const int progression = p_state >= TutorialState::Step11_SetupArcher ? 2 : p_state >= TutorialState::Step03_Worldmap ? 1 : 0;
    const std::shared_ptr<CampaignStage> stage = CampaignStage::CampaignStageForIndex(progression);
    if (stage && progression == 1) // the first campaign battle has no reward
        stage->SetReward(std::make_shared<BattleReward>(GlobalDataManager::Data().m_tutorialFakeReward));
    Session::SetCampaignCurrent(stage);
}

void FillBank(BankAccount& p_bank)
{
    // Fills an account only when it holds less than 1: a balance of 0 becomes 700, but 150 stays
    // 150. Repeated updates therefore don't refill money that the player has partly spent.
    if (p_bank.Get(CurrencyType::Freemium1) < 1)
        p_bank.Set(CurrencyType::Freemium1, 700, true);
    if (p_bank.Get(CurrencyType::Premium) < 1)
        p_bank.Set(CurrencyType::Premium, 20, true);
}

/// The second outpost appears once the player has conquered the first.
void UpdateOutposts(TutorialState p_state)
{
    const GlobalData& settings = GlobalDataManager::Data();
    const bool isConquered = p_state >= TutorialState::Step05_PassivePlan;
    // The list is built anew on each update, so nothing remains of the outposts of another step.
    StagesContainer::Outposts().clear();
    // The second test keeps the index in range when the settings hold fewer outposts than the step
    // asks for.
    for (std::size_t i = 0; i < (isConquered ? 2U : 1U) && i < settings.m_outposts.size(); ++i)
    {
        const OutpostData& data = *settings.m_outposts[i];
        OutpostState state;
        // Prefers the name of the map itself, and takes the key stored beside it when the map is
        // null.
        state.m_nameKey = data.m_map ? data.m_map->m_nameKey : data.m_mapNameKey;
        // After the conquest the first outpost belongs to the player and the second doesn't.
        // Before it, the single outpost isn't owned and gets the PVE data of the tutorial's
        // conquest.
        state.m_ownedByMe = isConquered && i == 0;
        const auto outpost = std::make_shared<Outpost>(state);
        if (!isConquered)
            outpost->SetPVEData(settings.m_tutorialConquest);
        StagesContainer::Outposts().push_back(outpost);
    }
}

void AddPlan()
{
    // An index of -1 is out of range, for which GetPlan returns the first plan, or null when the
    // map has none. Any plan on the map thus prevents a second one. This relies on the parsed army
    // being on kMap, because AddPlan files it under the army's own map.
    if (!User::GetPlan(Tutorial::kMap, -1))
        User::AddPlan(ParserArmy::ParseArmy(ReadJson(GlobalDataManager::Data().m_tutorialPlan).m_value, TeamPlayer::Passive));
}

std::shared_ptr<CampData> FindCamp(const char* p_unit)
{
    const std::shared_ptr<CampDataBase>& camps = GlobalDataManager::Data().m_campDataBase;
    // Without a database the loop runs over an empty list, and the result is null.
    for (const std::shared_ptr<CampData>& camp : camps ? camps->m_unitCamps : decltype(camps->m_unitCamps)())
        if (camp->m_unit && camp->m_unit->m_nameKey == p_unit)
            return camp;
    return nullptr;
}

/// Adds a camp that is full of units. They have only the evolutions that each new unit starts with.
void AddCamp(User& p_user, const CampData& p_data, int p_level)
{
    const auto camp = std::make_shared<Camp>(p_data.m_nameKey, p_level, -1);
    p_user.m_camps.push_back(camp);
    // A camp without a current evolution gives a stock of 0.
    const auto level = camp->EvolutionCurrent();
    p_user.UnitRoster()->SetStock(p_data.m_unit, level ? level->m_maxPopulation : 0, -1);
    UnitEvolutionsContainer::ParseUnitEvolutions(p_data.m_unit, {});
}

void UpdateCamps(User& p_user, TutorialState p_state)
{
    // A level of 0 accepts the camp at any level, while other values must match the current
    // evolution exactly.
    const auto hasCamp = [&](const std::shared_ptr<CampData>& p_data, int p_level)
    {
        return std::ranges::any_of(p_user.m_camps,
                                   [&](const std::shared_ptr<Camp>& p_each)
                                   {
                                       const auto level = p_each->EvolutionCurrent();
                                       return p_each->Data() == p_data && (p_level == 0 || (level && level->m_upgrade.m_level == p_level));
                                   });
    };
    // Step05 asks for a camp of level 1, Step06 for one of level 2.
    const int peasantLevel = p_state >= TutorialState::Step06_WatchingReplay ? 2 : 1;
    if (const auto peasants = FindCamp("unit.peasant.name"); peasants && !hasCamp(peasants, peasantLevel))
    {
        // This removes the camps of all kinds, so the archers' camp has to be checked after the
        // peasants' one, which lets it be added again. When the right peasant camp exists already,
        // neither the camps nor the peasants' stock are touched here.
        p_user.m_camps.clear();
        TimerBuildingSystem::m_buildingUpgrading = nullptr; // the camp that was being upgraded is removed
        AddCamp(p_user, *peasants, peasantLevel);
    }
    if (p_state < TutorialState::Step12_PlayerName)
        return;
    // The archers' camp may have any level, so one that has been upgraded isn't replaced.
    if (const auto archers = FindCamp("unit.archer.name"); archers && !hasCamp(archers, 0))
        AddCamp(p_user, *archers, 1);
}
} // namespace

void Tutorial::UpdateTutorialData()
{
    constexpr int kTurtles = 2, kHeroTent = 2; // those of a new account
    User& user = *Session::UserCurrent();
    const TutorialState state = user.TutoState();
    // From here on the player's real progress counts, and nothing below may overwrite it.
    if (state == TutorialState::Done)
        return;
    UpdateUnits(user, state);
    user.SetNbTurtleUnlocked(kTurtles);
    user.SetMasterLockLevel(kHeroTent);
    UpdateCampaign(state);
    FillBank(user.Bank());
    UpdateOutposts(state);
    if (state >= TutorialState::Step07_BackToCamp)
        AddPlan();
    UpdateCamps(user, state);
}
