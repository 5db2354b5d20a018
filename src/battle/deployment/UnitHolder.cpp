/*
 * Seats the units of one squad on a turtle and moves them on and off. Squads come through
 * LinkSquad, ChangeSquad or, while the attack army is edited, through events; all paths end in
 * AddUnit, which gives a unit a BoardingPos with a seat number. FixedUpdate then advances these
 * entries and drops those that are done. The choice of seats depends on _squad and _lastMaxUnit,
 * so both must be up to date before a seat is looked up.
 */
#include "battle/deployment/UnitHolder.h"

#include "army/UnitData.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/deployment/TransformDataTable.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/Unit.h"
#include "engine/object/Clock.h"
#include "session/SessionState.h"

#include <algorithm>

namespace
{
constexpr int kSmallSquad = 3;
/// Well spread seats for small squads: a row for each number of troops that the hero can lead.
constexpr int _customPosition[kSmallSquad][kSmallSquad] = {{5, -1, -1}, {3, 4, -1}, {1, 2, 10}};
} // namespace

void UnitHolder::Start()
{
    NotificationSystem::Subscribe(this);
}

// --- Getting on and off ---

bool UnitHolder::Serves(const Squad& p_squad) const
{
    // Until DeploymentSystem has loaded its armies, this is false and events about new squads and
    // units are ignored.
    return Session::State() == UserState::EditingActive && DeploymentSystem::Init() && p_squad.m_team == TeamPlayer::Active &&
           p_squad.m_index == _index;
}

void UnitHolder::HandleEvent(const NewSquadEvent& p_event)
{
    if (Serves(*p_event.m_squad))
        LinkSquad(p_event.m_squad, false);
}

void UnitHolder::HandleEvent(const AssignUnitEvent& p_event)
{
    const auto group = p_event.m_unit->m_group.Lock();
    if (group && group->m_squad && p_event.m_unit->m_team == TeamPlayer::Active && Serves(*group->m_squad))
        AddUnit(p_event.m_unit, false);
}

void UnitHolder::HandleEvent(const BattleStartEvent& p_event)
{
    if (IsBattle())
        CallLater("DisableHolder", p_event.m_delay);
}

void UnitHolder::FixedUpdate()
{
    // Units that were called back while they got off come again. Others may have their old seats.
    std::vector<std::shared_ptr<Unit>> calledBack;
    // Collected first, because AddUnit changes _unitLinked. The old entries must also be erased
    // before AddUnit runs, or it would find the unit there and not let it board again.
    for (const BoardingPos& place : _unitLinked)
        if (place.m_unit && place.m_state == BoardingState::OnLand && m_rootLanding && place.BelongsHere())
            calledBack.push_back(place.m_unit.Lock());
    std::erase_if(_unitLinked, [](const BoardingPos& p_each) { return !p_each.m_unit || p_each.m_state == BoardingState::OnLand; });
    for (const auto& unit : calledBack)
        AddUnit(unit, false);
    // By index, because the sequence of a jump may add units.
    for (std::size_t i = 0; i < _unitLinked.size(); ++i)
        _unitLinked[i].Update(Clock::Current().DeltaTime());
}

void UnitHolder::LinkSquad(const std::shared_ptr<Squad>& p_squad, bool p_immediately)
{
    // A negative _index means that the holder isn't bound to a squad index yet; the first squad
    // linked binds it.
    if (!p_squad || _squad || (_index >= 0 && _index != p_squad->m_index))
        return;
    _index = p_squad->m_index;
    _unitLinked.clear();
    TakeAboard(p_squad, p_immediately);
}

void UnitHolder::ChangeSquad(const std::shared_ptr<Squad>& p_squad)
{
    if (p_squad && p_squad != _squad)
        TakeAboard(p_squad, false); // keeps _unitLinked: units of the last squad may still be getting off
}

void UnitHolder::TakeAboard(const std::shared_ptr<Squad>& p_squad, bool p_immediately)
{
    // Set before the loop, because AddUnit reads the unit type and the hero from _squad.
    _squad = p_squad;
    if (p_squad->m_group)
        for (const auto& unit : p_squad->m_group->Units())
            AddUnit(unit, p_immediately);
}

void UnitHolder::AddUnit(const std::shared_ptr<Unit>& p_unit, bool p_immediately)
{
    const auto type = _squad ? _squad->UnitType() : nullptr;
    const int maxUnit = type && _squad->m_hero ? Squad::MaxNumberOfUnit(_squad->m_hero, type) : 0;
    // If the hero can lead more or fewer troops of the same type, everyone is reseated: from 2 to
    // 3, the first two troops move from seats 3 and 4 to 1 and 2. The exchange stores the new
    // number first, since ReorderUnit needs it.
    if (std::exchange(_lastMaxUnit, maxUnit) != maxUnit && type == _lastUnitType)
        ReorderUnit();
    _lastUnitType = type;
    const auto known = std::ranges::find(_unitLinked, p_unit.get(), &BoardingPos::m_unit);
    if (known == _unitLinked.end())
        _unitLinked.emplace_back(*this, p_unit, GetBoardingTransform(*p_unit), p_immediately);
    else if (IsSeatTaken(known->m_seat, *p_unit)) // by a unit that came while this one was leaving the squad
        ChangeSeat(*known, GetBoardingTransform(*p_unit));
}

