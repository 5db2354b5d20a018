#pragma once
// The view of a building in the camp: the model of its level, the time left of its upgrade, and a sign when the next level can be bought.
// Without a building, it shows the empty place, with a button when the player may build there.
//
// If an upgrade ends while the camp can't be seen, the User remembers it, and its animation is played when the player comes back.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"
#include "events/SessionEvents.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/PopupSystem.h"

#include <glm/vec3.hpp>
#include <optional>

class ElementInteraction;
class Sprite;
class TimerDisplay;
class UpgradeDisplay;

class BuildingDisplay : public Component,
                        public Hears<BuildingDisplay, WorldmapDisplayEvent, PopupDisplayedEvent, BuildingUpgradeEndEvent, UserLoginEvent>
{
public:
    Ref<UpgradeDisplay> m_upgradeDisplay; ///< the model; optional

    void Start() override;
    void Update() override;
    void LateUpdate() override { StackSigns(); }
    void HandleEvent(const WorldmapDisplayEvent& p_event);
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const BuildingUpgradeEndEvent&) { UpdateUpgradeDisplay(false); }
    void HandleEvent(const UserLoginEvent&);

    virtual void UpdateDisplay(bool p_animated);
    /// Called by the button on an empty place.
    void Buy();
    /// Whether the building exists or is for sale.
    bool IsInUse() const { return GetCurrentBuildingLevel() > 0 || _buyButton; }

protected:
    void Bind(std::shared_ptr<Building> p_building);
    /// Finds the player's building and binds it. A new sign-in replaces all buildings.
    virtual void UpdateBuilding() {}

    /// The key under which the User remembers the end of an upgrade until the player has seen it; empty for none. UnitsCampDisplay adds the
    /// unit's name key.
    virtual std::string GetAnimationUpgradeName() const { return {}; }
    virtual int GetCurrentBuildingLevel() const;
    /// Whether the player may have the building. A locked one can't be tapped.
    virtual bool IsUnlocked() const { return false; }
    void UpdateInteraction();

    // --- Buying a building ---
    virtual bool CanBuy() const { return !_building && IsUnlocked(); }
    virtual std::shared_ptr<Sprite> GetBuyButtonSprite() const { return nullptr; }
    virtual std::optional<Price> GetBuildingPrice() const { return std::nullopt; }
    virtual void CreateNewBuilding() {}
    virtual void SendBuyNotification() {}
    virtual void SendBuyRequest() {}
    void UpdateBuyButton();
    /// Shows the price on the buy button, unless the building is free.
    void ShowBuyPrice();
    /// Queues and sends the request for a new building.
    static void SendBuy(std::string_view p_request, Value p_data);

    // --- Upgrades ---
    /// Whether neither the world map nor a popup covers the camp.
    virtual bool CanShowUpgrade() const;
    virtual void UpdateUpgradeDisplay(bool p_animated);
    virtual void UpdateAvailableUpgradeDisplay();
    virtual void UpdateTimer();
    /// Times in seconds. Without p_icon, the timer keeps its icon.
    void ShowTimer(double p_left, double p_whole, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner);
    void HideTimer();
    /// Called by subclasses when the upgrade of this building has ended or was taken back.
    void UpgradeEventReceived();

    /// Closes all popups but locked ones; true when any was open. Call it first when a building is tapped.
    static bool ClosePopups();
    /// Shows the filled popup of this building in place of all others.
    void ShowPopup(SceneObject& p_popup, const std::string& p_name);

private:
    /// Stacks the signs (child canvases with m_keepsSize) over the roof, above the shield with the level.
    void StackSigns() const;
    std::string GetHintLabel() const;

    std::shared_ptr<Building> _building; ///< as last found; null when the player has none
    Ref<ElementInteraction> _interaction;
    Ref<TimerDisplay> _timerDisplay; ///< exists while a time is shown
    Ref<SceneObject> _buyButton;     ///< exists while the building is for sale

    BOOST_DESCRIBE_CLASS(BuildingDisplay, (Component), (m_upgradeDisplay, Buy), (), ())
};
