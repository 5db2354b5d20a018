// For the eyes of people: the camp as its player finds it, from its first to its last level. The variable SCREEN is "2340x1080" or
// the like, PICTURES the folder.
#include "app/GrownCamp.h"
#include "app/StageAttack.h"
#include "army/Army.h"
#include "army/UnitData.h"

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

/// Six squads before they land.
TEST_F(CampPictures, DISABLED_OfALanding)
{
    const std::string folder = getenv("PICTURES") ? getenv("PICTURES") : testing::TempDir();
    ComeHomeAt(10, Mood::Rich);
    const auto user = Session::UserCurrent();
    const auto army = user->ActiveArmy();
    army->Clear();
    for (int i = 0; i < 6; ++i)
    {
        const auto squad = army->AddSquad(TeamPlayer::Active, i);
        squad->m_hero = Session::FindUnit(i % 2 == 0 ? "unit.dwarf.name" : "unit.sculptor.name");
        squad->SetUnitType(Session::FindUnit("unit.peasant.name"));
    }
    AttackStage("stage.mill");
    for (int i = 0; i < 12; ++i)
    {
        Live(1);
        if (i % 3 != 2)
            continue;
        Graphics::DrawFrame();
        Graphics::DrawFrame();
        EXPECT_TRUE(Graphics::SavePicture(fmt::format("{}/landing-{}x{}-{}.png", folder, m_size.x, m_size.y, i)));
    }
}
} // namespace
