#pragma once
// The definition of a kind of unit, troop or hero: an asset. Compare definitions by pointer; requests and replies use the name key.
//
// The fields are split into two classes, because a class can describe at most 52 of them. Loaded definitions don't change, except for one
// evolution record that the tutorial changes.
#include "army/ActiveOrderType.h"
#include "army/PowerInfo.h"
#include "army/UnitEvolutionData.h"
#include "army/UnitFlag.h"
#include "army/stat/VariableBundle.h"
#include "engine/object/Asset.h"
#include "engine/object/Color.h"

#include <memory>
#include <string>
#include <vector>

class Mesh;
class SceneObject;
class SequenceData;
class Sprite;
class Texture;

/// A rating on the unit card.
enum class SkillCategory
{
    None = 0,
    Weak = 1,
    Medium = 2,
    Strong = 3
};
BOOST_DESCRIBE_ENUM(SkillCategory, None, Weak, Medium, Strong)

enum class AttackRangedType
{
    None = 0,
    Short = 1,
    Long = 2
};
BOOST_DESCRIBE_ENUM(AttackRangedType, None, Short, Long)

/// The possible targets of a hero's charge.
enum class ChargeType
{
    None = 0,
    Self = 1,
    Ally = 2,
    SelfAndAlly = 3,
    Foe = 4
};
BOOST_DESCRIBE_ENUM(ChargeType, None, Self, Ally, SelfAndAlly, Foe)

/// The unit's names, ratings, sounds, pictures and colours.
class UnitPresentation : public DataAsset
{
public:
    std::string m_nameKey; ///< "unit.archer.name", also the key of its localised name
    std::string m_pluralNameKey;
    ActiveOrderType m_pathTypeOverride = ActiveOrderType::Normal; ///< for heroes: the look of their squad's path while it is selected
    std::shared_ptr<SceneObject> m_pathDestination;               ///< for heroes: part of the selection mark of their squad's order banner
    SkillCategory m_categoryHp = SkillCategory::None;
    SkillCategory m_categoryArmor = SkillCategory::None;
    SkillCategory m_categoryCloseDamage = SkillCategory::None;
    SkillCategory m_categoryRangedDamage = SkillCategory::None;

    std::string m_soundSelection; ///< this and the next four: sound events
    std::string m_soundAttackClose;
    std::string m_soundDeath;
    std::string m_soundEpic;
    std::string m_soundDialog;

    std::string m_imageFullName; ///< name of a sprite link, used when m_imageFull is null
    std::shared_ptr<Sprite> m_imageFull;
    std::shared_ptr<Sprite> m_icon;
    std::shared_ptr<Sprite> m_iconAttack;
    std::shared_ptr<Sprite> m_portrait;
    std::shared_ptr<Sprite> m_iconHead;
    std::shared_ptr<Texture> m_iconBanner;
    Color m_heroBannerColor;
    std::shared_ptr<Mesh> m_heroBannerMesh;
    PowerInfo m_power1;
    Color m_backgroundColor;
    Color m_arrowLitColor;
    Color m_arrowUnlitColor;
    Color m_improvedPowerChargeColor;
    std::shared_ptr<SceneObject> m_improvedPowerChargeTemplate;

    BOOST_DESCRIBE_CLASS(UnitPresentation, (DataAsset),
                         (m_nameKey, m_pluralNameKey, m_pathTypeOverride, m_pathDestination, m_categoryHp, m_categoryArmor,
                          m_categoryCloseDamage, m_categoryRangedDamage, m_soundSelection, m_soundAttackClose, m_soundDeath, m_soundEpic,
                          m_soundDialog, m_imageFullName, m_imageFull, m_icon, m_iconAttack, m_portrait, m_iconHead, m_iconBanner,
                          m_heroBannerColor, m_heroBannerMesh, m_power1, m_backgroundColor, m_arrowLitColor, m_arrowUnlitColor,
                          m_improvedPowerChargeColor, m_improvedPowerChargeTemplate),
                         (), ())
};

class UnitData : public UnitPresentation
{
public:
    enum class Availability
    {
        Yes = 0,
        ComingSoon = 1,
        No = 2
    };

