#pragma once
// Moves the world map a little when it comes to rest with markers under the screen's buttons or plates, where no tap reaches them. If it
// can't free all markers, it leaves as few as possible there. The campaign's next battle stays near the middle of the screen.
//
// Once the player has dragged or zoomed the open map, or opened a marker's popup, this component no longer moves it, except in lessons:
// their hand must point at the marker and not at a button.
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"

#include <cmath>
#include <glm/vec2.hpp>
#include <vector>

class RectTransform;

class ClearOfButtons : public Component
{
public:
    Ref<RectTransform> m_map;  ///< its parent is the view
    Ref<SceneObject> m_slots;  ///< parent of the slots, with a MarkerNames
    Ref<SceneObject> m_popups; ///< parent of the popups beside markers
    float m_patience = 0.3f;   ///< seconds that the map must have rested

    void LateUpdate() override;

private:
    bool IsAtRest();
    bool IsWindowOpen() const;
    void MakeRoom();
    /// The boxes of all visible pictures in the markers, even above the clouds, in pixels.
    std::vector<Rect> Markers() const;
    /// The point that stays near the middle of the view, in pixels: the campaign's next battle if it is visible, else the middle itself.
    glm::vec2 Kept() const;
    /// How to move the map so that the fewest markers are covered, in pixels; 0 when no move helps.
    glm::vec2 WayOut(const std::vector<Rect>& p_covers) const;

    glm::vec3 _place{0};       ///< the map's position in the last frame, with its width as z
    float _rest = 0;           ///< seconds since the map moved or was held
    glm::vec2 _goal{INFINITY}; ///< target of this component's glide; infinite when there is none
    int _looks = 0;            ///< MarkerNames::Looks() at the last check

    BOOST_DESCRIBE_CLASS(ClearOfButtons, (Component), (m_map, m_slots, m_popups, m_patience), (), ())
};
