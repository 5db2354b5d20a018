/*
 * Turns what components wish for into the places and sizes of rectangles. Wishes travel upwards:
 * WishOf merges those of one object, and a layout combines its children's into its own, so layouts
 * can be nested. Sizes travel downwards: Arrange divides the rectangle's present size and writes
 * each child through Place, so an outer layout has to run before the ones inside it. Widths have
 * to be settled before heights, because a grid's rows and an aspect ratio's height are worked out
 * from the present width.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/RectTransform.h"

#include <cmath>

SizeWish WishOf(const RectTransform& p_rect, int p_axis)
{
    SizeWish all, element;
    // Each field is maximised by itself, so the result can mix components: {20, 80} and {30, 50}
    // for minimum and preferred give {30, 80}.
    const auto take = [](SizeWish& p_into, const SizeWish& p_wish)
    {
        p_into.m_min = std::max(p_into.m_min, p_wish.m_min);
        p_into.m_preferred = std::max(p_into.m_preferred, p_wish.m_preferred);
        p_into.m_flexible = std::max(p_into.m_flexible, p_wish.m_flexible);
    };
    for (const auto& component : p_rect.Owner().Components())
        if (const auto* const part = dynamic_cast<const UiComponent*>(component.get()); part && part->IsEnabled() && !part->IsDestroyed())
        {
            // Overruling wishes are collected apart, so that a small one can still replace a
            // larger one from a picture or text.
            const bool overrules = dynamic_cast<const LayoutElement*>(part) || dynamic_cast<const AspectRatioFitter*>(part);
            take(overrules ? element : all, part->Wish(p_axis));
        }
    // Zero is a wish, a negative number is none: against 50 from the others, an element's 0 gives
    // 0, but its -1 gives 50. The outer maximum turns "no wish at all" into 0, so callers can add
    // wishes up.
    const auto choose = [](float p_element, float p_other) { return std::max(p_element >= 0 ? p_element : p_other, 0.0f); };
    SizeWish wish{choose(element.m_min, all.m_min), choose(element.m_preferred, all.m_preferred),
                  choose(element.m_flexible, all.m_flexible)};
    // An element may raise just the minimum: 60 over a preferred 40 gives a preferred 60.
    // ArrangeAcross clamps between the two and needs them in this order.
    wish.m_preferred = std::max(wish.m_preferred, wish.m_min);
    return wish;
}

// --- LayoutGroup ---

std::vector<RectTransform*> LayoutGroup::LaidOutChildren() const
{
    // Keeps the order of the scene's children, which becomes the order in the row, column or grid.
    std::vector<RectTransform*> children;
    const SceneObject& owner = Owner();
    for (std::size_t i = 0; i < owner.ChildCount(); ++i)
    {
        const SceneObject& child = owner.ChildAt(i);
        if (child.IsDestroyed() || !child.IsActiveSelf())
            continue;
        // A LayoutElement that is switched off can't exclude its child.
        const auto* const element = child.GetComponent<LayoutElement>();
        auto* const rect = child.GetComponent<RectTransform>();
        if (rect && !(element && element->IsEnabled() && element->m_ignoreLayout))
            children.push_back(rect);
    }
    return children;
}

void LayoutGroup::Place(RectTransform& p_child, int p_axis, float p_start, float p_size)
{
    const float pivot = p_child.m_pivot[p_axis];
    const float anchor = p_axis == 0 ? 0.0f : 1.0f;
    // SetAnchoredPosition writes both axes, so the other one has to keep its present value,
    // including a move made by code.
    glm::vec2 position = p_child.AnchoredPosition();
    // The start is measured to the child's near edge, but the position is that of its pivot. With
    // start 10, size 40 and pivot 0.5, x becomes 30 and y becomes -30, since y points up and the
    // distance counts from the top.
    position[p_axis] = p_axis == 0 ? p_start + p_size * pivot : -p_start - p_size * (1 - pivot);
    // With both anchors on one point, m_sizeDelta is the size itself. These fields are written
    // directly; the setter at the end applies them together.
    p_child.m_anchorMin[p_axis] = p_child.m_anchorMax[p_axis] = anchor;
    p_child.m_sizeDelta[p_axis] = p_size;
    p_child.SetAnchoredPosition(position);
}

std::uint64_t LayoutGroup::Fingerprint() const
{
    return HashAll(m_padding, m_childAlignment);
}

// --- LinearLayout ---

namespace
{
/// The size of a child that the layout doesn't resize; with a ContentSizeFitter, which runs later, the size that this will set.
float OwnSize(const RectTransform& p_child, int p_axis)
{
    const auto* const fitter = p_child.GetComponent<ContentSizeFitter>();
    return fitter && fitter->IsEnabled() ? fitter->FittedSize(p_axis) : p_child.Size()[p_axis];
}
} // namespace

SizeWish LinearLayout::ChildWish(const RectTransform& p_child, int p_axis) const
{
    SizeWish wish;
    if (p_axis == 0 ? m_controlWidth : m_controlHeight)
        wish = WishOf(p_child, p_axis);
    else
    {
        // Minimum and preferred are equal, so a lack of space doesn't shrink the room reserved for
        // a child that keeps its own size.
        const float own = OwnSize(p_child, p_axis);
        wish = {own, own, 0};
    }
    // A floor, not a sum: a child with flexibility 2 still gets twice the share of one that had
    // none.
    if (p_axis == 0 ? m_expandWidth : m_expandHeight)
        wish.m_flexible = std::max(wish.m_flexible, 1.0f);
    return wish;
}

SizeWish LinearLayout::Wish(int p_axis) const
{
    const auto children = LaidOutChildren();
    const float padding = p_axis == 0 ? m_padding.Horizontal() : m_padding.Vertical();
    SizeWish all{0, 0, 0};
    for (const RectTransform* child : children)
    {
        const SizeWish wish = ChildWish(*child, p_axis);
        // Sizes add up along the layout's direction; across it the neediest child decides.
        if (p_axis == Axis())
            all = {all.m_min + wish.m_min, all.m_preferred + wish.m_preferred, all.m_flexible + wish.m_flexible};
        else
            all = {std::max(all.m_min, wish.m_min), std::max(all.m_preferred, wish.m_preferred), std::max(all.m_flexible, wish.m_flexible)};
    }
    // The check for no children also keeps the unsigned size() - 1 from wrapping around. Three
    // children of 50 with spacing 10 and padding 5 on both sides wish for 150 + 20 + 10 = 180.
    const float gaps = p_axis == Axis() && !children.empty() ? m_spacing * static_cast<float>(children.size() - 1) : 0;
    return {all.m_min + padding + gaps, all.m_preferred + padding + gaps, all.m_flexible};
}

void LinearLayout::Arrange(int p_axis)
{
    if (p_axis == Axis())
        ArrangeAlong(p_axis);
    else
        ArrangeAcross(p_axis);
}

void LinearLayout::ArrangeAlong(int p_axis)
{
    const auto children = LaidOutChildren();
    const bool controls = p_axis == 0 ? m_controlWidth : m_controlHeight;
    const float share = AlignmentShare(m_childAlignment)[p_axis];
    const float size = GetRect().Size()[p_axis];
    // Contains padding and gaps, as the rectangle's size does, so the two can be compared
    // directly.
    const SizeWish all = Wish(p_axis);
    // Every child gets the same share of the way from its minimum to its preferred size; flexible ones get the rest.
    const float give = all.m_preferred > all.m_min ? glm::clamp((size - all.m_min) / (all.m_preferred - all.m_min), 0.0f, 1.0f) : 0;
    // For a total of minimum 100, preferred 200 and flexible 2, a size of 150 gives every child
    // half the way to its preferred size and nothing spare. A size of 300 leaves 100 spare, 50 per
    // unit of flexibility. Below 100 the children keep their minimum and run over the end.
    const float spare = std::max(size - all.m_preferred, 0.0f);
    const float perFlexible = all.m_flexible > 0 ? spare / all.m_flexible : 0;
    float start = p_axis == 0 ? m_padding.m_left : m_padding.m_top;
    // Nobody takes the spare space, so the whole block moves by the alignment: 100 spare with a
    // share of 0.5 starts it 50 later.
    if (all.m_flexible <= 0)
        start += spare * share;
    for (RectTransform* child : children)
    {
        const SizeWish wish = ChildWish(*child, p_axis);
        const float room = glm::mix(wish.m_min, wish.m_preferred, give) + wish.m_flexible * perFlexible;
        // A child that isn't controlled keeps its size even if flexibility gave it more room; the
        // alignment then places it within that room.
        const float own = controls ? room : wish.m_preferred;
        Place(*child, p_axis, start + (room - own) * share, own);
        // Advances by the room, not by the child's size, so that the rooms together fill the
        // rectangle.
        start += room + m_spacing;
    }
}

void LinearLayout::ArrangeAcross(int p_axis)
{
    const bool controls = p_axis == 0 ? m_controlWidth : m_controlHeight;
    const float share = AlignmentShare(m_childAlignment)[p_axis];
    const float padding = p_axis == 0 ? m_padding.Horizontal() : m_padding.Vertical();
    const float inner = GetRect().Size()[p_axis] - padding;
    for (RectTransform* child : LaidOutChildren())
    {
        const SizeWish wish = ChildWish(*child, p_axis);
        // For a child that isn't controlled, this is its own size, from ChildWish.
        float own = wish.m_preferred;
        // With 100 inside, a child wishing for {20, 60} gets 60, and a flexible one gets 100. With
        // 10 inside, both get the minimum of 20 and stick out.
        if (controls)
            own = wish.m_flexible > 0 ? std::max(inner, wish.m_min) : glm::clamp(inner, wish.m_min, wish.m_preferred);
        // For a child that is too large, inner - own is negative: a share of 0.5 lets it stick out
        // equally on both sides.
        Place(*child, p_axis, (p_axis == 0 ? m_padding.m_left : m_padding.m_top) + (inner - own) * share, own);
    }
}

std::uint64_t LinearLayout::Fingerprint() const
{
    return HashAll(LayoutGroup::Fingerprint(), m_spacing, m_controlWidth, m_controlHeight, m_expandWidth, m_expandHeight);
}

// --- GridLayout ---

int GridLayout::Columns(int p_count) const
{
    if (m_columns > 0)
        return m_columns;
    // n cells have n - 1 gaps, so one more spacing is added before dividing: width 320, cells 100
    // and spacing 10 give 330 / 110 = 3. The 0.01 keeps a rounding error from costing a column.
    const float width = GetRect().Size().x - m_padding.Horizontal();
    // At least 1, so that empty cells without spacing don't divide by zero.
    const float step = std::max(m_cellSize.x + m_spacing.x, 1.0f);
    // At least one column, even without children, because the callers divide by the result.
    return std::clamp(static_cast<int>((width + m_spacing.x + 0.01f) / step), 1, std::max(p_count, 1));
}

SizeWish GridLayout::Wish(int p_axis) const
{
    const int count = static_cast<int>(LaidOutChildren().size());
    // Without m_columns, the grid fills whatever width it gets, and wishes for only one column.
    const int columns = p_axis == 0 && m_columns <= 0 ? 1 : Columns(count);
    // Rounds up to whole rows: 7 children in 3 columns make (7 + 2) / 3 = 3.
    const int cells = p_axis == 0 ? columns : (count + columns - 1) / columns;
    const float padding = p_axis == 0 ? m_padding.Horizontal() : m_padding.Vertical();
    // Without cells, the subtracted spacing would make the content negative; the maximum leaves
    // just the padding.
    const float size = padding + std::max(static_cast<float>(cells) * (m_cellSize[p_axis] + m_spacing[p_axis]) - m_spacing[p_axis], 0.0f);
    return {size, size, -1};
}

void GridLayout::Arrange(int p_axis)
{
    const auto children = LaidOutChildren();
    const int count = static_cast<int>(children.size());
    const int columns = Columns(count);
    // Two children in a grid with room for five columns count as two cells, so the alignment moves
    // what is there and not the empty columns.
    const int cells = p_axis == 0 ? std::min(columns, count) : (count + columns - 1) / columns;
    const float step = m_cellSize[p_axis] + m_spacing[p_axis];
    const float padding = p_axis == 0 ? m_padding.Horizontal() : m_padding.Vertical();
    const float spare = GetRect().Size()[p_axis] - padding - (static_cast<float>(cells) * step - m_spacing[p_axis]);
    const float start = (p_axis == 0 ? m_padding.m_left : m_padding.m_top) + spare * AlignmentShare(m_childAlignment)[p_axis];
    // With 3 columns, child 4 lands in column 1 of row 1. A last row that isn't full begins at the
    // same left edge as the others.
    for (int i = 0; i < count; ++i)
        Place(*children[static_cast<std::size_t>(i)], p_axis, start + step * static_cast<float>(p_axis == 0 ? i % columns : i / columns),
              m_cellSize[p_axis]);
}

std::uint64_t GridLayout::Fingerprint() const
{
    return HashAll(LayoutGroup::Fingerprint(), m_cellSize, m_spacing, m_columns);
}

// --- LayoutElement and the fitters ---

SizeWish LayoutElement::Wish(int p_axis) const
{
    // Negative fields are passed on as they are; WishOf reads them as no wish.
    return p_axis == 0 ? SizeWish{m_minWidth, m_preferredWidth, m_flexibleWidth}
                       : SizeWish{m_minHeight, m_preferredHeight, m_flexibleHeight};
}

std::uint64_t LayoutElement::Fingerprint() const
{
    return HashAll(m_ignoreLayout, m_minWidth, m_minHeight, m_preferredWidth, m_preferredHeight, m_flexibleWidth, m_flexibleHeight);
}

float ContentSizeFitter::FittedSize(int p_axis) const
{
    const FitMode mode = p_axis == 0 ? m_horizontal : m_vertical;
    if (mode == FitMode::Free)
        return GetRect().Size()[p_axis];
    // Asks the components of its own object, so with a layout beside it, the rectangle fits that
    // layout's children.
    const SizeWish wish = WishOf(GetRect(), p_axis);
    return mode == FitMode::Min ? wish.m_min : wish.m_preferred;
}

void ContentSizeFitter::Fit(int p_axis)
{
    RectTransform& rect = GetRect();
    glm::vec2 size = rect.Size();
    size[p_axis] = FittedSize(p_axis);
    // An unchanged size is not written, which spares the setter's Apply.
    if (size != rect.Size())
        rect.SetSize(size);
}

std::uint64_t ContentSizeFitter::Fingerprint() const
{
    return HashAll(m_horizontal, m_vertical);
}

SizeWish AspectRatioFitter::Wish(int p_axis) const
{
    // Only the axis that the mode derives has a wish; the other is left to the object's other
    // components.
    if (m_mode != (p_axis == 0 ? AspectMode::HeightControlsWidth : AspectMode::WidthControlsHeight))
        return {};
    const glm::vec2 size = GetRect().Size();
    // Derived from the size the rectangle has now: height 100 with ratio 1.5 wishes for a width of
    // 150.
    const float wish = p_axis == 0 ? size.y * Ratio() : size.x / Ratio();
    return {wish, wish, -1};
}

void AspectRatioFitter::Fit()
{
    RectTransform& rect = GetRect();
    const float ratio = Ratio();
    glm::vec2 size = rect.Size();
    if (m_mode == AspectMode::WidthControlsHeight)
        size.y = size.x / ratio;
    else if (m_mode == AspectMode::HeightControlsWidth)
        size.x = size.y * ratio;
    else if (const RectTransform* const parent = rect.ParentRect())
    {
        size = parent->Size();
        // Tells whether the parent's full width is used. In a parent of 400 x 200 with ratio 1,
        // the full width would need a height of 400, which doesn't fit: FitInParent takes the
        // height, giving 200 x 200, and EnvelopeParent the width, giving 400 x 400.
        const bool widthDecides = (size.x / ratio <= size.y) == (m_mode == AspectMode::FitInParent);
        size = widthDecides ? glm::vec2(size.x, size.x / ratio) : glm::vec2(size.y * ratio, size.y);
        rect.SetAnchors(glm::vec2(0.5f), glm::vec2(0.5f));
        // Puts the rectangle's middle, not its pivot, on the parent's middle: with pivot 0 and
        // size 200, the pivot goes to -100.
        rect.SetAnchoredPosition((rect.m_pivot - 0.5f) * size);
    }
    rect.SetSize(size);
}

std::uint64_t AspectRatioFitter::Fingerprint() const
{
    return HashAll(m_mode, m_ratio);
}
