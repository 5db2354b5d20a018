#include "session/debug/DeviceDisplay.h"

#include "engine/ui/widget/InputField.h"
#include "net/RequestManager.h"

using Quorvel::RequestManager;

void DeviceDisplay::UpdateDisplay()
{
    InputField* const field = GetComponent<InputField>();
    if (!field)
        return;
    const bool isPublic = RequestManager::Server() == Quorvel::ServerType::Prod;
    field->m_interactable = !isPublic;
    field->SetText(isPublic ? "" : RequestManager::AdvertisingID());
}
