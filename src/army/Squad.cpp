/*
 * Keeps a squad's hero, soldiers and troop type within what the roster, the hero's leadership and
 * the camp allow, and passes changes on to the scene group and to event handlers. Choosing a hero
 * leads to a matching troop and then to Fill, which works out a target number and reaches it
 * through RemoveUnit and AddUnit. Unsaved changes are stamped from a counter that all squads
 * share, so a save can tell older changes from newer ones. The selection is shared too, and held
 * as a Ref that may outlive its squad. Methods that publish events or leave the army first take a
 * shared pointer to the squad.
 */
#include "army/Squad.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/group/SquadGroup.h"
#include "battle/skill/ISquadBonus.h"
#include "core/event/NotificationSystem.h"
#include "plan/edit/OrderEdition.h"
#include "plan/order/Order.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

Squad::Squad(const std::shared_ptr<Army>& p_army) : _army(p_army) {}

void Squad::SetArmy(const std::shared_ptr<Army>& p_army)
{
    _army = p_army;
}

void Squad::SetDirty(bool p_dirty)
{
    _dirty = p_dirty;
    // Only marking takes a new number. Clearing keeps the old stamp.
    if (p_dirty)
        _changedAt = CountChange();
}

void Squad::ClearDirty(std::uint64_t p_savedAt)
{
    // If a save remembers 7 and the squad changes again while the request runs, its stamp is at
    // least 8, so the reply leaves it dirty. A squad last changed at 5 becomes clean.
    if (_changedAt <= p_savedAt)
        _dirty = false;
}

void Squad::SetSelected(const std::shared_ptr<Squad>& p_squad)
{
    // A selected squad that was destroyed was never announced as deselected.
    const bool isForgotten = !_selected && _selected.Identity();
    // Without isForgotten, passing null after the selected squad was destroyed would look like no
    // change, and nobody would hear of the deselection.
    if (_selected == p_squad.get() && !isForgotten)
        return;
    _selected = p_squad;
    NotificationSystem::Publish(SquadSelectionEvent{p_squad});
}

// --- Type, place and size ---

const std::shared_ptr<UnitData>& Squad::UnitType() const
{
    // The search repeats until a troop is found. The result then outlives the soldiers, so an
    // emptied squad still knows its type.
    if (!_unitType)
    {
        const auto troop = std::ranges::find_if(m_units, [](const auto& p_unit) { return !p_unit->m_isHero; });
        if (troop != m_units.end())
            _unitType = *troop;
    }
    return _unitType;
}

bool Squad::CanEditOrder() const
{
    return _candEditOrder || Session::UserCurrent()->IsTutorialDone();
}

void Squad::SetCanEditOrder(bool p_can)
{
    _candEditOrder = p_can;
    NotificationSystem::Publish(OrderSelectionEvent());
}

float Squad::Radius(int p_count)
{
    const GlobalData& data = GlobalDataManager::Data();
    // Counts above m_groupUnitMax don't widen the group further. With a maximum of 20, 5 units
    // give a radius a quarter of the way from the smallest to the largest.
    const float fraction = std::clamp(static_cast<float>(p_count) / data.m_groupUnitMax, 0.0f, 1.0f);
    return data.m_groupRadiusMin + (data.m_groupRadiusMax - data.m_groupRadiusMin) * fraction;
}

float Squad::RadiusBase() const
{
    const int count = static_cast<int>(m_units.size());
    if (count != _lastUnitCount)
    {
        _lastUnitCount = count;
        _radius = Radius(count);
    }
    // An empty squad matches the initial _lastUnitCount of 0, so the branch above is skipped and
    // the radius is still 0 here.
    if (_radius == 0)
        _radius = GlobalDataManager::Data().m_groupRadiusMin;
    return _radius;
}

// --- Numbers of units ---

int Squad::MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop)
{
    if (!p_hero || !p_troop)
        return 0;
    if (p_hero == p_troop)
        return 1;
    return UnitsBundleManager::GetUnitBundle(p_hero->m_nameKey, false)->Read<int>(p_troop->LeadershipName());
}

// The result isn't clamped: on a map, 30 owned and 12 in this army leave 18, but 10 owned and 12
// in the army give -2. Callers must cope with that.
int Squad::FreeUnits(const std::shared_ptr<UnitData>& p_unit, const std::shared_ptr<Army>& p_army)
{
    const Roster& roster = *Session::UserCurrent()->UnitRoster();
    // With p_availableOnly, NumberOfUnit subtracts the units of the map's selected plan, which may be another one.
    if (p_army && p_army->m_map)
        return roster.NumberOfUnit(p_unit, false, p_army->m_map) - p_army->NumberOfUnit(p_unit->m_nameKey);
    return roster.NumberOfUnit(p_unit, true);
}

