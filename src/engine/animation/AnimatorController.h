#pragma once
// The state machine that an Animator runs, as text in assets/animators/: which clip plays when. All Animators with the same controller
// share it.
//
//     { "m_parameters": { "isMoving": false, "indexTarget": 0, "speed": 1.0, "triggerHurt": "trigger" },
//       "m_layers": [{ "m_states": [
//           { "m_name": "Idle", "m_clip": "soldier/Idle", "m_transitions": [{ "m_to": "Walk", "m_when": ["isMoving"] }] },
//           { "m_name": "Walk", "m_clip": "soldier/Walk", "m_speedBy": "speed" } ] }] }
//
// The first state of a layer is its start. Later layers move only what their present state's clip moves. A controller that extends another
// one is the same machine with other clips for some states.
#include "engine/animation/AnimationClip.h"
#include "engine/animation/AnimationId.h"
#include "engine/animation/StateBehaviour.h"

#include <memory>

struct AnimatorParameter
{
    std::string m_name;
    AnimationId m_id;
    double m_start = 0;       ///< truth values and triggers are 0 or 1
    bool m_isTrigger = false; ///< switched off by a transition that uses it
};

struct AnimatorCondition
{
    enum class Test
    {
        Equal,
        NotEqual,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual
    };

    std::size_t m_parameter = 0;
    Test m_test = Test::NotEqual;
    double m_value = 0;

    bool Holds(double p_value) const;
};

struct AnimatorTransition
{
    std::string m_to;
    /// Conditions like "triggerHurt", "!isMoving", "indexTarget == 2" or "speed > 0.5" (also !=, <, <=, >=). All must hold.
    std::vector<std::string> m_when;
    /// Earliest moment, in plays of the clip; 0 or less: any time. Needed without m_when. In a loop, only this moment of each play counts.
    float m_after = -1;
    float m_fade = 0.1f; ///< seconds from the old pose to the new state's

    // Made by Prepare:
    int m_target = -1;
    std::vector<AnimatorCondition> m_conditions;
};
BOOST_DESCRIBE_STRUCT(AnimatorTransition, (), (m_to, m_when, m_after, m_fade))

struct AnimatorState
{
    std::string m_name;
    std::shared_ptr<AnimationClip> m_clip; ///< null: moves nothing and counts as one second long
    float m_speed = 1;
    std::string m_speedBy; ///< a parameter that multiplies the speed
    std::vector<AnimatorTransition> m_transitions;
    Value m_behaviours; ///< a list, see StateBehaviour

    // Made by Prepare:
    AnimationId m_id;
    int m_speedParameter = -1;
    std::vector<std::size_t> m_targets; ///< for each track of the clip, the index of its target in the controller's Targets()
    std::vector<std::shared_ptr<StateBehaviour>> m_behaviourObjects;

    float Length() const { return m_clip ? m_clip->m_length : 1; }
    bool Loops() const { return m_clip && m_clip->m_loop; }
};
BOOST_DESCRIBE_STRUCT(AnimatorState, (), (m_name, m_clip, m_speed, m_speedBy, m_transitions, m_behaviours))

struct AnimatorLayer
{
    std::string m_name;
    float m_weight = 1; ///< how far a later layer covers those before it
    std::vector<AnimatorState> m_states;
    /// Transitions from any state, checked first. Only those with a trigger can enter the present state again.
    std::vector<AnimatorTransition> m_fromAny;

    int Find(AnimationId p_state) const; ///< -1 when there is none
};
BOOST_DESCRIBE_STRUCT(AnimatorLayer, (), (m_name, m_weight, m_states, m_fromAny))

class AnimatorController : public Asset
{
public:
    Value m_parameters;
    std::vector<AnimatorLayer> m_layers;
    std::shared_ptr<AnimatorController> m_extends;
    Value m_clips; ///< with m_extends: other clips for some states, as {"Walk": "rider/Walk"}

    /// Checks the fields and resolves their names. Returns what is wrong, or an empty text; the rest works.
    std::string Prepare();

    const std::vector<AnimatorParameter>& Parameters() const { return _parameters; }
    int FindParameter(AnimationId p_name) const; ///< -1 when there is none
    /// Everything that any state's clip moves.
    const std::vector<AnimationTarget>& Targets() const { return _targets; }

private:
    void ReadParameters(std::string& p_problem);
    void Extend(std::string& p_problem);
    void Connect(AnimatorLayer& p_layer, AnimatorTransition& p_transition, std::string& p_problem) const;
    void Connect(AnimatorState& p_state, std::string& p_problem);

    std::vector<AnimatorParameter> _parameters;
    std::vector<AnimationTarget> _targets;

    BOOST_DESCRIBE_CLASS(AnimatorController, (), (m_parameters, m_layers, m_extends, m_clips), (), ())
};
