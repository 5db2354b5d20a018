#pragma once
// Turns the hero information popup into the announcement of a new hero: the only way on is its green button.
#include "engine/object/Component.h"

#include <vector>

class Button;

class HeroInfoDisplay : public Component
{
public:
    Ref<SceneObject> m_validateButton;
    std::vector<Ref<SceneObject>> m_closeButtons; ///< removed
    std::vector<Ref<Button>> m_deactivateButton;  ///< stay visible and answer no more

    /// The popup becomes the announcement, named "UnlockHero".
    void Init();

private:
    BOOST_DESCRIBE_CLASS(HeroInfoDisplay, (Component), (m_validateButton, m_closeButtons, m_deactivateButton), (), ())
};
