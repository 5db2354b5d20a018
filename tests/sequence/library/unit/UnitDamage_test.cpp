/*
 * Strikes, heals, poisons and shields units through steps written in JSON, and checks what is left
 * of their life and shields. Stats are set first, then a fresh victim is added and Do plays the
 * step with the victim in its context. LostBy lets a frame pass and compares the victim's life
 * with its starting 1000. Victims of earlier rows stay in the battle, so a row needs new ones to
 * start from full life.
 */
#include "army/Roster.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/unit/UnitLife.h"
#include "sequence/library/unit/UnitLibraryFixture.h"

namespace
{
class UnitDamageTest : public UnitLibraryFixture
{
public:
    /// Adds an enemy with 1000 life.
    std::shared_ptr<Unit> Victim(int p_armor, int p_shield = 0)
    {
        // The number of units so far keeps the names apart, since one test may add many victims.
        const auto data = MakeData(fmt::format("victim{}", Unit::m_allUnits.size()));
        data->m_template.m_intVariables = {{"hp", 1000}, {"armor", p_armor}, {"shield", p_shield}};
        return AddUnit(data, {}, TeamPlayer::Passive);
    }
    // Works only for units from Victim, which start with 1000 life. Life above that comes out
    // negative: a victim healed to 1030 gives -30.
    int LostBy(const std::shared_ptr<Unit>& p_victim)
    {
        Run(kFrame);
        return 1000 - p_victim->m_life->LifeCurrent();
    }
    static void SetStat(const std::shared_ptr<Unit>& p_unit, std::string_view p_name, int p_value)
    {
        p_unit->m_variableBundle->SetDefaultValue(p_name, p_value);
    }

