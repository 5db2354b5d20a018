#pragma once
// Belongs to every help message, and publishes HelpInfoClosedEvent when it is gone. While a window is open, the message moves to the lower
// side of the screen and leaves the window's title free.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/popup/PopupSystem.h"

class RectTransform;

class HelpInfo : public Component,
                 public Hears<HelpInfo, PopupDisplayedEvent>
{
public:
    Ref<RectTransform> m_message; ///< may be absent

    void Start() override;
    void HandleEvent(const PopupDisplayedEvent&) { Place(); }
    void OnDestroy() override;

private:
    void Place() const;

    BOOST_DESCRIBE_CLASS(HelpInfo, (Component), (m_message), (), ())
};
