/*
 * Creates the harvest button from its template and keeps its look in step with one mine. Create
 * attaches it to a parent and SetMine gives it the mine. After that, changes in the bank or the
 * mine show only when UpdateDisplay is called.
 */
#include "base/collect/HarvestButtonDisplay.h"

#include "base/Mine.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"
#include "session/SessionState.h"
#include "session/User.h"

HarvestButtonDisplay* HarvestButtonDisplay::Create(SceneObject& p_parent, std::function<void()> p_action)
{
    const auto sign = Assets::LoadTemplate("CampHarvestButton");
    if (!Assets::IsWhole(*sign))
        return nullptr; // a stand-in has no display, and each update would add another one
    SceneObject& object = Instantiate(*sign, &p_parent);
    // An empty action is not added, so the button then does nothing of its own when clicked.
    if (auto* const button = object.GetComponentInChildren<Button>(true); button && p_action)
        button->m_onClick.Add(std::move(p_action));
    return object.GetComponentInChildren<HarvestButtonDisplay>(true);
}

void HarvestButtonDisplay::SetMine(const std::shared_ptr<Mine>& p_mine)
{
    _mine = p_mine;
    UpdateDisplay();
}

void HarvestButtonDisplay::UpdateDisplay()
{
    // Done before the null check, so that taking the mine away also hides the button. Whether the
    // mine holds enough is not checked here; that is up to the caller.
    Owner().SetActive(_mine && !_mine->InConstruction());
    if (!_mine)
        return;
    constexpr Color kFull{1, 0.45f, 0.4f, 1};
    if (m_harvestIcon)
        m_harvestIcon->m_sprite = Money::Icon(_mine->m_type);
    // White leaves the image in its own colours, and resets the red once the bank has room again.
    if (m_harvestBackgroundImage)
        m_harvestBackgroundImage->m_color = Session::UserCurrent()->Bank().IsFull(_mine->m_type) ? kFull : Color{1, 1, 1, 1};
}
