#pragma once
// The button of a unit's card that opens a larger one.
#include "engine/object/Component.h"

#include <memory>

class UnitPopup : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup;
    Ref<SceneObject> m_button;

    /// Bound to the button. Nothing during the tutorial.
    void Display();

private:
    BOOST_DESCRIBE_CLASS(UnitPopup, (Component), (m_popup, m_button, Display), (), ())
};