int Squad::NumberOfUnit(std::string_view p_unitNameKey) const
{
    // The hero has no entry in m_units, so it has to be checked separately.
    if (m_hero && m_hero->m_nameKey == p_unitNameKey)
        return 1;
    return static_cast<int>(std::ranges::count(m_units, p_unitNameKey, [](const auto& p_unit) -> auto& { return p_unit->m_nameKey; }));
}

int Squad::TroopsAvailable(const std::shared_ptr<UnitData>& p_unit) const
{
    if (Session::State() == UserState::EditingPassive)
    {
        if (UnitType() == p_unit)
            return NumberOfUnit(p_unit->m_nameKey);
        const auto army = Session::UserArmy();
        return Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_unit, true, army ? army->m_map : nullptr);
    }
    if (!Roster::CampOf(p_unit))
        return 0;
    int available = Roster::CampPopulation(p_unit);
    // Indexes decide who comes first, and the squad skips itself by index, so they must be unique
    // within the army. If the camp holds 40, the hero of an earlier squad leads 15 and a later
    // squad has 8, then 17 remain.
    for (const auto& squad : Session::UserCurrent()->ActiveArmy()->m_squads)
        if (squad->m_index != m_index && squad->UnitType() == p_unit)
            available -= squad->m_index < m_index ? MaxNumberOfUnit(squad->m_hero, p_unit) : squad->NumberOfUnit(p_unit->m_nameKey);
    return available;
}

bool Squad::IsCampTooSmall(const std::shared_ptr<UnitData>& p_unit, bool p_checkAvailable) const
{
    if (!p_unit)
        return false;
    const int most = MaxNumberOfUnit(m_hero, p_unit);
    if (TroopsAvailable(p_unit) >= most)
        return false;
    // Reached only when fewer are available than the hero leads. If the hero leads 10, 7 are
    // available and the squad already has 10, an attack squad gets true only with
    // p_checkAvailable.
    return p_checkAvailable || Session::State() == UserState::EditingPassive || NumberOfUnit(p_unit->m_nameKey) < most;
}

// --- Editing ---

void Squad::SelectHero(std::shared_ptr<UnitData> p_unit, bool p_generateUnit)
{
    const auto self = Share(*this);
    if (m_hero != p_unit)
    {
        // The group must let go of the old hero before m_hero is overwritten, because the old
        // definition identifies the unit.
        if (m_group && m_hero)
            m_group->DisbandUnitData(m_hero);
        m_hero = p_unit;
        SetDirty(true);
        NotificationSystem::Publish(OrderEditionEvent());
    }
    if (!p_generateUnit)
        return;
    // Also runs when the hero stayed the same, so a hero chosen earlier without a scene unit can
    // still be placed.
    if (p_unit)
        AssignUnitInGroup(p_unit);
    // Needs the new m_hero. Without a hero no troop can be led, so nothing is filled.
    if (const auto troop = TroopForHero())
        Fill(troop, true);
}

std::shared_ptr<UnitData> Squad::TroopForHero() const
{
    const auto leads = [&](const auto& p_unit) { return !p_unit->m_isHero && MaxNumberOfUnit(m_hero, p_unit) > 0; };
    if (const auto& own = UnitType(); own && leads(own))
        return own; // the squad may have lost all its soldiers
    // The squad's own soldiers are searched before the list of all units, so a troop already
    // present wins.
    for (const auto* units : {&m_units, &Session::AllUnits()})
        if (const auto troop = std::ranges::find_if(*units, leads); troop != units->end())
            return *troop;
    return nullptr;
}

bool Squad::Fill(std::shared_ptr<UnitData> p_unit, bool p_generateUnit)
{
    return Fill(p_unit, Session::UserArmy(), p_generateUnit);
}

