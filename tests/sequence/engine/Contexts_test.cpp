/*
 * Checks how context values are read, how they survive being stored as JSON, and how a scene
 * object follows an entry of a shared context. Replayed takes a context through real JSON text and
 * back, so that the typed readers of Script can be tried on the live and the stored form alike.
 * The follower test changes a shared context step by step and runs frames between the changes, as
 * the follower moves only while the world runs.
 */
#include "sequence/SequenceFixture.h"
#include "sequence/engine/FollowTransformSharedContext.h"
#include "sequence/engine/JSONContext.h"
#include "sequence/engine/Script.h"

#include "army/TeamPlayer.h"

namespace
{
using testing::ElementsAre;

class ContextsTest : public SequenceFixture
{
protected:
    /// The context as it is read from a recording.
    static std::shared_ptr<Dictionary> Replayed(const Dictionary& p_context)
    {
        // Going through text and not only through the dictionary form matters, because the types
        // get lost there and ParseDictionary has to recover them.
        const std::string text = WriteJson(Value(JSONContext::GetDictionary(p_context)));
        return JSONContext::ParseDictionary(*ReadJson(text).m_value.AsDictionary());
    }
};

TEST_F(ContextsTest, AReplayedContextReadsTheSame)
{
    const auto live = Context({{"count", 3},
                               {"speed", 2.0f},
                               {"yes", true},
                               {"team", Script::Enumerator(TeamPlayer::Active)},
                               {"place", glm::vec3(1.26f, 0, -2.04f)},
                               {"path", Value::List{glm::vec3(1, 0, 0), glm::vec3(2, 0, 0)}}});
    // The two forms must agree in their errors too: 2.0 must come back as a decimal and not as a
    // whole number, or reading "speed" with Whole would stop throwing.
    for (const auto& context : {live, Replayed(*live)})
    {
        EXPECT_EQ(Script::Whole(*context, "count"), 3);
        EXPECT_EQ(Script::Decimal(*context, "speed"), 2);
        EXPECT_TRUE(Script::Truth(*context, "yes"));
        EXPECT_EQ(Script::Whole(*context, "team"), 1);
        EXPECT_EQ(Script::List(*context, "path")->size(), 2U);
        // Places are stored with one decimal, so -2.04 comes back as -2.0. The tolerance of 0.05
        // admits both.
        EXPECT_NEAR(Script::Position(*context, "place").z, -2, 0.05);
        EXPECT_THROW(Script::Whole(*context, "speed"), ScriptError);
        EXPECT_THROW(Script::Decimal(*context, "count"), ScriptError);
        EXPECT_THROW(Script::Position(*context, "nowhere"), ScriptError);
        EXPECT_EQ(Script::Team(*context, "team"), TeamPlayer::Active);
        EXPECT_THROW(Script::Team(*context, "count"), ScriptError) << "there are two sides";
    }
}

TEST_F(ContextsTest, TextsOfTheStoredForm)
{
    // Text becomes a vector only if each part is a number, so "(1, 2, x)" stays text. A mark with
    // the name of an unknown sequence gives null and not the text.
    const std::pair<Value, Value> cases[] = {{"(1, 2)", glm::vec2(1, 2)},
                                             {"[1,2]", glm::vec2(1, 2)},
                                             {"(1.3, 0.0, -2.0)", glm::vec3(1.3f, 0, -2)},
                                             {"(1, 2, x)", "(1, 2, x)"},
                                             {"x", "x"},
                                             {"", ""},
                                             {"@seqId:nobody knows it", {}},
                                             {nullptr, {}}};
    for (const auto& [stored, expected] : cases)
        EXPECT_EQ(JSONContext::ParseValue(stored), expected) << stored.ToText();
    EXPECT_EQ(JSONContext::GetValue(glm::vec3(1.26f, 0, -2.04f)), Value("(1.3, 0.0, -2.0)"));
    EXPECT_EQ(JSONContext::GetValue(Make("{}", "blow")), Value("@seqId:blow"));

    // Scene objects can't be restored from a recording, so they come back as text, and the list's
    // element type must change with them.
    const Value units = Replayed(*Context({{"units", Value::List{Share(m_owner), Share(m_owner)}}}))->operator[]("units");
    EXPECT_TRUE(units[0].IsText() && units[1].IsText());
    EXPECT_TRUE(units.Items().m_element == typeid(std::string)) << "no list of objects any more";
}

/// Removing these marks one by one would take minutes.
TEST_F(ContextsTest, ATextFullOfMarksIsReadAtOnce)
{
    std::string text = "blow";
    for (int i = 0; i < 1'000'000; ++i)
        text += JSONContext::kSequenceIdKey;
    EXPECT_EQ(JSONContext::ParseValue(text), Value(SequenceSystem::GetSequence("blow")));
}

TEST_F(ContextsTest, AFollowerStandsWhereASharedObjectIs)
{
    SceneObject& follower = SceneObject::Create("follower");
    auto& follow = follower.AddComponent<FollowTransformSharedContext>();
    follow.m_sharedContext = "camera";
    // The order of the keys is the order of preference: "second" is used only when "first" leads
    // to no object.
    follow.m_transformKey = {"first", "second"};
    // Neither entry exists yet, and the follower has to stay where it is.
    m_world.Frame(0.1);
    EXPECT_EQ(follower.Position(), glm::vec3(0));

    SceneObject& first = SceneObject::Create("first");
    SceneObject& second = SceneObject::Create("second");
    first.SetPosition({1, 0, 0});
    second.SetPosition({2, 0, 0});
    const auto shared = SharedContext::GetContext("camera");
    shared->Set("first", Share(first));
    shared->Set("second", Share(second));
    // The entries are in place before the event is sent, so a listener that looks them up at once
    // finds both.
    NotificationSystem::Publish(SharedContextUpdateEvent{"camera"});
    m_world.Frame(0.1);
    EXPECT_EQ(follower.Position(), first.Position());
    Destroy(&first);
    // No event tells of the destroyed object, so the follower has to notice it by itself; two
    // frames are allowed for the removal and the change to the second key.
    m_world.Frame(0.1);
    m_world.Frame(0.1);
    EXPECT_EQ(follower.Position(), second.Position());
    SharedContext::ClearAllContexts();
    EXPECT_TRUE(SharedContext::GetContext("camera")->Empty());
}
} // namespace
