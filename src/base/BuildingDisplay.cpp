/*
 * Keeps the shown level in step with the player's building. Start subscribes and draws once; after
 * that each event leads to UpdateDisplay, which looks the building up afresh and passes its level
 * on. Only the end of an upgrade is animated.
 */
#include "base/BuildingDisplay.h"

#include "base/Building.h"
#include "base/UpgradeDisplay.h"

void BuildingDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay(false);
}

void BuildingDisplay::HandleEvent(const WorldmapDisplayEvent& p_event)
{
    if (!p_event.m_isDisplayed)
        UpdateDisplay(false);
}

void BuildingDisplay::HandleEvent(const PopupDisplayedEvent&)
{
    // While another popup is still open, the update waits for a later event.
    if (!PopupSystem::DisplayingPopup())
        UpdateDisplay(false);
}

void BuildingDisplay::UpdateDisplay(bool p_animated)
{
    if (m_upgradeDisplay)
        m_upgradeDisplay->SetLevel(GetCurrentBuildingLevel(), p_animated);
}

int BuildingDisplay::GetCurrentBuildingLevel() const
{
    const std::shared_ptr<Building> building = FindBuilding();
    const std::shared_ptr<BuildingEvolution> level = building ? building->EvolutionCurrent() : nullptr;
    return level ? level->m_upgrade.m_level : 0;
}
