#pragma once
// The tutorial's hint that shows how to give orders: a hand drags the squad towards a goal, again and again, until the player has given an
// order. A press on a squad interrupts it. No lesson uses it at present.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/ActiveOrderEvents.h"

class Animator;

class FakeMove : public Component,
                 public Hears<FakeMove, ActiveOrderEvent>
{
public:
    Ref<SceneObject> m_focus; ///< the hand
    Ref<Animator> m_animator; ///< of the hand, with the state "Start" and the trigger "TriggerEnd"
    Ref<SceneObject> m_dest;  ///< the goal
    int m_squadIndex = 0;     ///< index of the attacker's squad
    float m_delay = 0;        ///< seconds before the hand appears
    float m_initTime = 0;     ///< seconds for which it rests on the squad; 0: the hand stays hidden
    float m_time = 1;         ///< seconds for which it drags
    float m_endTime = 0;      ///< seconds from letting go to the next round; 0: it never lets go
    float m_maxPercent = 1;   ///< 0 to 1: part of the distance to the goal that it drags

    void Start() override;
    void Update() override;
    void HandleEvent(const ActiveOrderEvent&) { _disabled = true; }

private:
    /// Plays one frame of the round; false when the round is over.
    bool Play();
    void Rest(const glm::vec3& p_centre);
    void Drag(const glm::vec3& p_centre);
    void LetGo();

    Ref<SquadGroup> _group;
    float _currentDelay = 0, _currentTime = 0;
    bool _disabled = false;

    BOOST_DESCRIBE_CLASS(FakeMove, (Component),
                         (m_focus, m_animator, m_dest, m_squadIndex, m_delay, m_initTime, m_time, m_endTime, m_maxPercent), (), ())
};
