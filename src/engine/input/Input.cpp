#include "engine/input/Input.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <bitset>
#include <cmath>
#include <deque>
#include <functional>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <optional>
#include <set>
#include <utility>

namespace
{
using Event = Input::Event;
using Kind = Event::Kind;
constexpr std::size_t kKeyCount = static_cast<std::size_t>(Key::Count);
constexpr float kUsualDpi = 160;
constexpr float kTrembleInches = 0.07f; ///< how far a thumb may roll during a tap

float pretendedDpi = 0; ///< 0: the screen's own

struct State
{
    std::deque<Event> m_fed;
    std::function<void(const Event&)> m_listener;

    std::vector<Touch> m_touches; ///< the oldest first; the left mouse button is the touch with id 0
    glm::vec2 m_pointer{0};
    std::optional<glm::vec2> m_resting; ///< where the last single finger rested; none after it moved away or another joined it
    std::bitset<3> m_held, m_down, m_up;
    std::bitset<kKeyCount> m_keyHeld, m_keyDown;
    float m_wheel = 0;
    std::string m_text;
};

State& Now()
{
    static State state;
    return state;
}

bool IsPointer(Kind p_kind)
{
    return p_kind <= Kind::MouseUp;
}
bool IsModifier(int p_key)
{
    return p_key == static_cast<int>(Key::Shift) || p_key == static_cast<int>(Key::Control);
}

/// Decides which events must wait for the next frame, so that none is lost when its opposite follows at once. Touches and mouse keep their
/// order, and so do keys and text.
class Order
{
public:
    bool MustWait(const Event& p_event)
    {
        if (p_event.m_kind == Kind::Wheel)
            return false;
        if (!IsPointer(p_event.m_kind))
            return _keyboardWaits;
        _pointersWait = _pointersWait || std::ranges::find(_changed, Finger(p_event)) != _changed.end();
        return _pointersWait;
    }
    void Taken(const Event& p_event, bool p_isAnyTouchDown)
    {
        if (IsPointer(p_event.m_kind) && p_event.m_kind != Kind::TouchMove && p_event.m_kind != Kind::MouseMove)
        {
            _changed.push_back(Finger(p_event));
            // The game sees the end of a gesture before another begins.
            _pointersWait = !p_isAnyTouchDown && p_event.m_kind != Kind::MouseDown;
        }
        if (p_event.m_kind == Kind::KeyDown && !IsModifier(p_event.m_id))
            _keyboardWaits = true;
    }
    /// Makes all later pointer events wait.
    void HoldPointers() { _pointersWait = true; }

private:
    /// All buttons of the mouse are one finger.
    static int Finger(const Event& p_event) { return p_event.m_kind >= Kind::MouseMove ? 0 : p_event.m_id; }

