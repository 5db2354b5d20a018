#pragma once
// A simple ground: a flat mesh around its object, made when it wakes, in soft patches of two colours and with a trodden path.
// Colours are names of the palette.
#include "engine/render/renderer/MeshRenderer.h"

#include <glm/vec2.hpp>
#include <string>
#include <vector>

class Ground final : public MeshRenderer
{
public:
    glm::vec2 m_size{60, 60}; ///< metres
    float m_cell = 0.75f;     ///< metres between two points, at least; smaller looks sharper
    std::string m_color = "grass";
    std::string m_patchColor = "grass_light";
    std::string m_pathColor = "path";
    std::vector<glm::vec2> m_path; ///< corners, relative to the object
    float m_pathWidth = 2;

    void Awake() override { Build(); }
    /// Call it again after changing the settings.
    void Build();

private:
    /// How much of the path's colour lies at a place, from 0 to 1.
    float PathAt(const glm::vec2& p_place) const;

    BOOST_DESCRIBE_CLASS(Ground, (MeshRenderer), (m_size, m_cell, m_color, m_patchColor, m_pathColor, m_path, m_pathWidth, Build), (), ())
};
