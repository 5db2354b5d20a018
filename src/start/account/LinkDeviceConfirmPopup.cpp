/*
 * Opens the question and passes the answer to the listeners.
 */
#include "start/account/LinkDeviceConfirmPopup.h"

#include "engine/content/Assets.h"
#include "presentation/popup/PopupSystem.h"

LinkDeviceConfirmPopup* LinkDeviceConfirmPopup::ShowPopup(BlurMode)
{
    SceneObject* const popup =
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupConfirmLinkAccount"), BlurMode::NoBlur, false, false);
    return popup ? popup->GetComponent<LinkDeviceConfirmPopup>() : nullptr;
}

void LinkDeviceConfirmPopup::Confirm(bool p_confirm)
{
    PopupSystem::ClosePopup(Owner());
    // The loop runs over a copy, so it stays valid if a listener adds to m_resultAction or clears
    // it.
    for (const auto& listener : std::vector(m_resultAction))
        listener(p_confirm);
}
