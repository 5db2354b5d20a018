// For the eyes of people: the world map on each kind of screen, near and far, at some stages of the campaign.
#include "world/map/WorldMapVisit.h"

#include <map>

namespace
{
struct MapWindow
{
    MapWindow()
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const std::map<std::string, glm::ivec2> sizes{{"phone", {2340, 1080}}, {"tablet", {2048, 1536}}, {"desktop", {1280, 720}}};
        if (getenv("SCREEN"))
            m_screen = getenv("SCREEN");
        Graphics::Open("Map", sizes.at(m_screen).x, sizes.at(m_screen).y);
    }
    std::string m_screen = "desktop";
};

class WorldMapPictures : protected MapWindow,
                         public WorldMapVisit
{
protected:
    void Write(const std::string& p_name)
    {
        // Twice: the first time pictures may still come into the atlas.
        Graphics::DrawFrame();
        Graphics::DrawFrame();
        const std::string folder = getenv("PICTURES") ? getenv("PICTURES") : testing::TempDir();
        EXPECT_TRUE(Graphics::SavePicture(fmt::format("{}/map-{}-{}.png", folder, p_name, m_screen)));
    }
};

/// SCREEN is phone, tablet or desktop; PICTURES the folder.
TEST_F(WorldMapPictures, DISABLED_AreWritten)
{
    for (const int stage : {0, 8, 19, 20})
    {
        ShowMap(stage);
        Live(0.5);
        Write(fmt::format("{}-opened", stage));
        for (const auto& [name, notches] : {std::pair("near", 1), std::pair("far", -1)})
        {
            TurnWheel(notches);
            Write(fmt::format("{}-{}", stage, name));
        }
        for (const auto& [name, place] : {std::pair("southwest", glm::vec2(600, 500)), std::pair("southeast", glm::vec2(-600, 500))})
        {
            Part("View/Map").GetComponent<RectTransform>()->SetAnchoredPosition(place);
            Frame();
            Write(fmt::format("{}-{}", stage, name));
        }
    }
}
} // namespace
