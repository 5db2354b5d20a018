#pragma once
// The game's main settings, with its content lists and tuning values. Read them through GlobalDataManager::Data(); keep no reference of
// your own.
//
// The fields are split over two classes, because a class can describe at most 52 of them.
#include "army/ArmyText.h"
#include "army/stat/MutagenDataBase.h"
#include "base/CampDataBase.h"
#include "engine/object/Asset.h"
#include "engine/object/Color.h"
#include "presentation/EnvironmentType.h"
#include "services/ProductData.h"
#include "world/CampaignStage.h"
#include "world/MapAreaSetting.h"
#include "world/OutpostData.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Map;
class PVEStageData;
class SceneObject;
class SequenceData;
class Sprite;
class UnitData;

class GlobalContent : public DataAsset
{
public:
    std::vector<std::shared_ptr<UnitData>> m_units;
    std::vector<std::shared_ptr<PVEStageData>> m_PVE;
    std::vector<std::shared_ptr<Map>> m_maps;
    std::string m_version = "1.0";
    int m_buildVersion = 1;  ///< sent with every request; a server may ask for a newer one
    std::string m_ChatAppID; ///< id in the chat service; the next two are for the development and staging servers
    std::string m_ChatAppIDDev;
    std::string m_ChatAppIDQA;
    std::string m_chatNoticeMarker;                ///< marks the chat messages that the game server itself writes
    std::vector<std::string> m_evolutionsOrdering; ///< keys of the evolution lines, in the order of display

    std::shared_ptr<SequenceData> m_heroShopFirstPurchase; ///< sequence of a lesson, like the next four
    std::shared_ptr<SequenceData> m_heroShopSecondPurchase;
    std::shared_ptr<SequenceData> m_tutorialInsufficientCapacity;
    std::shared_ptr<SequenceData> m_tutorialFirstConquest;
    std::shared_ptr<SequenceData> m_tutorialHintWorldmap;
    std::shared_ptr<PVEStageData> m_tutorialConquest;
    std::vector<Price> m_tutorialFakeReward; ///< reward of the tutorial's second campaign battle; a new account's money includes it
    ArmyText m_tutorialPlan;                 ///< the defence plan that the tutorial gives
    std::shared_ptr<SceneObject> m_dialog;   ///< the heroes' dialog box
    std::shared_ptr<SequenceData> m_activeOrder;

    float m_minCoefProdToHarvest = 0.3f; ///< a mine can be harvested once it holds more than its hourly production times this
    std::vector<std::shared_ptr<InAppProductData>> m_productData;
    std::vector<std::shared_ptr<ItemProductData>> m_itemShop;
    std::vector<std::shared_ptr<MineData>> m_minesData;
    std::vector<std::shared_ptr<StorageData>> m_storagesData;
    std::vector<std::shared_ptr<CampaignStage>> m_campaign;
    std::vector<std::shared_ptr<OutpostData>> m_outposts; ///< sorted by location; the tutorial uses the first two
    std::shared_ptr<CampDataBase> m_campDataBase;
    std::shared_ptr<MutagenDataBase> m_mutagenDataBase;
    EnvironmentType m_defaultEnvironmentType = EnvironmentType::None;
    std::vector<EnvironmentType> m_environmentType; ///< by the location of a battle's target; Forest beyond the list

    int m_maxNbSquad = 6;
    float m_autoStartBattle = 30;         ///< seconds until a battle starts by itself
    std::shared_ptr<Sprite> m_turtleIcon; ///< icon of a squad slot
    std::shared_ptr<Sprite> m_heroShopIcon;

    // By name key; null when there is no such name.
    std::shared_ptr<UnitData> FindUnit(std::string_view p_nameKey) const;
    std::shared_ptr<Map> FindMap(std::string_view p_nameKey) const;

    BOOST_DESCRIBE_CLASS(GlobalContent, (DataAsset),
                         (m_units, m_PVE, m_maps, m_version, m_buildVersion, m_ChatAppID, m_ChatAppIDDev, m_ChatAppIDQA, m_chatNoticeMarker,
                          m_evolutionsOrdering, m_heroShopFirstPurchase, m_heroShopSecondPurchase, m_tutorialInsufficientCapacity,
                          m_tutorialFirstConquest, m_tutorialHintWorldmap, m_tutorialConquest, m_tutorialFakeReward, m_tutorialPlan,
                          m_dialog, m_activeOrder, m_minCoefProdToHarvest, m_productData, m_itemShop, m_minesData, m_storagesData,
                          m_campaign, m_outposts, m_campDataBase, m_mutagenDataBase, m_defaultEnvironmentType, m_environmentType,
                          m_maxNbSquad, m_autoStartBattle, m_turtleIcon, m_heroShopIcon),
                         (), ())
};

class GlobalData : public GlobalContent
{
public:
    // How far units see and reach, in world units.
    float m_aiRange = 20;
    float m_rangeAggroObjective = 6; ///< added to the objective's radius
    float m_rangeDetourAddedDistance = 6;
    float m_rangeShortCombat = 10;
    float m_rangeLongCombat = 999;

    int m_animIdleCount = 1; ///< number of variants of an animation; the last of several is never played
    int m_animHurtCount = 1;
    int m_animTalkCount = 1;

