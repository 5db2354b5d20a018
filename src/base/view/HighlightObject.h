#pragma once
// The glow of a building whose popup is open. A tap opens the popup, calls CheckPopup, which remembers the popup, and then HighlightOn.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/popup/PopupSystem.h"

#include <memory>
#include <string>

class Image;

class HighlightObject : public Component,
                        public Hears<HighlightObject, PopupDisplayedEvent>
{
public:
    std::shared_ptr<SceneObject> m_selectionObject; ///< the glow's template, with an image

    void Start() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const PopupDisplayedEvent& p_event);

    /// Set for an empty place, which must not glow.
    void SetDisabled(bool p_disabled) { _disabled = p_disabled; }
    void CheckPopup(bool p_enabled);
    void HighlightOn();
    void HighlightOff();

private:
    Ref<SceneObject> _selectionObject; ///< the glow, while there is one
    Ref<Image> _selectionImage;
    bool _disabled = false;
    std::string _popupName; ///< name of the building's popup; empty while it is closed

    BOOST_DESCRIBE_CLASS(HighlightObject, (Component), (m_selectionObject, CheckPopup, HighlightOn, HighlightOff), (), ())
};
