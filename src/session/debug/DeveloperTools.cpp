/*
 * Reads the setting once, in Awake, so later changes to it don't reach the tools here.
 */
#include "session/debug/DeveloperTools.h"

#include "engine/object/SceneObject.h"
#include "services/analytics/TrackingAnalytics.h"
#include "session/debug/DebugMode.h"

void DeveloperTools::Awake()
{
    const bool isOn = DebugMode::ShowTools();
    TrackingAnalytics::SetDebug(isOn);
    if (m_tools)
        m_tools->SetActive(isOn);
}
