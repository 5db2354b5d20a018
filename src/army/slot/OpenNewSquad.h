#pragma once
// A place for a squad: a turtle at the camp's shore, or a spot on the map while a plan is edited. A tap makes a squad there, or
// opens the editor on the one that is there. The deployment numbers the places; in battles they are only marks, switched off.
//
// In the camp a free place has no turtle at first, and that after every start of the game:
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
    // All may be absent.
    Ref<Animator> m_animator;    ///< of the turtle: "IsEmpty", "IsHighlighted", "TriggerArrive", and "Transiting" while it is away
    Ref<SceneObject> m_info;     ///< the hint over a free place
    Ref<SceneObject> m_build;    ///< the build button
    Ref<SceneObject> m_training; ///< carries the progress of the squad's training
    Ref<Collider> m_collider;    ///< off: the place can't be tapped

    void Update() override;

    /// The deployment numbers the places, again after each change of the squads.
    void Init(int p_index, TeamPlayer p_team);
    int Index() const { return _index; }
    /// A tap makes a new squad.
    bool Enabled() const { return _enabled; }
    void UpdateDisplay();

    /// Bound to a tap on the place and on its hint.
    void OpenEdit();
    /// Bound to the build button.
    void Build();
    /// Bound to the finger that comes and goes.
    void Highlight(bool p_enable);

private:
    void FindSquad();
    void ShowInCamp(bool p_isDone, bool p_isFirstStep);
    void ShowTraining();
    /// The turtle can be told something.
    bool IsAnimated() const;

    Ref<Squad> _squad; ///< at this place
    TeamPlayer _mode = TeamPlayer::Passive;
    int _index = -1;
    bool _enabled = true;
    Ref<TurtleTrainingLoaderDisplay> _turtleTrainingLoaderDisplay;

    BOOST_DESCRIBE_CLASS(OpenNewSquad, (Component),
                         (m_animator, m_info, m_build, m_training, m_collider, UpdateDisplay, OpenEdit, Build, Highlight), (), ())
};