    VariableBundle m_template; ///< its stats and their defaults
    int m_ordering = 0;        ///< place in lists of units
    int m_battleValue = 50;    ///< for analytics
    bool m_isHero = false;
    Availability m_availability = Availability::Yes;
    std::vector<std::shared_ptr<UnitEvolutionData>> m_evolutions; ///< in each category sorted by level
    bool m_evolutionIgnoreCampLevel = false;                      ///< the camp's upgrade screen always shows the highest level

    // In the scene.
    std::vector<std::shared_ptr<SceneObject>> m_model;
    std::vector<std::shared_ptr<SceneObject>> m_model_opp; ///< replaces m_model for opponents unless Session::BattleIsPVP()
    std::vector<std::shared_ptr<SceneObject>> m_modelMounted;
    std::vector<UnitFlag> m_defaultFlags; ///< of every new unit of this kind
    float m_size = 0;
    bool m_summon = false;               ///< appears in battle, is never trained
    bool m_disableDeathOnDefeat = false; ///< survives when its side loses
    bool m_displayLifeBar = false;
    bool m_isMounted = false;
    bool m_isSelectable = true;
    bool m_canRotate = true;
    bool m_useNavMesh = true;
    float m_rangeAggroPassiveOverride = 0; ///< above 0: replaces the global aggro range

    std::shared_ptr<SequenceData> m_actionClose;
    float m_actionCloseRange = 1.1f;
    std::shared_ptr<SequenceData> m_actionRanged;
    AttackRangedType m_attackRangedType = AttackRangedType::None;
    std::vector<std::shared_ptr<SequenceData>> m_additionalSequences;
    std::shared_ptr<SequenceData> m_unlockSequence;         ///< played when a battle has unlocked this hero
    std::shared_ptr<SequenceData> m_specificChargeSequence; ///< played once the player has held an order long enough for a charge
    std::shared_ptr<SequenceData> m_specificHurtSequence;   ///< this and the next one replace the common ones
    std::shared_ptr<SequenceData> m_specificDieSequence;
    std::shared_ptr<SequenceData> m_specificGroupMoveSequence; ///< replaces the common one; also played when the group gets a path
    ChargeType m_chargeType = ChargeType::None;
    float m_chargeRange = 0;
    bool m_updateCharge = false; ///< publishes the charge's target while an order is dragged

    /// The name key without "unit." and ".name": "archer".
    std::string ShortName() const;
    /// "leadership.archer": the hero stat that says how many of this troop the hero leads.
    const std::string& LeadershipName() const;
    std::string LocalizedName() const;
    std::string LocalizedNamePlural() const;
    /// The level of the last evolution record; 1 without any.
    int MaxLevel() const;
    /// The highest level that a camp of this level allows.
    int MaxLevelForCampLevel(int p_campLevel) const;
    float AttackRange() const;
    std::shared_ptr<Sprite> ImageFull() const;

    /// An int stat as shown and used in battle: times "coef.power", then times "coef." + p_name, each time rounded towards 0. 0 without
    /// bundle or stat.
    static int ComputedVariableInt(const std::shared_ptr<VariableBundle>& p_bundle, std::string_view p_name);
    static int ComputedMinimalDamage(const std::shared_ptr<VariableBundle>& p_bundle);

private:
    mutable std::string _leadershipName;

    BOOST_DESCRIBE_NESTED_ENUM(Availability, Yes, ComingSoon, No)
    BOOST_DESCRIBE_CLASS(UnitData, (UnitPresentation),
                         (m_template, m_ordering, m_battleValue, m_isHero, m_availability, m_evolutions, m_evolutionIgnoreCampLevel,
                          m_model, m_model_opp, m_modelMounted, m_defaultFlags, m_size, m_summon, m_disableDeathOnDefeat, m_displayLifeBar,
                          m_isMounted, m_isSelectable, m_canRotate, m_useNavMesh, m_rangeAggroPassiveOverride, m_actionClose,
                          m_actionCloseRange, m_actionRanged, m_attackRangedType, m_additionalSequences, m_unlockSequence,
                          m_specificChargeSequence, m_specificHurtSequence, m_specificDieSequence, m_specificGroupMoveSequence,
                          m_chargeType, m_chargeRange, m_updateCharge),
                         (), ())
};
