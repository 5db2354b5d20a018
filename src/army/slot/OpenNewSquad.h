#pragma once
// A place for a squad: a turtle at the camp's shore, or a spot on the map while a plan is edited. A tap creates a squad there, or opens
// the squad of a taken turtle in the editor. DeploymentSystem numbers the places. In battles they only mark positions and are inactive.
//
// In the camp, a free place has no turtle until the player builds it, once in each session. During the tutorial, the turtles are there from
// the beginning.
//
//     not built ─(build button)→ the turtle swims in ─→ free, with a hint ─(tap)→ taken
#include "army/TeamPlayer.h"
#include "engine/object/Component.h"

class Animator;
class Collider;
class Squad;
class TurtleTrainingLoaderDisplay;

class OpenNewSquad : public Component
{
public:
    // All parts are optional.
    Ref<Animator> m_animator;    ///< has "IsEmpty", "IsHighlighted", "TriggerArrive", and the state "Transiting" (turtle away)
    Ref<SceneObject> m_info;     ///< the hint over a free place
    Ref<SceneObject> m_build;    ///< the build button
    Ref<SceneObject> m_training; ///< parent of the display of the squad's training
    Ref<Collider> m_collider;    ///< off while the place can't be tapped

    void Update() override;

    /// Called by DeploymentSystem, also when squads change.
    void Init(int p_index, TeamPlayer p_team);
    int Index() const { return _index; }
    /// Whether the place is free for a new squad. In the camp, its turtle may still have to be built.
    bool Enabled() const { return _enabled; }
    void UpdateDisplay();

    /// Called by a tap on the place or on its hint.
    void OpenEdit();
    /// Called by the build button.
    void Build();
    /// Called when a finger touches the place or leaves it.
    void Highlight(bool p_enable);

private:
    void FindSquad();
    void ShowInCamp(bool p_isDone, bool p_isFirstStep);
    void ShowTraining();
    /// Whether m_animator takes commands.
    bool IsAnimated() const;

    Ref<Squad> _squad; ///< the squad at this place
    TeamPlayer _mode = TeamPlayer::Passive;
    int _index = -1;
    bool _enabled = true;
    Ref<TurtleTrainingLoaderDisplay> _turtleTrainingLoaderDisplay;

    BOOST_DESCRIBE_CLASS(OpenNewSquad, (Component),
                         (m_animator, m_info, m_build, m_training, m_collider, UpdateDisplay, OpenEdit, Build, Highlight), (), ())
};
