#pragma once
// Leaves a trail of ice crystals where an effect moves along: each of its CristalParameters drops one at its interval. All generators share
// one pool of crystals, "icetrail_crystals", which the first one fills. Kept for content: no scene, template or code uses it yet.
#include "core/pool/ObjectPoolAgent.h"

#include <vector>

class CristalParameters;

class CristalGenerator : public Component
{
public:
    std::shared_ptr<ObjectPoolAgent> m_prefab; ///< component of the crystal's template

    void Start() override;
    void Update() override;

private:
    void Drop(const CristalParameters& p_point);

    std::vector<Ref<CristalParameters>> _crystalsParams;
    Ref<SceneObject> _crystalPoolTransform; ///< parent of the dropped crystals; stays when the effect is destroyed
    std::shared_ptr<ObjectPool<ObjectPoolAgent>> _crystalPool;

    BOOST_DESCRIBE_CLASS(CristalGenerator, (Component), (m_prefab), (), ())
};
