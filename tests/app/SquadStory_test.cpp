// Squads of a new player: made on a turtle of the real camp, saved, dissolved, and refused by the server.
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "army/FillSquadSystem.h"
#include "army/Roster.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/UnitStock.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/EditorFinger.h"
#include "army/slot/OpenNewSquad.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/render/Camera.h"
#include "engine/ui/text/Text.h"
#include "presentation/input/InputSystem.h"

#include <glm/geometric.hpp>
#include <gmock/gmock.h>

namespace
{
// The tests edit squads through the finger of the editor, and wait until the army is sent before
// they restart the game to see what the server has kept. OpenSecondPlace() comes before Choose(),
// which first takes the hero and then his troops. LosePeasants() and DissolveAndCallBack() make
// soldiers scarce, so that squads have to share them.
class SquadStoryTest : public CampVisit
{
protected:
    // The list is looked up at every call, since a restart can replace the user and his army. Do
    // not keep the reference across ComeBack().
    static std::vector<std::shared_ptr<Squad>>& Squads() { return Session::UserCurrent()->ActiveArmy()->m_squads; }
    /// Calls a second turtle and opens the editor for its squad. The first turtle has the dwarf's squad.
    void OpenSecondPlace()
    {
        const auto place = m_world->Find("Turtles")->GetComponentsInChildren<OpenNewSquad>().at(1);
        place->Build();
        // The turtle needs these seconds to arrive before its squad can be edited.
        Live(5);
        place->OpenEdit();
        Live(0.2);
    }
    void Choose(const char* p_unit)
    {
        EditorFinger::Choose(*Session::FindUnit(p_unit));
        Live(0.2);
    }
    // The server hears of the loss as the result of a campaign battle, and the game's own stock is
    // reduced by the same number. Both must agree, or a later restart would bring the peasants
    // back.
    void LosePeasants(int p_number)
    {
        const auto send = [this](const char* p_request, const Value& p_body)
        {
            Value reply;
            // The callback writes to a local variable, so the answer has to come within the single
            // frame below. Otherwise an empty reply is returned.
            Quorvel::RequestManager::BatchEvent(p_request, p_body, [&](const Value& p_reply, bool) { reply = p_reply; });
            Quorvel::RequestManager::BatchSend();
            Frame();
            return reply;
        };
        // The result is only valid for a battle that was started, so its game_id is taken from
        // this answer.
        const Value battle = send("campaign_start_battle", Value::Of({{"stage_index", 2}}));
        const Value loss = Value::Of({{"quantity", p_number}, {"unit_name_key", "unit.peasant.name"}});
        send("campaign_battle_result",
             Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", 0}, {"casualties", Value::List{loss}}}));
        UnitStock::Decrease(Session::FindUnit("unit.peasant.name"), p_number);
    }
    void ComeBack()
    {
        EndGame();
        StartGame();
        ASSERT_TRUE(ReachCamp());
    }
    /// Dissolves one of two squads of archers, and after this pause gives its soldiers to the other one. Each then has a seat.
    void DissolveAndCallBack(double p_pause)
    {
        OpenSecondPlace();
        Choose("unit.sculptor.name");
        Choose("unit.archer.name");
        EditSquadSystem::EditSquad(Squads()[0]);
        Live(0.2);
        Choose("unit.archer.name");
        // Three archers fewer leave too few for both squads, so the second one keeps a single
        // soldier and has free seats.
        UnitStock::Decrease(Session::FindUnit("unit.archer.name"), 3);
        Live(8);
        ASSERT_EQ(Squads()[1]->m_units.size(), 1u) << "the first squad has the others";

        EditSquadSystem::EditSquad(Squads()[0]);
        Live(0.2);
        EditorFinger::Press("Window/Content/Troops/Dissolve");
        Live(p_pause);
        // The dissolved squad is gone from the list, so index 0 is now the other one. It had one
        // soldier, and gets two of those just dismissed.
        FillSquadSystem::FillArmy(Session::UserCurrent()->ActiveArmy());
        EXPECT_EQ(Squads()[0]->m_units.size(), 3u);
        Live(10);
        const auto units = Squads()[0]->m_group->Units();
        for (const auto& unit : units)
        {
            EXPECT_TRUE(unit->HasFlag(UnitFlag::OnTurtle)) << unit->m_unitData->m_nameKey;
            // Each soldier is compared with all others but himself; two that are no more than 0.2
            // apart count as sharing a seat.
            for (const auto& other : units)
                EXPECT_TRUE(other == unit || glm::distance(other->m_transform->Position(), unit->m_transform->Position()) > 0.2f)
                    << "two on one seat";
        }
    }
};

TEST_F(SquadStoryTest, ANewSquadIsThereAfterARestartAndADissolvedOneIsNot)
{
    const SceneObject& league = *m_world->Find("Interface/UserBar/League");
    EXPECT_TRUE(league.IsActive());
    OpenSecondPlace();
    EXPECT_FALSE(league.IsActive()) << "he looks at what he spends";
    Choose("unit.sculptor.name");
    Choose("unit.archer.name");
    EXPECT_TRUE(league.IsActive());
    // Eleven seconds are enough for the army to be sent, as the next line checks. A restart before
    // that would say nothing about what is stored.
    Live(11);
    EXPECT_THAT(TakeRequests(), testing::Contains("army_update"));
    ComeBack();
    ASSERT_EQ(Squads().size(), 2u);
    EXPECT_EQ(Squads()[1]->NumberOfUnit("unit.archer.name"), 3);

    EditSquadSystem::EditSquad(Squads()[0]);
    Live(0.2);
    EditorFinger::Press("Window/Content/Troops/Dissolve");
    Live(11);
    ComeBack();
    ASSERT_EQ(Squads().size(), 1u);
    // The dwarf's squad was the first. With it dissolved, the sculptor's has moved up to its
    // place.
    EXPECT_EQ(Squads()[0]->m_hero, Session::FindUnit("unit.sculptor.name"));

    EditSquadSystem::EditSquad(Squads()[0]);
    Live(0.2);
    EditorFinger::Press("Window/Content/Troops/Dissolve");
    Live(11);
    ComeBack();
    EXPECT_TRUE(Squads().empty()) << "the last one, too";
}

TEST_F(SquadStoryTest, ANewKindOfTroopsIsKeptAlsoWhenNoneAreFreeYet)
{
    OpenSecondPlace();
    Choose("unit.sculptor.name");
    Choose("unit.archer.name");
    Live(11);
    const auto peasant = Session::FindUnit("unit.peasant.name");
    // All peasants are lost, so the squad chosen below has a kind of troops but no soldiers. The
    // kind must be stored by itself, as it cannot be told from the units.
    LosePeasants(Session::UserCurrent()->UnitRoster()->NumberOfUnit(peasant, false));
    EditSquadSystem::EditSquad(Squads()[1]);
    Live(0.2);
    Choose("unit.peasant.name");
    EXPECT_TRUE(Squads()[1]->m_units.empty());
    Live(11);
    ComeBack();
    EXPECT_EQ(Squads()[1]->UnitType(), peasant);
}

TEST_F(SquadStoryTest, TheOpenEditorShowsWhatAHeroHasJustLearntToLead)
{
    const auto sculptor = Session::FindUnit("unit.sculptor.name");
    OpenSecondPlace();
    Choose("unit.sculptor.name");
    // The label is kept while the lesson is learnt, and the editor is not opened again, so the
    // open one has to update it. The number is followed by markup, hence the "<": "5<" does not
    // match 50.
    const auto* const size = PopupPart("Window/Content/Troops/Cells/TroopCell/Size/Number").GetComponent<Text>();
    EXPECT_THAT(size->m_text, testing::StartsWith("5<"));
    const auto lesson = UnitEvolutionsContainer::GetLeadershipEvolution(sculptor, Session::FindUnit("unit.peasant.name"));
    lesson->BuildNextLevel(Price());
    lesson->AccelerateBuild(0);
    Live(1);
    EXPECT_THAT(size->m_text, testing::StartsWith("6<"));
}

TEST_F(SquadStoryTest, SoldiersCalledBackWhileTheyLeaveATurtleReturnToIt)
{
    // After half a second the soldiers are already on their way off the turtle.
    DissolveAndCallBack(0.5);
}

TEST_F(SquadStoryTest, SoldiersCalledBackBeforeTheyLeaveATurtleShareNoSeat)
{
    // Without a pause they are called back while they still sit in their old seats, which the
    // others might be given, too.
    DissolveAndCallBack(0);
}

TEST_F(SquadStoryTest, ReleasingASquadOverAButtonPutsItDown)
{
    ASSERT_FALSE(SquadGroup::m_allGroups.empty());
    const auto squad = glm::vec2(Camera::Main()->WorldToScreen(SquadGroup::m_allGroups[0]->m_move->Centroid()));
    const glm::vec2 button = m_world->Find("WorldMap")->GetComponent<RectTransform>()->ScreenRect().Center();
    // Otherwise the finger would be released over open ground, and the test would prove nothing.
    ASSERT_TRUE(InputSystem::PointIsOverUI(button));
    for (const bool isQuick : {false, true})
    {
        Touch(Input::Event::Kind::TouchDown, squad);
        EXPECT_TRUE(Squad::Selected());
        // The quick drag has no move of its own: the finger is down on the squad, and the next
        // thing known is its release over the button.
        if (!isQuick)
            Touch(Input::Event::Kind::TouchMove, button);
        Touch(Input::Event::Kind::TouchUp, button);
        Frame(); // the release of a quick drag comes one frame after its move
        EXPECT_FALSE(Squad::Selected());
        EXPECT_FALSE(EditSquadSystem::SquadEdited()) << "it was no tap";
    }
}

TEST_F(SquadStoryTest, SquadsHaveTheSameTroopsAfterANewSignIn)
{
    OpenSecondPlace();
    Choose("unit.sculptor.name");
    Choose("unit.peasant.name");
    Live(11);
    const auto troops = []
    {
        std::vector<std::size_t> numbers;
        for (const auto& squad : Squads())
            numbers.push_back(squad->m_units.size());
        return numbers;
    };
    const auto whole = troops();
    ASSERT_EQ(whole.size(), 2u);

    // All but one are lost: of 5 and 5, for example, 9.
    LosePeasants(static_cast<int>(whole[0] + whole[1]) - 1);
    Live(3);
    // One peasant was left, so a second one in the first squad means that a recruit has come.
    while (troops()[0] < 2)
        Live(1);
    const auto recruits = troops();
    EXPECT_EQ(recruits[1], 0u) << "the first squad is filled first";
    ComeBack();
    Live(3);
    EXPECT_EQ(troops(), recruits);
}

TEST_F(SquadStoryTest, ARefusalShowsTheServersSquadsAndEndsTheEditing)
{
    OpenSecondPlace();
    // The refusal is prepared before the first change, so it meets the first army_update, and
    // stands for the answer to the whole batch.
    m_server->Control().Add({.m_request = "army_update", .m_body = R"([{"error":"no","code":400}])"});
    Choose("unit.sculptor.name");
    Live(12);
    // The test does not restart the game here: the refusal itself makes it load the camp again,
    // with the squads that the server knows.
    ASSERT_TRUE(ReachCamp());
    EXPECT_FALSE(EditSquadSystem::SquadEdited());
    ASSERT_EQ(Squads().size(), 1u);
    EXPECT_EQ(Squads()[0]->m_hero, Session::FindUnit("unit.dwarf.name"));
}
} // namespace
