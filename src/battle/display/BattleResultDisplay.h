#pragma once
// The result screen: a banner with the title, a sentence that tells what happened, the reward, and what a won stage unlocks.
//
// The rewards count from 0 to what the player has got, while the screen's own row of capture points turns its icons one by one. Resources
// beyond those of a plain victory are shown separately, as a bonus. Every part may be absent.
//
// The button that closes the screen appears after a second, in lessons when all is counted. Until then, and while a reward counts, the
// button and the back key only show the whole result at once. After that they close the screen. Closing it sends "Exit", unless the
// player watches the replay again.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/popup/Popup.h"

class Animator;
class Image;
class MultiResourcesDisplay;
class ParticleSystem;
class Price;
class RectTransform;
class Text;

class BattleResultDisplay : public Component,
                            public Hears<BattleResultDisplay, BattleResultObjectiveEvent, BattleResultObjectiveEndEvent, BackButtonEvent>
{
public:
    Ref<Text> m_info;
    Ref<Animator> m_animator; ///< gets "TriggerMessage" once, at the latest with the whole reward
    Ref<SceneObject> m_watchAgain;
    Ref<SceneObject> m_close;
    Ref<MultiResourcesDisplay> m_resourcesDisplay;
    Ref<MultiResourcesDisplay> m_bonusResourcesDisplay;
    Ref<Text> m_resourcesLabel; ///< what the resources are for, inside their row
    Ref<Text> m_bonusLabel;
    Ref<Text> m_fullStorages; ///< why the player got less than they earned

    // Points: an object, perhaps with an animator that has the state "ScaleUp", and its numbers.
    Ref<SceneObject> m_league;
    Ref<Text> m_leagueValue;
    Ref<SceneObject> m_dailyMissionPoints;
    Ref<Text> m_dailyMissionPointsValue;
    Ref<Text> m_dailyMissionPointsValueBonus;
    Ref<SceneObject> m_trophiesPoints;
    Ref<Text> m_trophiesPointsValue;

    Ref<SceneObject> m_unlock;
    Ref<Text> m_unlockText;
    Ref<Image> m_unlockImage;
    Ref<SceneObject> m_unlockHero;
    Ref<Text> m_unlockHeroText;
    Ref<Image> m_unlockHeroImage;

    Ref<RectTransform> m_banner; ///< parent of one of these backgrounds
    std::shared_ptr<SceneObject> m_backgroundActivePlayerWin;
    std::shared_ptr<SceneObject> m_backgroundActiveOpponentWin;
    std::shared_ptr<SceneObject> m_backgroundPassivePlayerWin;
    std::shared_ptr<SceneObject> m_backgroundPassiveOpponentWin;
    std::shared_ptr<SceneObject> m_backgroundSkullWin;
    Ref<SceneObject> m_confettis; ///< for a perfect victory

    void Awake() override;
    void Start() override;
    void HandleEvent(const BattleResultObjectiveEvent& p_event);
    void HandleEvent(const BattleResultObjectiveEndEvent& p_event);
    void HandleEvent(const BackButtonEvent& p_event);

    void SetBattleResult(const std::shared_ptr<BattleResult>& p_result);
    // Bound to buttons.
    void Close();
    void WatchAgain();
    /// Called by PopupSystem when the screen closes.
    void OnPopupClose();
    // Delayed calls.
    void ShowClose();
    void EndCounting();
    void DisplayMessage();

private:
    void UpdateInfo();
    void UpdateTitle();
    void UpdateUnlocks();
    void UpdateFullStorages();
    /// Whether the player has earned a reward or unlocked something.
    bool HasGains() const;
    /// Shows the whole reward at once. The count ends half a second later.
    void ShowWholeReward();
    /// Shows the reward for this share of the capture points, but only between 0 and the final result: no trophies are lost on the way to a
    /// victory.
    void UpdateRewards(float p_share);
    void UpdatePrice(const Price& p_price, bool p_isBonus);
    void UpdateLeaguePoint(int p_points);
    /// p_isBonus: shows the points of a plain victory apart from those that a better result adds.
    void UpdateMissionPoint(int p_points, bool p_isBonus);
    void UpdateTrophiesPoint(int p_points);
    void AskForReview() const;
    /// Closes the screen and sends the notification that leads the player on. Only the first call counts.
    void GoOn(std::string_view p_notification);

    std::shared_ptr<BattleResult> _result;
    bool _textAnimation = false;
    bool _isCounting = true; ///< while this is true, Close only shows the whole reward
    bool _isClosing = false; ///< "Exit" or "WatchAgain" has been sent

    BOOST_DESCRIBE_CLASS(BattleResultDisplay, (Component),
                         (m_info, m_animator, m_watchAgain, m_close, m_resourcesDisplay, m_bonusResourcesDisplay, m_resourcesLabel,
                          m_bonusLabel, m_fullStorages, m_league, m_leagueValue, m_dailyMissionPoints, m_dailyMissionPointsValue,
                          m_dailyMissionPointsValueBonus, m_trophiesPoints, m_trophiesPointsValue, m_unlock, m_unlockText, m_unlockImage,
                          m_unlockHero, m_unlockHeroText, m_unlockHeroImage, m_banner, m_backgroundActivePlayerWin,
                          m_backgroundActiveOpponentWin, m_backgroundPassivePlayerWin, m_backgroundPassiveOpponentWin, m_backgroundSkullWin,
                          m_confettis, Close, WatchAgain, OnPopupClose, ShowClose, EndCounting, DisplayMessage),
                         (), ())
};
