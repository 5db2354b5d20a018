/*
 * Tests how steps choose, sort and cut down their targets and how an effect is spread over them.
 * The fixture sets up four candidates, Choose plays one targeting step on them and returns the
 * chosen names, and other tests call TargettingStep directly or count told lines frame by frame.
 */
#include "sequence/SequenceFixture.h"
#include "sequence/engine/TargettingStep.h"

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

/// Objects along z; the digit in their name is their distance from the origin. All but "x2" have an agent.
class TargettingTest : public SequenceFixture
{
protected:
    TargettingTest()
    {
        for (const char* const name : {"e5", "e1", "e3"})
        {
            SceneObject& object = Add(name);
            // Sorting by distance leaves out objects without an agent, so the candidates to be
            // sorted are bound here and "x2" is not.
            SequenceSystem::Bind(object, object, nullptr);
        }
        Add("x2");
    }
    SceneObject& Add(const std::string& p_name)
    {
        SceneObject& object = SceneObject::Create(p_name);
        // The second character must be a digit: "e5" lands at z = 5.
        object.SetPosition({0, 0, static_cast<float>(p_name[1] - '0')});
        m_all.emplace_back(Share(object));
        return object;
    }
    /// The names of the objects that one step chooses from all.
    std::vector<std::string> Choose(const std::string& p_words, const Value& p_source = glm::vec3(0))
    {
        // "found" starts with an old value, so the step has to replace it rather than add to it.
        const auto context = Context({{"all", m_all}, {"from", p_source}, {"found", "old"}});
        Play(Make(R"({ "OnStart": [{ "target": ["KeepNamed", ""], "source": "from", "from": "all", "into": "found", )" + p_words + " }] }"),
             m_owner, context);
        EXPECT_EQ((*context)["all"].Size(), m_all.size()) << "the candidates stay as they were";
        std::vector<std::string> names;
        for (const Value& found : (*context)["found"].Items())
            names.push_back(found.As<SceneObject>()->Name());
        return names;
    }

    Value::List m_all;
};

TEST_F(TargettingTest, SortsByDistanceAndKeepsTheFirst)
{
    // The cut comes after sorting: from the origin the order is 1, 3, 5, and two of them remain.
    EXPECT_THAT(Choose(R"("sort": "NearToFar", "max": 2)"), ElementsAre("e1", "e3"));
    EXPECT_THAT(Choose(R"("sort": "FarToNear", "max": 2)"), ElementsAre("e5", "e3"));
    // A maximum of 0 means no limit.
    EXPECT_THAT(Choose(R"("sort": "NearToFar", "max": 0)"), ElementsAre("e1", "e3", "e5")) << "who has no agent is dropped";
    EXPECT_THAT(Choose(R"("sort": "NearToFar")", Share(m_owner)), ElementsAre("e1", "e3", "e5"));
    EXPECT_THAT(Choose(R"("sort": "NearToFar", "max": 3)", {}), ElementsAre("e5", "e1", "e3")) << "no place to measure from";
    // Random order measures nothing, so "x2" stays in although it has no agent.
    EXPECT_THAT(Choose(R"("sort": "RandomOrder")"), UnorderedElementsAre("e5", "e1", "e3", "x2"));
}

TEST_F(TargettingTest, KeepsAShareRoundedHalfToEven)
{
    // 5 * 0.5 = 2.5 goes down to 2 and 7 * 0.5 = 3.5 goes up to 4, each to the even neighbour. 3 *
    // 0.1 rounds to 0, and then nothing is cut: all three stay.
    const struct
    {
        int m_count;
        float m_share;
        std::size_t m_kept;
    } cases[] = {{5, 0.5f, 2}, {7, 0.5f, 4}, {3, 0.1f, 3}, {4, 1, 4}};
    for (const auto& [count, share, kept] : cases)
    {
        TargettingStep step;
        step.m_maxPercentage = share;
        Value::List candidates(static_cast<std::size_t>(count), Value(1));
        step.SubsetTarget(candidates);
        EXPECT_EQ(candidates.size(), kept) << count << " * " << share;
    }
}

TEST_F(TargettingTest, AMissingGroupGivesAnEmptyOne)
{
    const auto context = Context({{"@targets", 3}});
    Play(Make(R"({ "OnStart": [{ "target": ["KeepAll"], "into": "a", "then": "On" }, { "target": ["KeepAll"], "from": "no", "into": "b" }],
                   "On": [["Tell", "on"]] })"),
         m_owner, context);
    // A step that finds nothing still writes a list, so later steps can rely on the entry; its
    // "then" runs too.
    EXPECT_TRUE((*context)["a"].IsList() && (*context)["b"].IsList());
    EXPECT_EQ((*context)["a"].Size() + (*context)["b"].Size(), 0U);
    EXPECT_THAT(Told(), ElementsAre("on"));
}

TEST_F(TargettingTest, ADelayedEffectStartsOnOneTargetAfterTheOther)
{
    const auto context = Context({{"@targets", m_all}});
    ActionSystemTest::s_acts["hit"] = [](Sequence&) {};
    Play(Make(R"({ "OnStart": [{ "fx": { "m_prefab": "fx/Dust", "m_origin": "Target", "m_delay": 0.2 }, "then": "Hit" }],
                   "Hit": [["Tell", "hit"]] })"),
         m_owner, context);
    // The first target is hit within Play, before any frame, so the count begins with that 1.
    std::vector<std::size_t> hits{Told().size()};
    for (int frame = 0; frame < 7; ++frame)
    {
        m_world.Frame(0.11);
        hits.push_back(Told().size());
    }
    // The four targets are due at 0, 0.2, 0.4 and 0.6. Frames of 0.11 pass these marks at 0.22,
    // 0.44 and 0.66, so every second frame brings one hit.
    EXPECT_THAT(hits, ElementsAre(1, 0, 1, 0, 1, 0, 1, 0));
}
} // namespace
