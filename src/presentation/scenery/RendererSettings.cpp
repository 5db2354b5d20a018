/*
 * Does its work in OnEnable alone, so a later change of the sorting fields reaches the particles
 * at the next enabling; without a ParticleSystem, nothing is written.
 */
#include "presentation/scenery/RendererSettings.h"

#include "engine/render/renderer/ParticleSystem.h"
#include "engine/render/renderer/TrailRenderer.h"

void ResetTrailRenderer::OnEnable()
{
    for (const auto& trail : Owner().GetComponentsInChildren<TrailRenderer>())
        trail->Clear();
}

void SetRendererSortinglayer::OnEnable()
{
    if (auto* const particles = GetComponent<ParticleSystem>())
    {
        particles->m_sortingLayer = m_sortingLayerName;
        particles->m_sortingOrder = m_sortingOrder;
    }
}
