#pragma once
// The marker of an outpost on the world map: whose it is, how long it is protected, who attacks it, and what its mine holds.
// A tap harvests the player's own, leads to its plan, or asks for the attack on another one.
//
// Where the league has no outpost, the template shows as it is.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "events/WorldmapEvents.h"
#include "world/outpost/OutpostEvents.h"

class Animator;
class Image;
class Map;
class Outpost;
class Sprite;
class Text;

class OpenOutpost : public Component,
                    public Hears<OpenOutpost, BankUpdateEvent, MineOutpostGenerateEvent, WorldmapUpdateEvent>
{
public:
    // All parts may be absent.
    Ref<Text> m_title;  ///< the owner's name
    Ref<Image> m_image; ///< in the owner's colour
    Ref<Image> m_icon;
    std::shared_ptr<Sprite> m_iconPerma;         ///< nobody can take it
    std::shared_ptr<Sprite> m_iconShared;        ///< the whole league fights for it
    std::shared_ptr<Sprite> m_aboveCloudsSprite; ///< the campaign has not come this far

    Ref<SceneObject> m_harvestButton; ///< red when the player can't take any of it
    Ref<Image> m_harvestBackgroundImage;
    Ref<Image> m_harvestIcon;

    // Pictures by owner: the player, nobody, another player.
    Ref<Text> m_shieldText; ///< the time left
    Ref<Image> m_shieldImage;
    std::shared_ptr<Sprite> m_shieldPlayer, m_shieldPVE, m_shieldPVP;
    Ref<SceneObject> m_underAttack;
    Ref<Text> m_underAttackText;
    Ref<Image> m_underAttackImage;
    std::shared_ptr<Sprite> m_underAttackPlayer, m_underAttackPVE, m_underAttackPVP;

    /// Shows the shield by "Shield"; "TriggerConquest" when it has just gone up.
    Ref<Animator> m_animator;

    void OnEnable() override { UpdateDisplay(); }
    void Start() override;
    void Update() override { UpdateShieldDisplay(); }
    void HandleEvent(const BankUpdateEvent&) { UpdateHarvestButton(); }
    void HandleEvent(const MineOutpostGenerateEvent&) { UpdateDisplay(); }
    void HandleEvent(const WorldmapUpdateEvent&) { SetMap(_map); }

    void SetMap(const std::shared_ptr<Map>& p_map);
    /// Shows it above the clouds: only that it is there.
    void SetLockedByCampaign();

    // Bound to its buttons.
    void Open();
    void Harvest();
    void ShowShield();

    void UpdateDisplay();
    /// League points fly from the marker.
    void LeaguePointAnimation();

private:
    void UpdateAnimator();
    void UpdateHarvestButton();
    void UpdateUnderAttackDisplay();
    void UpdateShieldDisplay();
    void UpdateShieldIcon();
    const std::shared_ptr<Sprite>& ByOwner(const std::shared_ptr<Sprite>& p_player, const std::shared_ptr<Sprite>& p_nobody,
                                           const std::shared_ptr<Sprite>& p_other) const;
    double ShieldLeft() const; ///< seconds

    std::shared_ptr<Map> _map;
    std::shared_ptr<Outpost> _outpost;
    bool _lockedByCampaign = false;
    int _lastShield = -1; ///< seconds left when the text was last written

    BOOST_DESCRIBE_CLASS(OpenOutpost, (Component),
                         (m_title, m_image, m_icon, m_iconPerma, m_iconShared, m_aboveCloudsSprite, m_harvestButton,
                          m_harvestBackgroundImage, m_harvestIcon, m_shieldText, m_shieldImage, m_shieldPlayer, m_shieldPVE, m_shieldPVP,
                          m_underAttack, m_underAttackText, m_underAttackImage, m_underAttackPlayer, m_underAttackPVE, m_underAttackPVP,
                          m_animator, Open, Harvest, ShowShield),
                         (), ())
};
