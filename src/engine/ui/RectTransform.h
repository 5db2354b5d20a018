#pragma once
// The place and size of an object in a canvas, relative to its parent's rectangle. Every interface object has one.
//
// It writes the local position of its scene object. Setters apply at once, also to the children; a field written directly (by content, an
// animation, the inspector) is applied in the frame's layout. Code may also move the scene object itself: the anchored position follows. A
// canvas in the scene ignores the anchors: its object's own place counts. Reads work on templates and before the first frame.
#include "engine/ui/Rect.h"
#include "engine/ui/UiComponent.h"

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

class Canvas;

class RectTransform final : public UiComponent
{
public:
    glm::vec2 m_anchorMin{0.5f};     ///< lower left anchor, as shares of the parent's size
    glm::vec2 m_anchorMax{0.5f};     ///< upper right anchor; where it differs from m_anchorMin, the rectangle stretches with the parent
    glm::vec2 m_pivot{0.5f};         ///< the point that is placed, and about which it turns and scales, as shares of its own size
    glm::vec2 m_anchoredPosition{0}; ///< from AnchorPoint to the pivot. Read it with AnchoredPosition()
    glm::vec2 m_sizeDelta{100};      ///< the size beyond the distance between the anchors

    // --- Reading, always up to date ---
    /// The rectangle in its own space, where the pivot is (0, 0).
    Rect LocalRect() const;
    glm::vec2 Size() const;
    glm::vec2 AnchoredPosition() const;
    /// From the lower left (upper right) anchor to the rectangle's lower left (upper right) corner.
    glm::vec2 OffsetMin() const;
    glm::vec2 OffsetMax() const;
    /// Lower left, upper left, upper right, lower right. In an overlay canvas the world is the screen, in pixels.
    std::array<glm::vec3, 4> WorldCorners() const;
    /// The box around its four corners on the screen, in pixels.
    Rect ScreenRect() const;
    /// The rectangle of the parent object; null at the root and below a plain object.
    RectTransform* ParentRect() const;
    /// The outermost canvas it is in; null outside.
    Canvas* GetCanvas() const;

    // --- Changing, applied at once ---
    void SetAnchors(const glm::vec2& p_min, const glm::vec2& p_max);
    void SetPivot(const glm::vec2& p_pivot);
    void SetAnchoredPosition(const glm::vec2& p_position);
    void SetSizeDelta(const glm::vec2& p_sizeDelta);
    void SetOffsets(const glm::vec2& p_min, const glm::vec2& p_max);
    /// Makes it this big, whatever its anchors are; the pivot stays where it is.
    void SetSize(const glm::vec2& p_size);
    /// Anchors it to all four sides of the parent, p_margin away from them.
    void Stretch(float p_margin = 0);

    // --- Screen points (pixels from the lower left), seen through the canvas's camera where it has one ---
    bool ContainsScreenPoint(const glm::vec2& p_point) const;
    /// None when the ray through the point misses the rectangle's plane.
    std::optional<glm::vec2> ScreenPointToLocal(const glm::vec2& p_point) const;

    /// Writes the scene object's place, and those of the rectangles below when this one's size or pivot changed.
    void Apply();

    void OnEnable() override;
    std::uint64_t Fingerprint() const override;

private:
    Rect ParentSpace() const;
    /// The point that the anchored position counts from, in the parent's space.
    glm::vec2 AnchorPoint(const Rect& p_parent) const;
    /// Whether code moved the scene object, but didn't write m_anchoredPosition, since the last Apply.
    bool WasMoved() const;
    void TakeMove();
    /// Whether it is a canvas that stands in the scene.
    bool IsFree() const;
    void Place(const Rect& p_parent);
    void Apply(const Rect& p_parent);

    bool _applied = false;
    glm::vec2 _appliedPlace{0};    ///< the scene object's local position as last written here
    glm::vec2 _appliedPosition{0}; ///< m_anchoredPosition that belongs to _appliedPlace
    Rect _appliedRect{{0, 0}, {-1, -1}};

    BOOST_DESCRIBE_CLASS(RectTransform, (UiComponent), (m_anchorMin, m_anchorMax, m_pivot, m_anchoredPosition, m_sizeDelta), (), ())
};