bool Squad::Fill(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit)
{
    const auto self = Share(*this);
    const std::size_t countBefore = m_units.size();
    const auto typeBefore = UnitType();

    const int free = FreeUnits(p_unit, p_army);
    const int present = NumberOfUnit(p_unit->m_nameKey);
    // With 5 present, 4 free and a hero who leads 12, the target is 9 and four are added. With -2
    // free it is 3, and two are removed.
    const int target = std::max(0, std::min(free + present, MaxNumberOfUnit(m_hero, p_unit)));
    // None of this troop present means that any soldiers are of another type. They leave first, so
    // that types don't mix.
    if (present == 0)
        Unfill();
    for (int i = target; i < present; ++i)
        RemoveUnit(p_unit);
    if (free > 0)
        for (int i = present; i < target; ++i)
            AddUnit(p_unit, p_army, p_generateUnit, false);
    // Set after the loop: until then, AddUnit compares with the previous type, if there was one,
    // and marks the squad dirty instead of refilled.
    _unitType = p_unit;
    const bool isOtherType = typeBefore != _unitType; // also when the roster has none free yet
    if (isOtherType || (m_units.size() != countBefore && p_army && p_army->m_map))
        SetDirty(true); // for a plan also the number counts: the server sends it to attackers
    if (m_units.size() != countBefore || isOtherType)
        NotificationSystem::Publish(SquadEditionEvent{self});
    // This is about the roster, not the squad: it is true even when the hero's limit let nobody
    // in.
    return free > 0;
}

bool Squad::AddUnit(std::shared_ptr<UnitData> p_unit, bool p_generateUnit, bool p_selectHero)
{
    return AddUnit(p_unit, Session::UserArmy(), p_generateUnit, p_selectHero);
}

bool Squad::AddUnit(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit, bool p_selectHero)
{
    // The current hero counts as success without asking the roster, which may have no free one
    // left.
    if (p_selectHero && m_hero == p_unit)
        return true;
    // More of the same troop is a refill. A different unit, such as a new hero, is an unsaved
    // change.
    if (UnitType() == p_unit)
        SetRefill(true);
    else
        SetDirty(true);
    if (FreeUnits(p_unit, p_army) < 1)
        return false;
    if (p_selectHero)
        SelectHero(p_unit, p_generateUnit);
    else
    {
        m_units.push_back(p_unit);
        if (p_generateUnit)
            AssignUnitInGroup(p_unit);
    }
    return true;
}

// Takes out at most one soldier per call, the first match. It publishes no event itself, so Fill
// announces the result once at the end.
void Squad::RemoveUnit(std::shared_ptr<UnitData> p_unit)
{
    if (p_unit->m_isHero)
        m_hero = nullptr;
    else if (const auto troop = std::ranges::find(m_units, p_unit); troop != m_units.end())
        m_units.erase(troop);
    if (m_group)
        m_group->RemoveUnitData(p_unit);
}

void Squad::Unfill()
{
    // The list is emptied before the group is touched, and the loop runs over the old content, so
    // changes to m_units can't disturb it. The troop type is kept.
    for (const auto& unit : std::exchange(m_units, {}))
        if (m_group)
            m_group->DisbandUnitData(unit);
    NotificationSystem::Publish(SquadEditionEvent{Share(*this)});
}

void Squad::Remove()
{
    // Erasing the squad from the army may drop its last other owner, yet it is still used below.
    const auto self = Share(*this);
    const auto army = GetArmy();
    RemoveOrder();
    if (m_group)
        m_group->Remove(HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive));
    // Handlers of the events further down no longer find the squad in its army. Those of
    // RemoveOrder still do.
    if (army)
        std::erase(army->m_squads, self);
    ClearBonuses();
    NotificationSystem::Publish(RemoveSquadEvent{m_team, m_index});
    NotificationSystem::Publish(SquadEditionEvent{self});
    if (army)
        army->MarkChanged();
}

// --- Skill tokens ---

void Squad::AddBonus(const std::shared_ptr<ISquadBonus>& p_bonus)
{
    m_bonuses.push_back(p_bonus);
    // Load runs when the token is already in the list and bound to this squad. Keep this order.
    p_bonus->Bind(Share(*this));
    p_bonus->Load();
}

void Squad::RemoveBonus(BonusType p_type)
{
    const auto found = std::ranges::find(m_bonuses, p_type, [](const auto& p_bonus) { return p_bonus->GetBonusType(); });
    if (found == m_bonuses.end())
        return;
    // Unload may change m_bonuses and so invalidate the iterator. The copied pointer keeps the
    // token alive and finds it again for erasing.
    const auto bonus = *found;
    bonus->Unload();
    std::erase(m_bonuses, bonus);
}

void Squad::ClearBonuses()
{
    // The copy allows tokens to leave m_bonuses while they unload.
    for (const auto& bonus : std::vector(m_bonuses))
        bonus->Unload();
    m_bonuses.clear();
}
