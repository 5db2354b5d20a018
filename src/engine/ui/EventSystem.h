#pragma once
// Sends fingers and wheel to the interface, and keeps the one selected element.
//
// It runs before the frame's updates, so that those already see what a press selected or cleared. Components get its events through
// PointerEvents.h; other code asks here whether a finger belongs to the interface.
#include <glm/vec2.hpp>
#include <vector>

class Graphic;
class SceneObject;

class EventSystem
{
public:
    /// The graphics that would catch a touch at this point of the screen, uppermost first. Keep Refs, not these pointers.
    static std::vector<Graphic*> Raycast(const glm::vec2& p_screenPoint);
    /// Whether this finger is over an element or drags one, or was lifted from it in this frame.
    static bool IsPointerOverInterface(int p_touch);

    /// The selected element, such as the text field that is edited; null when there is none, or when it is hidden.
    static SceneObject* Selected();
    /// Selects an object, or none with null. On a change, running components of the old one get OnDeselect, those of the new one OnSelect.
    static void Select(SceneObject* p_object, bool p_byTouch = false);

    /// How far a finger usually moves, in pixels, before a press becomes a drag.
    static float DragThreshold();
    /// How far apart two taps on the same thing can be, in pixels: a thumb lands up to three millimetres beside its aim.
    static float TapSpread();

    // The second of two quick taps clicks nothing that the first one has brought under the finger, and neither do those that follow it
    // without a pause. The scene's input takes part: it calls TellOfClick for each click, and IsSecondTap before it takes one.
    static void TellOfClick(const glm::vec2& p_screenPoint);
    static bool IsSecondTap();

    static void Update(); ///< the Interface phase of the frame
    static void Reset();
};
