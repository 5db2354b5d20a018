/*
 * Builds the mesh of a picture, or of a plain white area when there is no sprite. RebuildMesh
 * finds the drawn rectangle, gets the matching part of the atlas and adds one quad, up to nine
 * slices, or a filled share. The helpers cut position and texture rectangles by shares from 0 to
 * 1, which keeps both in step.
 */
#include "engine/ui/Image.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/UiAtlas.h"

#include <array>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace
{
/// The part of a rectangle between two points, which are shares of its size.
Rect Part(const Rect& p_rect, const glm::vec2& p_from, const glm::vec2& p_to)
{
    return {p_rect.m_min + p_rect.m_size * p_from, p_rect.m_size * (p_to - p_from)};
}
} // namespace

void Image::SetNativeSize()
{
    if (m_sprite)
        GetRect().SetSize(m_sprite->m_size);
}

SizeWish Image::Wish(int p_axis) const
{
    // A sliced picture is made to be stretched: it has no size of its own.
    const bool stretches = !m_sprite || (m_type == ImageType::Sliced && m_sprite->m_border != Insets());
    return stretches ? SizeWish() : SizeWish{-1, m_sprite->m_size[p_axis], -1};
}

Rect Image::DrawnRect() const
{
    const Rect rect = GetRect().LocalRect();
    if (!m_preserveAspect || !m_sprite)
        return rect;
    // The smaller ratio fits both sides: a 100 x 50 sprite in 200 x 200 takes min(2, 4) and
    // becomes 200 x 100, centred. Neither side of the sprite may be zero.
    const glm::vec2 size = m_sprite->m_size * std::min(rect.m_size.x / m_sprite->m_size.x, rect.m_size.y / m_sprite->m_size.y);
    return {rect.Center() - size * 0.5f, size};
}

void Image::RebuildMesh(UiMesh& p_mesh, float p_scale)
{
    const Rect place = DrawnRect();
    // AddSlices divides by this size, so an empty rectangle must not get further.
    if (place.m_size.x <= 0 || place.m_size.y <= 0)
        return;
    UiAtlas& atlas = UiAtlas::Get();
    if (m_type == ImageType::Sliced && m_sprite && m_sprite->m_border != Insets())
        AddSlices(p_mesh, place, atlas.FindSprite(m_sprite, m_sprite->m_size * p_scale));
    else
    {
        // Asks for the size on the screen, whereas slices ask for the sprite's own size, because
        // their corners aren't stretched.
        const Rect uv = m_sprite ? atlas.FindSprite(m_sprite, place.m_size * p_scale) : atlas.White();
        if (m_type != ImageType::Filled)
            p_mesh.AddQuad(place, uv, m_color);
        else
            AddFilled(p_mesh, place, uv);
    }
}

void Image::AddSlices(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv) const
{
    const Insets& border = m_sprite->m_border;
    const glm::vec2 size = m_sprite->m_size;
    // When the rectangle is smaller than the corners, they shrink alike.
    const float shrink =
        std::min({1.0f, p_place.m_size.x / std::max(border.Horizontal(), 1.0f), p_place.m_size.y / std::max(border.Vertical(), 1.0f)});
    // Cuts in the sprite; the next array has those in the rectangle. A sprite 30 wide with borders
    // of 10 is cut at 1/3 and 2/3, but a rectangle 100 wide at 0.1 and 0.9, so only the middle
    // stretches.
    const std::array<glm::vec2, 4> from{glm::vec2(0), glm::vec2(border.m_left, border.m_bottom) / size,
                                        1.0f - glm::vec2(border.m_right, border.m_top) / size, glm::vec2(1)};
    const std::array<glm::vec2, 4> to{glm::vec2(0), glm::vec2(border.m_left, border.m_bottom) * shrink / p_place.m_size,
                                      1.0f - glm::vec2(border.m_right, border.m_top) * shrink / p_place.m_size, glm::vec2(1)};
    for (std::size_t y = 0; y < 3; ++y)
        for (std::size_t x = 0; x < 3; ++x)
        {
            const Rect place = Part(p_place, {to[x].x, to[y].y}, {to[x + 1].x, to[y + 1].y});
            // Skips slices without area, such as those of a missing border or a middle that
            // shrinking has used up.
            if (place.m_size.x > 0.001f && place.m_size.y > 0.001f)
                p_mesh.AddQuad(place, Part(p_uv, {from[x].x, from[y].y}, {from[x + 1].x, from[y + 1].y}), m_color);
        }
}

void Image::AddFilled(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv) const
{
    const float amount = glm::clamp(m_fillAmount, 0.0f, 1.0f);
    if (amount <= 0)
        return;
    if (m_fillMethod == FillMethod::Radial360)
    {
        AddPie(p_mesh, p_place, p_uv, amount);
        return;
    }
    const int axis = m_fillMethod == FillMethod::Horizontal ? 0 : 1;
    // Reversed, an amount of 0.25 covers 0.75 to 1. Cutting the texture by the same shares
    // uncovers the picture instead of squeezing it.
    glm::vec2 from(0), to(1);
    if (m_fillReversed)
        from[axis] = 1 - amount;
    else
        to[axis] = amount;
    p_mesh.AddQuad(Part(p_place, from, to), Part(p_uv, from, to), m_color);
}

void Image::AddPie(UiMesh& p_mesh, const Rect& p_place, const Rect& p_uv, float p_amount) const
{
    // The pie's rim follows the rectangle's edge, from the middle of its upper side. The corners are at 1/8, 3/8, 5/8 and 7/8 of a turn.
    const std::uint32_t color = PackColor(m_color);
    std::vector<UiVertex> points;
    const auto add = [&](glm::vec2 p_share)
    {
        // Mirrors position and texture together: the pie then grows counterclockwise, but the
        // picture isn't flipped.
        if (m_fillReversed)
            p_share.x = 1 - p_share.x;
        points.push_back({p_place.m_min + p_place.m_size * p_share, p_uv.m_min + p_uv.m_size * p_share, color});
    };
    const auto addAt = [&](float p_turn)
    {
        const float angle = p_turn * glm::two_pi<float>();
        // Sine for x and cosine for y make a turn of 0 point up and grow clockwise.
        const glm::vec2 direction(std::sin(angle), std::cos(angle));
        // Dividing by the longer component moves the point from the circle to the edge: 1/8 of a
        // turn gives (1, 1), the upper right corner.
        add(0.5f + direction * 0.5f / std::max(std::abs(direction.x), std::abs(direction.y)));
    };
    // The centre comes first, as all triangles of the fan share it. An amount of 0.3 gives the
    // centre, the top, the corner at 1/8 and the end: two triangles.
    add({0.5f, 0.5f});
    addAt(0);
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f})
        if (corner < p_amount)
            addAt(corner);
    addAt(p_amount);
    p_mesh.AddFan(points);
}

std::uint64_t Image::Fingerprint() const
{
    // A new setting that RebuildMesh reads must be added here, or the canvas keeps showing the old
    // mesh.
    return HashAll(Graphic::Fingerprint(), m_sprite, m_type, m_fillMethod, m_fillAmount, m_fillReversed, m_preserveAspect);
}
