/*
 * Plays targeting steps on units placed by hand and compares the names they leave over. Do runs
 * one step for a unit and returns the context, from which NamesOf reads the "found" list. Order
 * doesn't matter here, so the results are compared as sets and the steps use a random order, which
 * keeps units without sequences.
 */
#include "army/stat/MutagenData.h"
#include "sequence/library/unit/UnitLibraryFixture.h"

namespace
{
class TargetingTest : public UnitLibraryFixture
{
};

TEST_F(TargetingTest, SearchesDependOnDistanceSideAndVisibility)
{
    using enum TeamPlayer;
    const auto self = Add("self", {10, 0, 10}, Active);
    // Seen from self, "near" is 4.9 away and "edge" exactly 5. A search with radius 5 finds the
    // first and not the second, so the limit itself is outside.
    const auto near = Add("near", {10, 0, 14.9f}, Passive), edge = Add("edge", {10, 0, 15}, Passive);
    const auto dead = Add("dead", {10, 0, 11}, Passive), friendly = Add("friend", {12, 0, 10}, Active);
    const auto hidden = Add("hidden", {10, 0, 12}, Passive), lurker = Add("lurker", {9, 0, 10}, Active);
    // Only 1 away from self, so it is missing from the results for being dead and not for its
    // distance.
    dead->AddFlag(UnitFlag::Dead);
    // One unit of each side is made invisible, which lets the table tell the side from the
    // visibility.
    Group({hidden, lurker})->AddFlag(UnitFlag::Invisibility, false);
    // A text and an object that isn't among the expected names are mixed in: the searches must
    // pass over them. Self isn't a candidate.
    const Value all = Value::List{near, dead, edge, friendly, hidden, "a text", lurker, Share(m_anywhere)};
    const Value place = glm::vec3(10, 0, 10);

    // The last flag doesn't mean the same everywhere. For SearchTargetAround true leaves the
    // invisible out, while for the enemy, ally and unit searches true lets them in. A source
    // without a place, like the text "nowhere", switches the distance check off, so "edge" is
    // found too.
    const struct
    {
        const char* m_function;
        Value m_source;
        Names m_found;
    } cases[] = {
        {R"("SearchTargetAround", 5, true)", self, {"near", "friend"}},
        {R"("SearchTargetAround", 5, false)", self, {"near", "friend", "hidden", "lurker"}},
        {R"("SearchEnemyAround", 5, false)", self, {"near"}},
        {R"("SearchEnemyAround", 5, true)", self, {"near", "hidden"}},
        {R"("SearchEnemyAround", 5, false)", place, {"near", "friend"}}, // around a place, both sides are found
        {R"("SearchAllyAround", 5, false)", self, {"friend"}},
        {R"("SearchAllyAround", 5, true)", self, {"friend", "lurker"}},
        {R"("SearchUnitAround", 5, "Passive", false)", self, {"near"}},
        {R"("SearchUnitAround", 5, "Passive", true)", place, {"near", "hidden"}},
        {R"("SearchUnitAround", 5, "Passive", false)", "nowhere", {"near", "edge"}},
    };
    for (const auto& [function, source, found] : cases)
    {
        // Sorted by distance, the units without sequences would be missing.
        const auto context = Do(self,
                                fmt::format(R"({{ "target": [{}], "source": "from", "from": "all", "into": "found",
                                                           "sort": "RandomOrder" }})",
                                            function),
                                {{"from", source}, {"all", all.Copy()}});
        EXPECT_THAT(NamesOf((*context)["found"]), testing::UnorderedElementsAreArray(found)) << function << " " << source.ToText();
    }
}

TEST_F(TargetingTest, TheBearersOfAModifierAreLeftOut)
{
    const auto mutagen = std::make_shared<MutagenData>(MutagenData{"blessed", 0, "hp", MutagenData::MutagenMode::Add, 1});
    const auto self = Add("self", {}, TeamPlayer::Active);
    // "plain" carries no modifier and has to remain in every case, whatever the flags say.
    const auto friendly = Add("friend", {}, TeamPlayer::Active), plain = Add("plain", {}, TeamPlayer::Active);
    const auto enemy = Add("enemy", {}, TeamPlayer::Passive);
    for (const auto& unit : {friendly, enemy})
        unit->m_variableBundle->AddMutagen(mutagen);
    // Self is on the active side, so the first flag drops "friend" for it but nobody for a mere
    // point, which has no side. The second flag drops the active bearer and the third the passive
    // one.
    const struct
    {
        const char* m_sides; ///< flags: leave out bearers on the source's, the attacker's, the defender's side
        Value m_source;
        Names m_left;
    } cases[] = {{"true, false, false", self, {"plain", "enemy"}},
                 {"true, false, false", glm::vec3(0), {"friend", "plain", "enemy"}},
                 {"false, true, false", self, {"plain", "enemy"}},
                 {"false, false, true", self, {"friend", "plain"}},
                 {"false, false, false", self, {"friend", "plain", "enemy"}}};
    for (const auto& [sides, source, left] : cases)
    {
        const auto context =
            Do(self,
               fmt::format(R"({{ "target": ["ExcludeUnitsWithMutagen", "blessed", {}], "source": "from", "from": "all", "into": "found",
                                       "sort": "RandomOrder" }})",
                           sides),
               {{"from", source}, {"all", Value::List{friendly, plain, "a text", enemy}}});
        // The text among the candidates is gone even when all flags are false, because only units
        // are kept.
        EXPECT_THAT(NamesOf((*context)["found"]), testing::UnorderedElementsAreArray(left)) << sides;
    }
}
} // namespace
