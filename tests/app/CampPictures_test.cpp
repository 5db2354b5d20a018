// Pictures to look at: the camp at several levels, and squads before they land.
#include "app/GrownCamp.h"
#include "app/PictureWindow.h"
#include "app/StageAttack.h"
#include "army/Army.h"

namespace
{
// Sets up camps and an army with known contents and shoots them; nothing is checked, as the
// pictures are for the eye.
class CampPictures : protected PictureWindow,
                     public GrownCamp
{
};

TEST_F(CampPictures, DISABLED_AreWritten)
{
    for (const int level : {1, 5, 7, 10})
        for (const auto& [mood, name] : {std::pair(Mood::Rich, "rich"), std::pair(Mood::Busy, "busy")})
        {
            ComeHomeAt(level, mood);
            Live(3);
            Shoot(fmt::format("camp-{:02}-{}", level, name));
        }
}

/// Pictures of six squads before they land.
TEST_F(CampPictures, DISABLED_OfALanding)
{
    ComeHomeAt(10, Mood::Rich);
    const auto user = Session::UserCurrent();
    const auto army = user->ActiveArmy();
    // Emptied first, so that the six squads added below are the whole army when the attack starts.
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
        // True for i = 2, 5, 8 and 11, so pictures come after 3, 6, 9 and 12 seconds, named
        // landing-2 to landing-11.
        if (i % 3 == 2)
            Shoot(fmt::format("landing-{}", i));
    }
}
} // namespace
