#pragma once
// Runs calls after a tap on a scrolled area, but not after a drag. The area's PointerTrigger and DragTrigger must call its functions. Kept
// for content: no scene, template or code uses it yet.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

class ScrollClickDetection : public Component
{
public:
    Callbacks m_triggerEvent;

    void PointerDown() { _detectClick = true; }
    void Drag() { _detectClick = false; }
    void PointerClick()
    {
        if (_detectClick)
            m_triggerEvent.Run();
    }

private:
    bool _detectClick = false; ///< a finger came down and has not dragged since

    BOOST_DESCRIBE_CLASS(ScrollClickDetection, (Component), (m_triggerEvent, PointerDown, Drag, PointerClick), (), ())
};
