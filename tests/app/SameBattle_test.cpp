// The same seed repeats a battle, with or without effects such as lightning.
#include "app/CampaignFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "battle/unit/Unit.h"
#include "engine/platform/Random.h"
#include "presentation/effect/FxLightning.h"

namespace
{
// Fight() plays the same stage from the same seed and notes all living units once a second, so
// that two runs can be compared as text. The runs differ only in the lightning that Strike() adds
// before the first noted frame.
class SameBattleTest : public CampaignFixture
{
protected:
    /// The living units and their places after each of 25 seconds of battle.
    std::vector<std::string> Fight(bool p_lightning)
    {
        constexpr int kSeconds = 25, kFrames = 25;
        Prepare("stage.mill", 0);
        // The seed is set after Prepare(), so random numbers drawn there do not matter, and before
        // the attack, so that the whole battle depends on it.
        Random::Seed(7);
        AttackStage("stage.mill");
        // Waits for at most 1000 frames, which are 40 seconds of the game.
        for (int i = 0; i < 1000 && BattleSystem::Status() != BattleStatus::InBattle; ++i)
            Frame(1.0 / kFrames);
        if (p_lightning)
            Strike();
        std::vector<std::string> seconds;
        for (int i = 1; i <= kSeconds * kFrames; ++i)
        {
            Frame(1.0 / kFrames);
            if (i % kFrames == 0)
                seconds.push_back(Everybody());
        }
        return seconds;
    }
    static void Strike()
    {
        auto& bolt = *Instantiate(*Assets::LoadTemplate("fx/Lightning")).GetComponent<FxLightning>();
        bolt.SetDst({5, 0, 0});
        bolt.Init();
    }
    static std::string Everybody()
    {
        std::string all;
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_transform && !unit->HasFlag(UnitFlag::Dead))
            {
                // fmt writes a float with as many digits as it takes to restore it, so even the
                // smallest shift of a unit changes the text.
                const glm::vec3 place = unit->m_transform->Position();
                all += fmt::format("{} at {} {}\n", unit->m_unitData->m_nameKey, place.x, place.z);
            }
        return all;
    }
};

TEST_F(SameBattleTest, LightningEffectsDoNotChangeTheBattle)
{
    const auto calm = Fight(false), stormy = Fight(true);
    // The first second that differs ends the test, and tells when the battles parted.
    for (std::size_t i = 0; i < calm.size(); ++i)
        ASSERT_EQ(calm[i], stormy[i]) << "after " << i + 1 << " seconds";
}
} // namespace
