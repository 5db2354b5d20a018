/*
 * The view of a gold mine is loaded from its template and shows the player's first mine. Taps, the
 * clock, the bank and upgrades act on it, and the tests check the popup it opens, the harvest, the
 * level shown and the miners' movement. What the player owns and what the view shows may differ
 * for a while: the level in the data rises at once, the one in the view only after the popups are
 * closed and the effect has begun.
 */
#include "app/AllTypes.h"
#include "base/view/MineDisplay.h"

#include "base/BaseFixture.h"
#include "base/collect/HarvestButtonDisplay.h"
#include "base/popup/BuyMinerUpgrade.h"
#include "base/view/UpgradeDisplay.h"
#include "core/event/NotificationCenter.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "presentation/input/ElementInteraction.h"
#include "sequence/engine/SequencePlayer.h"
#include "session/SessionFixture.h"

namespace
{
class MineDisplayTest : public BaseFixture
{
protected:
    MineDisplayTest()
    {
        RegisterAllTypes();
        m_view = Instantiate(*Assets::LoadTemplate("base/GoldMine")).GetComponent<MineDisplay>();
        m_world.Frame(0);
    }
    ~MineDisplayTest() override { PopupSystem::CloseAllPopups(); }

    // Runs the click handler directly, without any touch input.
    void Tap() const { m_view->GetComponent<ElementInteraction>()->m_onClick.Run(); }
    int LevelShown() const { return m_view->m_upgradeDisplay->m_level; }

    Ref<MineDisplay> m_view;
};

TEST_F(MineDisplayTest, ATapOpensItsPopupTheNextOneClosesIt)
{
    Tap();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_mine_0_Freemium1"));
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<BuyMinerUpgrade>());
    Tap();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(MineDisplayTest, AFullMineIsHarvestedByATapUnlessTheBankIsFull)
{
    const auto mine = m_user->m_mines[0];
    const auto harvests = Counter<MineHarvestEvent>::Make();
    const auto failures = Counter<MineHarvestFailedEvent>::Make();
    StepAt(3 * 3600);
    mine->UpdateProduction();
    // The same moment again: UpdateProduction has filled the mine, and this frame lets the harvest
    // button appear.
    StepAt(3 * 3600);
    EXPECT_TRUE(m_view->Owner().GetComponentInChildren<HarvestButtonDisplay>());
    // With something to harvest, the tap collects it first.
    Tap();
    ASSERT_EQ(harvests->m_events.size(), 1u);
    EXPECT_EQ(harvests->m_events[0].m_harvestQuantity, 300);
    EXPECT_TRUE(PopupSystem::PopupInStack("popup_mine_0_Freemium1")) << "whose mines are all small is shown how to get more";

    m_user->Bank().Set(CurrencyType::Freemium1, 1'000'000, false);
    m_view->Harvest();
    // This one is still the harvest by the tap above; the attempt with a full bank adds only a
    // failure.
    EXPECT_EQ(harvests->Take(), 1);
    EXPECT_EQ(failures->Take(), 1);
}

TEST_F(MineDisplayTest, AnUpgradeThatEndsBehindAPopupIsShownWhenItCloses)
{
    m_user->m_mines[0]->BuildNextLevel();
    Tap();
    // Ends the upgrade without waiting, while the mine's own popup is open.
    m_user->m_mines[0]->UpgradeEnded();
    EXPECT_EQ(LevelOf(*m_user->m_mines[0]), 2);
    EXPECT_EQ(LevelShown(), 1);
    PopupSystem::CloseAllPopups();
    EXPECT_EQ(LevelShown(), 1) << "the effect covers it first";
    // Sent by hand in place of the effect, this is the signal on which the view takes over the new
    // level.
    Quorvel::NotificationCenter::Notify(nullptr, "CampDisplayUpdate");
    EXPECT_EQ(LevelShown(), 2);
}

TEST_F(MineDisplayTest, MinersRestWhenThePlayerCanHoldNoMore)
{
    const auto miner = m_view->Owner().GetComponentInChildren<SequencePlayer>();
    ASSERT_TRUE(miner);
    const Animator& animator = *miner->GetComponent<Animator>();
    EXPECT_TRUE(animator.GetBool("isMoving"));
    m_user->Bank().Set(CurrencyType::Freemium1, 1'000'000, false);
    m_world.Frame(0);
    EXPECT_FALSE(animator.GetBool("isMoving"));
    // Makes room again, so the miners go back to work in the next frame.
    m_user->Bank().Sub(CurrencyType::Freemium1, 100);
    m_world.Frame(0);
    EXPECT_TRUE(animator.GetBool("isMoving"));
}
} // namespace