    const std::shared_ptr<Unit> m_hero = Add("hero", {}, TeamPlayer::Active);
};

TEST_F(UnitDamageTest, ABlowGrowsWithPowerAndIsSoftenedByArmour)
{
    // Power is applied before armour: 50 * 1.5 = 75, and 75 - 40 = 35. Against armour 70 only 5
    // would be left, so the least damage steps in with 20 * 1.5 = 30. With true as the last
    // argument armour is left out and all 75 count.
    SetStat(m_hero, "damage.close", 50);
    m_hero->m_variableBundle->SetDefaultValue("coef.power", 1.5f);
    // ImpactHP uses neither the power nor the least damage: -30 against armour 10 takes 20, and
    // against armour 40 nothing. A positive value passes armour and shield untouched, and may lift
    // life above its starting value.
    const struct
    {
        const char* m_step;
        int m_armor, m_shield, m_lost;
    } cases[] = {
        {R"(["ApplyDamage", "victims", "Normal", "Close", false])", 40, 0, 35},
        {R"(["ApplyDamage", "victims", "Normal", "Close", false])", 70, 0, 30}, // the least damage of 20 grows, too
        {R"(["ApplyDamage", "victims", "Normal", "Close", true])", 70, 0, 75},
        {R"(["ApplyDamage", "victims", "Normal", "Close", false])", 0, 2, 0},
        {R"(["ApplyDamage", "victims", "Normal", "Ranged", false])", 0, 0, 0}, // the attacker has no ranged damage
        {R"({ "effect": { "m_targetGroup": "victims", "m_intValue": -30, "m_functions": [["ImpactHP"]] } })", 10, 0, 20},
        {R"({ "effect": { "m_targetGroup": "victims", "m_intValue": -30, "m_functions": [["ImpactHP"]] } })", 40, 0, 0},
        {R"({ "effect": { "m_targetGroup": "victims", "m_intValue": 30, "m_functions": [["ImpactHP"]] } })", 40, 1, -30},
    };
    for (const auto& [step, armor, shield, lost] : cases)
    {
        const auto victim = Victim(armor, shield);
        Do(m_hero, step, {{"victims", Value::List{victim}}});
        EXPECT_EQ(LostBy(victim), lost) << step << " " << armor;
        // A shield swallows a whole blow and loses one point for it, so 2 becomes 1. Healing uses
        // up none.
        EXPECT_EQ(victim->m_life->ShieldCurrent(), shield == 2 ? 1 : shield);
    }
}

TEST_F(UnitDamageTest, SpellsHurtByTheStatsOfAKindOfUnit)
{
    // These stats belong to a kind of unit on one side: false gives the bundle of the player's
    // units, true that of the opponents. "Active" in a step reads the first, "Passive" the second.
    const auto own = UnitsBundleManager::GetUnitBundle("unit.peasant.name", false);
    const auto opponents = UnitsBundleManager::GetUnitBundle("unit.peasant.name", true);
    own->SetDefaultValue("damage.spell", 100);
    own->SetDefaultValue("coef.power", 2.0f);
    opponents->SetDefaultValue("damage.spell", 50);
    // The last flag decides whether coef.power counts: 100 - 10 = 90 without it, 100 * 2 - 10 =
    // 190 with it. The opponents have no power set here, so theirs is 50 - 10 = 40. A stat that is
    // not defined does no damage at all.
    const struct
    {
        const char* m_rest;
        int m_lost;
    } cases[] = {{R"("Active", "damage.spell", false, false)", 90},
                 {R"("Active", "damage.spell", false, true)", 190},
                 {R"("Passive", "damage.spell", false, true)", 40},
                 {R"("Active", "damage.none", false, true)", 0}};
    for (const auto& [rest, lost] : cases)
    {
        const auto victim = Victim(10);
        // The owner is a mere scene object, so the damage can't depend on a unit that plays the
        // step.
        Do(Share(m_anywhere), fmt::format(R"(["ApplyDamageVariableBundle", "", "Fire", "units/Peasant", {}])", rest),
           {{"@targets", Value::List{victim}}});
        EXPECT_EQ(LostBy(victim), lost) << rest;
    }
}

TEST_F(UnitDamageTest, TheStrongestHeroOfThePlayerCounts)
{
    const auto hero = MakeData("strong");
    hero->m_isHero = true;
    const auto roster = std::make_shared<Roster>();
    Session::UserCurrent()->SetUnitRoster(roster);
    // A power below 1 doesn't weaken the damage: 0.5 still takes 100, while 1.25 takes 100 * 1.25
    // = 125.
    for (const auto& [power, lost] : {std::pair{0.5f, 100}, {1.25f, 125}})
    {
        roster->SetStock(hero, 1, -1);
        UnitsBundleManager::GetUnitBundle(hero->m_nameKey, false)->SetDefaultValue("coef.power", power);
        const auto victim = Victim(0);
        Do(m_hero, R"(["ApplyMaxHeroPowerDamage", "victims", -100, false])", {{"victims", victim}});
        EXPECT_EQ(LostBy(victim), lost) << power;
    }
}

TEST_F(UnitDamageTest, ShieldsAreSharedOutAndTakenBack)
{
    // Sharing divides by the entries of the list, the text included: 5 / 3 gives 1 to the first,
    // the text takes nothing, and the last unit gets the remaining 4. With "number", 2 / 3 gives 0
    // and the last gets 2. Without sharing, the first unit takes all.
    const struct
    {
        const char* m_step;
        int m_first, m_last;
    } cases[] = {{R"(["ApplyShield", "list", 5, "", true, "kept"])", 1, 4},
                 {R"(["ApplyShield", "list", 5, "", false, "kept"])", 5, 0},
                 {R"(["ApplyShield", "list", 5, "number", true, "kept"])", 0, 2},
                 {R"(["ApplyShield", "single", 5, "", true, "kept"])", 5, 0},
                 {R"(["ApplyShield", "nobody", 5, "", true, "kept"])", 0, 0}};
    for (const auto& [step, first, last] : cases)
    {
        const auto one = Victim(0), two = Victim(0);
        const auto context = Do(m_hero, step, {{"list", Value::List{one, "a text", two}}, {"number", std::int64_t(2)}, {"single", one}});
        EXPECT_EQ(one->m_life->ShieldCurrent(), first) << step;
        EXPECT_EQ(two->m_life->ShieldCurrent(), last) << step;
        // This point is not recorded under "kept", so RemoveShield has to leave it. The context of
        // the first step is handed on because the record is in there.
        one->m_life->ApplyShieldModification(1, true);
        Do(m_hero, R"(["RemoveShield", "kept"])", *context);
        EXPECT_EQ(one->m_life->ShieldCurrent(), 1) << "what others gave stays";
        EXPECT_EQ(two->m_life->ShieldCurrent(), 0) << step;
    }
}

TEST_F(UnitDamageTest, PoisonDoesNotPassToAUnitOfTheNextBattle)
{
    const auto victim = Victim(0);
    Do(m_hero, R"({ "effect": { "m_targetGroup": "victim", "m_name": "poison", "m_type": "Indirect", "m_indirectTrigger": "EachTick",
                                "m_indirectTime": 60, "m_intValue": -10, "m_functions": [["ImpactHP"]] } })",
       {{"victim", victim}});
    // Two ticks of 10 fall into this time, and the poison has most of its 60 still to go when the
    // battle is reset.
    Run(1.2);
    EXPECT_EQ(LostBy(victim), 20);
    Session::Reset();
    // Ids start again after the reset. This unit takes the place that m_hero had, so the next one
    // gets the id of the poisoned victim and would suffer if poison were tied to the id alone.
    Victim(0);
    const auto next = Victim(0);
    EXPECT_EQ(next->m_id, victim->m_id);
    Run(1.2);
    EXPECT_EQ(LostBy(next), 0);
}

TEST_F(UnitDamageTest, AStepMayEndItsOwnUnit)
{
    const auto victim = Victim(0);
    SetStat(m_hero, "damage.close", 50);
    // The owner ends in the middle of its own event, so the later steps run without a unit in
    // battle behind them and have to cope with that.
    ActionSystemTest::s_acts["end"] = [&](Sequence&) { m_hero->End(); };
    Do(m_hero, R"(["Act", "end"], ["ApplyDamage", "victims", "Normal", "Close", false], ["SetNumberVariable", "went on", 1, "Set", false],
                  ["ApplyShield", "victims", 3, "", false, ""], ["GetSquadUnits", "x"], ["GetAllTeamUnits", true], ["UpdateTarget"])",
       {{"victims", Value::List{victim}}});
    EXPECT_EQ(LostBy(victim), 0) << "who is gone strikes nobody";
    EXPECT_EQ(victim->m_life->ShieldCurrent(), 3) << "but the steps of the event go on";
    EXPECT_TRUE(Unit::m_allUnits.size() == 1);
}
} // namespace
