/*
 * Assigns the camp's units to spots and moves them between these. Each collection enters a static
 * list in Awake and leaves it in OnDestroy, and through this list a unit's kind leads to its
 * collection. UpdateCampSpots gathers the spots and links the units without a group, LinkToSpot
 * picks the spot, and Stroll swaps the units of two spots.
 */
#include "base/spot/SpotCollection.h"

#include "army/UnitData.h"
#include "base/spot/CampSpot.h"
#include "battle/unit/Unit.h"
#include "engine/platform/Random.h"

#include <algorithm>

// --- Its units ---

bool SpotCollection::Takes(const UnitData& p_unitData) const
{
    // A soldier's kind is compared by pointer, so it must be the very same UnitData object.
    return p_unitData.m_isHero ? !m_unit : m_unit.get() == &p_unitData;
}

SpotCollection* SpotCollection::SpotCollectionForUnit(const std::shared_ptr<UnitData>& p_unitData)
{
    const auto own = std::ranges::find_if(_allSpotCollection, [&](const auto* p_each) { return p_each->Takes(*p_unitData); });
    return own == _allSpotCollection.end() ? nullptr : *own;
}

void SpotCollection::Awake()
{
    _allSpotCollection.push_back(this);
}

void SpotCollection::Start()
{
    UpdateCampSpots();
    // The first stroll comes after a random part of the period, so collections with equal periods
    // don't all move at once.
    if (m_strollPeriod > 0)
        CallRepeatedly("Stroll", Random::Decor::Range(0.0f, m_strollPeriod), m_strollPeriod);
}

void SpotCollection::OnDestroy()
{
    std::erase(_allSpotCollection, this);
}

// --- Its spots ---

CampSpot* SpotCollection::FirstOf(CampSpotType p_type, bool p_empty) const
{
    const auto fits = [&](const Ref<CampSpot>& p_spot) { return p_spot && p_spot->m_type == p_type && (!p_empty || p_spot->Empty()); };
    const auto spot = std::ranges::find_if(_spots, fits);
    return spot == _spots.end() ? nullptr : spot->Get();
}

bool SpotCollection::HasEmptySpot() const
{
    return FirstOf(CampSpotType::Normal, true);
}

CampSpot* SpotCollection::SpotTraining() const
{
    return FirstOf(CampSpotType::Training, false);
}

SceneObject* SpotCollection::SpotBuilding() const
{
    const CampSpot* const door = FirstOf(CampSpotType::Building, false);
    return door ? &door->Owner() : nullptr;
}

glm::vec3 SpotCollection::LinkToSpot(const std::shared_ptr<Unit>& p_unit, bool p_training)
{
    // A hero gets a normal spot even when p_training is set.
    const bool isRookie = p_training && !p_unit->m_unitData->m_isHero;
    CampSpot* spot = FirstOf(isRookie ? CampSpotType::Training : CampSpotType::Normal, true);
    // The door is taken whether or not it is empty, since it holds any number of units.
    if (!spot)
        spot = FirstOf(CampSpotType::Building, false);
    return spot ? spot->Link(p_unit) : Owner().Position();
}

void SpotCollection::ReleaseSpot(const std::shared_ptr<Unit>& p_unit)
{
    if (const SpotCollection* const home = SpotCollectionForUnit(p_unit->m_unitData))
        for (const Ref<CampSpot>& spot : std::vector(home->_spots))
            if (spot && spot->Unit() == p_unit)
                spot->Release();
}

void SpotCollection::UpdateCampSpots()
{
    // The old spots let go first. Otherwise a spot that is hidden now could keep a unit that is
    // linked to another one below.
    for (const Ref<CampSpot>& spot : std::exchange(_spots, {}))
        if (spot)
            spot->Release();
    for (const auto& spot : Owner().GetComponentsInChildren<CampSpot>())
        _spots.emplace_back(spot);
    // The copy keeps the loop valid if the list of units changes meanwhile.
    for (const auto& unit : std::vector(Unit::m_allUnits))
        if (!unit->m_group && Takes(*unit->m_unitData))
        {
            unit->RemoveFlag(UnitFlag::Rooted);
            LinkToSpot(unit, unit->IsRookie());
        }
}

void SpotCollection::Stroll()
{
    std::vector<CampSpot*> spots;
    // A spot whose unit is still on its way isn't offered, so a stroll cuts no walk short.
    for (const Ref<CampSpot>& spot : _spots)
        if (spot && spot->m_type == CampSpotType::Normal && (spot->Empty() || spot->HasSettled()))
            spots.push_back(spot.Get());
    if (spots.size() < 2)
        return;
    const int last = static_cast<int>(spots.size());
    const int from = Random::Decor::Range(0, last);
    CampSpot& one = *spots[static_cast<std::size_t>(from)];
    // The offset runs from 1 to last - 1, so the same spot can't come up twice: with 4 spots, 3
    // and an offset of 2 give (3 + 2) % 4 = 1.
    CampSpot& other = *spots[static_cast<std::size_t>((from + Random::Decor::Range(1, last)) % last)];
    // Both units are read before the release, which empties the lists that Unit() reads.
    const auto first = one.Unit(), second = other.Unit();
    for (CampSpot* const spot : {&one, &other})
        spot->Release();
    if (first)
        other.Link(first);
    if (second)
        one.Link(second);
}