// Counts units in any boarding state, until FixedUpdate drops their entries.
bool UnitHolder::ContainUnit(int p_unitId) const
{
    return std::ranges::any_of(_unitLinked, [&](const BoardingPos& p_each) { return p_each.m_unit && p_each.m_unit->m_id == p_unitId; });
}

// --- Seats ---

int UnitHolder::SeatCount() const
{
    return m_positionTable ? static_cast<int>(m_positionTable->m_TransformDatas.size()) : 0;
}

SceneObject& UnitHolder::SeatRoot() const
{
    return m_rootPositions ? *m_rootPositions : Owner();
}

// A seat beyond the table gives the seat root's own origin. p_seat must not be negative.
glm::vec3 UnitHolder::SeatPosition(int p_seat) const
{
    return p_seat < SeatCount() ? m_positionTable->m_TransformDatas[static_cast<std::size_t>(p_seat)].m_position : glm::vec3(0);
}

glm::quat UnitHolder::SeatRotation(int p_seat) const
{
    const glm::vec4 rotation =
        p_seat < SeatCount() ? m_positionTable->m_TransformDatas[static_cast<std::size_t>(p_seat)].m_quaternion : glm::vec4(0, 0, 0, 1);
    // The table stores w last, but glm's constructor takes it first.
    return glm::quat(rotation.w, rotation.x, rotation.y, rotation.z);
}

int UnitHolder::GetTransformData(int p_number) const
{
    const int count = SeatCount();
    // With one seat, the modulo below would divide by zero.
    if (count < 2)
        return 0;
    const bool isSmallSquad = _squad && _lastMaxUnit >= 1 && _lastMaxUnit <= kSmallSquad && p_number >= 1 && p_number <= kSmallSquad;
    const int chosen = isSmallSquad ? _customPosition[_lastMaxUnit - 1][p_number - 1] : -1;
    if (chosen >= 0)
        return chosen;
    // Numbers past the table wrap round but skip the hero's seat 0: with 11 seats, 10 stays 10, 11
    // gives 1 + 11 % 10 = 2, and 20 gives 1.
    return p_number < count ? p_number : 1 + p_number % (count - 1);
}

int UnitHolder::GetBoardingTransform(const Unit& p_unit) const
{
    if (p_unit.m_unitData->m_isHero)
        return 0;
    // Takes the first free seat in the order of GetTransformData. If the hero can lead 2 and both
    // have seats 3 and 4, another unit of their kind tries 3, 4, 3, 4 and gets 5.
    for (int number = 1; number < SeatCount(); ++number)
    {
        const int seat = GetTransformData(number);
        if (!IsSeatTaken(seat, p_unit))
            return seat;
    }
    // All seats are taken, so the unit shares one, picked by its id.
    return GetTransformData(p_unit.m_id);
}

bool UnitHolder::IsSeatTaken(int p_seat, const Unit& p_unit) const
{
    const auto sitsThere = [&](const BoardingPos& p_each)
    {
        // Units of other UnitData, or that no longer belong here, don't block a seat. So a new
        // squad can board while the last one is still getting off.
        return p_each.m_seat == p_seat && p_each.m_unit && p_each.m_unit != &p_unit && p_each.m_unit->m_unitData == p_unit.m_unitData &&
               p_each.BelongsHere();
    };
    return std::ranges::any_of(_unitLinked, sitsThere);
}

void UnitHolder::ChangeSeat(BoardingPos& p_place, int p_seat)
{
    // Only a unit already on board has to move to its new seat; in other states just the number
    // changes.
    if (std::exchange(p_place.m_seat, p_seat) != p_seat && p_place.m_state == BoardingState::OnBoard)
        p_place.SetBoarding();
}

void UnitHolder::ReorderUnit()
{
    // A hero in front uses up number 0, so the first troop gets 1 either way. Entries skipped
    // below still use up a number.
    int number = !_unitLinked.empty() && _unitLinked[0].m_unit && _unitLinked[0].m_unit->m_unitData->m_isHero ? 0 : 1;
    for (std::size_t i = 0; i < _unitLinked.size(); ++i, ++number)
    {
        BoardingPos& place = _unitLinked[i];
        if (!place.m_unit || place.m_unit->m_unitData->m_isHero)
            continue;
        ChangeSeat(place, GetTransformData(number));
    }
}
