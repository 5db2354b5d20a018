/*
 * Checks how a squad's tokens are read from stored text, written back, dragged, selected and
 * played. The stored texts sit in the squad's m_metaData; AddToken makes a token, which looks
 * there for a text with its own index and type and otherwise begins with defaults. GetDataString
 * turns the tokens back into one string for the plan. Most of the tests therefore fill m_metaData
 * or drop a token first, add tokens in a chosen order, and then compare the text or the place.
 */
#include "battle/skill/SquadBonus.h"

#include "battle/skill/SkillFixture.h"
#include "battle/unit/UnitSelection.h"
#include "core/event/Heard.h"
#include "engine/object/Json.h"
#include "presentation/input/ElementInteraction.h"

#include <gmock/gmock.h>

namespace
{
class SquadBonusTest : public SkillFixture
{
protected:
    const std::shared_ptr<Squad> m_squad = AddSquad({0, 0, 10}, 2)->m_squad;
};

TEST_F(SquadBonusTest, ATokenFindsItsOwnStoredText)
{
    struct Case
    {
        BonusType m_type;
        std::vector<std::string> m_stored;
        const char* m_written;
    };
    // A text counts only if index and type fit, though the case of the type's letters doesn't
    // matter: "0_meteor" is found, "1_Meteor" is not. The number of fields must fit too: a Meteor
    // without its last number and an IceTrap with one too many both fall back to the default
    // place. A Bird does without the number and writes -1. Coordinates that can't be read become
    // zero, while the 15 behind them is kept.
    const Case cases[] = {
        {BonusType::Meteor, {}, "0_Meteor_(0.0, 0.0, 6.0)_0"},
        {BonusType::Meteor, {"1_Meteor_(4.0, 0.0, 3.5)_40", "0_meteor_(1.0, 0.0, 1.0)_30"}, "0_Meteor_(1.0, 0.0, 1.0)_30"},
        {BonusType::Meteor, {"0_Stag_(4.0, 0.0, 3.5)_40", "0_Meteor_(1.0, 0.0, 1.0)"}, "0_Meteor_(0.0, 0.0, 6.0)_0"},
        {BonusType::Stag, {"0_Stag_(far away)_15"}, "0_Stag_(0.0, 0.0, 0.0)_15"},
        {BonusType::Teleporter, {}, "0_Teleporter_(0.0, 0.0, 6.0)_10"},
        {BonusType::IceTrap, {"0_IceTrap_(1.0, 0.0, 1.0)_7"}, "0_IceTrap_(0.0, 0.0, 6.0)"},
        {BonusType::Trap, {"0_Trap_(-1.5, 0.0, 1.0)"}, "0_Trap_(-1.5, 0.0, 1.0)"},
        {BonusType::Bird, {"0_Bird_(1.5, 0.0, -2.0)"}, "0_Bird_(1.5, 0.0, -2.0)_-1"},
        {BonusType::TroopShield, {"0_TroopShield_(1.5, 0.0, -2.0)_2"}, "0_TroopShield_(1.5, 0.0, -2.0)_2"},
    };
    for (const Case& each : cases)
    {
        // The index follows the order of adding, so the squad must be emptied for the next token
        // to be number 0 again.
        m_squad->ClearBonuses();
        m_squad->m_metaData = each.m_stored;
        const auto token = AddToken(m_squad, each.m_type);
        EXPECT_EQ(token->JSON(), each.m_written);
        EXPECT_EQ(token->m_sceneObject->Position(), token->m_deployPosition->m_position);
    }
}

TEST_F(SquadBonusTest, TwoTrapsBeginSideBySide)
{
    // Without stored texts both would get the same default place, a distance of 0; the second has
    // to move aside by at least 1.5.
    const auto first = AddToken(m_squad, BonusType::Trap), second = AddToken(m_squad, BonusType::Trap);
    EXPECT_GE(glm::distance(first->m_deployPosition->m_position, second->m_deployPosition->m_position), 1.5f);
}

TEST_F(SquadBonusTest, AMalformedTextThrowsAndLeavesDefaultData)
{
    // One text for each part that must be readable: the index, the type and the last number.
    // Unlike bad coordinates, these throw.
    for (const char* const text : {"one_Meteor_(1.0, 0.0, 1.0)_30", "0_Comet_(1.0, 0.0, 1.0)_30", "0_Meteor_(1.0, 0.0, 1.0)_soon"})
    {
        m_squad->ClearBonuses();
        m_squad->m_metaData = {text};
        EXPECT_THROW(AddToken(m_squad, BonusType::Meteor), std::invalid_argument) << text;
        // The token is in the squad's list before its text is read, so it stays there after the
        // exception. The calls below have to cope with such a token, and the squad must still be
        // able to write it.
        ASSERT_EQ(m_squad->m_bonuses.size(), 1u);
        NotificationSystem::Publish(HeroObjectSelectionEvent{});
        Squad::SetSelected(m_squad);
        Squad::SetSelected(nullptr);
        EXPECT_THAT(m_squad->GetDataString(true), testing::HasSubstr("0_Meteor_("));
    }
}

TEST_F(SquadBonusTest, APlanKeepsWhereATokenWasDropped)
{
    Session::SetState(UserState::EditingPassive);
    AddToken(m_squad, BonusType::Bird);
    const auto trap = AddToken(m_squad, BonusType::Trap);
    EXPECT_TRUE(Part<ElementInteraction>(*trap).m_enabled);
    // Clears the mark, so that only letting go of the trap can have set it again.
    m_squad->SetDirty(false);
    // Moving the scene object stands for the drag; the plan takes over the new place only when the
    // pointer goes up.
    trap->m_sceneObject->SetPosition({1.5f, 0, -2});
    Part<ElementInteraction>(*trap).m_onPointerUp.Run();
    EXPECT_TRUE(m_squad->Dirty());
    EXPECT_EQ(ReadJson(m_squad->GetDataString(true)).m_value["bonus"].AsText(), "0_Bird_(0.0, 0.0, 6.0)_-1;1_Trap_(1.5, 0.0, -2.0)");

    m_squad->ClearBonuses();
    Run(kFrame);
    EXPECT_FALSE(trap->m_sceneObject);
    // The Bird has to come first again: it takes index 0, and only as number 1 does the trap find
    // its text "1_Trap_(1.5, 0.0, -2.0)".
    AddToken(m_squad, BonusType::Bird);
    EXPECT_EQ(AddToken(m_squad, BonusType::Trap)->m_deployPosition->m_position, glm::vec3(1.5f, 0, -2)) << "the squad comes again";
    Session::SetState(UserState::PlayingActive);
    EXPECT_FALSE(Part<ElementInteraction>(*AddToken(m_squad, BonusType::Trap)).m_enabled);
}

TEST_F(SquadBonusTest, APlanThatIsSavedFromTheCampKeepsItsTokens)
{
    // This squad is made directly, without a hero in the scene. It has no tokens to write, so its
    // stored texts are passed on unchanged; m_squad has the same texts and a hero, and there the
    // empty token list decides.
    const auto far = std::make_shared<Squad>(m_army);
    far->m_metaData = {"0_Bird_(1.0, 0.0, 6.0)_-1", "1_Stag_(2.0, 0.0, 6.0)_15"};
    EXPECT_EQ(ReadJson(far->GetDataString(true)).m_value["bonus"].AsText(), "0_Bird_(1.0, 0.0, 6.0)_-1;1_Stag_(2.0, 0.0, 6.0)_15");
    m_squad->m_metaData = far->m_metaData;
    EXPECT_EQ(ReadJson(m_squad->GetDataString(true)).m_value["bonus"].AsText(), "") << "its hero stands here without any";
}

TEST_F(SquadBonusTest, OneTokenIsSelectedAndShowsItsTime)
{
    Session::SetState(UserState::EditingPassive);
    const auto stag = AddToken(m_squad, BonusType::Stag), trap = AddToken(m_squad, BonusType::Trap);
    Run(kFrame);
    const auto clock = [&] { return stag->m_sceneObject->Find("Above/Clock"); };
    const auto hasRings = [&] { return m_squad->m_group->m_hero->m_selection->m_selection->IsActive(); };
    // Counts the selection events; at least three are due: for the stag, for the trap and for the
    // end of the selection.
    const auto changes = Heard<SquadBonusSelectionEvent>::Make();
    Part<HeroObjectSelection>(*stag).Select();
    EXPECT_EQ(SquadBonus::Selected(), stag);
    EXPECT_TRUE(clock()->IsActive() && hasRings());
    Part<HeroObjectSelection>(*trap).Select();
    EXPECT_EQ(SquadBonus::Selected(), trap);
    EXPECT_FALSE(clock()->IsActive());
    // An event that names no object ends the selection, and the hero's rings go with it.
    NotificationSystem::Publish(HeroObjectSelectionEvent{});
    EXPECT_EQ(SquadBonus::Selected(), nullptr);
    EXPECT_FALSE(hasRings());
    EXPECT_GE(changes->m_count, 3);

    // Selecting the whole squad marks its tokens as well and shows the clock, though no token was
    // selected by itself.
    Squad::SetSelected(m_squad);
    EXPECT_TRUE(stag->m_sceneObject->Find("Selected")->IsActive() && clock()->IsActive());
    Squad::SetSelected(nullptr);
    EXPECT_FALSE(stag->m_sceneObject->Find("Selected")->IsActive() || clock()->IsActive());
}

TEST_F(SquadBonusTest, ATimedTokenPlaysOnceWhenTheBattleHasRunSoLong)
{
    m_squad->m_metaData = {"0_Stag_(5.0, 0.0, 5.0)_5"};
    const auto stag = AddToken(m_squad, BonusType::Stag);
    Watch(*stag);
    BattleSystem::SetStatus(BattleStatus::WaitingLanding);
    // Six seconds are more than the token's five, but time before the battle doesn't count. After
    // 4.9 seconds of battle it is still too early, and at 5.9 only the frozen hero holds it back.
    Run(6);
    BattleSystem::SetStatus(BattleStatus::InBattle);
    Run(4.9);
    EXPECT_FALSE(Played(*m_squad));
    m_squad->m_group->m_hero->AddFlag(UnitFlag::Frozen);
    Run(1);
    EXPECT_FALSE(Played(*m_squad)) << "it waits for the frozen hero";
    m_squad->m_group->m_hero->RemoveFlag(UnitFlag::Frozen);
    Run(2 * kFrame);
    const auto context = Played(*m_squad);
    ASSERT_TRUE(context);
    EXPECT_EQ((*context)["destination"], Value(glm::vec3(5, 0, 5)));
    EXPECT_EQ((*context)["origin"], Value(Place(*m_squad->m_group->m_hero)));
    // Leaves a mark in the context of this run. If the token played a second time, a new context
    // without the mark would be found below.
    context->Set("played", true);
    Run(1);
    EXPECT_TRUE(Played(*m_squad)->Has("played"));
}
} // namespace
