#pragma once
// The buttons below the description of an evolution line or a building: to buy the next level or to end the running upgrade, with price and
// time. Also says what locks the next level.
//
// The component buys nothing itself: its owner handles m_buyEvent and m_accelerationEnd.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"

class MultiResourcesDisplay;
class RectTransform;
class Text;
struct Upgrade;

class EvolutionButtonsDisplay : public Component,
                                public Hears<EvolutionButtonsDisplay, HeroUpgradeEvent, BuildingUpgradeEvent>
{
public:
    // All parts are optional.
    Ref<RectTransform> m_multiResourcesContainer; ///< parent of the price
    Ref<SceneObject> m_buyButton;
    Ref<Text> m_buyButtonText;
    Ref<Text> m_buyButtonDurationText;
    Ref<SceneObject> m_accelerateButton;
    Ref<Text> m_accelerateTimeText;
    Ref<Text> m_acceleratePriceText;
    Ref<SceneObject> m_levelLockDisplay; ///< shown when the next level is locked, but not by the master lock
    Ref<Text> m_lockText;
    Ref<SceneObject> m_masterLockDisplay; ///< shown for the master lock, which the campaign opens
    Ref<Text> m_masterLockText;
    Ref<SceneObject> m_maxLevelReachedDisplay;
    Ref<SceneObject> m_tutorialArrow;

    Callbacks m_buyEvent;        ///< runs when the player taps to buy or to accelerate
    Callbacks m_accelerationEnd; ///< runs in every frame of an upgrade's last second; needs m_acceleratePriceText

    /// Creates the buttons in the middle of the parent. Null when there is no template.
    static EvolutionButtonsDisplay* AddDisplayTo(RectTransform& p_parent);

    void Awake() override;
    void Update() override { UpdateTime(); }
    void HandleEvent(const HeroUpgradeEvent&) { HideTutorialArrow(); }
    void HandleEvent(const BuildingUpgradeEvent&) { HideTutorialArrow(); }

    // With null, these two call HideAll.
    void UpdateWithUnitEvolution(const std::shared_ptr<UnitEvolution>& p_line);
    void UpdateWithBuilding(const std::shared_ptr<Building>& p_building);
    void HideAll();

    /// Called by the buttons that buy and accelerate.
    void Buy() { m_buyEvent.Run(); }
    /// Says how to open the lock.
    void OnLockClick();
    bool IsMasterLocked() const;

private:
    void UpdateWith(const std::shared_ptr<Upgradable>& p_upgradable);
    void UpdateInfo();
    void UpdateTime();
    std::string BuyCaption(const Upgrade& p_next) const;
    void HideTutorialArrow();

    Ref<MultiResourcesDisplay> _multiResourcesDisplay;
    std::shared_ptr<Upgradable> _upgradable;
    std::shared_ptr<UnitEvolution> _unitEvolution; ///< set only by UpdateWithUnitEvolution
    bool _hideTutorialArrow = false;

    BOOST_DESCRIBE_CLASS(EvolutionButtonsDisplay, (Component),
                         (m_multiResourcesContainer, m_buyButton, m_buyButtonText, m_buyButtonDurationText, m_accelerateButton,
                          m_accelerateTimeText, m_acceleratePriceText, m_levelLockDisplay, m_lockText, m_masterLockDisplay,
                          m_masterLockText, m_maxLevelReachedDisplay, m_tutorialArrow, m_buyEvent, m_accelerationEnd, Buy, OnLockClick),
                         (), ())
};
