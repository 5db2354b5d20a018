/*
 * Opens the training popup when a troop's cell is selected, and logs the visit to the forge and to
 * the training. The selection event can carry other kinds of object, so HandleEvent first picks
 * out the ones meant for it.
 */
#include "base/popup/ForgeCampPopupDisplay.h"

#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "army/card/UnitDataDisplay.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "engine/content/Assets.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ScreenView.h"

void ForgeCampPopupDisplay::Start()
{
    ScreenView::Log("Forge");
}

void ForgeCampPopupDisplay::HandleEvent(const CellSelectionEvent& p_event)
{
    // The cast gives null for an object of another kind. A hero passes the cast, so only its flag
    // turns it away.
    const auto training = std::dynamic_pointer_cast<UnitEvolution>(p_event.m_object);
    if (!training || training->UnitData()->m_isHero)
        return;
    const SceneObject* const popup =
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupForgeCampEvolution"), BlurMode::NoBlur, false, false);
    // Leaving here also means that a training that never opened isn't logged.
    if (!popup)
        return;
    if (auto* const details = popup->GetComponentInChildren<HeroEvolutionDetailsDisplay>(true))
        details->SetUnitEvolution(training);
    if (auto* const card = popup->GetComponent<UnitDataDisplay>())
        card->SetUnitData(training->UnitData(), true, true);
    ScreenView::Log("Train troop");
}

void ForgeCampPopupDisplay::OpenInfo()
{
    PopupInfoDisplay::DisplayInfo("forge", "forge.info");
}
