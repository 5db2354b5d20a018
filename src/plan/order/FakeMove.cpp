/*
 * Plays the hint as a loop of timed phases: wait, rest on the squad, drag, let go. Update hands
 * each frame to Play, which advances one of two clocks. When the round is over or a real order is
 * in use, Update zeroes both clocks, so the next round starts with the full delay.
 */
#include "plan/order/FakeMove.h"

#include "army/Squad.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "plan/order/ActiveOrderSystem.h"

#include <glm/common.hpp>

void FakeMove::Start()
{
    if (m_focus)
        m_focus->SetActive(false);
    NotificationSystem::Subscribe(this);
}

void FakeMove::Update()
{
    if (_disabled || BattleSystem::Status() != BattleStatus::InBattle)
        return;
    if (!_group)
        _group = SquadGroup::Find(TeamPlayer::Active, m_squadIndex);
    if (!_group || !_group->m_move || !m_focus || !m_dest)
        return;
    // Selected again every frame, because LetGo cancels the drawn order and that also deselects
    // the squad.
    Squad::SetSelected(_group->m_squad);
    if (!ActiveOrderSystem::UsingActiveOrder() && Play())
        return;
    m_focus->SetActive(false);
    _currentDelay = _currentTime = 0;
}

bool FakeMove::Play()
{
    const float step = Clock::Current().DeltaTime();
    if (_currentDelay < m_delay)
    {
        _currentDelay += step;
        return true;
    }
    const float time = _currentTime;
    if (time >= m_initTime + m_time + m_endTime)
        return false;
    _currentTime += step;
    if (time < m_initTime)
        Rest(_group->m_move->Centroid());
    else if (time < m_initTime + m_time)
        Drag(_group->m_move->Centroid());
    else
        LetGo();
    return true;
}

void FakeMove::Rest(const glm::vec3& p_centre)
{
    m_focus->SetPosition(p_centre);
    m_focus->SetActive(true);
    if (m_animator)
        m_animator->CrossFade("Start", 0);
}

void FakeMove::Drag(const glm::vec3& p_centre)
{
    // Play gets here only while m_time is above 0, so this never divides by zero. With m_initTime
    // 0.5, m_time 2 and m_maxPercent 0.8, a clock of 1.5 gives progress 0.5 and a point 0.4 of the
    // way.
    const float progress = (_currentTime - m_initTime) / m_time;
    const glm::vec3 point = glm::mix(p_centre, m_dest->Position(), progress * m_maxPercent);
    m_focus->SetPosition(point);
    ActiveOrderSystem::FakeMove(point, true);
}

void FakeMove::LetGo()
{
    if (!m_animator)
        return;
    ActiveOrderSystem::FakeMove(glm::vec3(0), false);
    m_animator->SetTrigger("TriggerEnd");
}
