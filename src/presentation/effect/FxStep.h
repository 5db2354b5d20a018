#pragma once
// The step of a scripted sequence that shows a visual effect: which one, where it appears, where it goes, when it ends. FxSystem creates
// the effect.
#include "presentation/effect/FxSlotName.h"
#include "sequence/engine/SequenceStep.h"

class SceneObject;
class SequenceData;

enum class FxOrigin
{
    None = 0,
    Source = 1,
    Target = 2,
    Position = 3, ///< a position from the sequence's context
    Hero = 4      ///< the hero of the source's squad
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
    World = 0,    ///< placed and not moved
    Parented = 1, ///< child of the slot where it appears
    Move = 2,     ///< flies to its destination
    Thunder = 3,  ///< a bolt to its destination: the template has an FxLightning
    Tube = 4      ///< a tube to its destination: the template has an FxTube
};
BOOST_DESCRIBE_ENUM(FxParentMode, World, Parented, Move, Thunder, Tube)

namespace Quorvel
{
class FxStep : public SequenceStep
{
public:
    std::shared_ptr<SceneObject> m_prefab; ///< the effect's template
    std::string m_createdGroup;            ///< the context's list that collects the effects; empty: none
    bool m_agentContext = false;           ///< that list is in the agent's context, for all its sequences

    FxOrigin m_origin = FxOrigin::None;
    std::string m_positionOrigin; ///< key in the context, for an origin Position
    FxSlotName m_slotOrigin = FxSlotName::Root;
    float m_delay = 0; ///< seconds before it appears; with an effect for each target, seconds between them
    FxParentMode m_parentMode = FxParentMode::World;

    // --- Where it goes: Move, Thunder and Tube. Bolts and tubes have speed and arc from their template ---
    FxDestination m_destination = FxDestination::Source;
    std::string m_positionDestination; ///< key in the context, for a destination Position; Move and Thunder also take a list
    FxSlotName m_slotDestination = FxSlotName::Root;
    float m_closeRange = 0.1f; ///< metres at which it counts as arrived
    float m_speed = 1;         ///< metres per second
    bool m_isRelativeToDistance = false;
    float m_bendHeight = 0;    ///< metres, height of the arc; relative: for each metre of the path
    float m_maxBendHeight = 1; ///< relative: shorter paths count as this long
    float m_bendAngle = 0;     ///< degrees by which the arc leans to the side
    bool m_alignedToWorld = false;
    bool m_changeParentOnReach = false; ///< becomes a child of what it hits

    // --- How it stands when it appears ---
    bool m_overwritePosition = false;
    bool m_overwriteXPos = false, m_overwriteYPos = false, m_overwriteZPos = false;
    float m_newXPos = 0, m_newYPos = 0, m_newZPos = 0; ///< in the world
    bool m_dynamicSize = false;
    float m_size = 0;                  ///< its scale when m_dynamicSize is set
    bool m_resetRotation = false;      ///< Parented: turned like its slot
    bool m_unparentAfterReset = false; ///< with m_resetRotation: leaves the slot at once

    // --- Its end, and its own sequence ---
    bool m_autoDestroy = false;                       ///< returns to its pool by itself, as templates with FXAutoDestroy always do
    float m_delayDestroy = 0;                         ///< seconds until it returns, from its arrival; from its start if it never arrives
    bool m_moveThrough = false;                       ///< Move: flies on and never arrives
    std::shared_ptr<SequenceData> m_playSequenceOnFx; ///< sequence that runs on the effect
    bool m_shareContext = false;                      ///< that sequence uses this step's context

    const char* ActionStepType() const override { return "Fx"; }
    /// Creates one effect; with Move, Thunder or the origin Target, one for each target, m_delay seconds apart. Each finishes the step when
    /// it has appeared or arrived.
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
