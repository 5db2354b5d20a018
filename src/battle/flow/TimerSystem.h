#pragma once
// The battle clock: seconds since the battle began, counted in fixed steps, and its label, its sounds and the double speed of replays. One
// for each battle scene; without it the time is 0.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <limits>
#include <string>

class Animator;
class Text;

class TimerSystem : public Component,
                    public Hears<TimerSystem, BattleStartEvent, BattleEndEvent, ReplayBattleEndEvent>
{
public:
    Ref<Text> m_timeLabel;
    Ref<Animator> m_animator;          ///< pulses in the last seconds, with "TriggerScaleUp"
    Ref<SceneObject> m_replayMode;     ///< shown in replays only
    Ref<SceneObject> m_accelerateMode; ///< the button for double speed, only in replays
    Ref<SceneObject> m_normalMode;     ///< the button for normal speed, also only in replays

    static float TimeCurrent();
    static float TimeLeft();         ///< seconds until the map's time is up
    static int TimeCurrentPercent(); ///< of the map's time
    static bool Accelerated();
    /// Stops the clock when p_seconds are left; with 0 or less it never stops.
    static void SetMinTime(float p_seconds);
    /// "2:05" with p_chrono, else "2m05s" or "35s".
    static std::string FormatTime(float p_seconds, bool p_chrono);

    void Awake() override;
    void FixedUpdate() override;
    void OnDestroy() override;
    void HandleEvent(const BattleStartEvent& p_event);
    void HandleEvent(const BattleEndEvent& p_event);
    void HandleEvent(const ReplayBattleEndEvent& p_event);

    void DoubleTimeScale(bool p_enable);
    void AccelerateMode(bool p_enable) { DoubleTimeScale(p_enable); }
    void EnableAccelerateMode(bool p_enable); ///< shows both buttons or none
    void DisableDoubleTimeScale();

private:
    void UpdateTime();
    void UpdateAudio();
    void UpdateTimeLabel();

    static inline Ref<TimerSystem> _instance;

    int _triggerAnimationTime = 6; ///< the label pulses while fewer seconds are left
    float _currentTime = 0;        ///< seconds
    float _minTime = -1;
    float _previousTimeLeft = std::numeric_limits<float>::max();
    bool _endGameSound = false;
    bool _accelerated = false;

    BOOST_DESCRIBE_CLASS(TimerSystem, (Component),
                         (m_timeLabel, m_animator, m_replayMode, m_accelerateMode, m_normalMode, AccelerateMode, DisableDoubleTimeScale),
                         (), ())
};