    std::vector<int> _changed;
    bool _pointersWait = false;
    bool _keyboardWaits = false;
};

bool IsDown(const Touch& p_touch)
{
    return p_touch.m_phase != TouchPhase::Ended && p_touch.m_phase != TouchPhase::Canceled;
}

void BeginTouch(int p_id, const glm::vec2& p_position)
{
    auto& touches = Now().m_touches;
    if (std::ranges::find(touches, p_id, &Touch::m_id) == touches.end())
        touches.push_back({p_id, TouchPhase::Began, p_position, glm::vec2(0)});
}

void ContinueTouch(int p_id, const glm::vec2& p_position, TouchPhase p_phase)
{
    auto& touches = Now().m_touches;
    const auto touch = std::ranges::find(touches, p_id, &Touch::m_id);
    if (touch == touches.end())
        return;
    touch->m_delta += p_position - touch->m_position;
    touch->m_position = p_position;
    touch->m_phase = p_phase;
}

/// Cancels the touch where it was last.
void CancelTouch(int p_id)
{
    auto& touches = Now().m_touches;
    if (const auto touch = std::ranges::find(touches, p_id, &Touch::m_id); touch != touches.end())
        touch->m_phase = TouchPhase::Canceled;
}

void TakeMouseButton(const Event& p_event)
{
    State& now = Now();
    const bool down = p_event.m_kind == Kind::MouseDown;
    now.m_pointer = p_event.m_position;
    if (p_event.m_id == 0)
        down ? BeginTouch(0, p_event.m_position) : ContinueTouch(0, p_event.m_position, TouchPhase::Ended);
    else if (p_event.m_id > 0 && p_event.m_id < 3 && now.m_held[p_event.m_id] != down)
    {
        now.m_held[p_event.m_id] = down;
        (down ? now.m_down : now.m_up)[p_event.m_id] = true;
    }
}

void TakeKey(const Event& p_event)
{
    if (p_event.m_id < 0 || p_event.m_id >= static_cast<int>(kKeyCount))
        return;
    const bool down = p_event.m_kind == Kind::KeyDown;
    Now().m_keyHeld[p_event.m_id] = down;
    if (down)
        Now().m_keyDown[p_event.m_id] = true;
}

void Take(const Event& p_event)
{
    switch (p_event.m_kind)
    {
    case Kind::TouchDown:
        return BeginTouch(p_event.m_id, p_event.m_position);
    case Kind::TouchMove:
        return ContinueTouch(p_event.m_id, p_event.m_position, TouchPhase::Moved);
    case Kind::TouchUp:
        return ContinueTouch(p_event.m_id, p_event.m_position, TouchPhase::Ended);
    case Kind::TouchCancel:
        return CancelTouch(p_event.m_id);
    case Kind::MouseMove:
        Now().m_pointer = p_event.m_position;
        return ContinueTouch(0, p_event.m_position, TouchPhase::Moved);
    case Kind::MouseDown:
    case Kind::MouseUp:
        return TakeMouseButton(p_event);
    case Kind::Wheel:
        Now().m_wheel += p_event.m_amount;
        return;
    case Kind::KeyDown:
    case Kind::KeyUp:
        return TakeKey(p_event);
    case Kind::Text:
        Now().m_text += p_event.m_text;
        return;
    }
}

/// Whether the event ends a drag with one finger, in a frame in which the finger still moved. False when two fingers are lifted together:
/// left alone for a frame, the second would begin a drag, and the map would jump.
bool EndsDragInMotion(const Event& p_event)
{
    const State& now = Now();
    const bool isLift = p_event.m_kind == Kind::TouchUp || p_event.m_kind == Kind::MouseUp;
    if (!isLift || now.m_touches.size() != 1 || now.m_touches[0].m_id != p_event.m_id)
        return false;
    const Touch& touch = now.m_touches[0];
    const bool rests = now.m_resting && glm::distance(*now.m_resting, p_event.m_position) <= Input::TouchSlack();
    return !rests && (touch.m_delta != glm::vec2(0) || touch.m_position != p_event.m_position);
}

void ForgetLastFrame()
{
    State& now = Now();
    std::erase_if(now.m_touches, [](const Touch& p_touch) { return !IsDown(p_touch); });
    for (Touch& touch : now.m_touches)
    {
        touch.m_phase = TouchPhase::Stationary;
        touch.m_delta = glm::vec2(0);
    }
    now.m_down.reset();
    now.m_up.reset();
    now.m_keyDown.reset();
    now.m_wheel = 0;
    now.m_text.clear();
}

/// The middle between the fingers that are down; when none is, the last point of the newest touch.
glm::vec2 PointOfTouches()
{
    glm::vec2 sum(0);
    float down = 0;
    for (const Touch& touch : Now().m_touches)
        if (IsDown(touch))
        {
            sum += touch.m_position;
            ++down;
        }
    return down > 0 ? sum / down : Now().m_touches.back().m_position;
}

/// The pointer for this point of the touches. A tapping hand is never quite still, so a single finger counts as resting where it was put
/// down until it has moved further than TouchSlack; then the pointer catches up at twice its speed. After a pinch, the last finger rests
/// where it is, or the map would drift away. The mouse is exact.
glm::vec2 Calmed(const glm::vec2& p_point)
{
    State& now = Now();
    const auto down = std::ranges::count_if(now.m_touches, IsDown);
    if (!now.m_held[0] || (down == 1 && now.m_touches.size() > 1))
        now.m_resting = p_point;
    const float slack = now.m_touches.back().m_id == 0 ? 0 : Input::TouchSlack();
    const float way = now.m_resting ? glm::distance(*now.m_resting, p_point) : 0;
    if (way > 2 * slack || down > 1)
        now.m_resting.reset();
    if (!now.m_resting)
        return p_point;
    return way <= slack ? *now.m_resting : glm::mix(*now.m_resting, p_point, 2 * (way - slack) / way);
}

/// Sets the pointer, and the left button, which is held while any finger is down.
void FollowTouches()
{
    State& now = Now();
    if (!now.m_touches.empty())
        now.m_pointer = Calmed(PointOfTouches());
    const bool held = std::ranges::any_of(now.m_touches, IsDown);
    now.m_down[0] = held && !now.m_held[0];
    now.m_up[0] = !held && now.m_held[0];
    now.m_held[0] = held;
}

// --- The window's events in our terms ---

glm::vec2 PixelsOf(SDL_Window* p_window)
{
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(p_window, &width, &height);
    return {width, height};
}

/// Pixels from the lower left. Windows count from the upper left, in points that can be several pixels large.
glm::vec2 MousePoint(Uint32 p_window, int p_x, int p_y)
{
    SDL_Window* const window = SDL_GetWindowFromID(p_window);
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    const glm::vec2 pixels = PixelsOf(window);
    return {static_cast<float>(p_x) * pixels.x / static_cast<float>(std::max(width, 1)),
            pixels.y - 1 - static_cast<float>(p_y) * pixels.y / static_cast<float>(std::max(height, 1))};
}

/// The system's finger numbers are arbitrary and large; ours are the smallest free ones from 1.
int FingerId(SDL_FingerID p_finger, bool p_ends)
{
    static std::map<SDL_FingerID, int> fingers;
    auto known = fingers.find(p_finger);
    if (known == fingers.end())
    {
        int id = 1;
        while (std::ranges::any_of(fingers, [id](const auto& p_each) { return p_each.second == id; }))
            ++id;
        known = fingers.emplace(p_finger, id).first;
    }
    const int id = known->second;
    if (p_ends)
        fingers.erase(known);
    return id;
}

/// A phone call or another app may take the screen or the focus.
void CancelAllTouches()
{
    std::set<int> fingers;
    for (const Touch& touch : Now().m_touches)
        fingers.insert(touch.m_id);
    for (const Event& event : Now().m_fed)
        if (IsPointer(event.m_kind))
            fingers.insert(event.m_id);
    for (const int finger : fingers)
        Input::Feed({Kind::TouchCancel, finger, {}, 0, {}});
}

Key KeyOf(SDL_Keycode p_code)
{
    static const std::map<SDL_Keycode, Key> keys = {{SDLK_ESCAPE, Key::Escape},
                                                    {SDLK_AC_BACK, Key::Escape},
                                                    {SDLK_RETURN, Key::Return},
                                                    {SDLK_KP_ENTER, Key::Return},
                                                    {SDLK_BACKSPACE, Key::Backspace},
                                                    {SDLK_DELETE, Key::Delete},
                                                    {SDLK_TAB, Key::Tab},
                                                    {SDLK_LEFT, Key::Left},
                                                    {SDLK_RIGHT, Key::Right},
                                                    {SDLK_UP, Key::Up},
                                                    {SDLK_DOWN, Key::Down},
                                                    {SDLK_HOME, Key::Home},
                                                    {SDLK_END, Key::End},
                                                    {SDLK_LSHIFT, Key::Shift},
                                                    {SDLK_RSHIFT, Key::Shift},
                                                    {SDLK_LCTRL, Key::Control},
                                                    {SDLK_RCTRL, Key::Control},
                                                    {SDLK_LGUI, Key::Control},
                                                    {SDLK_a, Key::A},
                                                    {SDLK_c, Key::C},
                                                    {SDLK_v, Key::V},
                                                    {SDLK_x, Key::X},
                                                    {SDLK_SPACE, Key::Space},
                                                    {SDLK_F1, Key::F1},
                                                    {SDLK_F2, Key::F2},
                                                    {SDLK_F3, Key::F3}};
    const auto found = keys.find(p_code);
    return found == keys.end() ? Key::Count : found->second;
}

/// Whether a held key may repeat: only editing keys, once per frame. Each press takes a frame of its own, so more presses would wait and go
/// on after the release.
bool MayRepeat(Key p_key)
{
    const auto isPress = [&](const Event& p_each) { return p_each.m_kind == Kind::KeyDown && p_each.m_id == static_cast<int>(p_key); };
    return p_key >= Key::Backspace && p_key <= Key::End && std::ranges::none_of(Now().m_fed, isPress);
}

void FeedTouch(const SDL_TouchFingerEvent& p_touch)
{
    Event event;
    event.m_kind = p_touch.type == SDL_FINGERDOWN ? Kind::TouchDown : p_touch.type == SDL_FINGERUP ? Kind::TouchUp : Kind::TouchMove;
    event.m_id = FingerId(p_touch.fingerId, p_touch.type == SDL_FINGERUP);
    const glm::vec2 pixels = PixelsOf(SDL_GetWindowFromID(p_touch.windowID));
    event.m_position = glm::vec2(p_touch.x, 1 - p_touch.y) * pixels;
    Input::Feed(event);
}

void FeedMouseButton(const SDL_MouseButtonEvent& p_button)
{
    const int button = p_button.button == SDL_BUTTON_LEFT ? 0 : p_button.button == SDL_BUTTON_RIGHT ? 1 : 2;
    if (p_button.which == SDL_TOUCH_MOUSEID || p_button.button > SDL_BUTTON_RIGHT)
        return; // fingers are fed as touches, and the game knows three buttons
    const Kind kind = p_button.type == SDL_MOUSEBUTTONDOWN ? Kind::MouseDown : Kind::MouseUp;
    Input::Feed({kind, button, MousePoint(p_button.windowID, p_button.x, p_button.y), 0, {}});
}

void FeedKey(const SDL_KeyboardEvent& p_key)
{
    const Key key = KeyOf(p_key.keysym.sym);
    if (key != Key::Count && (!p_key.repeat || MayRepeat(key)))
        Input::Feed({p_key.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, static_cast<int>(key), {}, 0, {}});
}
} // namespace

