#pragma once
// Moves the world map on a little when it comes to rest with a marker below one of the screen's buttons or plates, which would catch
// the finger. The map can be too full for that: then as few as possible lie there. The campaign's next battle stays well inside the
// picture, and windows keep the map as it is.
//
// Once the player has dragged or zoomed the open map, or chosen a marker, it stays where he leaves it. Only lessons go on making room:
// their hand would point at the button for ever.
//
// Whether the map moves is decided one after the other:
// 1. WorldMapPopup::Update moves the map: by the player's fingers and wheel, or on a glide, which a finger halts and a drag ends.
// 2. MarkerNames looks again if the map or what lies over it has changed, hides names below buttons, and counts its looks.
// 3. This component asks WorldMapPopup for a glide, if the map has rested, no window is open, and the names have looked anew.
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"

#include <cmath>
#include <glm/vec2.hpp>
#include <vector>

class RectTransform;

class ClearOfButtons : public Component
{
public:
    Ref<RectTransform> m_map;  ///< lies below its view, which it always covers
    Ref<SceneObject> m_slots;  ///< with the next battle, and the names of the markers
    Ref<SceneObject> m_popups; ///< beside the markers
    float m_patience = 0.3f;   ///< seconds that it has rested

    void LateUpdate() override;

private:
    bool IsAtRest();
    bool IsWindowOpen() const;
    void MakeRoom();
    /// All pictures that they are made of; those above the clouds, too.
    std::vector<Rect> Markers() const;
    /// What stays well inside the picture, in pixels: the next battle, or what lies in the middle when he doesn't see that.
    glm::vec2 Kept() const;
    /// The shortest way of the map that frees the most markers, in pixels.
    glm::vec2 WayOut(const std::vector<Rect>& p_covers) const;

    glm::vec3 _place{0};       ///< where the map lay in the last frame, and how wide it was
    float _rest = 0;           ///< seconds since it moved
    glm::vec2 _goal{INFINITY}; ///< of its own last way, until the map rests there
    int _looks = 0;            ///< of the names at the last look: while nothing moves or comes, one is enough

    BOOST_DESCRIBE_CLASS(ClearOfButtons, (Component), (m_map, m_slots, m_popups, m_patience), (), ())
};
