/*
 * Runs a timer for each drop point in the object's hierarchy and, when the point's delay is over,
 * places a pooled crystal near it with random offset, tilt and size. The points are gathered once
 * at the start, so later ones drop nothing. Each crystal is told its pool and its lifetime, and
 * hangs under a separate object instead of the moving effect.
 */
#include "presentation/effect/CristalGenerator.h"

#include "core/pool/ObjectPoolManager.h"
#include "engine/platform/Random.h"
#include "presentation/effect/CristalParameters.h"

void CristalGenerator::Start()
{
    _crystalPool = ObjectPoolManager::CreatePool<ObjectPoolAgent>("icetrail_crystals", {m_prefab, 5, true});
    _crystalPoolTransform = SceneObject::Create("~CristalEffectPool");
    for (const auto& point : Owner().GetComponentsInChildren<CristalParameters>())
        _crystalsParams.emplace_back(point);
}

void CristalGenerator::Update()
{
    for (const Ref<CristalParameters>& point : _crystalsParams)
    {
        if (!point)
            continue;
        if (point->m_currentTime < point->m_delay)
        {
            // With a delay of 0.1 and frames of 0.04 seconds, the timer reaches 0.12 in the third
            // frame, and the fourth drops the crystal.
            point->m_currentTime += Clock::Current().DeltaTime();
            continue;
        }
        Drop(*point);
        point->m_currentTime = 0;
    }
}

void CristalGenerator::Drop(const CristalParameters& p_point)
{
    const glm::vec3 &least = p_point.m_positionOffsetMin, &most = p_point.m_positionOffsetMax;
    const float x = Random::Decor::Range(least.x, most.x), y = Random::Decor::Range(least.y, most.y),
                z = Random::Decor::Range(least.z, most.z);
    const float tilt = Random::Decor::Range(p_point.m_rotationOffsetMin, p_point.m_rotationOffsetMax);
    const float turn = Random::Decor::Range(p_point.m_rotationOffsetMin, p_point.m_rotationOffsetMax);
    const float size = Random::Decor::Range(p_point.m_scaleOffsetMin, p_point.m_scaleOffsetMax);
    ObjectPoolAgent* const agent = _crystalPool ? _crystalPool->Spawn() : nullptr;
    if (!agent)
        return;
    agent->Init(_crystalPool, p_point.m_delayBeforeRemove);
    SceneObject& crystal = agent->Owner();
    crystal.SetParent(_crystalPoolTransform.Get(), false);
    crystal.SetPosition(p_point.Owner().Position() + glm::vec3(x, y, z));
    // The heading comes from the generator, not from the point, and varies by half the random
    // turn.
    crystal.SetLocalEuler({tilt, 0.5f * turn + ToEuler(Owner().Rotation()).y, 0});
    crystal.SetLocalScale(glm::vec3(size));
}
