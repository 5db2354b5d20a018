/*
 * Writes the environment's name, followed by the setting's name in brackets, into the text once at
 * start.
 */
#include "net/RequestConfigDisplay.h"

#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"

using Quorvel::RequestManager;

void RequestConfigDisplay::Start()
{
    if (m_text)
        m_text->m_text = RequestManager::EnvironmentName() + " (" + RequestManager::Instance().SettingName() + ")";
}
