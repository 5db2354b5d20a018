#pragma once
// The view of a building in the camp. It shows the level that the player's building has; 0 where he has none yet.
//
// Replies replace the buildings at any time, so it looks its own up again whenever it may have changed.
#include "base/BuildingEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionEvents.h"
#include "world/OpenWorldmap.h"

class UpgradeDisplay;

class BuildingDisplay : public Component,
                        public Hears<BuildingDisplay, WorldmapDisplayEvent, PopupDisplayedEvent, BuildingUpgradeEndEvent, UserLoginEvent>
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay;

    void Start() override;
    void HandleEvent(const WorldmapDisplayEvent& p_event);
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const BuildingUpgradeEndEvent&) { UpdateDisplay(true); }
    void HandleEvent(const UserLoginEvent&) { UpdateDisplay(false); }

    void UpdateDisplay(bool p_animated);

protected:
    virtual std::shared_ptr<Building> FindBuilding() const { return nullptr; }
    virtual int GetCurrentBuildingLevel() const;

private:
    BOOST_DESCRIBE_CLASS(BuildingDisplay, (Component), (m_upgradeDisplay), (), ())
};