const std::vector<Touch>& Input::Touches()
{
    return Now().m_touches;
}
glm::vec2 Input::MousePosition()
{
    return Now().m_pointer;
}
bool Input::MouseButton(int p_button)
{
    return Now().m_held.test(static_cast<std::size_t>(p_button));
}
bool Input::MouseButtonDown(int p_button)
{
    return Now().m_down.test(static_cast<std::size_t>(p_button));
}
bool Input::MouseButtonUp(int p_button)
{
    return Now().m_up.test(static_cast<std::size_t>(p_button));
}
float Input::Wheel()
{
    return Now().m_wheel;
}
bool Input::KeyHeld(Key p_key)
{
    return Now().m_keyHeld.test(static_cast<std::size_t>(p_key));
}
bool Input::KeyDown(Key p_key)
{
    return Now().m_keyDown.test(static_cast<std::size_t>(p_key));
}
const std::string& Input::TypedText()
{
    return Now().m_text;
}

float Input::Dpi()
{
    if (pretendedDpi > 0)
        return pretendedDpi;
    float dpi = 0;
    if (!SDL_WasInit(SDL_INIT_VIDEO) || SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) != 0 || dpi <= 0)
        return kUsualDpi;
    return dpi;
}

void Input::PretendDpi(float p_dpi)
{
    pretendedDpi = p_dpi;
}

