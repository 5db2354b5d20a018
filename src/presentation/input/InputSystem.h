#pragma once
// Passes on to the scene what fingers and mouse do: at most one event a frame, to all controllers from the highest priority to the lowest.
// Over the interface, only those with PassThrowUI receive it. While an element such as a text field is selected, they receive only the
// release. A controller that acts on an event claims it; later ones still receive it.
//
// Every scene with controllers has one, before the camera's own components (template "MapCamera"), so that these react in the same frame.
// Of several, only the newest works.
#include "engine/object/Component.h"
#include "presentation/input/IInputController.h"

#include <boost/describe/enum.hpp>
#include <glm/vec2.hpp>
#include <map>
#include <vector>

enum class InputType
{
    PointerDown = 0,
    PointerUp = 1,
    Drag = 2
};

enum class InputPriority
{
    Lowest = 0,
    VeryLow = 1,
    Low = 2,
    Normal = 3,
    High = 4,
    VeryHigh = 5,
    Highest = 6
};
BOOST_DESCRIBE_ENUM(InputPriority, Lowest, VeryLow, Low, Normal, High, VeryHigh, Highest)

class InputSystem : public Component
{
public:
    /// While it is off, no controller receives events.
    static inline bool m_enabled = true;

    void Awake() override;
    void Update() override;

    /// Call it in Start or later. Controllers of one priority are called in the order in which they were added.
    static void AddController(IInputController& p_controller, InputPriority p_priority);
    /// Takes effect at the next event.
    static void RemoveController(IInputController& p_controller);
    /// Tells later controllers that something acts on the present event. A claimed PointerUp on the scene also counts as a click.
    static void Claim();
    static bool PointIsOverUI(const glm::vec2& p_position);
    /// Whether a window has opened since the press, or another part of the interface has come under the finger. The release then clicks
    /// nothing in the scene: most clicks there would close the window before the player has read it.
    static bool IsTapCovered();
    static void UpdateInput(InputType p_type, bool p_overUI);

private:
    struct Entry
    {
        Ref<Object> m_life;
        IInputController* m_controller; ///< valid as long as m_life
        bool m_removed = false;         ///< to be erased at the next event
    };
    using Controllers = std::map<InputPriority, std::vector<Entry>>;

    bool IsOverUI() const;
    void Dispatch(InputType p_type, bool p_overUI);
    void Tell(IInputController& p_controller, InputType p_type) const;

    static inline Ref<InputSystem> _instance;
    Controllers _controllers;
    bool _alreadyClaimed = false;
    Ref<SceneObject> _windowAtPress; ///< the window on top at the last press; null when there was none
    glm::vec2 _mousePosition{0};
    glm::vec2 _lastInputPos{0};      ///< point of the screen where the drag begins
    std::size_t _lastInputCount = 0; ///< fingers in the last frame that wasn't skipped
    float _thresholdDrag = 0;        ///< pixels from _lastInputPos at which a drag begins

    BOOST_DESCRIBE_CLASS(InputSystem, (Component), (), (), ())
};
