// The window before a battle: what it shows, and what its button does.
#include "app/GameFixture.h"
#include "army/Army.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/popup/PopupMissingResources.h"
#include "battle/flow/BattleReward.h"
#include "core/util/Utils.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/ui/text/Text.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/HelpInfo.h"
#include "session/GlobalDataManager.h"
#include "world/CampaignStage.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/attack/ConfirmBattle.h"
#include "world/attack/ConfirmBattleDisplay.h"
#include "world/attack/HeroRequirement.h"
#include "world/attack/NextSquadText.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// Opens the window straight from its template, without the world map, for a player in the camp.
// Open shows a battle, Press launches it, and Shown, Text and Advice read what the player would
// see.
class ConfirmBattleTest : public GameFixture
{
protected:
    ConfirmBattleTest()
    {
        InstallEverything();
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        // Lets the camp send its own requests, which are then dropped. Tests that expect no
        // requests would otherwise find these.
        Live(1);
        TakeRequests();
    }

    // Replaces the window of an earlier call. Both components need the battle: ConfirmBattle
    // launches it, ConfirmBattleDisplay shows it. The frame afterwards lets the new window settle
    // before a test reads it.
    SceneObject& Open(const std::shared_ptr<IBattle>& p_battle, const std::string& p_id = "", bool p_canAttack = true)
    {
        if (_popup)
            Destroy(_popup.Get());
        _popup = Instantiate(*Assets::LoadTemplate("UIPopupConfirmBattle"));
        _popup->GetComponent<ConfirmBattle>()->SetBattle(p_id, p_battle);
        _popup->GetComponent<ConfirmBattleDisplay>()->SetBattle(p_battle, p_canAttack);
        Frame();
        return *_popup;
    }
    // Calls the operation itself instead of clicking, so a launch can be tried whatever buttons
    // are visible. The half second gives requests time to leave.
    void Press()
    {
        _popup->GetComponent<ConfirmBattle>()->Launch(false);
        Live(0.5);
    }

    /// Which of the parts that depend on the battle are visible.
    std::vector<std::string> Shown() const
    {
        std::vector<std::string> shown;
        // Shown keeps this order, and ElementsAre compares it too. A new part belongs in the
        // matching place of every expectation.
        for (const char* const part : {"Boss", "Levels/Heroes", "Reward", "Points/League", "Points/Mission", "Points/Trophies", "Unlock",
                                       "Hero", "Requirement", "Hint", "Locked", "Missing", "Go/Tax", "Go/Attack", "Go/Wait", "EditPlan"})
            if (_popup->Find(part)->IsActive())
                shown.emplace_back(part);
        return shown;
    }
    // The leading colons are needed, because this method hides the type of the same name.
    std::string Text(const char* p_part) const { return _popup->Find(p_part)->GetComponent<::Text>()->m_text; }

    /// The newest hint about squads; empty for none.
    std::string Advice() const
    {
        const auto texts = m_world->FindComponents<NextSquadText>();
        return texts.empty() ? "" : texts.back()->GetComponent<::Text>()->m_text;
    }

    static User& Player() { return *Session::UserCurrent(); }
    // Sets the name and the tax over whatever the caller passes; the other fields, such as owner
    // and protection, stay as given.
    static std::shared_ptr<Outpost> MakeOutpost(OutpostState p_state = {})
    {
        p_state.m_nameKey = "MapQuarry";
        p_state.m_battleTax = Price(CurrencyType::Freemium1, 50);
        return std::make_shared<Outpost>(p_state);
    }
    static std::shared_ptr<IBattle> RaidOnPlayer()
    {
        return std::make_shared<PVPStage>(3, "Mira", "plan", nullptr, Price(CurrencyType::Freemium1, 30));
    }

    // Tests as false once the window is destroyed, which a launch may cause.
    Ref<SceneObject> _popup;
};

