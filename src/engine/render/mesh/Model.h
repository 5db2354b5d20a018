#pragma once
// A low-poly model in rigid parts that animation moves, from a text file in assets/models/.
//
//     { "shadow": [0.9, 0.7],
//       "parts": { "body": { "pivot": [0, 0.8, 0], "shapes": [{ "box": [0.5, 0.6, 0.3], "at": [0, 0.8, 0], "color": "cloth" }] },
//                  "armLeft": { "parent": "body", "pivot": [-0.3, 1.3, 0], "shapes": [...] },
//                  "armRight": { "parent": "body", "mirror": "armLeft" } } }
//
// All places are relative to the model, not to the parts. A part without shapes still marks a place and can be a parent. "extends" takes
// the parts of another model; those named again are replaced. The shapes are explained in ShapeBuilder.h.
#include "engine/object/Asset.h"
#include "engine/object/Value.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/render/mesh/Pose.h"

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ModelPart
{
    std::string m_name;
    int m_parent = -1; ///< index of an earlier part; -1: none
    glm::vec3 m_pivot{0};
};

class Model : public Asset
{
public:
    /// A model from a file's content. Logs wrong shapes and parents, and goes on without them.
    static std::shared_ptr<Model> FromValue(std::string_view p_name, const Value& p_value);

    const std::vector<ModelPart>& Parts() const { return _parts; }
    /// The part's index; -1 when there is none.
    int FindPart(std::string_view p_name) const;
    /// The triangles; each point is relative to the pivot of its part.
    const std::shared_ptr<Mesh>& GetMesh() const { return _mesh; }
    /// The simpler mesh that casts the shadow. It has the same parts; if there are many, each is a box.
    const std::shared_ptr<Mesh>& ShadowMesh() const { return _shadowMesh; }
    /// Writes the matrix of each part into p_places, for a model at p_place. Parts missing in p_pose stay at rest.
    void PlaceParts(const glm::mat4& p_place, const Pose& p_pose, std::vector<glm::mat4>& p_places) const;
    /// The whole model at rest as an ordinary mesh.
    std::shared_ptr<Mesh> MakeRestMesh() const;

    /// Width and depth of the soft shadow on the ground; 0 for no shadow.
    const glm::vec2& Shadow() const { return _shadow; }
    /// The sphere around the model at rest.
    const glm::vec3& Center() const { return _center; }
    float Radius() const { return _radius; }
    /// Height of the highest point at rest, at least 0.
    float Top() const { return _top; }

private:
    std::vector<ModelPart> _parts;
    std::shared_ptr<Mesh> _mesh = std::make_shared<Mesh>();
    std::shared_ptr<Mesh> _shadowMesh = _mesh;
    glm::vec2 _shadow{0};
    glm::vec3 _center{0};
    float _radius = 0;
    float _top = 0;

    BOOST_DESCRIBE_CLASS(Model, (), (), (), ())
};
