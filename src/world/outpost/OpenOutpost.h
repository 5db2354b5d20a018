#pragma once
// The marker of an outpost on the world map: its owner, its shield, who attacks it, and whether its mine can be harvested. A tap harvests
// the player's own outpost or offers to open its plan. On others, it opens the popup for attacks, except in some lessons.
//
// UpdateDisplay changes nothing when the league has no outpost on this map.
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
    std::shared_ptr<Sprite> m_iconPerma;         ///< for an outpost that nobody can conquer
    std::shared_ptr<Sprite> m_iconShared;        ///< for an outpost that the whole league fights for
    std::shared_ptr<Sprite> m_aboveCloudsSprite; ///< for an outpost that the campaign hasn't reached

    Ref<SceneObject> m_harvestButton;
    Ref<Image> m_harvestBackgroundImage; ///< red when the player's storage is full
    Ref<Image> m_harvestIcon;

    // The sprites depend on the owner: the player, nobody (PVE) or another player (PVP).
    Ref<Text> m_shieldText; ///< time until the shield ends
    Ref<Image> m_shieldImage;
    std::shared_ptr<Sprite> m_shieldPlayer, m_shieldPVE, m_shieldPVP;
    Ref<SceneObject> m_underAttack;
    Ref<Text> m_underAttackText;
    Ref<Image> m_underAttackImage;
    std::shared_ptr<Sprite> m_underAttackPlayer, m_underAttackPVE, m_underAttackPVP;

    /// Its bool "Shield" shows the shield. Its trigger "TriggerConquest" plays when the shield has just gone up.
    Ref<Animator> m_animator;

    void OnEnable() override { UpdateDisplay(); }
    void Start() override;
    void Update() override;
    void HandleEvent(const BankUpdateEvent&) { UpdateHarvestButton(); }
    void HandleEvent(const MineOutpostGenerateEvent&) { UpdateDisplay(); }
    void HandleEvent(const WorldmapUpdateEvent&) { SetMap(_map); }

    void SetMap(const std::shared_ptr<Map>& p_map);
    /// Shows only the icon for an outpost that the campaign hasn't reached.
    void SetLockedByCampaign();

    // Bound to its buttons.
    void Open();
    void Harvest();
    void ShowShield();

    void UpdateDisplay();
    /// The player has conquered the outpost, and its league points haven't flown yet.
    bool IsNewConquest() const;
    /// Makes league points fly from the marker, or when that is off the screen, from the nearest edge.
    void LeaguePointAnimation();

private:
    void UpdateAnimator();
    Routine SendLeaguePoints();
    void UpdateHarvestButton();
    void UpdateUnderAttackDisplay();
    void UpdateShieldDisplay();
    void UpdateShieldIcon();
    const std::shared_ptr<Sprite>& ByOwner(const std::shared_ptr<Sprite>& p_player, const std::shared_ptr<Sprite>& p_nobody,
                                           const std::shared_ptr<Sprite>& p_other) const;
    double ShieldLeft() const; ///< seconds

    std::shared_ptr<Map> _map;
    std::shared_ptr<Outpost> _outpost;
    RoutineHandle _leaguePoints; ///< waits to send the league points
    bool _lockedByCampaign = false;
    int _lastShield = -1; ///< seconds left when the text was last written

    BOOST_DESCRIBE_CLASS(OpenOutpost, (Component),
                         (m_title, m_image, m_icon, m_iconPerma, m_iconShared, m_aboveCloudsSprite, m_harvestButton,
                          m_harvestBackgroundImage, m_harvestIcon, m_shieldText, m_shieldImage, m_shieldPlayer, m_shieldPVE, m_shieldPVP,
                          m_underAttack, m_underAttackText, m_underAttackImage, m_underAttackPlayer, m_underAttackPVE, m_underAttackPVP,
                          m_animator, Open, Harvest, ShowShield),
                         (), ())
};