TEST_F(ConfirmBattleTest, ShowsTheRewardAndTheCost)
{
    Open(Session::CampaignCurrent());
    EXPECT_THAT(Shown(), ElementsAre("Reward", "Points/Mission", "Go/Tax", "Go/Attack"));
    EXPECT_EQ(Text("Place"), "Across the ford · The Skulls");
    // Comparing the JSON covers all currencies and amounts of the price at once.
    EXPECT_EQ(_popup->Find("Reward/Price")->GetComponent<MultiResourcesDisplay>()->m_price.JSON(),
              Session::CampaignCurrent()->GetReward()->ComputeRewardPrice(0.5f).JSON());

    const auto raid = StagesContainer::PVEStages().at(0);
    // The bank starts 8 short of the tax. Adding 5 leaves 3 missing, and 3 more leave none. The
    // window isn't opened again in between, so it must follow the bank by itself.
    Player().Bank().Set(CurrencyType::Freemium1, raid->GetBattleTax().Value(CurrencyType::Freemium1) - 8, true);
    Open(raid);
    EXPECT_THAT(Shown(), ElementsAre("Reward", "Points/Mission", "Points/Trophies", "Missing", "Go/Tax", "Go/Attack"));
    EXPECT_THAT(Text("Missing"), testing::HasSubstr("You still need 8 "));
    Player().Bank().Add(CurrencyType::Freemium1, 5, true);
    EXPECT_THAT(Text("Missing"), testing::HasSubstr("You still need 3 "));
    Player().Bank().Add(CurrencyType::Freemium1, 3, true);
    EXPECT_THAT(Shown(), testing::Not(testing::Contains("Missing"))) << "a harvest has brought the rest";
}

TEST_F(ConfirmBattleTest, ABossBattleNamesTheLevelsThatItUnlocks)
{
    std::vector<std::string> texts;
    // Stages that unlock levels are found by their data, in campaign order. There must be exactly
    // four, or the list below doesn't match.
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (stage->m_masterlockLevel > 0)
        {
            Open(stage);
            texts.push_back(Text("Levels/Heroes/Text") + ", " + Text("Levels/Camps/Text"));
        }
    EXPECT_THAT(texts, ElementsAre("Heroes: up to step 5, Camps: up to level 5", "Heroes: up to step 7, Camps: up to level 7",
                                   "Heroes: up to step 9, Camps: up to level 9", "Heroes: up to step 10, Camps: up to level 10"));
}

TEST_F(ConfirmBattleTest, AStageAsksForAnArmyOfItsLevel)
{
    // A reference to the shared stage, not a copy: the requirements set here stay in force until
    // they are set again.
    auto& stage = *Session::CampaignCurrent();
    const int level = UnitEvolutionsContainer::GetUnitLevel(Session::FindUnit("unit.dwarf.name"));
    // The hero has the level asked for, but one squad can't be two. So the advice is to make a
    // squad, not to train.
    stage.m_requirementHeroNumber = 2;
    stage.m_requirementHeroLevel = level;
    Open(Session::CampaignCurrent());
    EXPECT_THAT(Shown(), ElementsAre("Requirement"));
    EXPECT_EQ(_popup->GetComponentsInChildren<HeroRequirement>().size(), 1u) << "he leads the only squad";
    EXPECT_EQ(Text("Requirement/Need/Text"), fmt::format("This battle needs 2 squads with level {} heroes.", level));
    EXPECT_EQ(Text("Requirement/Train/Label"), "Make a squad");

    // Now one squad is enough, but its hero is one level short, so the advice changes to training.
    stage.m_requirementHeroNumber = 1;
    stage.m_requirementHeroLevel = level + 1;
    Open(Session::CampaignCurrent());
    EXPECT_EQ(Text("Requirement/Train/Label"), "Train them");
    _popup->GetComponent<ConfirmBattleDisplay>()->OpenCamp();
    EXPECT_TRUE(Player().ShouldOpenTent());
    EXPECT_FALSE(Player().ShouldOpenForge());

    const auto dwarf = Session::FindUnit("unit.dwarf.name");
    // Raises the hero's first line of evolution by the given number of levels, then publishes the
    // event that tells the open window.
    const auto learn = [&](int p_level)
    {
        const auto line = UnitEvolutionsContainer::GetEvolutions(dwarf).at(0);
        line->UpdateLevel(line->Level() + p_level);
        NotificationSystem::Publish(HeroUpgradeEvent{dwarf, true, {}, {}});
    };
    // An event without a gain in level must leave the requirement as it is; only the next call
    // meets it.
    learn(0);
    EXPECT_EQ(_popup->GetComponentsInChildren<HeroRequirement>().size(), 1u);
    learn(1);
    EXPECT_THAT(Shown(), testing::Contains("Go/Attack")) << "his training has just ended";
    stage.m_requirementHeroNumber = 0; // all tests share the campaign
}

