#pragma once
// Makes the triangles of a model's shapes: flat faces, clockwise from outside, in colours of the palette.
//
//     { "box": [width, height, depth] }           stands on its place
//     { "cylinder": [radius, height] }            stands on its place
//     { "ball": radius } or { "ball": [x, y, z] } around its place; x, y, z: radii
//     { "lathe": [[radius, height], ...] }        turned around the upright axis, from the bottom to the top
//     { "plate": [[x, y], ...], "depth": d }      an outline without dents, upright, facing along z
//
// All take "at": [x, y, z], "turn": [pitch, yaw, roll] and "color": one, or two for the lower and upper end ("army": the army's colour).
// A plate's ends are its faces at +z and -z. "top": the size of a box's or cylinder's upper end compared to the lower, one number or two.
// "open": true leaves out both ends. "sides": how many a round shape has. "rough": how far points stray, for stones and leaves.
// "mirror": true adds a twin at -x.
#include "engine/object/Color.h"
#include "engine/object/Value.h"
#include "engine/render/mesh/Mesh.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <vector>

/// Three numbers; those that are missing are 0.
glm::vec3 ReadVector(const Value& p_value);

class ShapeBuilder
{
public:
    /// All shapes added from now on belong to this part of the model and are moved by the matrix.
    void SetPart(int p_part, const glm::mat4& p_place);
    /// Adds a shape. Returns what is wrong with it, and adds nothing then; empty when it is good.
    std::string Add(const Value& p_shape);
    void Finish(Mesh& p_mesh);

private:
    /// Size of a shape's outline at one height.
    struct Level
    {
        glm::vec2 m_size;
        float m_height;
    };
    void Sweep(const std::vector<glm::vec2>& p_outline, std::span<const Level> p_levels);
    void AddRound(const Value& p_shape, std::span<const Level> p_levels);
    void AddPlate(const Value& p_shape);
    void AddFace(std::span<const glm::vec3> p_corners);
    std::string AddOne(const Value& p_shape);

    glm::mat4 _partPlace{1}, _place{1};
    int _part = 0;
    float _rough = 0;
    bool _open = false;
    Color _bottom, _top;
    float _low = 0, _high = 1; ///< heights between which the colours blend

    std::vector<glm::vec3> _points, _normals;
    std::vector<Color> _colors;
    std::vector<std::uint8_t> _parts;
    Mesh::Indices _triangles;
};
