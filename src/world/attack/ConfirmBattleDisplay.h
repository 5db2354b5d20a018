#pragma once
// Shows what the player should know before a battle, in the popup beside its marker, such as the owner, the reward, the tax and the
// required army.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "economy/Price.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "world/IBattle.h"

class BattleReward;
class CampaignStage;
class HeroRequirement;
class Image;
class MultiResourcesDisplay;
class RectTransform;
class Sprite;
class Text;
struct BattleRequirement;

class ConfirmBattleDisplay : public Component,
                             public Hears<ConfirmBattleDisplay, BankUpdateEvent, HeroUpgradeEvent>
{
public:
    // The target and its owner.
    Ref<Image> m_background;
    std::shared_ptr<Sprite> m_backgroundPVE;
    std::shared_ptr<Sprite> m_backgroundPVP;
    Ref<Text> m_title;
    Ref<Text> m_place;

    // What beating a campaign boss unlocks.
    Ref<Text> m_masterLock;
    Ref<SceneObject> m_heroes;
    Ref<Text> m_heroesLabel;
    Ref<SceneObject> m_camps;
    Ref<Text> m_campsLabel;

    // Cells and buttons, hidden when they don't apply.
    Ref<SceneObject> m_rewardCell;
    Ref<SceneObject> m_unlockCell;
    Ref<SceneObject> m_unlockHeroCell;
    Ref<SceneObject> m_leagueCell;
    Ref<SceneObject> m_missionCell;
    Ref<SceneObject> m_trophiesCell;
    Ref<SceneObject> m_spacer;
    Ref<SceneObject> m_tutorialMarker;
    Ref<SceneObject> m_requirementPanel;
    Ref<SceneObject> m_attackButton;
    Ref<SceneObject> m_disabledAttackButton;
    std::vector<Ref<RectTransform>> m_taxes; ///< parents of the displays for the tax
    Ref<Text> m_missing;                     ///< what the player lacks for the attack

    // The requirement that the player doesn't meet.
    Ref<RectTransform> m_requirementRoot;
    std::shared_ptr<SceneObject> m_requirementTemplate; ///< template with a HeroRequirement
    Ref<Text> m_requirementText;
    Ref<Image> m_requirementIcon;
    Ref<Text> m_requirementButton;
    std::shared_ptr<Sprite> m_heroSprite;
    std::shared_ptr<Sprite> m_troopSprite;
    std::shared_ptr<Sprite> m_squadSprite;

    // The reward for a plain victory, and what the battle unlocks.
    Ref<Text> m_league;
    Ref<Text> m_mission;
    Ref<Text> m_trophies;
    Ref<MultiResourcesDisplay> m_reward; ///< for an outpost, its mine's hourly production
    Ref<Image> m_unlockImage;
    Ref<Text> m_unlockText;
    Ref<Image> m_unlockHeroImage;
    Ref<Text> m_unlockHeroText;
    Ref<Text> m_locked; ///< why the player can't attack yet: an earlier campaign stage comes first

    void Awake() override;
    void HandleEvent(const BankUpdateEvent&);
    void HandleEvent(const HeroUpgradeEvent& p_event); ///< a finished training can meet the requirement

    /// Call it right after creating the popup, and again when an outpost has changed. Without p_canAttack, m_disabledAttackButton replaces
    /// the attack button.
    void SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_canAttack);

    // Bound to the popup's buttons.
    void ShowHint();
    void OpenCamp();

private:
    struct Points
    {
        int m_league = 0;
        int m_mission = 0;
        int m_trophies = 0;
    };

    void UpdateDisplay();
    void UpdatePlace();
    void UpdateMasterLock();
    void UpdateTax();
    void UpdateMissing();
    void UpdateLocked();
    void UpdateRequirements();
    bool ComputeRequirement(bool p_hero);
    void ShowRequirement(const BattleRequirement& p_requirement, bool p_hero);
    void UpdateReward();
    Points ConquestReward();
    Points CampaignReward();
    Points RaidReward();
    void ShowPoints(const Points& p_points);
    void UpdateUnlock();
    void ShowUnlock(const CampaignStage& p_stage);

    bool RequirementsFilled() const { return _requirementTroopFilled && _requirementHeroFilled; }

    std::shared_ptr<IBattle> _battle;
    std::shared_ptr<CampaignStage> _stage; ///< _battle if it is a campaign stage, else null
    Price _battleTax;
    BattleType _battleType = BattleType::Campaign;
    bool _nextBossBattle = false; ///< a later stage, shown above the clouds
    bool _cloudedOutpost = false; ///< the campaign hasn't reached the target's place
    std::vector<Ref<MultiResourcesDisplay>> _multiResourcesDisplay;
    bool _requirementTroopFilled = false;
    bool _requirementHeroFilled = false;
    bool _requirementSquadFilled = false; ///< the army has at least as many squads as heroes are required
    bool _canAttack = true;

    BOOST_DESCRIBE_CLASS(ConfirmBattleDisplay, (Component),
                         (m_background, m_backgroundPVE, m_backgroundPVP, m_title, m_place, m_masterLock, m_heroes, m_heroesLabel, m_camps,
                          m_campsLabel, m_rewardCell, m_unlockCell, m_unlockHeroCell, m_leagueCell, m_missionCell, m_trophiesCell, m_spacer,
                          m_tutorialMarker, m_requirementPanel, m_attackButton, m_disabledAttackButton, m_taxes, m_missing,
                          m_requirementRoot, m_requirementTemplate, m_requirementText, m_requirementIcon, m_requirementButton, m_heroSprite,
                          m_troopSprite, m_squadSprite, m_league, m_mission, m_trophies, m_reward, m_unlockImage, m_unlockText,
                          m_unlockHeroImage, m_unlockHeroText, m_locked, ShowHint, OpenCamp),
                         (), ())
};
