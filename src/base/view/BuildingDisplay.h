#pragma once
// The view of a building in the camp. It keeps in step with the player's building: the model of its level, the time that its
// upgrade takes, a sign when a better level can be had. Where the player has none yet, it shows the empty place and, once he
// may have one, a button that buys it.
//
// An upgrade that ends while the camp can't be seen is remembered with the player and played when he comes back.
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
    Ref<UpgradeDisplay> m_upgradeDisplay; ///< the model; may be absent

    void Start() override;
    void Update() override;
    void LateUpdate() override { StackSigns(); }
    void HandleEvent(const WorldmapDisplayEvent& p_event);
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const BuildingUpgradeEndEvent&) { UpdateUpgradeDisplay(false); }
    void HandleEvent(const UserLoginEvent&);

    virtual void UpdateDisplay(bool p_animated);
    /// The button on an empty place.
    void Buy();
    /// It stands, or the player could have it built now.
    bool IsInUse() const { return GetCurrentBuildingLevel() > 0 || _buyButton; }

protected:
    void Bind(std::shared_ptr<Building> p_building);
    /// Looks the player's building up and binds it. A new sign-in replaces them all.
    virtual void UpdateBuilding() {}

    /// Under which the player remembers that an upgrade ended unseen; empty for none.
    virtual std::string GetAnimationUpgradeName() const { return {}; }
    virtual int GetCurrentBuildingLevel() const;
    /// Whether the player may have it. What is locked can't be tapped.
    virtual bool IsUnlocked() const { return false; }
    void UpdateInteraction();

    // --- Buying one where there is none ---
    virtual bool CanBuy() const { return !_building && IsUnlocked(); }
    virtual std::shared_ptr<Sprite> GetBuyButtonSprite() const { return nullptr; }
    virtual std::optional<Price> GetBuildingPrice() const { return std::nullopt; }
    virtual void CreateNewBuilding() {}
    virtual void SendBuyNotification() {}
    virtual void SendBuyRequest() {}
    void UpdateBuyButton();
    /// On the button. What is free shows none.
    void ShowBuyPrice();
    /// Queues and sends the request for a new building.
    static void SendBuy(std::string_view p_request, Value p_data);

    // --- Its upgrades ---
    /// Whether the player sees the camp.
    virtual bool CanShowUpgrade() const;
    virtual void UpdateUpgradeDisplay(bool p_animated);
    virtual void UpdateAvailableUpgradeDisplay();
    virtual void UpdateTimer();
    /// Seconds that are left, and of the whole. Without an icon the timer has its own.
    void ShowTimer(double p_left, double p_whole, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner);
    void HideTimer();
    /// The typed message told that the upgrade of this building is over.
    void UpgradeEventReceived();

    /// What every building's tap does first: closes what is open. True when there was something.
    static bool ClosePopups();
    /// Shows the filled popup of this building in place of all others.
    void ShowPopup(SceneObject& p_popup, const std::string& p_name);

private:
    /// Whatever hangs on the building and keeps its size stands over its roof, each above the one before; the lowest leaves room for
    /// the shield with the level.
    void StackSigns() const;
    std::string GetHintLabel() const;

    std::shared_ptr<Building> _building; ///< the player's, as last looked up; null when he has none
    Ref<ElementInteraction> _interaction;
    Ref<TimerDisplay> _timerDisplay; ///< while an upgrade runs
    Ref<SceneObject> _buyButton;     ///< while it can be bought

    BOOST_DESCRIBE_CLASS(BuildingDisplay, (Component), (m_upgradeDisplay, Buy), (), ())
};
