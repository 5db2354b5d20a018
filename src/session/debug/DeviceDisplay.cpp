/*
 * Fills the field at the start and again after each EnvironnementConfigUpdatedEvent, as the server
 * may differ then. Without an InputField on the same object it does nothing.
 */
#include "session/debug/DeviceDisplay.h"

#include "engine/ui/widget/InputField.h"

using Quorvel::RequestManager;

void DeviceDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void DeviceDisplay::UpdateDisplay()
{
    InputField* const field = GetComponent<InputField>();
    if (!field)
        return;
    const bool isPublic = RequestManager::Server() == Quorvel::ServerType::Prod;
    field->m_interactable = !isPublic;
    field->SetText(isPublic ? "" : RequestManager::AdvertisingID());
}
