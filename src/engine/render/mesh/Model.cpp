/*
 * Builds a model from the content of its file and works out where its parts stand. FromValue
 * merges in the parts of extended files, gives each part an index and has ShapeBuilder write the
 * shapes into one mesh, relative to the pivots. The shadow mesh and the measures at rest follow,
 * as they need that finished mesh. PlaceParts makes one matrix per part and relies on FromValue's
 * order: a parent's index is lower than its child's.
 */
#include "engine/render/mesh/Model.h"

#include "engine/content/Assets.h"
#include "engine/content/ContentFile.h"
#include "engine/platform/Log.h"
#include "engine/render/mesh/ShadowMesh.h"
#include "engine/render/mesh/ShapeBuilder.h"

#include <algorithm>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace
{
constexpr std::size_t kMostParts = 255; ///< a point keeps the number of its part in one byte
constexpr std::size_t kFewestLimbs = 7; ///< a model with at least this many parts is a figure, whose shadow can be made of boxes

/// The parts of the file and of the models that it extends, each once.
Value CollectParts(const Value& p_value, int p_depth = 0)
{
    Value parts = Value::NewDictionary();
    // The base is read first, so that parts set afterwards replace those of the same name. The
    // depth limit ends the recursion when files extend each other in a circle.
    if (const std::string& base = p_value["extends"].AsText(); !base.empty() && p_depth < 8)
    {
        const ContentFile file(Assets::Folder() / "models" / (base + ".json"));
        parts = CollectParts(file.Content(), p_depth + 1);
    }
    for (const auto& [name, part] : p_value["parts"].Members())
        parts.Set(name, part);
    return parts;
}
} // namespace

std::shared_ptr<Model> Model::FromValue(std::string_view p_name, const Value& p_value)
{
    auto model = std::make_shared<Model>();
    model->m_assetName = p_name;
    model->_shadow = {p_value["shadow"][0].AsFloat(), p_value["shadow"][1].AsFloat()};
    const Value parts = CollectParts(p_value);
    ShapeBuilder builder;
    for (const auto& [name, part] : parts.Members())
    {
        if (model->_parts.size() == kMostParts)
            break;
        // The original is sought among all collected parts, so it may stand later or come from an
        // extended file. It gives pivot and shapes; the parent is the part's own.
        const Value& original = parts[part["mirror"].AsText()];
        const bool isMirrored = !original.IsNone();
        const glm::vec3 mirror(isMirrored ? -1 : 1, 1, 1);
        const glm::vec3 pivot = ReadVector((isMirrored ? original : part)["pivot"]) * mirror;
        const std::string& parent = part["parent"].AsText();
        // FindPart runs before the new part is in the list, so no part can become its own parent.
        model->_parts.push_back({name, model->FindPart(parent), pivot});
        if (!parent.empty() && model->_parts.back().m_parent < 0)
            Log::Error("model {}: the part \"{}\" stands before its parent \"{}\"", p_name, name, parent);
        // Points are mirrored first, then moved: with the original's pivot at x = -0.3, a point at
        // -0.35 becomes 0.35 and then 0.05.
        builder.SetPart(static_cast<int>(model->_parts.size()) - 1, glm::scale(glm::translate(glm::mat4(1), -pivot), mirror));
        for (const Value& shape : (isMirrored ? original : part)["shapes"].Items())
            if (const std::string problem = builder.Add(shape); !problem.empty())
                Log::Error("model {}: part \"{}\": {}", p_name, name, problem);
    }
    builder.Finish(*model->_mesh);
    model->_shadowMesh = model->_parts.size() < kFewestLimbs ? ShareCorners(*model->_mesh) : MakePartBoxes(*model->_mesh);
    const auto rest = model->MakeRestMesh();
    model->_center = rest->Center();
    model->_radius = rest->Radius();
    for (const glm::vec3& point : rest->Points())
        model->_top = std::max(model->_top, point.y);
    return model;
}

int Model::FindPart(std::string_view p_name) const
{
    const auto found = std::ranges::find(_parts, p_name, &ModelPart::m_name);
    return found == _parts.end() ? -1 : static_cast<int>(found - _parts.begin());
}

void Model::PlaceParts(const glm::mat4& p_place, const Pose& p_pose, std::vector<glm::mat4>& p_places) const
{
    static const PartPose rest;
    p_places.resize(_parts.size());
    for (std::size_t i = 0; i < _parts.size(); ++i)
    {
        const ModelPart& part = _parts[i];
        const PartPose& pose = i < p_pose.size() ? p_pose[i] : rest;
        const bool hasParent = part.m_parent >= 0;
        const auto parent = static_cast<std::size_t>(hasParent ? part.m_parent : 0);
        // Pivots are relative to the model, so the parent's is subtracted: height 1.3 in a parent
        // at 0.8 gives 0.5.
        const glm::vec3 offset = part.m_pivot - (hasParent ? _parts[parent].m_pivot : glm::vec3(0)) + pose.m_position;
        glm::mat4 local = glm::mat4_cast(pose.m_rotation);
        // Scaling the columns stretches the part along its own axes before it turns. Children
        // inherit this through the parent's matrix.
        for (int axis = 0; axis < 3; ++axis)
            local[axis] *= pose.m_scale[axis];
        local[3] = glm::vec4(offset, 1);
        p_places[i] = (hasParent ? p_places[parent] : p_place) * local;
    }
}

std::shared_ptr<Mesh> Model::MakeRestMesh() const
{
    std::vector<glm::mat4> places;
    PlaceParts(glm::mat4(1), {}, places);
    auto mesh = _mesh->Copy();
    mesh->m_assetName = m_assetName;
    std::vector<glm::vec3> points = mesh->Points();
    // At rest the matrices only move points and turn nothing, so the copied normals stay right.
    for (std::size_t i = 0; i < points.size(); ++i)
        points[i] = places[mesh->Parts()[i]] * glm::vec4(points[i], 1);
    mesh->SetPoints(std::move(points));
    mesh->SetParts({});
    return mesh;
}
