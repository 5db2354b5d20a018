#pragma once
// Makes few large meshes of the many props below its object, some time after the scene has started.
//
// Batch leaves out objects tagged "IgnoreBatch", but Combine doesn't. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Material;

class Batcher : public Component
{
public:
    bool m_forceBatching = false; ///< call Batch after m_delay
    float m_delay = 0;            ///< seconds after the start
    bool m_combine = false;       ///< call Combine shortly before m_delay: one mesh of props, drawn with m_combineMat
    std::shared_ptr<Material> m_combineMat;

    void Start() override;

    void Combine();
    void Batch();

private:
    std::vector<Ref<SceneObject>> _mrsgos; ///< objects collected by Combine and Batch

    BOOST_DESCRIBE_CLASS(Batcher, (Component), (m_forceBatching, m_delay, m_combine, m_combineMat, Combine, Batch), (), ())
};
