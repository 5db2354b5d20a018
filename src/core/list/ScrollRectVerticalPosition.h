#pragma once
// Scrolls a list just far enough to bring the rectangle of a DisplayRectScrollEvent onto the screen, such as a row whose details open.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"

class ScrollView;

struct DisplayRectScrollEvent
{
    ::Rect Rect; ///< pixels of the screen, as RectTransform::ScreenRect gives it

    explicit DisplayRectScrollEvent(const ::Rect& p_rect) : Rect(p_rect) {}
};

class ScrollRectVerticalPosition : public Component,
                                   public Hears<ScrollRectVerticalPosition, DisplayRectScrollEvent>
{
public:
    Ref<ScrollView> m_scrollRect;

    void Start() override { NotificationSystem::Subscribe(this); }

    void HandleEvent(const DisplayRectScrollEvent& p_event);

private:
    BOOST_DESCRIBE_CLASS(ScrollRectVerticalPosition, (Component), (m_scrollRect), (), ())
};
