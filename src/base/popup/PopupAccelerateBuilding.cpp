/*
 * Names both buildings in the question and, on a tap, ends the running upgrade before it tells the
 * listeners.
 */
#include "base/popup/PopupAccelerateBuilding.h"

#include "base/Building.h"
#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"

void PopupAccelerateBuilding::UpdateFor(const std::shared_ptr<Building>& p_buildingInConstruction,
                                        const std::shared_ptr<Building>& p_building)
{
    if (m_text)
        m_text->m_text = Quorvel::LanguageManager::GetStringForKey(
            "common.otheralreadyupgrading", {{"[BUILDING1]", p_buildingInConstruction->GetName()}, {"[BUILDING2]", p_building->GetName()}});
    SetUpgrades(p_buildingInConstruction, p_building);
}

void PopupAccelerateBuilding::OnBuyButtonClick()
{
    // If the upgrade is over by now, Accelerate is skipped and the listeners still run. If
    // Accelerate fails, the popup stays open.
    if (IsRunning() && !Accelerate(true))
        return;
    // Closed before the listeners run, so this can't close a popup that one of them opens.
    PopupSystem::ClosePopup(true);
    OnAccelerate.Run();
}
