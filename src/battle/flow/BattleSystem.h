#pragma once
// Runs the battle of its scene: an attack, a practice or a challenge, a defence that the player watches, or a replay.
//
//     WaitingLanding ── Landing ──→ InBattle ── end of the battle ──→ ActiveWin or ActiveLose
//
// A defence and a replay start at once. The others begin with a look at the map, until StartBattle is called or the player flees.
// Sequences lead on from there: m_sequenceLanding must call DisplayUI, m_sequenceBattleStart must call Landing, and m_sequenceBattleEnd
// must call DelayedPopupBattleResult. At every step of the running battle due orders launch, then the end rule is checked.
//
// Each battle scene has one BattleSystem, its controller. Every part of the interface may be absent. The static functions do nothing
// without a controller.
#include "battle/flow/BattleReport.h"
#include "battle/flow/BattleStatus.h"
#include "battle/unit/UnitEvents.h"
#include "core/event/Notification.h"
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"

#include <string>
#include <utility>
#include <vector>

class BattleResult;
class SequenceData;
class Text;
class UnitData;
class UnitDataDisplay;
struct ObjectiveUpdateEvent;

class BattleSystem : public Component,
                     public Hears<BattleSystem, ObjectiveUpdateEvent, UnitDieEvent, RebootEvent>
{
public:
    std::shared_ptr<SequenceData> m_sequenceLanding; ///< plays during the look at the map; a stage may have its own
    std::shared_ptr<SequenceData> m_sequenceBattleStart;
    std::shared_ptr<SequenceData> m_sequenceBattleEnd; ///< after a boss of the campaign was beaten
    Ref<SceneObject> m_uiTimer;
    Ref<SceneObject> m_uiMapInfo; ///< the map's name before the start; hidden in the campaign, practices and challenges
    Ref<SceneObject> m_uiStart;
    Ref<SceneObject> m_uiFlee;
    Ref<SceneObject> m_uiAutoLanding; ///< with the seconds until the battle starts by itself
    Ref<Text> m_textAutoLanding;
    Ref<UnitDataDisplay> m_heroDisplay; ///< the hero of the player's first squad

    static BattleSystem* Instance() { return _instance.Get(); }
    /// NoBattle where there is no controller.
    static BattleStatus Status() { return _instance ? _instance->_status : BattleStatus::NoBattle; }
    static void SetStatus(BattleStatus p_status);
    /// Whether one side has won.
    static bool IsOver() { return Status() == BattleStatus::ActiveWin || Status() == BattleStatus::ActiveLose; }
    /// Once the battle's result was sent, puts a restart of the session off until the player leaves the battle, and returns true. An
    /// earlier restart would lose a result that the server hasn't accepted yet, and the first defence of a conquered outpost. After a
    /// conquest the restart also waits until the player returns from the outpost's plan to the camp.
    static bool StartOverOnExit();

    // --- For sequences ---
    static void DisplayUI(bool p_enable);
    static void DisplayTimer(bool p_enable);
    static void ForceStartBattle();
    /// p_delay: seconds that the turtles still need.
    static void Landing(float p_delay);
    /// Plays a sequence on the controller.
    static void Play(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context);
    static void DelayedPopupBattleResult(float p_delay);

    /// Ends the battle; only for CommandBattleEnd.
    static void EndBattle(const std::shared_ptr<BattleResult>& p_result, bool p_displayPopup, bool p_sendRequest, float p_waitBeforePopup);

    void Awake() override;
    void Start() override;
    void FixedUpdate() override;
    void OnDestroy() override;
    void HandleEvent(const ObjectiveUpdateEvent& p_event);
    void HandleEvent(const UnitDieEvent& p_event);
    /// Ends the battle without a result: its squads are gone, and the next session's player would win or lose it.
    void HandleEvent(const RebootEvent& p_event);

    // --- Called by buttons and sequences ---
    void StartBattle();
    void Flee(); ///< asks the player first, except in a practice
    /// Called at the end of the sculptor's unlock sequence.
    void OnUnlockScluptorEnd();

    // --- Notifications of popups ---
    void Exit(const Quorvel::Notification& p_notification = {});
    void GiveUp(const Quorvel::Notification& p_notification);
    void RetryRequest(const Quorvel::Notification& p_notification);
    void ConfirmFlee(const Quorvel::Notification& p_notification);
    void WatchAgain(const Quorvel::Notification& p_notification);

private:
    static bool IsTutorialDone();
    void Show(bool p_enable);
    void PlayLandingSequence();
    void UpdateAutoStart();
    void PlayEpicSound() const;

    void End(const std::shared_ptr<BattleResult>& p_result, bool p_displayPopup, bool p_sendRequest, float p_waitBeforePopup);
    /// Sends the result; false for a battle that sends none.
    bool RequestBattleResult();
    // The controller may be gone when the answer comes.
    static void SendReport(const Ref<BattleSystem>& p_controller, const BattleReport& p_report);
    static void HandleAnswer(const Ref<BattleSystem>& p_controller, const BattleReport& p_report, bool p_accepted);
    void ShowLoading();
    void DisplayBattleResult(float p_delay);
    Routine DisplayPopupBattleResult(float p_delay);
    void ExitBattle();

    static inline Ref<BattleSystem> _instance;
    static inline float _lastOrthographicSize = 0; ///< of the main camera at the last call of Show

    BattleStatus _status = BattleStatus::WaitingLanding;
    bool _fleeBeforeStart = false;
    bool _autoStartEnabled = false;
    double _timestampAutoStart = 0; ///< in unscaled time
    bool _booked = false;
    bool _isSent = false;           ///< the result was sent, so a restart waits until the player leaves
    bool _isLeft = false;           ///< the player is leaving the battle
    bool _startsOverOnExit = false; ///< the session starts over when the player leaves the battle
    bool _sequenceUnlockDisplayed = false;
    std::shared_ptr<BattleResult> _battleResult;
    BattleReport::Casualties _casualties; ///< lost troops of the attacking player; none in a challenge
    Ref<SceneObject> _loading;

    BOOST_DESCRIBE_CLASS(BattleSystem, (Component),
                         (m_sequenceLanding, m_sequenceBattleStart, m_sequenceBattleEnd, m_uiTimer, m_uiMapInfo, m_uiStart, m_uiFlee,
                          m_uiAutoLanding, m_textAutoLanding, m_heroDisplay, StartBattle, Flee, OnUnlockScluptorEnd),
                         (), ())
};
