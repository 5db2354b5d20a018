// What the player sees when they enter the camp.
#include "app/AllTypes.h"
#include "base/BaseFixture.h"
#include "base/spot/SpotCollection.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/unit/Unit.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "world/map/TinyWorldMap.h"

namespace
{
// Gives a player some unlocked buildings and units and reads where a newly entered camp sends the
// camera. The user's data stays from one visit to the next, so a test can let the camp grow step
// by step.
class CampDeploymentTest : public BaseFixture
{
protected:
    CampDeploymentTest()
    {
        RegisterAllTypes();
        // Shown() reads the place from a running sequence, so there has to be one to play, even
        // without content.
        m_data->m_sequenceNewCamp = std::make_shared<SequenceData>();
        SceneObject::Create("Sequences").AddComponent<SequenceSystem>();
        m_user->BuildingsUnlocked() = {"mine.freemium1", "storage.freemium1", "storage.freemium1"};
        m_user->m_unlockedUnits = {m_peasant, m_archer, m_dwarf, m_sculptor};
    }

    /// Enters the camp anew.
    void Come()
    {
        // On the first visit the reference is still empty. Later the old system has to be gone
        // before the new one is created.
        DestroyNow(_deployment.Get());
        _deployment = SceneObject::Create("Camp").AddComponent<DeploymentSystem>();
        m_world.Frame(0.1);
    }
    /// The place that the camera is sent to; empty when it isn't sent anywhere.
    std::string Shown() const
    {
        // The result is also empty when there is no agent or no sequence, so an expected "" means
        // that no sequence was started or that it has no target.
        const auto agent = SequenceSystem::Agent(_deployment);
        return agent && !agent->Sequences().empty() ? (*agent->Sequences()[0]->m_context)["cameraFocus"].ToText() : "";
    }

private:
    Ref<DeploymentSystem> _deployment;
};

// What is unlocked in one step stays for the next ones, so the steps also check the precedence: a
// unit's camp comes before the forge, then storages, gold mines, pearl farms and last the turtles.
TEST_F(CampDeploymentTest, TheFirstThingThatCouldBeBuiltIsShown)
{
    const auto expect = [this](const char* p_place)
    {
        Come();
        EXPECT_EQ(Shown(), p_place);
    };
    expect("focus_turtle_01");
    m_user->SetNbTurtleUnlocked(2);
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1);
    expect("focus_turtle_02");
    m_user->SetNbTurtleUnlocked(3);
    expect(""); // fewer heroes than turtles
    m_user->BuildingsUnlocked().push_back("mine.freemium2");
    expect("focus_pearl_farm");
    m_user->BuildingsUnlocked().push_back("mine.freemium2");
    m_data->m_minesData.push_back(MakeData<MineData>([](MineEvolution&, int) {}));
    m_data->m_minesData.back()->m_currency = CurrencyType::Freemium2;
    // One pearl farm of the two unlocked is now built, so the second place is shown.
    m_user->m_mines.push_back(std::make_shared<Mine>(CurrencyType::Freemium2, 0, 1, -1, -1, ""));
    expect("focus_pearl_farm_02");
    // The capital letter differs from the key in the constructor. Both have to count as the same
    // kind, which makes this the second gold mine.
    m_user->BuildingsUnlocked().push_back("mine.Freemium1");
    expect("focus_gold_mine_02");
    m_user->BuildingsUnlocked().push_back("storage.freemium1");
    expect("focus_gold_storage_03");
    m_user->BuildingsUnlocked().push_back("storage.freemium1");
    m_user->m_storages.push_back(std::make_shared<Storage>(CurrencyType::Freemium1, 2, 1, -1));
    expect("focus_gold_storage_03"); // there is no fourth place
    m_user->BuildingsUnlocked().push_back("forge");
    expect("focus_forge");
    m_user->m_camps.pop_back();
    expect("focus_unit.archer.name");
}

TEST_F(CampDeploymentTest, ItWaitsUntilTheWorldMapIsClosed)
{
    // This leaves something to show, the archer's camp, so the empty result below can only come
    // from the open map.
    m_user->m_camps.pop_back();
    AddTinyWorldMap();
    OpenWorldmap::DisplayWorldMap(true);
    Come();
    EXPECT_EQ(Shown(), "");
    OpenWorldmap::DisplayWorldMap(false);
    // The same deployment has to notice the closing by itself; the camp isn't entered again.
    m_world.Frame(0.1);
    EXPECT_EQ(Shown(), "focus_unit.archer.name");
}

TEST_F(CampDeploymentTest, AnAbsurdStockDoesNotFreezeTheCamp)
{
    SceneObject::Create("Field").AddComponent<SpotCollection>().m_unit = m_peasant;
    // The number still fits into an int, but one soldier for each would never end. The camp has to
    // stop at 500 units.
    m_user->UnitRoster()->SetStock(m_peasant, 2'000'000'000, -1);
    Come();
    EXPECT_EQ(::Unit::m_allUnits.size(), 500u);
}
} // namespace
