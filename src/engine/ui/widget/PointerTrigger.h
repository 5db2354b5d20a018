#pragma once
// Components that let content call operations when their object is touched: on press, release and click, or while it is dragged.
//
// There are two, because an object that takes drags keeps them from a list around it. Kept for content: no scene, template or code uses
// them yet.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

class PointerTrigger : public Component,
                       public IPointerDown,
                       public IPointerUp,
                       public IPointerClick
{
public:
    Callbacks m_onDown, m_onUp, m_onClick;

    void OnPointerDown(const PointerEvent&) override { m_onDown.Run(); }
    void OnPointerUp(const PointerEvent&) override { m_onUp.Run(); }
    void OnPointerClick(const PointerEvent&) override { m_onClick.Run(); }

private:
    BOOST_DESCRIBE_CLASS(PointerTrigger, (Component), (m_onDown, m_onUp, m_onClick), (), ())
};

class DragTrigger : public Component,
                    public IPointerDrag
{
public:
    Callbacks m_onBegin, m_onDrag, m_onEnd;

    void OnBeginDrag(const PointerEvent&) override { m_onBegin.Run(); }
    void OnDrag(const PointerEvent&) override { m_onDrag.Run(); }
    void OnEndDrag(const PointerEvent&) override { m_onEnd.Run(); }

private:
    BOOST_DESCRIBE_CLASS(DragTrigger, (Component), (m_onBegin, m_onDrag, m_onEnd), (), ())
};
