#pragma once
// One thing that lies on the ground of a map, described by a few corners: a road, a pond, a wood, a field of mud.
//
// It is a closed shape, or with m_width a path along its corners. Smooth lines with uneven borders join the corners. PaintedGround draws
// the patch, WalkableGround reads whether units can walk on it, and PatchCollider, PatchOverlay and PropScatter on the same object use its
// shape. Where patches overlap, the last one in the scene lies on top; successive ones with equal m_bands merge.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <string>
#include <vector>

/// One colour of a patch, and where it begins.
struct GroundBand
{
    float m_offset = 0; ///< metres outside the patch's border; below 0 inside
    std::string m_color = "path";

    friend bool operator==(const GroundBand&, const GroundBand&) = default;
    BOOST_DESCRIBE_CLASS(GroundBand, (), (m_offset, m_color), (), ())
};

/// Small strokes all over a patch: blades of grass, pebbles, ripples.
struct GroundMarks
{
    std::string m_color = "grass_dark";
    float m_spacing = 1.5f; ///< metres
    glm::vec2 m_size{0.3f, 0.1f};

    BOOST_DESCRIBE_CLASS(GroundMarks, (), (m_color, m_spacing, m_size), (), ())
};

class GroundPatch : public Component
{
public:
    using Outline = std::vector<glm::vec2>;

    std::vector<glm::vec2> m_points; ///< corners, relative to the object: x and z
    float m_width = 0;               ///< metres, for a path; 0: a closed shape
    float m_uneven = 0.25f;          ///< metres by which the border strays at most
    bool m_isClosed = false;         ///< units can't walk here, except where an open patch lies on top
    std::vector<GroundBand> m_bands; ///< the outermost first
    std::vector<GroundMarks> m_marks;

    /// The border in world coordinates, moved outwards by p_offset metres; empty with fewer than two corners.
    Outline Border(float p_offset = 0) const;
    /// Whether a place lies in the patch when its border is moved inwards by p_margin metres.
    bool Contains(const glm::vec2& p_place, float p_margin = 0) const;
    /// Whether a place lies within the outermost band's border, for instance on a sea's beach; without bands, within the patch's.
    bool Covers(const glm::vec2& p_place) const { return Contains(p_place, m_bands.empty() ? 0 : -m_bands[0].m_offset); }
    /// Places all over the patch, without a visible pattern and the same in every run.
    std::vector<glm::vec2> Scatter(float p_spacing, float p_margin, int p_seed) const;

    /// Whether a place lies in a shape, whose border may cross itself.
    static bool IsInside(const Outline& p_border, const glm::vec2& p_place);

private:
    Outline MiddleLine() const;

    struct Known
    {
        float m_margin;
        Outline m_border;
        glm::vec2 m_low, m_high;
    };
    /// The border p_margin metres inside, and the rectangle around it. Valid until the next call.
    const Known& KnownBorder(float p_margin) const;
    mutable std::vector<Known> _known; ///< borders by their margin; a patch does not change while the map is open

    BOOST_DESCRIBE_CLASS(GroundPatch, (Component), (m_points, m_width, m_uneven, m_isClosed, m_bands, m_marks), (), ())
};
