#pragma once
// A card that shows a unit. It fills those of its parts that the template sets.
#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <functional>

class Image;
class LevelDisplay;
class PowerInfoDisplay;
class RectTransform;
class Text;

/// The player watches the film of a hero's power.
struct WatchHeroEvent
{
    std::shared_ptr<UnitData> m_unit;
};

class UnitDataDisplay : public Component,
                        public Hears<UnitDataDisplay, HeroUpgradeEvent>
{
public:
    // All parts are optional.
    Ref<SceneObject> m_disableIfNull; ///< shown only for a unit that players can have
    std::shared_ptr<UnitData> m_unit;
    Ref<Image> m_colorBackground; ///< in the unit's colour
    Ref<Image> m_imageCard;
    Ref<Image> m_imageFull; ///< black for a unit that is still to come
    Ref<Image> m_imageIcon, m_imageIconHead, m_imagePortrait;
    bool m_useAttackIcon = false; ///< m_imageIcon shows the unit's attack icon, except while a plan is edited
    Ref<Image> m_iconPremium, m_iconFreemium;
    Ref<Text> m_unitName;
    Ref<PowerInfoDisplay> m_power1Display;
    Ref<SceneObject> m_powerBanner; ///< shown while m_power1Display shows an icon
    Ref<SceneObject> m_level;       ///< shown for a unit when SetUnitData's p_displayLevel is set
    Ref<RectTransform> m_life, m_damageClose, m_damageRanged, m_armor, m_speed;
    Ref<Text> m_levelLabel;
    bool m_levelPrefix = false; ///< "Level 3" in place of "3"
    Ref<LevelDisplay> m_levelDisplay;
    Ref<Text> m_lifeLabel, m_damageCloseLabel, m_damageRangedLabel, m_armorLabel;
    Ref<Text> m_description;
    Ref<Text> m_price;         ///< its parent is hidden while the campaign locks the unit, or when the unit has no price
    Ref<SceneObject> m_noUnit; ///< shown on an empty card
    std::shared_ptr<Sprite> m_noUnitIcon;
    Ref<SceneObject> m_watchButton;
    Ref<Text> m_campaignLockedLabel;
    Ref<SceneObject> m_campaignLocked; ///< shown while the campaign locks the unit

    void Awake() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const HeroUpgradeEvent& p_event); ///< a finished training raises the level

    /// Null shows m_noUnit and m_noUnitIcon. Other parts may keep the previous unit.
    void SetUnitData(const std::shared_ptr<UnitData>& p_unit, bool p_displayLevel, bool p_hideVideo);
    /// Writes "120" for a hero; for a troop "120 (strong)", or "-" for 0.
    void SetAttributeLabel(const Ref<Text>& p_label, std::string_view p_statName, SkillCategory p_category);

    /// Opens the video of the hero's power, at most every two seconds. No card has a button for it at present.
    void WatchPower();
    /// Opens the unit's popup. No card has a button for it at present.
    void DisplayUnitInfo();
    /// Opens a popup from this template, with the unit's card. p_fill can set its other parts before it is shown. Does nothing when
    /// PopupSystem can't create the popup.
    static void OpenPopup(
        const std::shared_ptr<SceneObject>& p_template, const std::shared_ptr<UnitData>& p_unit, bool p_hideVideo,
        const std::function<void(const SceneObject&)>& p_fill = [](const SceneObject&) {});

private:
    void ShowPictures();
    void ShowTexts();
    void ShowLevel();
    void ShowPrice();
    void ShowCampaignLock();
    void ShowNothing();

    double _watchPowerDisabledUntil = 0; ///< unscaled time, which also passes while the card is inactive

    bool _isGrey = false;

    BOOST_DESCRIBE_CLASS(UnitDataDisplay, (Component),
                         (m_disableIfNull, m_unit, m_colorBackground, m_imageCard, m_imageFull, m_imageIcon, m_imageIconHead,
                          m_imagePortrait, m_useAttackIcon, m_iconPremium, m_iconFreemium, m_unitName, m_power1Display, m_powerBanner,
                          m_level, m_life, m_damageClose, m_damageRanged, m_armor, m_speed, m_levelLabel, m_levelPrefix, m_levelDisplay,
                          m_lifeLabel, m_damageCloseLabel, m_damageRangedLabel, m_armorLabel, m_description, m_price, m_noUnit,
                          m_noUnitIcon, m_watchButton, m_campaignLockedLabel, m_campaignLocked, WatchPower, DisplayUnitInfo),
                         (), ())
};
