#pragma once
// The step of a scripted sequence that shows a visual effect: which one, where it appears, where it goes, when it ends.
// Authored in the sequence's file; FxSystem spawns what it says.
#include "presentation/effect/FxSlotName.h"
#include "sequence/engine/SequenceStep.h"

class SceneObject;
class SequenceData;

enum class FxOrigin
{
    None = 0,
    Source = 1,
    Target = 2,
    Position = 3, ///< a value of the sequence's context
    Hero = 4      ///< of the source's squad
};
BOOST_DESCRIBE_ENUM(FxOrigin, None, Source, Target, Position, Hero)

enum class FxDestination
{
    Source = 0,
    Target = 1,
    Position = 2
};
BOOST_DESCRIBE_ENUM(FxDestination, Source, Target, Position)

enum class FxParentMode
{
    World = 0,    ///< placed and left
    Parented = 1, ///< held by the slot where it appears
    Move = 2,     ///< flies to its destination
    Thunder = 3,  ///< a bolt between the two: the template has an FxLightning
    Tube = 4      ///< the same with an FxTube
};
BOOST_DESCRIBE_ENUM(FxParentMode, World, Parented, Move, Thunder, Tube)

namespace Quorvel
{
class FxStep : public SequenceStep
{
public:
    std::shared_ptr<SceneObject> m_prefab; ///< the effect's template
    std::string m_createdGroup;            ///< the context's list that collects the effects; empty for none
    bool m_agentContext = false;           ///< that list is the agent's, for all its sequences

    FxOrigin m_origin = FxOrigin::None;
    std::string m_positionOrigin; ///< the context's key for an origin Position
    FxSlotName m_slotOrigin = FxSlotName::Root;
    float m_delay = 0; ///< seconds before it appears; with several targets, between one and the next
    FxParentMode m_parentMode = FxParentMode::World;

    // --- Where it goes: Move, Thunder and Tube ---
    FxDestination m_destination = FxDestination::Source;
    std::string m_positionDestination; ///< the context's key for a destination Position; a list gives one effect for each
    FxSlotName m_slotDestination = FxSlotName::Root;
    float m_closeRange = 0.1f; ///< it has arrived at this distance
    float m_speed = 1;         ///< metres per second
    bool m_isRelativeToDistance = false;
    float m_bendHeight = 0;    ///< of the arc, in metres; relative: for each metre of the way
    float m_maxBendHeight = 1; ///< relative: shorter ways count as this long
    float m_bendAngle = 0;     ///< degrees by which the arc leans to the side
    bool m_alignedToWorld = false;
    bool m_changeParentOnReach = false; ///< sticks to what it hits

    // --- How it stands when it appears ---
    bool m_overwritePosition = false;
    bool m_overwriteXPos = false, m_overwriteYPos = false, m_overwriteZPos = false;
    float m_newXPos = 0, m_newYPos = 0, m_newZPos = 0; ///< in the world
    bool m_dynamicSize = false;
    float m_size = 0;                  ///< its scale when m_dynamicSize is set
    bool m_resetRotation = false;      ///< Parented: turned like its slot
    bool m_unparentAfterReset = false; ///< and let go at once

    // --- Its end, and what it does itself ---
    bool m_autoDestroy = false;                       ///< returns to its pool when it is done,
    float m_delayDestroy = 0;                         ///< after these seconds
    bool m_moveThrough = false;                       ///< Move: flies on and never arrives
    std::shared_ptr<SequenceData> m_playSequenceOnFx; ///< runs on the effect
    bool m_shareContext = false;                      ///< with this sequence's own context

    const char* ActionStepType() const override { return "Fx"; }
    /// Asks for one effect, or for one on each target, one after the other. Each finishes the step when it is there.
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;
    std::vector<Raised> Raises() const override;

private:
    BOOST_DESCRIBE_CLASS(FxStep, (SequenceStep),
                         (m_prefab, m_createdGroup, m_agentContext, m_origin, m_positionOrigin, m_slotOrigin, m_delay, m_parentMode,
                          m_destination, m_positionDestination, m_slotDestination, m_closeRange, m_speed, m_isRelativeToDistance,
                          m_bendHeight, m_maxBendHeight, m_bendAngle, m_alignedToWorld, m_changeParentOnReach, m_overwritePosition,
                          m_overwriteXPos, m_overwriteYPos, m_overwriteZPos, m_newXPos, m_newYPos, m_newZPos, m_dynamicSize, m_size,
                          m_resetRotation, m_unparentAfterReset, m_autoDestroy, m_delayDestroy, m_moveThrough, m_playSequenceOnFx,
                          m_shareContext),
                         (), ())
};
} // namespace Quorvel
