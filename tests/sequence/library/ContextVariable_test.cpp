/*
 * Plays steps that write variables and reads the results back from the contexts they wrote to: the
 * one passed to Play, the agent's own and the shared ones found by name. Most checks are about
 * what a step does when an entry is missing or of another kind.
 */
#include "battle/unit/Unit.h"
#include "core/event/Heard.h"
#include "sequence/SequenceFixture.h"

namespace
{
class ContextVariableTest : public SequenceFixture
{
public:
    /// The entry "x" after these steps, as text; "none" without one.
    std::string After(const std::string& p_steps, const Value& p_before)
    {
        const auto context = Context({{"x", p_before}});
        // An entry that holds nothing isn't the same as a missing one, so it is taken out for the
        // cases that start without "x".
        if (p_before.IsNone())
            context->Remove("x");
        Play(Make(fmt::format(R"({{ "OnStart": [{}] }})", p_steps)), m_owner, context);
        return context->Has("x") ? (*context)["x"].ToText() : "none";
    }
};

TEST_F(ContextVariableTest, VariablesKeepTheirKind)
{
    // Set, Add and Multiply leave a value of another kind alone: a number step keeps 1.5, a float
    // step keeps the whole number 1. Without an entry, the number Multiply creates none, Add
    // starts from 0 (3, then 3 * 2 = 6), and the float Multiply leaves a 0. "Inverse" needs a
    // bool, whereas "Yes" and texts replace what was there.
    const struct
    {
        Value m_before;
        const char* m_steps;
        const char* m_after;
    } cases[] = {
        {{}, R"(["SetNumberVariable", "x", 2, "Multiply", false])", "none"},
        {{}, R"(["SetNumberVariable", "x", 3, "Add", false], ["SetNumberVariable", "x", 2, "Multiply", false])", "6"},
        {std::int64_t(4), R"(["SetNumberVariable", "x", 3, "Add", false])", "7"}, // 64 bits, as read from a recording
        {1.5f, R"(["SetNumberVariable", "x", 3, "Set", false])", "1.5"},
        {{}, R"(["SetFloatVariable", "x", 1.5, "Multiply", false])", "0"},
        {2.0, R"(["SetFloatVariable", "x", 1.5, "Multiply", false])", "3"},
        {1, R"(["SetFloatVariable", "x", 1.5, "Add", false])", "1"},
        {{}, R"(["SetBoolVariable", "x", "Inverse", false])", "none"},
        {1, R"(["SetBoolVariable", "x", "Inverse", false])", "1"},
        {1, R"(["SetBoolVariable", "x", "Yes", false])", "true"},
        {true, R"(["SetBoolVariable", "x", "Inverse", false])", "false"},
        {true, R"(["SetStringVariable", "x", "yes", false])", "yes"},
        {1, R"(["SetNumberVariable", "x", 3, "Add", true])", "1"}, // true: the value goes into the permanent context
        {"a", R"(["CopyValue", "", "x", "y"], ["SetStringVariable", "x", "b", false], ["CopyValue", "", "y", "x"])", "a"},
    };
    for (const auto& [before, steps, after] : cases)
        EXPECT_EQ(After(steps, before), after) << before.ToText() << " " << steps;
}

TEST_F(ContextVariableTest, AllSequencesOfAnOwnerShareTheAgentsNumbers)
{
    const char* const count = R"({ "OnStart": [["SetAgentNumberVariable", "plays", 1, "Add"]] })";
    // Two sequences from the same text, so the second play doesn't count as a replay of the first.
    // Both add to the agent's context: 1 + 1 = 2.
    const auto first = Make(count), second = Make(count);
    Play(first, m_owner);
    Play(second, m_owner);
    EXPECT_EQ(SequenceSystem::Agent(m_owner)->m_context->Find("plays")->AsInt(), 2);
}

TEST_F(ContextVariableTest, AddToListRefusesTypedListsAndTexts)
{
    // The first AddToList creates "list", equal values are kept twice, and a missing source adds
    // nothing, hence [7,7].
    const auto context = Context({{"x", 7}, {"units", Value::NewListOf<Unit>()}, {"text", "a"}});
    Play(Make(R"({ "OnStart": [["AddToList", "list", "x"], ["AddToList", "list", "x"], ["AddToList", "list", "missing"],
                               ["AddToList", "units", "x"], ["AddToList", "text", "x"]] })"),
         m_owner, context);
    EXPECT_EQ((*context)["list"].ToText(), "[7,7]");
    EXPECT_EQ((*context)["units"].Size(), 0u);
    EXPECT_EQ((*context)["text"].ToText(), "a");
    EXPECT_EQ(m_log.Count("Sequence context already contains an object for key units which is incompatible with List<object>"), 1);
}

TEST_F(ContextVariableTest, SharedContextsHoldSetsOfTextsAndObjectsToFollow)
{
    // Has to listen before Play, since the updates are sent while the steps run.
    const auto updates = Heard<SharedContextUpdateEvent>::Make();
    Play(
        Make(
            R"({ "OnStart": [["SaveInSharedContextFromContextValue", "battle", "id"], ["SaveInSharedContextFromContextValue", "battle", "no"],
                               ["SaveStringInSharedContext", "battle", "observed"], ["SaveStringInSharedContext", "", "lost"],
                               ["SaveTransformInSharedContext", "camera", "hero"]],
                   "Forget": [["RemoveInSharedContextKeyFromContextValue", "battle", "id"]] })"),
        m_owner, Context({{"id", 42}}));
    const auto battle = SharedContext::GetContext("battle");
    // The text of the value serves as key and as value, so 42 becomes "42":"42". The missing "no"
    // leaves no entry.
    EXPECT_EQ(Value(battle).ToText(), R"({"42":"42","observed":"observed"})");
    EXPECT_EQ((*SharedContext::GetContext("camera"))["hero"].As<SceneObject>().get(), &m_owner);
    // The two are "observed" and the camera's "hero"; the text for the empty context name isn't
    // counted.
    EXPECT_EQ(updates->m_count, 2) << "texts of values are saved silently";
    SequenceSystem::TriggerEvent(m_owner, "Forget");
    // The same pointer shows the removal, so GetContext gives the living context and not a copy.
    // Forget finds the entry through the text of "id".
    EXPECT_EQ(Value(battle).ToText(), R"({"observed":"observed"})");
}
} // namespace