TEST_F(ConfirmBattleTest, OutpostsUnderCloudsAndProtectedOnesWait)
{
    Open(MakeOutpost(), "MapQuarry");
    EXPECT_THAT(Shown(), ElementsAre("Reward", "Points/League", "Locked", "Go/Tax")) << "its land isn't reached yet";
    EXPECT_EQ(Text("Locked"), "Win the battle “The watchtower” to unlock this place.");
    // A campaign stage too far ahead is locked like the outpost, but with a text of its own.
    Open(CampaignStage::CampaignStageForIndex(5));
    EXPECT_THAT(Shown(), testing::Contains("Locked"));
    EXPECT_EQ(Text("Locked"), "Win the earlier campaign battles first.");

    // Moves the campaign far enough to reach the quarry's land. What still prevents the attack
    // below is the time set in the outpost.
    Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(19));
    Player().OptionsUnlocked().emplace_back("editplans");
    Open(MakeOutpost({.m_ownerName = "Mira", .m_cannotAttackUntil = Quorvel::Utils::Timestamp(true) + 100}), "MapQuarry", false);
    EXPECT_THAT(Shown(), ElementsAre("Reward", "Points/League", "Go/Tax", "Go/Wait", "EditPlan"));
}

TEST_F(ConfirmBattleTest, TheGreyAttackOffersTheBattleOnceTheOutpostIsFree)
{
    Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(19));
    // The outpost goes into the container as well as into the window, because a press on the grey
    // button must find its present state there.
    const auto open = [this](const OutpostState& p_state)
    {
        StagesContainer::Outposts() = {MakeOutpost(p_state)};
        Open(StagesContainer::Outposts()[0], "MapQuarry", false);
    };
    // Clicks the grey button and returns the visible parts: Go/Wait remains while the outpost is
    // taken, Go/Attack replaces it once it is free.
    const auto pressWait = [this]
    {
        _popup->Find("Go/Wait")->GetComponent<Button>()->Click();
        Frame();
        return Shown();
    };
    Clock& clock = m_world->GetClock();

    open({.m_ownerName = "Mira", .m_protectedUntil = Quorvel::Utils::Timestamp(true) + 100});
    EXPECT_THAT(pressWait(), testing::Contains("Go/Wait"));
    // Moves the clock by the 100 seconds of protection, so the outpost is free exactly now.
    clock.SetDeviceDate(clock.DeviceDate() + 100);
    EXPECT_THAT(pressWait(), testing::Contains("Go/Attack"));

    open({.m_ownerName = "Mira", .m_attackedBy = "Carl"});
    EXPECT_THAT(pressWait(), testing::Contains("Go/Wait"));
    // A new object takes the place of the one that the window was opened with. The window must
    // look the outpost up again, or it would still name Mira as the owner.
    StagesContainer::Outposts() = {MakeOutpost({.m_ownerName = "Carl"})}; // as the server tells a minute later
    EXPECT_THAT(pressWait(), testing::Contains("Go/Attack"));
    EXPECT_EQ(Text("Place"), "Old Quarry · Carl");
    EXPECT_THAT(TakeRequests(), IsEmpty()) << "the player hasn't chosen to attack yet";
    // Of the four presses, two were refused, one for the protection and one for Carl's attack.
    EXPECT_EQ(m_world->FindComponents<HelpInfo>().size(), 2u) << "a reason for each refusal";
}

