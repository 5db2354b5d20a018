/*
 * Drives the steps of a season's closing windows, whether by button or by timer. The step count
 * tells a waiting timer whether the player was faster.
 */
#include "social/league/SeasonEndDisplay.h"

#include "core/event/NotificationSystem.h"
#include "core/widget/NumberAnimation.h"
#include "engine/object/Clock.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/League.h"

#include <utility>

void SeasonEndDisplay::Validate()
{
    constexpr double kUnread = 0.4; ///< seconds after an automatic step in which a press is ignored
    if (Clock::Current().Time() - _wentOnAt < kUnread)
        return;
    // Must come before GoOn, which may start a count through ValidateAfter. That count remembers
    // _steps, and a later increase would cancel its automatic step.
    ++_steps;
    GoOn();
}

void SeasonEndDisplay::Close()
{
    PopupSystem::ClosePopup(Owner());
}

void SeasonEndDisplay::OnPopupClose()
{
    if (!std::exchange(_isFinished, true))
        Finish();
}

void SeasonEndDisplay::ValidateAfter(NumberAnimation& p_count)
{
    p_count.TriggerAnimation(
        [self = Ref(this), steps = _steps]
        {
            if (self)
                self->StartRoutine(self->WaitAndValidate(steps));
        });
}

Routine SeasonEndDisplay::WaitAndValidate(int p_steps)
{
    co_await Seconds(ANIM_NUMBER_DELAY);
    // A press during the count or the delay has raised _steps, say from 1 to 2, and has already
    // gone on.
    if (p_steps != _steps)
        co_return;
    _wentOnAt = Clock::Current().Time();
    GoOn();
}

void SeasonEndDisplay::TakeTrophies(int p_trophies)
{
    User& user = *Session::UserCurrent();
    if (user.Trophies() == p_trophies)
        return;
    user.SetTrophies(p_trophies);
    NotificationSystem::Publish(LeagueUpdateEvent());
}
