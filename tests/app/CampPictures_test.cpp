// For the eyes of people: the camp as its player finds it, from its first to its last level. The variable SCREEN is "2340x1080" or
// the like, PICTURES the folder.
#include "app/GrownCamp.h"

#include <cstdio>

namespace
{
struct CampWindow
{
    CampWindow()
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        std::sscanf(getenv("SCREEN") ? getenv("SCREEN") : "1280x720", "%dx%d", &m_size.x, &m_size.y);
        Graphics::Open("Camp", m_size.x, m_size.y);
    }
    glm::ivec2 m_size{1280, 720};
};

class CampPictures : protected CampWindow,
                     public GrownCamp
{
};

TEST_F(CampPictures, DISABLED_AreWritten)
{
    const std::string folder = getenv("PICTURES") ? getenv("PICTURES") : testing::TempDir();
    for (const int level : {1, 5, 7, 10})
        for (const auto& [mood, name] : {std::pair(Mood::Rich, "rich"), std::pair(Mood::Busy, "busy")})
        {
            ComeHomeAt(level, mood);
            Live(3);
            Graphics::DrawFrame();
            Graphics::DrawFrame(); // pictures may still come into the atlas in the first one
            EXPECT_TRUE(Graphics::SavePicture(fmt::format("{}/camp-{}x{}-{:02}-{}.png", folder, m_size.x, m_size.y, level, name)));
        }
}
} // namespace
