#pragma once
// Draws a battle: its marker on the world map, and in battles its name and the flags of both sides.
//
// Parts of it that a template leaves out are skipped. On the map the marker's clips end by calling DisableAnimator or Remove.
#include "core/event/NotificationCenter.h"
#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"

#include <memory>
#include <string_view>

class Animator;
class IBattle;
class Image;
class PVEStageData;
class Sprite;
class Text;

class BattleDisplay : public Component
{
public:
    bool m_useCurrent = false; ///< shows the session's battle; else it is given one

    Ref<Text> m_name, m_opponentName, m_mapName;

    Ref<Image> m_image; ///< what kind of battle it is
    Ref<RectTransform> m_imageTransform;
    std::shared_ptr<Sprite> m_imagePlayer, m_imageCampaign, m_imageBossBattle, m_imageBossBattleHidden, m_imagePVE;

    Ref<Image> m_battleTypeIcon, m_battleTeamIcon;

    Ref<Image> m_activePlayerIcon, m_passivePlayerIcon; ///< of the two sides; the one that is losing is broken
    std::shared_ptr<Sprite> m_spritePlayer, m_spritePVE, m_spritePVP;
    std::shared_ptr<Sprite> m_spritePlayer_broken, m_spritePVE_broken, m_spritePVP_broken;

    std::shared_ptr<SceneObject> m_raidSuccessEffect; ///< template: a point for the daily mission
    Ref<Animator> m_animator;
    Ref<SceneObject> m_unlock; ///< what winning it unlocks
    Ref<Image> m_unlockImage;

    void Start() override;
    void OnDestroy() override;

    /// p_isNew lets the marker appear, p_isOld lets it go; at most one of them.
    void SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds, bool p_isNew, bool p_isOld);
    /// The next stage takes the place of the one just won.
    void AppearAfterCampaign();

    bool IsCampaign() const;
    /// So many lines lower than in its template: where another name is in its way.
    void PlaceName(int p_line);

    void UpdatePlayerIcon(bool p_activeIsBroken, bool p_passiveIsBroken);
    void UpdateBattleIcon() { ShowFlag(m_battleTypeIcon); }
    void UpdateTeamIcon() { ShowFlag(m_battleTeamIcon); }
    void UpdateUnlock();
    /// The side that leads has changed.
    void BreakIcon(const Quorvel::Notification& p_notification);

    /// The first mine of a new currency: worth being announced from afar.
    static bool IsGreatMine(std::string_view p_building);

    // Called by the marker's clips.
    void DisableAnimator();
    void Remove();

private:
    void UpdateTexts(bool p_isOld);
    void UpdateImage();
    /// Above the clouds only what it unlocks is seen, as a riddle.
    void UpdateCampaignImage();
    void PlaceImage(bool p_isCampaign) const;
    void ShowMissionPoints();
    void ShowFlag(const Ref<Image>& p_image) const;
    /// A point that flies off, turned a little the more there are.
    Routine MissionPointEffect(float p_delay, int p_missionPointAnimated);

    std::shared_ptr<IBattle> _battle;
    int _nameLine = 0; ///< where the name stands
    bool _aboveCloud = false;

    BOOST_DESCRIBE_CLASS(BattleDisplay, (Component),
                         (m_useCurrent, m_name, m_opponentName, m_mapName, m_image, m_imageTransform, m_imagePlayer, m_imageCampaign,
                          m_imageBossBattle, m_imageBossBattleHidden, m_imagePVE, m_battleTypeIcon, m_battleTeamIcon, m_activePlayerIcon,
                          m_passivePlayerIcon, m_spritePlayer, m_spritePVE, m_spritePVP, m_spritePlayer_broken, m_spritePVE_broken,
                          m_spritePVP_broken, m_raidSuccessEffect, m_animator, m_unlock, m_unlockImage, DisableAnimator, Remove),
                         (), ())
};
