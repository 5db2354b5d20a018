#pragma once
// Shows a battle: its marker on the world map, or during the battle its name and the flags of both sides.
//
// Any part may be absent. On the map, the marker's animations end by calling DisableAnimator or Remove.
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
    bool m_useCurrent = false; ///< shows the session's battle instead of one from SetBattle

    Ref<Text> m_name, m_opponentName, m_mapName;

    Ref<Image> m_image; ///< shows the kind of battle
    Ref<RectTransform> m_imageTransform;
    std::shared_ptr<Sprite> m_imagePlayer, m_imageCampaign, m_imageBossBattle, m_imageBossBattleHidden, m_imagePVE;

    Ref<Image> m_battleTypeIcon, m_battleTeamIcon;

    Ref<Image> m_activePlayerIcon, m_passivePlayerIcon; ///< flags of the two sides; the losing side's is broken
    std::shared_ptr<Sprite> m_spritePlayer, m_spritePVE, m_spritePVP;
    std::shared_ptr<Sprite> m_spritePlayer_broken, m_spritePVE_broken, m_spritePVP_broken;

    std::shared_ptr<SceneObject> m_raidSuccessEffect; ///< template of a point for the daily mission
    Ref<Animator> m_animator;
    Ref<SceneObject> m_unlock; ///< shows what a victory unlocks
    Ref<Image> m_unlockImage;

    void Start() override;
    void OnDestroy() override;

    /// p_isNew animates the marker's appearance, p_isOld its disappearance. At most one of them is true.
    void SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds, bool p_isNew, bool p_isOld);
    /// Lets the marker appear in the place of the stage just won.
    void AppearAfterCampaign();

    bool IsCampaign() const;
    /// Moves the name p_line lines below its place in the template, away from other names.
    void PlaceName(int p_line);

    void UpdatePlayerIcon(bool p_activeIsBroken, bool p_passiveIsBroken);
    void UpdateBattleIcon() { ShowFlag(m_battleTypeIcon); }
    void UpdateTeamIcon() { ShowFlag(m_battleTeamIcon); }
    void UpdateUnlock();
    /// Breaks the losing side's flag and mends the other one when the lead changes.
    void BreakIcon(const Quorvel::Notification& p_notification);

    /// Whether p_building is a mine for Freemium2 or Freemium3, which the map announces above the clouds.
    static bool IsGreatMine(std::string_view p_building);

    // Called by the marker's clips.
    void DisableAnimator();
    void Remove();

private:
    void UpdateTexts(bool p_isOld);
    void UpdateImage();
    /// Chooses the picture of a campaign stage. Above the clouds, it can hint at what the stage unlocks, or be hidden.
    void UpdateCampaignImage();
    void PlaceImage(bool p_isCampaign) const;
    void ShowMissionPoints();
    void ShowFlag(const Ref<Image>& p_image) const;
    /// Shows a mission point after p_delay seconds, turned at random. The more points there are, the further it may turn.
    Routine MissionPointEffect(float p_delay, int p_missionPointAnimated);

    std::shared_ptr<IBattle> _battle;
    int _nameLine = 0; ///< line of the last PlaceName
    bool _aboveCloud = false;

    BOOST_DESCRIBE_CLASS(BattleDisplay, (Component),
                         (m_useCurrent, m_name, m_opponentName, m_mapName, m_image, m_imageTransform, m_imagePlayer, m_imageCampaign,
                          m_imageBossBattle, m_imageBossBattleHidden, m_imagePVE, m_battleTypeIcon, m_battleTeamIcon, m_activePlayerIcon,
                          m_passivePlayerIcon, m_spritePlayer, m_spritePVE, m_spritePVP, m_spritePlayer_broken, m_spritePVE_broken,
                          m_spritePVP_broken, m_raidSuccessEffect, m_animator, m_unlock, m_unlockImage, DisableAnimator, Remove),
                         (), ())
};