    // Groups and their formations.
    float m_deployGroupSeparationCoef = 1; ///< groups of one side make room only when closer than the sum of their radii times this
    float m_unitSeparation = 1;
    int m_maxSpotOnSquadCircle = 12;
    float m_groupRadiusMin = 1.5f;
    float m_groupRadiusMax = 4;
    float m_groupRadiusElasticity = 1.5f;
    float m_groupRadiusCoefLate = 1.5f; ///< a unit becomes late only beyond the group's radius times this
    float m_groupUnitMax = 9;           ///< number of units at which the radius is largest
    float m_colliderUnitCoefCamera = 2; ///< in attacks: factor for unit colliders at the farthest zoom
    float m_colliderUnitCoefGroup = 2;  ///< factor for the collider of a unit alone in its group; smaller for larger groups
    float m_minDistanceMove = 1;        ///< a longer drag counts as an order
    float m_minDistanceMoveTuto = 3;    ///< the same for the first order in a scene, in the first steps of the tutorial

    // Speed factors.
    float m_unitMoveAggressive = 1.5f;
    float m_unitMoveCamp = 3;
    float m_unitMoveLate = 2;
    float m_unitMoveWaitLate = 0.75f; ///< for a group that waits for late units

    int m_minimumDamage = 20;
    float m_frozenDamageCoef = 0.5f;
    int m_zoomInMax = 5;
    int m_zoomOutMax = 20;
    int m_zoomOutMaxTablet = 20;
    std::vector<MapAreaSetting> m_areas; ///< kinds of terrain; the first applies where there is no other

    std::vector<std::shared_ptr<SequenceData>> m_sequencesCommon; ///< played on every unit
    std::shared_ptr<SequenceData> m_sequenceDie;
    std::shared_ptr<SequenceData> m_sequenceHurt;
    std::shared_ptr<SequenceData> m_sequenceShieldUp;
    std::shared_ptr<SequenceData> m_sequenceShieldEnd;
    std::shared_ptr<SequenceData> m_sequenceShieldHit;
    std::shared_ptr<SequenceData> m_sequenceLevelUp;
    std::shared_ptr<SequenceData> m_sequenceVictory;
    std::shared_ptr<SequenceData> m_sequenceNewRookie;
    std::shared_ptr<SequenceData> m_sequenceNewHero;
    std::shared_ptr<SequenceData> m_sequenceNewCamp;
    std::shared_ptr<SequenceData> m_sequenceGroupMove;
    std::shared_ptr<SequenceData> m_sequenceGroup; ///< played when a group appears or gets another hero or troops
    float m_chargeDuration = 0.6f;                 ///< seconds that the player must hold to order a charge

    float m_rangeAggroActive = 3;
    float m_rangeAggroPassive = 6;
    Color m_defaultArrowShadowColor{0, 0, 0, 1};

    /// The features of the item shop that are still of use to the player.
    std::vector<std::shared_ptr<ItemProductData>> GetPurchasableFeatures() const;

    // Each rebuilds one list from the server's content text. The game itself calls none of them. Most throw a ReadError at an incomplete
    // record, and keep the records before it.
    void ParseShop(std::string_view p_json);
    void ParseConfFeaturesData(std::string_view p_json);
    void ParseOutpostsData(std::string_view p_json);
    void ParseOutpostMineData(std::string_view p_json); ///< adds to the outposts' mines
    void ParseMineData(std::string_view p_json);
    void ParseStorageData(std::string_view p_json);
    void ParseCampaignData(std::string_view p_json);

    BOOST_DESCRIBE_CLASS(GlobalData, (GlobalContent),
                         (m_aiRange, m_rangeAggroObjective, m_rangeDetourAddedDistance, m_rangeShortCombat, m_rangeLongCombat,
                          m_animIdleCount, m_animHurtCount, m_animTalkCount, m_deployGroupSeparationCoef, m_unitSeparation,
                          m_maxSpotOnSquadCircle, m_groupRadiusMin, m_groupRadiusMax, m_groupRadiusElasticity, m_groupRadiusCoefLate,
                          m_groupUnitMax, m_colliderUnitCoefCamera, m_colliderUnitCoefGroup, m_minDistanceMove, m_minDistanceMoveTuto,
                          m_unitMoveAggressive, m_unitMoveCamp, m_unitMoveLate, m_unitMoveWaitLate, m_minimumDamage, m_frozenDamageCoef,
                          m_zoomInMax, m_zoomOutMax, m_zoomOutMaxTablet, m_areas, m_sequencesCommon, m_sequenceDie, m_sequenceHurt,
                          m_sequenceShieldUp, m_sequenceShieldEnd, m_sequenceShieldHit, m_sequenceLevelUp, m_sequenceVictory,
                          m_sequenceNewRookie, m_sequenceNewHero, m_sequenceNewCamp, m_sequenceGroupMove, m_sequenceGroup, m_chargeDuration,
                          m_rangeAggroActive, m_rangeAggroPassive, m_defaultArrowShadowColor),
                         (), ())
};

namespace Quorvel
{
/// Addresses of the server environments. The game reads none of them.
class Configuration : public DataAsset
{
public:
    std::string m_urlStaging;
    std::string m_urlProd;
    std::string m_urlPreprod;

    BOOST_DESCRIBE_CLASS(Configuration, (DataAsset), (m_urlStaging, m_urlProd, m_urlPreprod), (), ())
};
} // namespace Quorvel
