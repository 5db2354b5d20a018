/*
 * Fades a glow in over a building when its popup opens, and out once that popup has left the
 * stack. The popup's name links the steps: CheckPopup stores it, HighlightOn does nothing without
 * it, and the event handler clears it before the fade-out.
 */
#include "base/view/HighlightObject.h"

#include "engine/animation/Tween.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "presentation/popup/Popup.h"

namespace
{
constexpr float kFadeTime = 0.1f;
} // namespace

void HighlightObject::HandleEvent(const PopupDisplayedEvent&)
{
    // Another popup on top doesn't end the glow, as the building's own is still in the stack.
    if (_popupName.empty() || PopupSystem::PopupInStack(_popupName))
        return;
    _popupName.clear();
    HighlightOff();
}

void HighlightObject::CheckPopup(bool p_enabled)
{
    const Popup* const popup = PopupSystem::CurrentPopupComponent();
    if (p_enabled && popup)
        _popupName = popup->m_name;
}

void HighlightObject::HighlightOn()
{
    if (_disabled || _popupName.empty() || !m_selectionObject)
        return;
    if (!_selectionObject)
    {
        _selectionObject = Instantiate(*m_selectionObject);
        _selectionObject->SetParent(&Owner());
        _selectionObject->SetLocalPosition({0, 0, 0});
        _selectionImage = _selectionObject->GetComponentInChildren<Image>(true);
    }
    if (!_selectionImage)
        return;
    // Ends a fade that may still run, so that two don't work on the same colour.
    Tween::StopAll(_selectionImage->Owner());
    Tween::Color(*_selectionImage, {1, 1, 1, 0.3f}, kFadeTime);
}

void HighlightObject::HighlightOff()
{
    if (!_selectionImage)
        return;
    Tween::StopAll(_selectionImage->Owner());
    Tween::Color(*_selectionImage, {0, 0, 0, 0}, kFadeTime).OnComplete([glow = _selectionObject] { Destroy(glow.Get()); });
}
