#pragma once
// One movement as text: how the parts of a model and the objects below an Animator change over some seconds, and which operations are
// called on the way. Clips are files in assets/animations/; the states of an AnimatorController play them.
//
//     { "m_length": 0.8, "m_loop": true,
//       "m_parts":   { "legLeft": { "rotation": [[0, 30, 0, 0], [0.4, -30, 0, 0, "Linear"]] } },
//       "m_objects": { "Panel": { "active": [[0, true]] }, "Panel/CanvasGroup.m_alpha": [[0, 0], [0.3, 1]] },
//       "m_events":  [{ "m_time": 0.4, "m_call": "Step" }] }
//
// A key is its time, its value (numbers, a colour or a truth value) and, if wanted, the ease up to the next key (Smooth without one, Step
// for truth values). Objects and parts have "position", "rotation" (degrees) and "scale", objects also "active"; "." is the Animator's own
// object. A part's position is relative to its place in the model. Loops lead from the last key back to the first.
#include "engine/animation/Ease.h"
#include "engine/object/Asset.h"
#include "engine/object/Value.h"

#include <glm/vec4.hpp>
#include <string>
#include <vector>

/// What a track moves.
struct AnimationTarget
{
    enum class Kind
    {
        PartPosition,
        PartRotation,
        PartScale,
        Position,
        Rotation,
        Scale,
        Active,
        Field
    };

    Kind m_kind = Kind::Field;
    std::string m_path;      ///< the part's name, or the object's path from the Animator
    std::string m_component; ///< only for Kind::Field
    std::string m_field;

    std::string ToText() const;
    friend bool operator==(const AnimationTarget&, const AnimationTarget&) = default;
};

struct AnimationTrack
{
    struct Key
    {
        float m_time = 0;
        glm::vec4 m_value{0}; ///< as many numbers as the target has; truth values are 0 or 1
        Ease m_ease = Ease::Smooth;
    };

    AnimationTarget m_target;
    std::vector<Key> m_keys; ///< sorted by time, at least one

    glm::vec4 Sample(float p_time) const;
};

/// Calls an operation by name on the components of the Animator's object.
struct AnimationEvent
{
    float m_time = 0;
    std::string m_call;
    Value m_value; ///< argument of the operation, if any
};
BOOST_DESCRIBE_STRUCT(AnimationEvent, (), (m_time, m_call, m_value))

class AnimationClip : public Asset
{
public:
    float m_length = 0; ///< seconds; 0: up to the last key or event, but 1 for a still pose
    bool m_loop = false;
    Value m_parts, m_objects;
    std::vector<AnimationEvent> m_events;

    /// Makes the tracks from the fields above. Returns the first mistake in them, or an empty text.
    std::string Prepare();
    const std::vector<AnimationTrack>& Tracks() const { return _tracks; }

private:
    std::string AddPlaces(const std::string& p_path, const Value& p_places, bool p_isPart);
    std::string AddTrack(AnimationTarget p_target, const Value& p_keys);
    void CloseLoop(AnimationTrack& p_track) const;

    std::vector<AnimationTrack> _tracks;

    BOOST_DESCRIBE_CLASS(AnimationClip, (), (m_length, m_loop, m_parts, m_objects, m_events), (), ())
};
