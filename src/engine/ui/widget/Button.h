#pragma once
// Runs its calls when it is clicked. It never becomes the selected element.
#include "engine/object/Callback.h"
#include "engine/ui/widget/Selectable.h"

class Button : public Selectable,
               public IPointerClick
{
public:
    Callbacks m_onClick;

    /// Acts as a click. Does nothing while the button can't be used.
    void Click();

    void OnPointerClick(const PointerEvent& p_event) override { Click(); }

private:
    BOOST_DESCRIBE_CLASS(Button, (Selectable), (m_onClick, Click), (), ())
};