float Input::TouchSlack()
{
    return kTrembleInches * Dpi();
}

void Input::Feed(const Event& p_event)
{
    auto& fed = Now().m_fed;
    const auto isOfFinger = [&](const Event& p_each) { return IsPointer(p_each.m_kind) && p_each.m_id == p_event.m_id; };
    const auto last = p_event.m_kind == Kind::TouchCancel ? std::ranges::find_if(fed.rbegin(), fed.rend(), isOfFinger) : fed.rend();
    // The window library also reports a cancelled finger as lifted, a moment before or after.
    if (last != fed.rend() && last->m_kind == Kind::TouchUp)
        last->m_kind = Kind::TouchCancel;
    else
        fed.push_back(p_event);
    if (Now().m_listener)
        Now().m_listener(p_event);
}

void Input::FeedWindowEvent(const SDL_Event& p_event)
{
    switch (p_event.type)
    {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return FeedTouch(p_event.tfinger);
    case SDL_MOUSEMOTION:
        if (p_event.motion.which != SDL_TOUCH_MOUSEID)
            Feed({Kind::MouseMove, 0, MousePoint(p_event.motion.windowID, p_event.motion.x, p_event.motion.y), 0, {}});
        return;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return FeedMouseButton(p_event.button);
    case SDL_MOUSEWHEEL:
        return Feed({Kind::Wheel, 0, {}, p_event.wheel.preciseY * (p_event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1.0f : 1.0f), {}});
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return FeedKey(p_event.key);
    case SDL_APP_WILLENTERBACKGROUND:
        return CancelAllTouches();
    case SDL_WINDOWEVENT:
        if (p_event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            CancelAllTouches();
        return;
    case SDL_TEXTINPUT:
        return Feed({Kind::Text, 0, {}, 0, p_event.text.text});
    default:
        return;
    }
}

void Input::BeginFrame()
{
    ForgetLastFrame();
    Order order;
    std::deque<Event> waiting;
    for (Event& event : std::exchange(Now().m_fed, {}))
    {
        bool waits = order.MustWait(event);
        if (!waits && EndsDragInMotion(event))
        {
            // This frame shows where the drag ends, the next one the release.
            ContinueTouch(event.m_id, event.m_position, TouchPhase::Moved);
            order.HoldPointers();
            waits = true;
        }
        if (waits)
        {
            waiting.push_back(std::move(event));
            continue;
        }
        Take(event);
        order.Taken(event, std::ranges::any_of(Now().m_touches, IsDown));
    }
    // Nothing is fed while this runs, so this overwrites no event.
    Now().m_fed = std::move(waiting);
    FollowTouches();
}

void Input::Listen(std::function<void(const Event&)> p_listener)
{
    Now().m_listener = std::move(p_listener);
}

void Input::Reset()
{
    Now() = State();
}
