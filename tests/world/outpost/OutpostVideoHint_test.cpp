// The offer of a film in the plan editor.
#include "app/plan/PlanVisit.h"

#include "start/AutoLogout.h"
#include "world/outpost/OutpostVideoHint.h"

namespace
{
class OutpostVideoHintTest : public PlanVisit
{
protected:
    // The map asset and the static threshold outlive the test, so both are reset here, even when
    // an assertion ends it early.
    ~OutpostVideoHintTest() override
    {
        m_map->m_youtubeHint.clear();
        AutoLogout::m_thresholdBackgroundReboot = 60;
    }

    const std::shared_ptr<Map> m_map = Assets::Load<Map>("Map/MapFord");
};

TEST_F(OutpostVideoHintTest, IsOfferedOnlyWhereThereIsAFilm)
{
    OpenPlan("Map/MapFord");
    EXPECT_FALSE(m_world->FindComponent<OutpostVideoHint>());
    // Leaves the plan, so that the next OpenPlan builds the editor anew with the hint set.
    Session::LoadUserCamp();
    WaitForScene();

    m_map->m_youtubeHint = "a film"; // no web address: the game refuses to open it
    OpenPlan("Map/MapFord");
    const auto hint = m_world->FindComponent<OutpostVideoHint>();
    ASSERT_TRUE(hint);
    // Icon and dialog take turns: this tap hides the icon, and choosing "Watch" closes the dialog
    // and brings the icon back.
    Tap(*hint->m_iconNotification);
    EXPECT_FALSE(hint->m_iconNotification->IsActive());
    Tap(*hint->m_dialog->Find("Watch"));
    EXPECT_EQ(AutoLogout::m_thresholdBackgroundReboot, 300) << "the game must not start anew behind the film";
    EXPECT_FALSE(hint->m_dialog->IsActive());
    EXPECT_TRUE(hint->m_iconNotification->IsActive());
}
} // namespace
