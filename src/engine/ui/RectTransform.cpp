/*
 * Works out a rectangle from its parent's and keeps the scene object's local position in step with
 * it. Reads are computed afresh, climbing to the parents where anchors stretch; changes go through
 * Apply, which places the object and then descends to the children if its own rectangle changed.
 * The last written place and anchored position are remembered, so that a move made by other code
 * can be told from a changed field. Setters that keep the position take over such a move before
 * they change anything.
 */
#include "engine/ui/RectTransform.h"

#include "engine/render/Camera.h"
#include "engine/ui/canvas/Canvas.h"

#include <glm/geometric.hpp>

// --- Reading ---

RectTransform* RectTransform::ParentRect() const
{
    const SceneObject* const parent = Owner().Parent();
    return parent ? parent->GetComponent<RectTransform>() : nullptr;
}

glm::vec2 RectTransform::Size() const
{
    // The parent has no influence here, so the climb through the parents ends.
    if (m_anchorMin == m_anchorMax)
        return m_sizeDelta;
    const RectTransform* const parent = ParentRect();
    // In a parent 800 wide, anchors 0 and 1 with a delta of -20 give 780.
    return (parent ? parent->Size() * (m_anchorMax - m_anchorMin) : glm::vec2(0)) + m_sizeDelta;
}

Rect RectTransform::LocalRect() const
{
    const glm::vec2 size = Size();
    return {-m_pivot * size, size};
}

glm::vec2 RectTransform::AnchorPoint(const Rect& p_parent) const
{
    // Between stretched anchors, the pivot picks the point: anchors 0.2 and 0.8 with pivot 0.5
    // give 0.5, the middle of the parent.
    return p_parent.m_min + p_parent.m_size * glm::mix(m_anchorMin, m_anchorMax, m_pivot);
}

Rect RectTransform::ParentSpace() const
{
    const RectTransform* const parent = ParentRect();
    // Without a parent, the empty rectangle puts the anchor point at the origin, so the anchored
    // position equals the local one.
    return parent ? parent->LocalRect() : Rect();
}

bool RectTransform::WasMoved() const
{
    // If both the field and the scene object changed, the field wins. Before the first Apply there
    // is no place to compare with.
    return _applied && m_anchoredPosition == _appliedPosition && glm::vec2(Owner().LocalPosition()) != _appliedPlace;
}

glm::vec2 RectTransform::AnchoredPosition() const
{
    return WasMoved() ? glm::vec2(Owner().LocalPosition()) - AnchorPoint(ParentSpace()) : m_anchoredPosition;
}

glm::vec2 RectTransform::OffsetMin() const
{
    return AnchoredPosition() - m_sizeDelta * m_pivot;
}

