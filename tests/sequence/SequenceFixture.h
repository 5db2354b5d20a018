/*
 * Builds sequences from JSON text, plays them in a small world and records what their steps did.
 * The steps reach the two test libraries by name, through their Boost.Describe descriptions and
 * the class lists of SequenceSystemSetting. Steps and conditions write into s_told, and Told hands
 * those lines to the test. The libraries' state is static, so the destructor clears it for the
 * next test, while the registration stays and is made only once.
 */
#pragma once
// A World with a SequenceSystem, and libraries of functions for the tests' sequences.
#include "app/AllTypes.h"
#include "core/event/Notification.h"
#include "engine/animation/Animator.h"
#include "engine/content/FieldReader.h"
#include "engine/object/Describe.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SequenceSystemSetting.h"
#include "sequence/engine/SharedContext.h"

#include <functional>
#include <gmock/gmock.h>
#include <map>

class ActionSystemTest
{
public:
    static inline std::vector<std::string> s_told;
    // A test fills this before it plays a sequence that calls Act. A name without a function makes
    // at() throw inside the step.
    static inline std::map<std::string, std::function<void(Sequence&)>> s_acts;

    static void Tell(const std::string& p_text) { s_told.push_back(p_text); }
    /// Writes down the context's entry as text.
    static void TellValue(Sequence& p_sequence, const std::string& p_key) { s_told.push_back((*p_sequence.m_context)[p_key].ToText()); }
    /// Calls the function that the test has set for this name, inside a step.
    static void Act(Sequence& p_sequence, const std::string& p_name) { s_acts.at(p_name)(p_sequence); }
    // Lets a test see what becomes of a sequence when a step ends with an exception.
    static void Throw() { throw std::runtime_error("no such luck"); }

    // Only functions named here can be found through the description. s_told and s_acts are left
    // out, as they are for the tests.
    BOOST_DESCRIBE_CLASS(ActionSystemTest, (), (Tell, TellValue, Act, Throw), (), ())
};

class ActionSystemTestCondition
{
public:
    /// Writes down the question, and returns p_value.
    static bool Is(bool p_value)
    {
        // Written before returning, so a test can tell which conditions were asked, and in what
        // order, from the lines in s_told.
        ActionSystemTest::Tell(p_value ? "yes?" : "no?");
        return p_value;
    }
    // A filter that leaves the candidates as they are.
    static void KeepAll(Value::List&) {}
    // Filters the list in place: with "Ca", Cactus stays and Tree goes. Each candidate must hold a
    // SceneObject, because the result of As is used unchecked. The second argument has no effect.
    static void KeepNamed(Value::List& p_candidates, const Value&, const std::string& p_start)
    {
        std::erase_if(p_candidates, [&](const Value& p_each) { return !p_each.As<SceneObject>()->Name().starts_with(p_start); });
    }
    BOOST_DESCRIBE_CLASS(ActionSystemTestCondition, (), (Is, KeepAll, KeepNamed), (), ())
};

class SequenceFixture : public testing::Test
{
public:
    SequenceFixture()
    {
        RegisterAllTypes();
        // The libraries are entered before the SequenceSystem is added, so it starts with the
        // lists complete.
        RegisterTestLibraries();
        SceneObject::Create("System").AddComponent<SequenceSystem>();
    }
    ~SequenceFixture() override
    {
        // Runs while m_world and m_owner are still there, since members are destroyed after this
        // body.
        SequenceSystem::Reset();
        SharedContext::ClearAllContexts();
        ActionSystemTest::s_told.clear();
        ActionSystemTest::s_acts.clear();
    }

    static void RegisterTestLibraries()
    {
        RegisterType<ActionSystemTest>();
        RegisterType<ActionSystemTestCondition>();
        const auto setting = SequenceSystemSetting::Instance();
        // The setting is shared by all fixtures of the process. The two names are added together,
        // so finding the first means that both are in and Init has seen them.
        if (std::ranges::count(setting->m_classListGeneric, "ActionSystemTest") > 0)
            return;
        setting->m_classListGeneric.emplace_back("ActionSystemTest");
        setting->m_classListTarget.emplace_back("ActionSystemTestCondition");
        // Has to follow the additions, so that Init works on the longer lists.
        setting->Init();
    }

    /// A sequence from the text of its "m_actions". Mistakes in the text fail the test.
    static std::shared_ptr<SequenceData> Make(std::string_view p_actions, const std::string& p_name = "test")
    {
        std::string problem;
        auto sequence = Make(p_actions, p_name, problem);
        EXPECT_EQ(problem, "");
        return sequence;
    }
    // For tests that expect a mistake: the problem is handed back instead of failing the test. An
    // empty p_problem means that the text was read.
    static std::shared_ptr<SequenceData> Make(std::string_view p_actions, const std::string& p_name, std::string& p_problem)
    {
        auto sequence = std::make_shared<SequenceData>();
        sequence->m_assetName = "Sequences/" + p_name;
        sequence->m_id = p_name;
        const JsonResult json = ReadJson(p_actions);
        AssetResolver resolver;
        // Text that is not valid JSON gives the parser's error and leaves m_actions unread.
        // Otherwise the problem is whatever Read reports.
        p_problem = json ? sequence->m_actions.Read(json.m_value, &resolver) : json.m_error;
        return sequence;
    }

    static void Play(const std::shared_ptr<SequenceData>& p_sequence, SceneObject& p_owner,
                     const std::shared_ptr<Dictionary>& p_context = {})
    {
        // The owner also serves as the place where the sequence plays.
        SequenceSystem::PlaySequence(p_sequence, p_context, p_owner, p_owner, nullptr);
    }
    static std::shared_ptr<Dictionary> Context(std::initializer_list<std::pair<std::string_view, Value>> p_members)
    {
        return Value::Of(p_members).AsDictionary();
    }
    /// What the steps have written down since the last call.
    static std::vector<std::string> Told() { return std::exchange(ActionSystemTest::s_told, {}); }

    // The order matters: m_owner is created in the world, so it comes after m_world, and m_log
    // comes first to outlive both.
    LogCapture m_log;
    World m_world;
    SceneObject& m_owner = SceneObject::Create("owner");
};
