/*
 * Picks one of the available heroes at random when loading starts and hands it to the card, which
 * keeps it until the next pick or until this component is disabled. Separately, each frame sets
 * the alpha of the canvas group on the same object.
 */
#include "army/card/UnitDisplayRandomizer.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "engine/platform/Random.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"

#include <algorithm>
#include <iterator>

void UnitDisplayRandomizer::OnDisable()
{
    if (m_unitDataDisplay)
        m_unitDataDisplay->SetUnitData(nullptr, false, false);
}

/// Looks for popups in each frame, because no event tells when one is destroyed with its scene.
void UnitDisplayRandomizer::Update()
{
    // Only the alpha changes. The object stays active, so this check goes on and can show the hero
    // again.
    if (auto* const all = GetComponent<CanvasGroup>())
        all->m_alpha = PopupSystem::DisplayingPopup() ? 0 : 1;
}

void UnitDisplayRandomizer::HandleEvent(const LoadingStartEvent&)
{
    std::vector<std::shared_ptr<UnitData>> heroes;
    std::ranges::copy_if(Session::AllUnits(), std::back_inserter(heroes),
                         [](const auto& p_unit)
                         { return p_unit && p_unit->m_isHero && p_unit->m_availability == UnitData::Availability::Yes; });
    // With no candidate the card keeps its content, and no index is drawn from an empty list.
    if (m_unitDataDisplay && !heroes.empty())
        m_unitDataDisplay->SetUnitData(heroes[static_cast<std::size_t>(Random::Decor::Range(0, static_cast<int>(heroes.size())))], false,
                                       false);
}