glm::vec2 RectTransform::OffsetMax() const
{
    return AnchoredPosition() + m_sizeDelta * (1.0f - m_pivot);
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const
{
    const Rect rect = LocalRect();
    const glm::vec2 min = rect.m_min, max = rect.Max();
    const SceneObject& owner = Owner();
    return {owner.ToWorld({min, 0}), owner.ToWorld({min.x, max.y, 0}), owner.ToWorld({max, 0}), owner.ToWorld({max.x, min.y, 0})};
}

Canvas* RectTransform::GetCanvas() const
{
    // Goes on to the root, because canvases can be nested; each one found further up replaces the
    // last.
    Canvas* outermost = nullptr;
    for (const SceneObject* object = &Owner(); object; object = object->Parent())
        if (auto* const canvas = object->GetComponent<Canvas>())
            outermost = canvas;
    return outermost;
}

Rect RectTransform::ScreenRect() const
{
    const Canvas* const canvas = GetCanvas();
    const Camera* const camera = canvas ? canvas->DrawingCamera() : nullptr;
    // Starts inside out, so the first corner sets both. A turned rectangle can have its extremes
    // at any corner.
    glm::vec2 min(std::numeric_limits<float>::max()), max(std::numeric_limits<float>::lowest());
    for (const glm::vec3& corner : WorldCorners())
    {
        const glm::vec2 point = camera ? camera->WorldToScreen(corner) : corner;
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return {min, max - min};
}

std::optional<glm::vec2> RectTransform::ScreenPointToLocal(const glm::vec2& p_point) const
{
    const Canvas* const canvas = GetCanvas();
    const Camera* const camera = canvas ? canvas->DrawingCamera() : nullptr;
    // Without a camera, world x and y are already pixels, and the ray runs straight along z.
    const Ray ray = camera ? camera->ScreenPointToRay(p_point) : Ray{{p_point, -1}, {0, 0, 1}};
    const glm::vec3 normal = Owner().Forward();
    const float slope = glm::dot(normal, ray.m_direction);
    // The ray is almost parallel to the plane; dividing by the slope would give a useless
    // distance.
    if (std::abs(slope) < 1e-6f)
        return std::nullopt;
    const float distance = glm::dot(normal, Owner().Position() - ray.m_origin) / slope;
    // The plane lies behind the camera. Without one, the ray's origin is arbitrary, so a negative
    // distance is valid.
    if (camera && distance < 0)
        return std::nullopt;
    return glm::vec2(Owner().ToLocal(ray.m_origin + ray.m_direction * distance));
}

bool RectTransform::ContainsScreenPoint(const glm::vec2& p_point) const
{
    const auto local = ScreenPointToLocal(p_point);
    return local && LocalRect().Contains(*local);
}

// --- Changing ---

void RectTransform::TakeMove()
{
    // Has to run before anchors or pivot change, since the distance is measured from the old
    // anchor point.
    if (WasMoved())
        m_anchoredPosition = AnchoredPosition();
}

void RectTransform::SetAnchors(const glm::vec2& p_min, const glm::vec2& p_max)
{
    TakeMove();
    m_anchorMin = p_min;
    m_anchorMax = p_max;
    Apply();
}

void RectTransform::SetPivot(const glm::vec2& p_pivot)
{
    TakeMove();
    m_pivot = p_pivot;
    Apply();
}

void RectTransform::SetAnchoredPosition(const glm::vec2& p_position)
{
    m_anchoredPosition = p_position;
    // Else an object that code has moved would stay there when p_position is the old one.
    _applied = false;
    Apply();
}

void RectTransform::SetSizeDelta(const glm::vec2& p_sizeDelta)
{
    TakeMove();
    m_sizeDelta = p_sizeDelta;
    Apply();
}

void RectTransform::SetOffsets(const glm::vec2& p_min, const glm::vec2& p_max)
{
    // The reverse of OffsetMin and OffsetMax: offsets 10 and -10 with pivot 0.5 give a delta of
    // -20 and position 0.
    m_sizeDelta = p_max - p_min;
    SetAnchoredPosition(p_min + m_sizeDelta * m_pivot);
}

void RectTransform::SetSize(const glm::vec2& p_size)
{
    // Size() - m_sizeDelta is the part that comes from the anchors. Stretched over a parent of
    // 800, a size of 300 needs a delta of -500.
    SetSizeDelta(p_size - (Size() - m_sizeDelta));
}

void RectTransform::Stretch(float p_margin)
{
    m_anchorMin = {0, 0};
    m_anchorMax = {1, 1};
    SetOffsets(glm::vec2(p_margin), glm::vec2(-p_margin));
}

void RectTransform::Apply()
{
    Apply(ParentSpace());
}

bool RectTransform::IsFree() const
{
    const auto* const canvas = Owner().GetComponent<Canvas>();
    // Below another rectangle, even such a canvas is placed by its anchors.
    return canvas && canvas->m_mode == CanvasMode::World && !ParentRect();
}

void RectTransform::Place(const Rect& p_parent)
{
    SceneObject& owner = Owner();
    // Turns the move into an anchored position, so the next line arrives at the place the code
    // chose.
    if (WasMoved())
        m_anchoredPosition = glm::vec2(owner.LocalPosition()) - AnchorPoint(p_parent);
    const glm::vec2 place = AnchorPoint(p_parent) + m_anchoredPosition;
    // Writes just x and y anew; the depth stays.
    if (place != glm::vec2(owner.LocalPosition()))
        owner.SetLocalPosition({place, owner.LocalPosition().z});
    _appliedPlace = place;
    _appliedPosition = m_anchoredPosition;
    _applied = true;
}

void RectTransform::Apply(const Rect& p_parent)
{
    if (!IsFree())
        Place(p_parent);
    // Uses the rectangle handed down, so that descending doesn't climb the parents again for each
    // child.
    const glm::vec2 size = p_parent.m_size * (m_anchorMax - m_anchorMin) + m_sizeDelta;
    const Rect rect{-m_pivot * size, size};
    // Children depend on this rectangle in its own space, so a mere move ends here. _appliedRect
    // starts with a size of -1, so that even an empty rectangle reaches its children the first
    // time.
    if (rect == _appliedRect)
        return;
    _appliedRect = rect;
    SceneObject& owner = Owner();
    // Stops at children without a RectTransform, just as ParentRect finds no parent through them.
    for (std::size_t i = 0; i < owner.ChildCount(); ++i)
        if (auto* const child = owner.ChildAt(i).GetComponent<RectTransform>())
            child->Apply(rect);
}

void RectTransform::OnEnable()
{
    Apply();
}

std::uint64_t RectTransform::Fingerprint() const
{
    return HashAll(m_anchorMin, m_anchorMax, m_pivot, m_anchoredPosition, m_sizeDelta);
}
