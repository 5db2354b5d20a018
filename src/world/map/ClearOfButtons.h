#pragma once
// Moves the world map on a little when it comes to rest with a marker below one of the screen's buttons, which would catch the
// finger. From far away the map can be too full for that: then as few as possible lie there.
//
// The campaign's next battle does not leave the screen for it, and popups keep the map as it is. Lessons need this most: their
// hand would point at the button for ever.
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

class RectTransform;

class ClearOfButtons : public Component
{
public:
    Ref<RectTransform> m_map;  ///< lies below its view, which it always covers
    Ref<SceneObject> m_slots;  ///< of the markers
    Ref<SceneObject> m_popups; ///< beside the markers
    float m_patience = 0.3f;   ///< seconds that it has rested

    void LateUpdate() override;

    /// Of the buttons that don't go along with the map, in pixels.
    std::vector<Rect> Buttons() const;
    /// Of the markers' pictures.
    std::vector<Rect> Markers() const;

private:
    bool IsAtRest();
    void MakeRoom() const;
    /// The middle of its marker; none when the player doesn't see it.
    std::optional<glm::vec2> NextBattle() const;
    /// The shortest way of the map that frees the most markers, in pixels.
    glm::vec2 WayOut() const;

    glm::vec3 _place{0}; ///< where the map lay in the last frame, and how wide it was
    float _rest = 0;     ///< seconds since it moved, or since the last look

    BOOST_DESCRIBE_CLASS(ClearOfButtons, (Component), (m_map, m_slots, m_popups, m_patience), (), ())
};
