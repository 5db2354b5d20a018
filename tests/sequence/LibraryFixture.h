/*
 * Runs one library call at a time for a given owner and turns the outcome into something a test
 * can compare. Call wraps the text in a sequence and looks at the recorded step, while Ask invokes
 * a predicate directly and needs a playing sequence only as its surroundings. Groups made here
 * share one army, so their squad numbers go up across both teams. Content has to be installed
 * before the settings or units are loaded from it, and the session is cleared at both ends because
 * its state outlasts a fixture.
 */
#pragma once
// Calls functions of the sequence libraries, written as in content, for owners of any kind. The game's own settings and kinds of units are
// there.
#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "sequence/SequenceFixture.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/SerializedMethod.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"

#include <algorithm>

// The base constructor runs first, so m_world and the registered types are ready here. The members
// below are released before the base destroys the world.
class LibraryFixture : public SequenceFixture
{
public:
    /// A predicate and its answer: "yes", "no" or "failed".
    struct Case
    {
        const char* m_call;
        const char* m_answer;
    };

    LibraryFixture()
    {
        InstallContent(m_world);
        SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
        Session::ForgetAll();
    }
    ~LibraryFixture() override { Session::ForgetAll(); }

    // --- Groups and units ---
    std::shared_ptr<SquadGroup> AddGroup(TeamPlayer p_team, const glm::vec3& p_place = {})
    {
        // The new number is the count of squads so far, whichever team they are in: a first Active
        // squad gets 0 and a Passive one after it gets 1.
        const auto squad = m_army->AddSquad(p_team, static_cast<int>(m_army->m_squads.size()));
        squad->SetDeployPosition(p_place, false, false);
        return SquadGroup::Create(squad, p_team);
    }
    static std::shared_ptr<Unit> AddUnit(const char* p_kind, TeamPlayer p_team, const glm::vec3& p_place,
                                         const std::shared_ptr<SquadGroup>& p_group = {})
    {
        // The unit is created on its own and joins a squad only when a group is given.
        const auto unit = Unit::Create(Assets::Load<UnitData>(p_kind), p_place, p_team, false, false);
        if (p_group)
            SquadGroup::AssignUnit(unit, p_team, p_group->m_squad);
        return unit;
    }

    // --- Calling ---
    /// Runs the call as the only step of a new sequence of the owner. False when it failed.
    bool Call(const std::string& p_call, const Ref<Object>& p_owner, const std::shared_ptr<Dictionary>& p_context = {})
    {
        const auto sequence = Make("{ \"OnStart\": [" + p_call + "] }");
        SequenceSystem::PlaySequence(sequence, p_context, p_owner, PlaceOf(p_owner), nullptr);
        // The sequence just started is the last in the agent's list. Its steps have to be taken
        // before StopSequence.
        const auto steps = SequenceSystem::Agent(p_owner)->Sequences().back()->LastSteps();
        SequenceSystem::StopSequence(sequence, p_owner);
        // A call that left no step counts as failed, just like one whose result is not "done".
        return steps.size() == 1 && steps[0].m_result == "done";
    }
    std::string Ask(const std::string& p_call, const Ref<Object>& p_owner, const std::shared_ptr<Dictionary>& p_context = {})
    {
        // The empty sequence does no work. It gives the method an owner, a place and a context to
        // be invoked with.
        SequenceSystem::PlaySequence(m_nothing, p_context, p_owner, PlaceOf(p_owner), nullptr);
        Method<Sequence> method;
        AssetResolver resolver;
        EXPECT_EQ(FieldCodec<Method<Sequence>>::Set(method, ReadJson(p_call).m_value, &resolver), "") << p_call;
        // Heroes play sequences of their own, too.
        const auto agent = SequenceSystem::Agent(p_owner);
        // Looks for the sequence made from m_nothing by the address of its actions, as the last in
        // the list may be another one. It relies on the agent still listing it after PlaySequence.
        const auto own =
            std::ranges::find(agent->Sequences(), &m_nothing->m_actions, [](const auto& p_each) { return p_each->m_template.get(); });
        const auto answer = method.Invoke(**own);
        // No answer at all means that the call failed, which is kept apart from a plain "no".
        return !answer ? "failed" : answer->AsBool() ? "yes" : "no";
    }
    void Check(const Ref<Object>& p_owner, std::initializer_list<Case> p_cases, const std::shared_ptr<Dictionary>& p_context = {})
    {
        for (const auto& [call, answer] : p_cases)
            EXPECT_EQ(Ask(call, p_owner, p_context), answer) << call;
    }

private:
    // Units and groups are placed at their transform, a scene object at itself. Any other owner,
    // or none, gives null.
    static SceneObject* PlaceOf(const Ref<Object>& p_owner)
    {
        if (const auto* const unit = dynamic_cast<Unit*>(p_owner.Get()))
            return unit->m_transform.Get();
        if (const auto* const group = dynamic_cast<SquadGroup*>(p_owner.Get()))
            return group->m_transform.Get();
        return dynamic_cast<SceneObject*>(p_owner.Get());
    }

    const std::shared_ptr<Army> m_army = std::make_shared<Army>("");
    // Made once and kept, so that Ask can recognise its sequence by address.
    const std::shared_ptr<SequenceData> m_nothing = Make("{}");
};
