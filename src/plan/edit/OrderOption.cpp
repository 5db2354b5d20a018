/*
 * Fits a new wheel to the timer it is given, then writes every turn of the slider back to that
 * timer in seconds. InitTimer has to run first, since ChangeTimer does nothing without a timer.
 * The order or token is looked up in the global selection each time and not stored, so the
 * selection has to last while the wheel is in use. Closing goes through OrderOptionSystem, which
 * may refuse; if it agrees, it calls FoldAway here and destroys the wheel later.
 */
#include "plan/edit/OrderOption.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/skill/SquadBonus.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/look/APC.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/widget/Slider.h"
#include "plan/edit/OrderDisplay.h"
#include "plan/edit/OrderOptionSystem.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "world/Map.h"

void OrderOption::Start()
{
    if (m_animator)
        m_animator->SetBool(APC::Instance().BOOL_OPEN, true);
}

void OrderOption::Update()
{
    // _modified stays true when the system refuses to close, so each later release of the button
    // tries again.
    if (_modified && Input::MouseButtonUp(0))
        Close();
}

void OrderOption::InitTimer(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint)
{
    _timer = p_timer;
    ApplyHeroColor();
    MakeRoom();
    const auto token = SquadBonus::Selected();
    const auto map = Session::MapCurrent();
    const auto steps = [](int p_seconds) { return static_cast<float>(p_seconds) / _step; };
    const int time = map ? map->m_time : 0;
    // Assigned directly, because SetValue would count as a turn by the player.
    m_slider->m_turn = steps(time);
    m_slider->m_minValue = steps(token ? token->GetTimeMin() : 0);
    // GetTimeMax counts back from the end of the map's time. With a map of 180 seconds, a minimum
    // of 10 and a maximum of 20, the slider runs from step 2 to step 32. Without a token it covers
    // the whole map, 0 to 36.
    m_slider->m_maxValue = steps(time - (token ? token->GetTimeMax() : 0));
    m_slider->m_value = steps(p_timer->m_triggerTime);
    if (m_display)
    {
        m_display->m_isWaypoint = p_isWaypoint;
        m_display->SetTimer(p_timer);
    }
}

void OrderOption::ApplyHeroColor() const
{
    const auto order = Order::Selected();
    const auto token = SquadBonus::Selected();
    std::shared_ptr<Squad> squad = order ? order->OwnerSquad() : nullptr;
    // The order's squad comes first; the token is asked only when the order yields none.
    if (!squad && token)
        squad = token->m_squad.Lock();
    if (!squad || !squad->m_hero)
        return;
    for (const Ref<Image>& image : {m_fill, m_background})
        if (image)
            image->m_color = squad->m_hero->m_heroBannerColor.WithAlpha(image->m_color.a);
}

/// Moves the wheel to the left when its order or token lies on the right.
void OrderOption::MakeRoom() const
{
    const Camera* const camera = Camera::Main();
    const auto order = Order::Selected();
    const auto token = SquadBonus::Selected();
    if (!m_place || !camera || (!order && !token))
        return;
    const glm::vec3 place = order ? order->m_destination : token->m_deployPosition->m_position;
    // Doubling x compares it with the middle: on a screen 1920 pixels wide, x = 1000 gives 2000
    // and counts as right.
    const bool isRight = 2 * camera->WorldToScreen(place).x > static_cast<float>(camera->PixelSize().x);
    // Mirrors the anchors, so 0.75 becomes 0.25. A second call on the same wheel would move it
    // back.
    if (isRight)
        for (glm::vec2* const anchor : {&m_place->m_anchorMin, &m_place->m_anchorMax})
            anchor->x = 1 - anchor->x;
}

void OrderOption::ChangeTimer()
{
    if (!_timer)
        return;
    _modified = true;
    // Step 7 becomes 35 seconds; the cast drops any fraction of a second.
    _timer->SetTime(static_cast<int>(_step * m_slider->Value()));
    if (m_display)
        m_display->UpdateTimer();
    const auto order = Order::Selected();
    const auto token = SquadBonus::Selected();
    if (const auto squad = order ? order->OwnerSquad() : token ? token->m_squad.Lock() : nullptr)
        squad->SetDirty(true);
    AudioGlobalEmitter::PostEvent("UI_Plan_Timer");
}

void OrderOption::Close()
{
    OrderOptionSystem::Close();
}

void OrderOption::FoldAway()
{
    if (m_animator)
        m_animator->SetBool(APC::Instance().BOOL_OPEN, false);
}
