/*
 * Decides what happens when the hero list appears and when one of its cells is tapped.
 */
#include "army/shop/CarouselDelegateSelectHero.h"

#include "army/card/UnitDataDisplay.h"
#include "army/shop/BuySystem.h"
#include "army/shop/BuyUnit.h"
#include "core/widget/OptionalParts.h"
#include "services/ScreenView.h"

void CarouselDelegateSelectHero::Start()
{
    ScreenView::Log("Hero Recruit List");
}

void CarouselDelegateSelectHero::OnEnable()
{
    OptionalParts::Show(m_tuto, BuySystem::IsLessonDue());
}

void CarouselDelegateSelectHero::CellPressed(Carousel&, SceneObject& p_cell)
{
    const auto* const card = p_cell.GetComponent<UnitDataDisplay>();
    // The tap has no effect on a cell without a card, on a card without a unit, or while the
    // availability is anything but Yes.
    if (card && card->m_unit && card->m_unit->m_availability == UnitData::Availability::Yes)
        BuyUnit::Open(m_popup, card->m_unit);
}
