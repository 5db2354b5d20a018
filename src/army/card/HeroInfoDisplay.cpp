/*
 * Renames the popup and swaps its buttons for good, because Init destroys what it replaces.
 */
#include "army/card/HeroInfoDisplay.h"

#include "engine/object/World.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/Popup.h"

void HeroInfoDisplay::Init()
{
    if (auto* const popup = Owner().GetComponent<Popup>())
        popup->m_name = "UnlockHero";
    if (m_validateButton)
        m_validateButton->SetActive(true);
    // These are components, so the object that carries the button stays in the scene.
    for (const auto& button : m_deactivateButton)
        if (button)
            Destroy(button.Get());
    for (const auto& button : m_closeButtons)
        if (button)
            Destroy(button.Get());
}
