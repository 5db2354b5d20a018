/*
 * Remembers the squad from the last SquadSelectionEvent and decides in LateUpdate, frame by frame,
 * whether the sign shows and where. The event itself changes the portrait and hides the sign at
 * once on deselection. Showing is left to LateUpdate, because contact between groups can change
 * while the selection stays the same.
 */
#include "plan/selection/BattleSquadSelection.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "presentation/camera/CameraZoom.h"
#include "session/GlobalDataManager.h"

#include <algorithm>

void BattleSquadSelection::Start()
{
    NotificationSystem::Subscribe(this);
    if (m_wrapper)
        m_wrapper->SetActive(false);
}

void BattleSquadSelection::HandleEvent(const SquadSelectionEvent& p_event)
{
    _squad = p_event.m_squad;
    if (m_heroImage && _squad && _squad->m_hero)
        m_heroImage->m_sprite = _squad->m_hero->m_portrait;
    if (m_wrapper && !_squad)
        m_wrapper->SetActive(false);
}

void BattleSquadSelection::LateUpdate()
{
    if (!m_wrapper)
        return;
    const auto group = _squad ? _squad->m_group.Lock() : nullptr;
    const auto hero = group ? group->m_hero.Lock() : nullptr;
    const bool isShown = hero && hero->m_transform && group->m_move && !group->m_move->m_groupsInContact.empty();
    m_wrapper->SetActive(isShown);
    if (isShown)
        Place(hero->m_transform->Position());
}

void BattleSquadSelection::Place(const glm::vec3& p_hero)
{
    const Camera* const camera = Camera::Main();
    const SceneObject* const parent = m_wrapperTransform ? m_wrapperTransform->Owner().Parent() : nullptr;
    const RectTransform* const room = parent ? parent->GetComponent<RectTransform>() : nullptr;
    if (!camera || !room)
        return;
    const auto nearest = static_cast<float>(GlobalDataManager::Data().m_zoomInMax);
    const float span = CameraZoom::m_zoomOutMax - nearest;
    // 0 at the nearest zoom and 1 at the farthest; without a range it stays 0 instead of dividing
    // by zero. With a range of 10 to 30 and a size of 20 it is 0.5: the scale is 1, and the
    // default offsets put the sign 0.5 * 3 + 2 = 3.5 above the hero. At size 10 the scale is 1.5
    // and the height 2.
    const float distance = span > 0 ? (camera->m_orthographicSize - nearest) / span : 0;
    m_wrapperTransform->Owner().SetLocalScale(glm::vec3(std::max(1.5f - distance, 1.0f)));
    const glm::vec3 point = camera->WorldToScreen(p_hero + glm::vec3(0, distance * m_offset + m_baseOffset, 0));
    if (const auto place = room->ScreenPointToLocal(glm::vec2(point)))
        m_wrapperTransform->SetAnchoredPosition(*place);
}