TEST_F(ConfirmBattleTest, TheFirstAttackOnAPlayerComesWithAWarning)
{
    Open(RaidOnPlayer(), "plan");
    // The first press only warns: nothing is sent and the window stays open. The second press on
    // the same window starts the battle.
    Press();
    EXPECT_THAT(TakeRequests(), IsEmpty());
    ASSERT_TRUE(_popup);
    EXPECT_THAT(Advice(), testing::HasSubstr("With more squads")) << "he can make one";
    Press();
    EXPECT_THAT(TakeRequests(), testing::Contains("raid_pvp_start_battle user_money_get"));

    // With one turtle unlocked the advice is a different one, and it again holds back the first
    // press.
    Player().SetNbTurtleUnlocked(1);
    Open(RaidOnPlayer(), "plan");
    Press();
    EXPECT_THAT(Advice(), testing::HasSubstr("“The ferry” brings you one more squad"));

    // With three unlocked there is nothing left to advise, so a single press starts the battle.
    // Earlier requests are dropped first, so that the start found below is the new one.
    Player().SetNbTurtleUnlocked(3);
    Live(1);
    TakeRequests();
    Open(RaidOnPlayer(), "plan");
    Press();
    EXPECT_THAT(TakeRequests(), testing::Contains("raid_pvp_start_battle user_money_get"));
}

TEST_F(ConfirmBattleTest, MissingMoneyCanBePaidWithCrystals)
{
    // Too little for the tax, so the press leads to an offer instead of a request.
    Player().Bank().Set(CurrencyType::Freemium1, 12, true);
    Open(Session::CampaignCurrent());
    Press();
    EXPECT_THAT(TakeRequests(), IsEmpty());
    auto* const offer = PopupSystem::CurrentPopup()->GetComponent<PopupMissingResources>();
    ASSERT_TRUE(offer);
    if (_popup)
        Destroy(_popup.Get()); // as the world map does
    Frame();
    offer->OnBuyButtonClick();
    // The 12 that he had are spent too; crystals pay only for the rest.
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 0);
    Live(2);
    EXPECT_EQ(m_world->ActiveScene(), "MapFord");
    EXPECT_THAT(m_server->Control().Batches().at(0).m_body, testing::HasSubstr("\"complete_with_premium\":true"));
}

TEST_F(ConfirmBattleTest, EditPlanOpensAndMarksTheOutpostsFirstPlan)
{
    const auto ford = Session::FindMap("MapFord"), quarry = Session::FindMap("MapQuarry");
    for (const auto& map : {ford, ford, quarry, quarry})
        User::AddPlan(std::make_shared<Army>(map));
    // Both maps start with their second plan selected. A zero for the quarry then proves that the
    // window chose it, and the ford must keep its 1.
    Player().SetIndexPlan(ford, 1);
    Player().SetIndexPlan(quarry, 1);
    // Another outpost is loaded first, so OpenPlan has to switch to the quarry.
    Session::LoadUserOutpost(ford);

    Open(MakeOutpost(), "MapQuarry");
    _popup->GetComponent<ConfirmBattle>()->OpenPlan();
    EXPECT_EQ(Session::PlanEdited(), User::GetPlan("MapQuarry", 0));
    EXPECT_EQ(Player().IndexPlanSelected(), 0);
    EXPECT_EQ(Player().IndexPlan(ford), 1);
}

TEST_F(ConfirmBattleTest, NoAttackStartsWithoutAnArmyOrDuringAnotherLesson)
{
    // The army is ready here; the unfinished lesson alone must stop the launch.
    Player().SetTutoState(TutorialState::Step05_PassivePlan);
    Open(Session::CampaignCurrent());
    Press();
    EXPECT_FALSE(CameraFade::Loading());

    Player().SetTutoState(TutorialState::Done);
    // The lesson is done now, so the empty army is the only obstacle left, and a popup must name
    // it.
    Player().ActiveArmy()->Clear();
    Open(Session::CampaignCurrent());
    Press();
    EXPECT_EQ(PopupSystem::CurrentPopup()->Name(), "UIPopupNeedActiveArmy");
    EXPECT_FALSE(CameraFade::Loading());
}
} // namespace
