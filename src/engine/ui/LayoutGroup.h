#pragma once
// Layouts place the children of their object; LayoutElement and the fitters say how big a rectangle should be.
//
// They run in the frame's layout, only when something changed, or at once through CanvasSystem::ForceRebuildLayout. Inactive children and
// those whose LayoutElement ignores the layout take no part.
#include "engine/ui/Alignment.h"
#include "engine/ui/Insets.h"
#include "engine/ui/UiComponent.h"

#include <glm/vec2.hpp>
#include <vector>

class LayoutGroup : public UiComponent
{
public:
    Insets m_padding;
    Alignment m_childAlignment = Alignment::UpperLeft;

    /// Sets the children's places and sizes on one axis. Called for axis 0 before axis 1.
    virtual void Arrange(int p_axis) = 0;

    std::uint64_t Fingerprint() const override;

protected:
    std::vector<RectTransform*> LaidOutChildren() const;
    /// p_start is the distance from the left (axis 0) or the top (axis 1).
    static void Place(RectTransform& p_child, int p_axis, float p_start, float p_size);

private:
    BOOST_DESCRIBE_CLASS(LayoutGroup, (UiComponent), (m_padding, m_childAlignment), (), ())
};

/// The base of rows and columns.
class LinearLayout : public LayoutGroup
{
public:
    float m_spacing = 0;
    bool m_controlWidth = true; ///< sets the children's widths by their wishes; off: they keep their own
    bool m_controlHeight = true;
    bool m_expandWidth = false; ///< space left over goes to all children, not only to flexible ones
    bool m_expandHeight = false;

    void Arrange(int p_axis) override;
    SizeWish Wish(int p_axis) const override;
    std::uint64_t Fingerprint() const override;

protected:
    virtual int Axis() const = 0;

private:
    SizeWish ChildWish(const RectTransform& p_child, int p_axis) const;
    void ArrangeAlong(int p_axis);
    void ArrangeAcross(int p_axis);

    BOOST_DESCRIBE_CLASS(LinearLayout, (LayoutGroup), (m_spacing, m_controlWidth, m_controlHeight, m_expandWidth, m_expandHeight), (), ())
};

class HorizontalLayout : public LinearLayout
{
protected:
    int Axis() const override { return 0; }

private:
    BOOST_DESCRIBE_CLASS(HorizontalLayout, (LinearLayout), (), (), ())
};

class VerticalLayout : public LinearLayout
{
protected:
    int Axis() const override { return 1; }

private:
    BOOST_DESCRIBE_CLASS(VerticalLayout, (LinearLayout), (), (), ())
};

/// Cells of one size, row by row from the upper left.
class GridLayout : public LayoutGroup
{
public:
    glm::vec2 m_cellSize{100};
    glm::vec2 m_spacing{0};
    int m_columns = 0; ///< 0: as many as fit

    void Arrange(int p_axis) override;
    SizeWish Wish(int p_axis) const override;
    std::uint64_t Fingerprint() const override;

private:
    int Columns(int p_count) const;

    BOOST_DESCRIBE_CLASS(GridLayout, (LayoutGroup), (m_cellSize, m_spacing, m_columns), (), ())
};

/// Wishes that replace those of the object's pictures, texts and layouts. Below 0: no wish.
class LayoutElement : public UiComponent
{
public:
    bool m_ignoreLayout = false;
    float m_minWidth = -1, m_minHeight = -1;
    float m_preferredWidth = -1, m_preferredHeight = -1;
    float m_flexibleWidth = -1, m_flexibleHeight = -1;

    SizeWish Wish(int p_axis) const override;
    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(LayoutElement, (UiComponent),
                         (m_ignoreLayout, m_minWidth, m_minHeight, m_preferredWidth, m_preferredHeight, m_flexibleWidth, m_flexibleHeight),
                         (), ())
};

enum class FitMode
{
    Free,
    Min,
    Preferred
};
BOOST_DESCRIBE_ENUM(FitMode, Free, Min, Preferred)

/// Gives its rectangle the size that its object's components wish for, on each axis that isn't Free.
class ContentSizeFitter : public UiComponent
{
public:
    FitMode m_horizontal = FitMode::Free;
    FitMode m_vertical = FitMode::Free;

    /// The size that Fit sets.
    float FittedSize(int p_axis) const;
    void Fit(int p_axis);
    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(ContentSizeFitter, (UiComponent), (m_horizontal, m_vertical), (), ())
};

enum class AspectMode
{
    WidthControlsHeight,
    HeightControlsWidth,
    FitInParent,    ///< as big as fits, in the middle
    EnvelopeParent, ///< the smallest that covers the parent, in the middle
};
BOOST_DESCRIBE_ENUM(AspectMode, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

class AspectRatioFitter : public UiComponent
{
public:
    AspectMode m_mode = AspectMode::WidthControlsHeight;
    float m_ratio = 1; ///< width / height, above 0

    void Fit();
    SizeWish Wish(int p_axis) const override;
    std::uint64_t Fingerprint() const override;

private:
    float Ratio() const { return std::max(m_ratio, 0.001f); }

    BOOST_DESCRIBE_CLASS(AspectRatioFitter, (UiComponent), (m_mode, m_ratio), (), ())
};

/// The largest size that a component of the object wishes for, never below 0. LayoutElement and AspectRatioFitter overrule the others.
SizeWish WishOf(const RectTransform& p_rect, int p_axis);
