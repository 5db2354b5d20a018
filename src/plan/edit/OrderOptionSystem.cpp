/*
 * Keeps at most one wheel in use and leads it from Closed through Opening, Open and Closing back
 * to Closed. The static functions reach the scene's system through _instance. Open and Close only
 * start a transition; Update ends it once _timeTotal has passed and destroys the wheel after
 * closing. The timer is shared with the wheel's OrderOption, so Close sees the time that the
 * player has just set.
 */
#include "plan/edit/OrderOptionSystem.h"

#include "army/Squad.h"
#include "battle/skill/SquadBonus.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "plan/edit/OrderEdition.h"
#include "plan/edit/OrderOption.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <stdexcept>

namespace
{
constexpr int kTutorialSquad = 1; ///< index of the squad whose time the player sets in the tutorial
}

void OrderOptionSystem::Awake()
{
    _instance = this;
    NotificationSystem::Subscribe(this);
    // The player may have left the last plan editor while an order or a token was selected.
    Order::SetSelected(nullptr);
    SquadBonus::SetSelected(nullptr);
}

PopupState OrderOptionSystem::State()
{
    if (!_instance)
        throw std::runtime_error("there is no time wheel in this scene");
    return _instance->_state;
}

void OrderOptionSystem::Disable(bool p_disable)
{
    if (_instance)
        _instance->_disabled = p_disable;
}

void OrderOptionSystem::SetCloseOnlyTime(int p_time)
{
    if (_instance)
        _instance->_closeOnlyTime = p_time;
}

// --- Opening ---

void OrderOptionSystem::Open(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint)
{
    // Show and InitTimer use the timer unchecked, so a null one has to stop here.
    if (_instance && p_timer && _instance->CanOpen())
        _instance->Show(p_timer, p_isWaypoint);
}

bool OrderOptionSystem::CanOpen() const
{
    // Once the tutorial is done, _disabled no longer matters.
    if (Session::UserCurrent()->IsTutorialDone())
        return true;
    const auto order = Order::Selected();
    const auto squad = order ? order->OwnerSquad() : nullptr;
    // A selected token alone isn't enough during the tutorial, because the squad is taken from the
    // order.
    return !_disabled && squad && squad->m_index == kTutorialSquad;
}

void OrderOptionSystem::Show(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint)
{
    PopupSystem::CloseAllPopups();
    Destroy(_editOrder.Get()); // an older wheel may still be closing
    _timer = p_timer;
    if (m_editOrderTemplate)
    {
        _editOrder = Instantiate(*m_editOrderTemplate);
        _editOrder->GetComponent<OrderOption>()->InitTimer(p_timer, p_isWaypoint);
    }
    Enter(PopupState::Opening);
}

// --- Closing ---

void OrderOptionSystem::Close()
{
    const auto self = _instance.Lock();
    // A tap may ask for closing more than once; the repeats end here, so the events below go out
    // once per wheel.
    if (!self || self->_state == PopupState::Closed || self->_state == PopupState::Closing)
        return;
    // A negative _closeOnlyTime switches this check off. If 30 is demanded and the timer stands at
    // 25, the wheel stays open and the selection is kept.
    if (self->_closeOnlyTime >= 0 && self->_timer->m_triggerTime != self->_closeOnlyTime)
        return;
    NotificationSystem::Publish(TimerSetEvent{self->_timer->m_triggerTime}); // while the selection still tells whose time this is
    if (self->_editOrder)
        self->_editOrder->GetComponent<OrderOption>()->FoldAway();
    // Comes before the closing events, so a listener that calls Close again gets no further than
    // the check of the state.
    self->Enter(PopupState::Closing);
    Order::SetSelected(nullptr);
    NotificationSystem::Publish(OrderOptionCloseEvent());
    NotificationSystem::Publish(HeroObjectSelectionEvent{});
}

void OrderOptionSystem::HandleEvent(const BackButtonEvent& p_event)
{
    if (p_event.IsTaken() || (_state != PopupState::Opening && _state != PopupState::Open))
        return;
    Close();
    if (_state == PopupState::Closing) // a lesson may keep it open
        p_event.Take();
}

void OrderOptionSystem::Enter(PopupState p_state)
{
    // The clock restarts with every change of state, so a wheel closed halfway through its opening
    // still gets the full time to fold away.
    _state = p_state;
    _timeCurrent = 0;
}

void OrderOptionSystem::Update()
{
    if (_state != PopupState::Opening && _state != PopupState::Closing)
        return;
    _timeCurrent += Clock::Current().DeltaTime();
    if (_timeCurrent < _timeTotal)
        return;
    // Has to look at the state before Enter replaces it.
    if (_state == PopupState::Closing)
        Destroy(_editOrder.Get());
    Enter(_state == PopupState::Opening ? PopupState::Open : PopupState::Closed);
}
