#pragma once
// An asset with another model for a unit: one for the player's side and one for the other side.
#include "engine/object/Asset.h"

#include <memory>

class Model;

class MeshSwap : public DataAsset
{
public:
    std::shared_ptr<Model> m_mesh;
    std::shared_ptr<Model> m_mesh_opp;

    BOOST_DESCRIBE_CLASS(MeshSwap, (DataAsset), (m_mesh, m_mesh_opp), (), ())
};
