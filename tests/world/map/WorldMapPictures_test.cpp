// Pictures to look at: the world map from near and far at some stages of the campaign, and its outposts.
#include "app/PictureWindow.h"
#include "core/util/Utils.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/map/WorldMapVisit.h"

namespace
{
// Joins the window that takes pictures with the visit to the map. Bases are built in the order
// they are named, so the window exists before the visit begins.
class WorldMapPictures : protected PictureWindow,
                         public WorldMapVisit
{
protected:
    void Write(const std::string& p_name) const { Shoot("map-" + p_name); }
};

// GoogleTest skips names that begin with DISABLED_ unless it is told to run them too. The result
// is for the eye, and nothing is checked here.
TEST_F(WorldMapPictures, DISABLED_AreWritten)
{
    // The beginning, a stage on the way, the last stage and the time after it.
    for (const int stage : {0, 8, GlobalDataManager::Data().m_campaign.back()->m_ordering, kAfterCampaign})
    {
        ShowMap(stage);
        Live(5); // the map comes to rest
        Write(fmt::format("{}-opened", stage));
        for (const auto& [name, notches] : {std::pair("near", 1), std::pair("far", -1)})
        {
            TurnWheel(notches);
            Write(fmt::format("{}-{}", stage, name));
        }
        // The map is at its smallest after the loop above. Moving it right and up brings its
        // southwest into view, moving it left and up its southeast.
        for (const auto& [name, place] : {std::pair("southwest", glm::vec2(600, 500)), std::pair("southeast", glm::vec2(-600, 500))})
        {
            Part("View/Map").GetComponent<RectTransform>()->SetAnchoredPosition(place);
            Frame();
            Write(fmt::format("{}-{}", stage, name));
        }
    }
}

/// Pictures of an outpost of each kind, from near and far.
TEST_F(WorldMapPictures, DISABLED_OfOutposts)
{
    // About 7 hours and 47 minutes from now by the real clock, so the shields are still up when
    // the pictures are taken.
    const int soon = Quorvel::Utils::Timestamp(true) + 28'000;
    // Drops the outposts that the visit may have brought, so that the five below are the only
    // ones.
    StagesContainer::Outposts().clear();
    // In order: the player's permanent one, the player's with a shield, a rival's with a shield,
    // one without an owner, and a rival's that is under attack.
    for (const OutpostState& state :
         {OutpostState{.m_nameKey = "MapMeadow", .m_ownedByMe = true, .m_lastHarvestAt = 1, .m_permanent = true},
          OutpostState{.m_nameKey = "MapFord", .m_ownedByMe = true, .m_protectedUntil = soon, .m_lastHarvestAt = 1},
          OutpostState{.m_nameKey = "MapQuarry", .m_ownerName = "Osric Halfhelm", .m_protectedUntil = soon},
          OutpostState{.m_nameKey = "MapMarsh"},
          OutpostState{.m_nameKey = "MapPass", .m_ownerName = "Plum", .m_attackedBy = "Wenna Reedcutter"}})
        StagesContainer::Outposts().push_back(std::make_shared<Outpost>(state));
    ShowMap(kAfterCampaign);
    Live(0.5);
    TurnWheel(1);
    for (const auto& outpost : StagesContainer::Outposts())
    {
        const auto& slot = Part("View/Map/Slots").ChildAt(static_cast<std::size_t>(outpost->LocationIndex()));
        // Moving the map by the negative of the slot's position brings that slot to the map's
        // resting place. This needs no factor because TurnWheel(1) has left the map at a scale of
        // 1.
        Part("View/Map").GetComponent<RectTransform>()->SetAnchoredPosition(-slot.GetComponent<RectTransform>()->AnchoredPosition());
        Frame();
        Write(outpost->GetMapName());
    }
    TurnWheel(-1);
    Write("outposts-far");
}
} // namespace
