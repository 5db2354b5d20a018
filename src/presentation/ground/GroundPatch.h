#pragma once
// One thing that lies on the ground of a map, told by a few corners: a road, a pond, a wood, a field of mud.
//
// A closed shape, or with a width the path along its corners; both are joined by smooth lines with uneven borders. The
// patch paints itself in bands from the outside to the inside (PaintedGround draws them), says who walks there
// (WalkableGround), and is what colliders (PatchCollider) and props (PropScatter) on the same object stick to. Patches
// lie on each other in the order of the scene: the last one counts.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <string>
#include <vector>

/// One colour of a patch, from its border on.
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

    std::vector<glm::vec2> m_points; ///< corners, seen from the object: x and z
    float m_width = 0;               ///< of a path; 0 makes a closed shape
    float m_uneven = 0.25f;          ///< metres by which the border strays
    bool m_isClosed = false;         ///< nobody walks here
    std::vector<GroundBand> m_bands; ///< the outermost first
    std::vector<GroundMarks> m_marks;

    /// The border in the world, moved outwards by so many metres.
    Outline Border(float p_offset = 0) const;
    /// Whether a place of the world lies in it, so many metres from its border at least.
    bool Contains(const glm::vec2& p_place, float p_margin = 0) const;
    /// Whether its colours reach a place: a sea's beach belongs to it here.
    bool Covers(const glm::vec2& p_place) const { return Contains(p_place, m_bands.empty() ? 0 : -m_bands[0].m_offset); }
    /// Places all over it, without a visible pattern and the same in every run.
    std::vector<glm::vec2> Scatter(float p_spacing, float p_margin, int p_seed) const;

    /// Whether a place lies in a shape, however its border runs over itself.
    static bool IsInside(const Outline& p_border, const glm::vec2& p_place);

private:
    Outline MiddleLine() const;

    struct Known
    {
        float m_margin;
        Outline m_border;
        glm::vec2 m_low, m_high;
    };
    /// The border so far inside, and the rectangle around it. Valid until another one is asked for.
    const Known& KnownBorder(float p_margin) const;
    mutable std::vector<Known> _known; ///< borders that were asked for; a patch does not change while the map is open

    BOOST_DESCRIBE_CLASS(GroundPatch, (Component), (m_points, m_width, m_uneven, m_isClosed, m_bands, m_marks), (), ())
};
