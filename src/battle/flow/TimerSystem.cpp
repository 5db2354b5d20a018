#include "battle/flow/TimerSystem.h"

#include "battle/flow/BattleSystem.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "world/Map.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

using OptionalParts::Show;

namespace
{
constexpr float kStep = 0.04f;     ///< seconds of a fixed step at normal speed
constexpr int kCountdown = 45;     ///< seconds left when the music is tensest
constexpr float kCountLead = 0.5f; ///< seconds by which "Action_Count" precedes kCountdown

/// Sound parameter from 0 to 100: the music gets tenser towards the end.
constexpr const char* kProgress = "BattleTime";

int MapTime()
{
    const std::shared_ptr<Map> map = Session::MapCurrent();
    return map ? map->m_time : 0;
}
} // namespace

float TimerSystem::TimeCurrent()
{
    return _instance ? _instance->_currentTime : 0;
}

float TimerSystem::TimeLeft()
{
    return std::max(0.0f, static_cast<float>(MapTime()) - TimeCurrent());
}

int TimerSystem::TimeCurrentPercent()
{
    const int total = MapTime();
    return total > 0 ? static_cast<int>(TimeCurrent() * 100 / static_cast<float>(total)) : 0;
}

bool TimerSystem::Accelerated()
{
    return _instance && _instance->_accelerated;
}

void TimerSystem::SetMinTime(float p_seconds)
{
    if (_instance)
        _instance->_minTime = p_seconds;
}

std::string TimerSystem::FormatTime(float p_seconds, bool p_chrono)
{
    const int total = static_cast<int>(p_seconds);
    const int minutes = total / 60, seconds = total % 60;
    if (p_chrono)
        return fmt::format("{}:{:02}", minutes, seconds);
    return minutes > 0 ? fmt::format("{}m{:02}s", minutes, seconds) : fmt::format("{}s", seconds);
}

void TimerSystem::Awake()
{
    _instance = this;
    NotificationSystem::Subscribe(this);
    Show(m_replayMode, Session::State() == UserState::WatchingReplay);
    AudioGlobalEmitter::SetRTPCValue(kProgress, 0); // else it keeps the value of the previous battle
}

void TimerSystem::FixedUpdate()
{
    UpdateTime();
    UpdateTimeLabel();
}

void TimerSystem::OnDestroy()
{
    DoubleTimeScale(false); // the next scene must not run at double speed
}

void TimerSystem::HandleEvent(const BattleStartEvent&)
{
    _endGameSound = false;
}

void TimerSystem::HandleEvent(const BattleEndEvent&)
{
    DisableDoubleTimeScale();
}

void TimerSystem::HandleEvent(const ReplayBattleEndEvent&)
{
    DisableDoubleTimeScale();
}

void TimerSystem::DoubleTimeScale(bool p_enable)
{
    if (_accelerated == p_enable)
        return;
    _accelerated = p_enable;
    Show(m_accelerateMode, !p_enable);
    Show(m_normalMode, p_enable);
    // At double speed a real second has as many steps as before, but each is twice as long.
    const float scale = p_enable ? 2.0f : 1.0f;
    Clock::Current().SetTimeScale(scale);
    Clock::Current().SetFixedStep(scale * kStep);
}

void TimerSystem::EnableAccelerateMode(bool p_enable)
{
    Show(m_accelerateMode, p_enable);
    Show(m_normalMode, p_enable);
}

void TimerSystem::DisableDoubleTimeScale()
{
    DoubleTimeScale(false);
    EnableAccelerateMode(false);
}

void TimerSystem::UpdateTime()
{
    const BattleStatus status = BattleSystem::Status();
    if (status == BattleStatus::NoBattle || status == BattleStatus::WaitingLanding)
        _currentTime = 0;
    if (status != BattleStatus::InBattle)
        return;

    const float step = Clock::Current().FixedStep(), left = TimeLeft();
    const bool secondPasses = static_cast<int>(_currentTime + step) != static_cast<int>(_currentTime);
    if (m_animator && secondPasses && left >= 1 && left < static_cast<float>(_triggerAnimationTime))
        m_animator->SetTrigger("TriggerScaleUp");
    _currentTime += step;
    if (TimeLeft() < _minTime)
        _currentTime = static_cast<float>(MapTime()) - _minTime;
    UpdateAudio();
}

void TimerSystem::UpdateAudio()
{
    if (!_endGameSound && TimeLeft() <= kCountdown + kCountLead)
    {
        _endGameSound = true;
        AudioGlobalEmitter::PostEvent("Action_Count");
    }
    // A map that isn't longer than the countdown has its tensest music from the start.
    const int span = MapTime() - kCountdown;
    const int progress = span > 0 ? static_cast<int>(_currentTime * 100 / static_cast<float>(span)) : 100;
    AudioGlobalEmitter::SetRTPCValue(kProgress, static_cast<float>(std::clamp(progress, 0, 100)));
}

void TimerSystem::UpdateTimeLabel()
{
    const float left = TimeLeft();
    if (!m_timeLabel || left - _previousTimeLeft >= 1)
        return;
    m_timeLabel->m_text = FormatTime(left, true);
    _previousTimeLeft = left;
}
