#pragma once
// Touches, mouse, wheel and keys as the game reads them during one frame. Points are pixels from the lower left, y up.
//
// Events come from the window or from a recorded input (--input), both through Feed, so that a recording plays back exactly. The left mouse
// button is the touch with id 0.
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

union SDL_Event;

enum class TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled
};

struct Touch
{
    int m_id = 0;
    TouchPhase m_phase = TouchPhase::Began;
    glm::vec2 m_position{0};
    glm::vec2 m_delta{0}; ///< since the last frame
};

/// The few keys that the game reads by name; typed texts come from TypedText.
enum class Key
{
    Escape,
    Return,
    Backspace,
    Delete,
    Tab,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Shift,
    Control,
    A,
    C,
    V,
    X,
    Space,
    F1,
    F2,
    F3,
    Count
};

class Input
{
public:
    // --- Read by the game, the same during the whole frame ---
    static const std::vector<Touch>& Touches();
    /// The mouse, or the middle between the fingers. Stands still while a single finger rests.
    static glm::vec2 MousePosition();
    static bool MouseButton(int p_button);     ///< held; 0 left or any finger, 1 right, 2 middle
    static bool MouseButtonDown(int p_button); ///< went down since the last frame
    static bool MouseButtonUp(int p_button);
    static float Wheel(); ///< notches since the last frame; above 0 away from the player
    static bool KeyHeld(Key p_key);
    static bool KeyDown(Key p_key);        ///< went down (or repeated, for editing keys) since the last frame
    static const std::string& TypedText(); ///< UTF-8, since the last frame
    static float Dpi();
    static float TouchSlack(); ///< pixels that a resting finger may wander

    // --- Fed by the frame loop, by recordings and by tests ---
    /// One event for a coming frame, as recordings store it.
    struct Event
    {
        enum class Kind
        {
            TouchDown,
            TouchMove,
            TouchUp,
            TouchCancel,
            MouseMove,
            MouseDown,
            MouseUp,
            Wheel,
            KeyDown,
            KeyUp,
            Text
        };
        Kind m_kind = Kind::MouseMove;
        int m_id = 0; ///< touch, mouse button, or Key
        glm::vec2 m_position{0};
        float m_amount = 0; ///< notches of the wheel
        std::string m_text;
    };
    static void Feed(const Event& p_event);
    static void FeedWindowEvent(const SDL_Event& p_event);
    /// Makes the fed events the state of this frame. Some wait for the next one, so that none is lost. The Input phase calls it.
    static void BeginFrame();
    /// Calls p_listener for everything that is fed, for recordings. Replaces the last listener; an empty one ends it.
    static void Listen(std::function<void(const Event&)> p_listener);
    static void Reset();
    /// For tests: pretends that the screen has p_dpi pixels per inch. 0 ends that.
    static void PretendDpi(float p_dpi);
};
