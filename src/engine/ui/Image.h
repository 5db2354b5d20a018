#pragma once
// Draws a sprite, or a plain rectangle without one: icons, panels, bars.
#include "engine/ui/Graphic.h"
#include "engine/ui/Sprite.h"

enum class ImageType
{
    Simple, ///< the sprite, stretched to the rectangle
    Sliced, ///< corners, set by Sprite::m_border, can shrink but never grow; like Simple without borders
    Filled, ///< only the share m_fillAmount of the sprite
};
BOOST_DESCRIBE_ENUM(ImageType, Simple, Sliced, Filled)

enum class FillMethod
{
    Horizontal, ///< from the left
    Vertical,   ///< from the bottom
    Radial360,  ///< clockwise from the top
};
BOOST_DESCRIBE_ENUM(FillMethod, Horizontal, Vertical, Radial360)

class Image : public Graphic
{
public:
    std::shared_ptr<Sprite> m_sprite;
    ImageType m_type = ImageType::Sliced;
    FillMethod m_fillMethod = FillMethod::Horizontal;
    float m_fillAmount = 1;        ///< 0 to 1, for Filled
    bool m_fillReversed = false;   ///< from the other side, or counter-clockwise
    bool m_preserveAspect = false; ///< fits the sprite into the rectangle, in the middle

    /// Makes the rectangle as big as the sprite.
    void SetNativeSize();

    void RebuildMesh(UiMesh& p_mesh, float p_scale) override;
    SizeWish Wish(int p_axis) const override; ///< the sprite's own size; none without a sprite, or for a sliced one with borders
    std::uint64_t Fingerprint() const override;

private:
    Rect DrawnRect() const;
    void AddSlices(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv) const;
    void AddFilled(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv) const;
    void AddPie(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv, float p_amount) const;

    BOOST_DESCRIBE_CLASS(Image, (Graphic), (m_sprite, m_type, m_fillMethod, m_fillAmount, m_fillReversed, m_preserveAspect, SetNativeSize),
                         (), ())
};
