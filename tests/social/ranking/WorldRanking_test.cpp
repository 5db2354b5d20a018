// The rows of the world ranking, and the window at the end of its season.
#include "app/AllTypes.h"
#include "core/widget/NumberAnimation.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "social/WorldRankingResult.h"
#include "social/ranking/WorldRankingEntry.h"
#include "social/ranking/WorldRankingResultDisplay.h"

namespace
{
// "Nobody" has no id, trophies or position and is dropped. The others come as 3, 1 and "2" and
// must be sorted by number, whether a value is sent as a number or as text.
TEST(WorldRankingTest, RowsStandInTheirOrderAndIncompleteOnesAreLeftOut)
{
    const auto rows = WorldRankingEntry::Read(ReadJson(R"([{"id": 3, "nick": "Cid", "trophies": "7", "position": 3}, {"nick": "Nobody"},
        {"id": "a", "nick": "Ada", "trophies": 9, "position": 1}, {"id": "b", "nick": "Bo", "trophies": 8, "position": "2"}])")
                                                  .m_value);
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0].m_nick + rows[1].m_nick + rows[2].m_nick, "AdaBoCid");
    EXPECT_EQ(rows[2].m_trophies, 7);
}

class WorldRankingEndTest : public SessionFixture
{
protected:
    WorldRankingEndTest() { RegisterAllTypes(); }
    /// Whether the window is still open after p_presses presses and p_seconds.
    bool IsOpenAfter(int p_presses, double p_seconds, int p_before, int p_now)
    {
        SceneObject& window = SceneObject::Create("Window");
        window.AddComponent<Popup>();
        auto& display = window.AddComponent<WorldRankingResultDisplay>();
        display.m_oldTrophiesNumberAnim = &window.AddComponent<NumberAnimation>();
        PopupSystem::ShowPopup(&window, BlurMode::NoBlur, false, false);
        display.SetWorldRankingResult(
            std::make_shared<WorldRankingResult>(Value::Of({{"rank", 4}, {"trophies", p_now}, {"previous_ranking_trophies", p_before}})));
        for (int i = 0; i < p_presses; ++i)
            display.Validate();
        // Time passes in steps of 0.1 seconds. With p_seconds at 0 no frame runs, so a window that
        // closes then was closed by the press itself.
        for (double time = 0; time < p_seconds; time += 0.1)
            m_world.Frame(0.1);
        // The state is read before the cleanup, which closes the window so that the next call
        // starts without one.
        const bool isOpen = PopupSystem::DisplayingPopup();
        PopupSystem::CloseAllPopups();
        return isOpen;
    }
};

TEST_F(WorldRankingEndTest, ItClosesWhenTheTrophiesAreCounted)
{
    EXPECT_FALSE(IsOpenAfter(1, 0, 40, 40)) << "nothing to count";
    // The count from 5000 down to 3500 is still running after one second and has ended after
    // three, when the window closes without a second press.
    EXPECT_TRUE(IsOpenAfter(1, 1, 5000, 3500));
    EXPECT_FALSE(IsOpenAfter(1, 3, 5000, 3500)) << "by itself";
    EXPECT_EQ(Player().Trophies(), 3500);
    // From 0 trophies, one press leaves the window open however long the test waits here, so the
    // second press has to close it.
    EXPECT_TRUE(IsOpenAfter(1, 3, 0, 20)) << "no count would close it";
    EXPECT_FALSE(IsOpenAfter(2, 0, 0, 20));
}
} // namespace
