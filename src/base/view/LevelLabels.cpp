/*
 * Makes the labels once at the start, then places them each frame where the camera shows the
 * buildings' signs. Buildings that join the scene later get no label.
 */
#include "base/view/LevelLabels.h"

#include "base/view/UpgradeDisplay.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"

void LevelLabels::Start()
{
    if (!m_label)
        return;
    for (const std::shared_ptr<UpgradeDisplay>& building : World::Current().FindComponents<UpgradeDisplay>())
        if (building->m_upgradeSignTemplate) // buildings without an upgrade sign have no number
            _labels.push_back({building.get(), Instantiate(*m_label, &Owner()).GetComponent<RectTransform>()});
}

void LevelLabels::LateUpdate()
{
    const Camera* const camera = Camera::Main();
    const RectTransform* const room = GetComponent<RectTransform>();
    if (!camera || !room)
        return;
    for (const Label& label : _labels)
    {
        // A building that is gone counts as level 0, so its label is hidden like that of a place
        // not yet built.
        const int level = label.m_building ? label.m_building->m_level : 0;
        label.m_place->Owner().SetActive(level > 0);
        if (level < 1)
            continue;
        label.m_place->Owner().GetComponentInChildren<Text>()->m_text = std::to_string(level);
        const glm::vec3 point = camera->WorldToScreen(label.m_building->Owner().ToWorld(label.m_building->m_upgradeSignPos));
        // The point goes from the world to screen pixels, then into this rectangle's own
        // coordinates. If that gives no point, the label keeps its last position.
        if (const auto place = room->ScreenPointToLocal(glm::vec2(point)))
            label.m_place->SetAnchoredPosition(*place);
    }
}
