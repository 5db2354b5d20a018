#pragma once
// Turns the hero information popup into the announcement of a new hero, with a green button in place of the close buttons.
#include "engine/object/Component.h"

#include <vector>

class Button;

class HeroInfoDisplay : public Component
{
public:
    Ref<SceneObject> m_validateButton;
    std::vector<Ref<SceneObject>> m_closeButtons; ///< destroyed by Init
    std::vector<Ref<Button>> m_deactivateButton;  ///< after Init, they can't be tapped, but stay visible

    /// Turns the popup into the announcement, and names it "UnlockHero". Call it before the popup is shown.
    void Init();

private:
    BOOST_DESCRIBE_CLASS(HeroInfoDisplay, (Component), (m_validateButton, m_closeButtons, m_deactivateButton), (), ())
};
