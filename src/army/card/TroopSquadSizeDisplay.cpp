/*
 * Fills a troop's cell in two steps, the picture and then the squad size, after one test decides
 * whether the cell is grey: the troop isn't available, or has no camp. SetUnitForHero empties the
 * label first, so that a reused cell doesn't keep an earlier number when a unit is missing.
 */
#include "army/card/TroopSquadSizeDisplay.h"

#include "army/Roster.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "presentation/look/MaterialCollection.h"

using namespace OptionalParts;

namespace
{
Color Grey(const Color& p_color)
{
    // Weighs the channels by how bright they look to the eye: pure red (1, 0, 0) gives 0.3, pure
    // green 0.59.
    const float light = 0.3f * p_color.r + 0.59f * p_color.g + 0.11f * p_color.b;
    return {light, light, light, p_color.a};
}
} // namespace

void TroopSquadSizeDisplay::SetUnitForHero(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop)
{
    if (m_troopImage)
        m_troopImage->Owner().SetActive(p_hero && p_troop);
    Write(m_squadSizeLabel, "");
    if (!p_hero || !p_troop)
        return;
    const bool isGrey = p_troop->m_availability == UnitData::Availability::No || !Roster::CampOf(p_troop);
    ShowImage(*p_troop, isGrey);
    ShowSize(p_hero, p_troop, isGrey);
}

void TroopSquadSizeDisplay::ShowImage(const UnitData& p_troop, bool p_isGrey)
{
    if (!m_troopImage)
        return;
    m_troopImage->m_sprite = p_troop.ImageFull();
    m_troopImage->m_material = MaterialCollection::Get(p_isGrey ? "UI_Desaturate" : "UI_Saturate");
    m_troopImage->m_color.a = 1;
}

void TroopSquadSizeDisplay::ShowSize(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop, bool p_isGrey)
{
    if (!m_squadSizeLabel)
        return;
    m_squadSizeLabel->m_color.a = 1;
    m_squadSizeLabel->m_text = "?";
    if (!Roster::CampOf(p_troop))
        return;
    m_squadSizeLabel->m_text = std::to_string(Squad::MaxNumberOfUnit(p_hero, p_troop));
    // A size of 12 whose leadership line has a next level reads "12+1". The "+1" is grey just for
    // a troop that has a camp but isn't available, because one without a camp has returned above.
    const auto line = UnitEvolutionsContainer::GetLeadershipEvolution(p_hero, p_troop);
    if (line && line->NextEvolution())
        m_squadSizeLabel->m_text +=
            Quorvel::Utils::GetColorString(p_isGrey ? Grey(m_squadSizeIncreaseColor) : m_squadSizeIncreaseColor, "+1");
}
