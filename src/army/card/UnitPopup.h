#pragma once
// Lets a button on a unit's card open a larger card.
#include "engine/object/Component.h"

#include <memory>

class UnitPopup : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup;
    Ref<SceneObject> m_button;

    /// Called by the button. Does nothing during the tutorial.
    void Display();

private:
    BOOST_DESCRIBE_CLASS(UnitPopup, (Component), (m_popup, m_button, Display), (), ())
};
