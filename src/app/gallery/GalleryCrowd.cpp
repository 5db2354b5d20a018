/*
 * Fills an area with soldiers and keeps them wandering. Start places them on the navigation mesh,
 * and Update lets each one rest after its arrival before it gets a new random destination.
 */
#include "app/gallery/GalleryCrowd.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/render/Palette.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <cmath>

namespace
{
constexpr float kUsualSpeed = 1.6f; ///< metres per second at which the walking clip's feet don't slide
} // namespace

void GalleryCrowd::Start()
{
    for (int i = 0; i < m_count && m_soldier; ++i)
        Add(i);
}

void GalleryCrowd::Add(int p_index)
{
    SceneObject& soldier = Instantiate(*m_soldier, &Owner());
    auto* const agent = soldier.GetComponent<NavMeshAgent>();
    // A soldier that can't be put on the mesh is removed, so the crowd may be smaller than
    // m_count.
    if (!agent || !agent->Warp(AnyPlace()))
        return Destroy(&soldier);
    // The colours go round: with two teams, soldiers 0, 2 and 4 get the first. The check for empty
    // teams avoids a modulo by zero.
    if (auto* const renderer = soldier.GetComponentInChildren<ModelRenderer>(); renderer && !m_teams.empty())
        renderer->OwnMaterial().SetColor("_ArmyColor", Palette::Get(m_teams[static_cast<std::size_t>(p_index) % m_teams.size()]));
    // Different first rests keep the soldiers from setting out all at once.
    _walkers.push_back({agent, soldier.GetComponent<Animator>(), Random::Range(0.0f, 2.0f)});
}

void GalleryCrowd::Update()
{
    for (Walker& walker : _walkers)
    {
        if (!walker.m_agent)
            continue;
        const bool arrived = walker.m_agent->RemainingDistance() == 0;
        // Set in each frame, so that SetSpeed also reaches soldiers already walking.
        walker.m_agent->m_speed = m_speed;
        if (walker.m_animator)
        {
            walker.m_animator->SetBool("isMoving", !arrived);
            walker.m_animator->SetFloat("valueSpeedModifier", m_speed / kUsualSpeed);
        }
        // The rest only runs down after arrival, because the subtraction is skipped while walking.
        // The value drawn here is used up at the next stop.
        if (arrived && (walker.m_rest -= Clock::Current().DeltaTime()) < 0)
        {
            walker.m_rest = Random::Range(1.0f, 5.0f);
            walker.m_agent->SetDestination(AnyPlace());
        }
    }
}

glm::vec3 GalleryCrowd::AnyPlace() const
{
    // The square root spreads the places evenly over the disc; without it they would crowd in the
    // middle. A draw of 0.25 gives half the radius.
    const float angle = Random::Range(0.0f, 6.2832f), distance = m_radius * std::sqrt(Random::Range(0.0f, 1.0f));
    const glm::vec3 place = Owner().ToWorld({std::cos(angle) * distance, 0, std::sin(angle) * distance});
    return NavMesh::SamplePosition(place, m_radius).value_or(place);
}
