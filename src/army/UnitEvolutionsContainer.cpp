/*
 * Keeps the evolution lines of each unit, made on first use and found by the unit's name key, and
 * the few slots for lines in training. ParseUnitEvolutions sets the lines from the server's data,
 * UpdateTime finishes trainings that are due, and the queries add up levels or filter lines. Slots
 * and lines are shared state: UnitEvolution::SetCompletedAt fills and frees the slots, so a line
 * and its slot change together. Lines are compared by pointer, which is why they are reset rather
 * than replaced.
 */
#include "army/UnitEvolutionsContainer.h"

#include "army/UnitData.h"
#include "army/stat/MutagenDataBase.h"
#include "army/stat/UnitsBundleManager.h"
#include "core/util/Utils.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/EconomyContent.h"

#include <limits>

namespace
{
using Line = std::shared_ptr<UnitEvolution>;

// All is -1, with every bit set, so each kind shares a bit with it.
bool IsOfKind(const Line& p_line, SortType p_type)
{
    return HasAny(p_line->SortType(), p_type);
}
} // namespace

// --- The lines ---

const UnitEvolutionsContainer::Lines& UnitEvolutionsContainer::LinesOf(const std::shared_ptr<UnitData>& p_unit)
{
    // This call makes the entry if it is missing, so the search below finds one and may be
    // dereferenced. The result refers into the shared list and ends with Clear(); GetEvolutions
    // gives out a copy instead.
    PopulateEvolutionsPerUnitNameKey(p_unit);
    return std::ranges::find(_evolutionsPerUnitNameKey, p_unit->m_nameKey, &UnitLines::m_unitNameKey)->m_lines;
}

UnitEvolutionsContainer::Lines UnitEvolutionsContainer::GetEvolutions(const std::shared_ptr<UnitData>& p_unit)
{
    return LinesOf(p_unit);
}

void UnitEvolutionsContainer::PopulateEvolutionsPerUnitNameKey(const std::shared_ptr<UnitData>& p_unit)
{
    // One entry per name key: a second would bring new line objects that the slots and open
    // windows don't know.
    if (std::ranges::count(_evolutionsPerUnitNameKey, p_unit->m_nameKey, &UnitLines::m_unitNameKey))
        return;
    std::vector<std::string> categories;
    for (const auto& record : p_unit->m_evolutions)
        if (!std::ranges::count(categories, record->m_category))
            categories.push_back(record->m_category);
    const std::vector<std::string>& ordering = GlobalDataManager::Data().m_evolutionsOrdering;
    std::ranges::stable_sort(categories, {},
                             [&](const std::string& p_category)
                             {
                                 const auto place = std::ranges::find(ordering, p_category);
                                 // Categories missing from the ordering get -1 and come first, in
                                 // the order of their records. With the ordering a, b, the
                                 // categories b, x, a have the places 1, -1, 0 and end up as x, a,
                                 // b.
                                 return place == ordering.end() ? -1 : place - ordering.begin();
                             });

    Lines lines;
    for (const std::string& category : categories)
        lines.push_back(UnitEvolution::Create(p_unit, category, 0, -1));
    _evolutionsPerUnitNameKey.push_back({p_unit->m_nameKey, std::move(lines)});
}

void UnitEvolutionsContainer::ParseUnitEvolutions(const std::shared_ptr<UnitData>& p_unit, const Value& p_evolutions)
{
    // Free the slots first: SetCompletedAt would otherwise mark the training as finished, and the camp would celebrate it.
    for (Line& slot : m_upgradingEvolution)
        if (slot && slot->UnitData() == p_unit)
            slot = nullptr;
    // Keep the lines: an open window may start a training in one that it holds, and UpdateTime only ends trainings of listed lines.
    const Lines lines = LinesOf(p_unit);
    for (const Line& line : lines)
    {
        // The slots are empty by now, so this only clears the end time. Categories that the data
        // doesn't mention stay at level 0.
        line->SetCompletedAt(-1);
        line->UpdateLevel(0);
    }

    if (!p_evolutions.IsList())
    {
        // Without a list the unit has its starter levels. Counting them gives the level if they
        // are the lowest ones: starters at 1 and 2 give level 2. An empty list is still a list and
        // leaves level 0.
        for (const Line& line : lines)
            line->UpdateLevel(
                static_cast<int>(std::ranges::count_if(line->Evolutions(), [](const auto& p_record) { return p_record->m_isStarter; })));
        return;
    }
    const int now = Quorvel::Utils::Timestamp(true);
    const auto lineOf = [&](const std::string& p_category) -> const Line&
    { return *std::ranges::find(lines, p_category, &UnitEvolution::Category); };
    Dictionary levels; // by category; the last element of a category counts
    for (const Value& element : p_evolutions.Items())
    {
        const std::string name = element["name_key"].ToText();
        const auto record = std::ranges::find_if(p_unit->m_evolutions, [&](const auto& p_each) { return p_each->m_name == name; });
        const auto completedAt = Reading::TryInteger(element, "completed_at");
        // Elements with a name the unit doesn't know, or without a readable end time, are skipped.
        if (record == p_unit->m_evolutions.end() || !completedAt)
            continue;
        const std::string& category = (*record)->m_category;
        // An end time still to come, or equal to now, means that this level is in training and the
        // one below it is reached. A level 3 record that ends later gives level 2 and a running
        // training.
        const bool reached = *completedAt < now;
        const int level = (*record)->m_upgrade.m_level;
        levels.Set(category, reached ? level : std::max(0, level - 1));
        if (!reached)
            lineOf(category)->SetCompletedAt(*completedAt);
    }
    // Levels are set after the whole list is read. An element in training may be followed by one
    // that completes the top level of the same category; the line then has an end time but no next
    // level, which the loop below clears.
    for (const auto& [category, level] : levels)
        lineOf(category)->UpdateLevel(level.AsInt());
    // A training needs a next level.
    for (const Line& line : lines)
        if (line->Upgrading() && !line->NextEvolution())
            line->SetCompletedAt(-1);
}

void UnitEvolutionsContainer::Clear()
{
    _evolutionsPerUnitNameKey.clear();
}

void UnitEvolutionsContainer::UpdateTime()
{
    // Handlers of the end of a training may change the lists of lines.
    Lines training;
    for (const UnitLines& unit : _evolutionsPerUnitNameKey)
        for (const Line& line : unit.m_lines)
            if (line->Upgrading())
                training.push_back(line);
    // Each line tests its own state again, so a training that an earlier handler has ended is
    // passed over.
    for (const Line& line : training)
        line->UpdateTime();
}

void UnitEvolutionsContainer::ResetMutagens()
{
    // Clear first, then let each line add the modifiers of its levels again; lines at level 0 add
    // nothing.
    UnitsBundleManager::RemoveLevelModifiers();
    for (const UnitLines& unit : _evolutionsPerUnitNameKey)
        for (const Line& line : unit.m_lines)
            line->UpdateVariableBundle();
}

// --- Levels of a unit ---

int UnitEvolutionsContainer::GetUnitLevel(const std::shared_ptr<UnitData>& p_unit, SortType p_sortType)
{
    // In a challenge each unit counts as level 10, whatever kind is asked for. This also reaches
    // the unit level lock of the lines.
    if (Session::Challenge())
        return 10;
    // A unit's level is the sum over its lines: a stat line at 3 and a leadership line at 2 give
    // 5.
    int level = 0;
    for (const Line& line : LinesOf(p_unit))
        if (IsOfKind(line, p_sortType))
            level += line->Level();
    return level;
}

int UnitEvolutionsContainer::GetUnitMaxLevel(const std::shared_ptr<UnitData>& p_unit, SortType p_sortType)
{
    int level = 0;
    // Records are sorted by level, so the last one holds the line's highest. A line without
    // records has no last one and is left out. The challenge's fixed level doesn't apply here.
    for (const Line& line : LinesOf(p_unit))
        if (IsOfKind(line, p_sortType) && !line->Evolutions().empty())
            level += line->Evolutions().back()->m_upgrade.m_level;
    return level;
}

bool UnitEvolutionsContainer::MaxLevelReached(const std::shared_ptr<UnitData>& p_unit)
{
    // True for a unit without lines, which has nothing to learn.
    return std::ranges::all_of(LinesOf(p_unit), [](const Line& p_line) { return p_line->IsCompleted(); });
}

bool UnitEvolutionsContainer::IsTrainingLeft()
{
    const auto canLearn = [](const auto& p_unit)
    { return p_unit->m_availability == UnitData::Availability::Yes && !MaxLevelReached(p_unit); };
    // Needs two available units with levels left to learn; with one the answer is false.
    return std::ranges::count_if(Session::AllUnits(), canLearn) >= 2;
}

UnitEvolutionsContainer::Lines UnitEvolutionsContainer::GetUpgradableEvolutions(const std::shared_ptr<UnitData>& p_unit)
{
    // Works on a copy, so erasing leaves the shared list as it is. Lines already in training stay
    // in the result.
    Lines lines = GetEvolutions(p_unit);
    std::erase_if(lines, [](const Line& p_line) { return p_line->Locked() || p_line->IsCompleted(); });
    return lines;
}

bool UnitEvolutionsContainer::CanUpgradeUnit(const std::shared_ptr<UnitData>& p_unit)
{
    const BankAccount& bank = Session::UserCurrent()->Bank();
    // A line without records is neither locked nor completed and gets this far, so the next record
    // must be tested before its price is read. Free slots aren't considered.
    return std::ranges::any_of(GetUpgradableEvolutions(p_unit), [&](const Line& p_line)
                               { return p_line->NextEvolution() && bank.Has(p_line->NextEvolution()->m_upgrade.m_price); });
}

UnitEvolutionsContainer::Lines UnitEvolutionsContainer::GetUnitEvolutions(const std::shared_ptr<UnitData>& p_unit, SortType p_type,
                                                                          bool p_includeStarters)
{
    Lines lines = GetEvolutions(p_unit);
    std::erase_if(lines, [&](const Line& p_line) { return !IsOfKind(p_line, p_type) || (p_line->IsStarter() && !p_includeStarters); });
    return lines;
}

std::shared_ptr<UnitEvolution> UnitEvolutionsContainer::GetLeadershipEvolution(const std::shared_ptr<UnitData>& p_hero,
                                                                               const std::shared_ptr<UnitData>& p_troop)
{
    if (!p_hero || !p_troop)
        return nullptr;
    const std::string troop = p_troop->ShortName();
    // The troop is recognised by its short name inside the variable that a modifier changes, not
    // by the line's category.
    const auto leads = [&](const std::string& p_mutagenName)
    {
        const Mutagen mutagen = MutagenDataBase::Mutagen(p_mutagenName);
        return mutagen && mutagen->m_variableName.find(troop) != std::string::npos;
    };
    // UserBought() comes before CurrentEvolution() is read, which is null at level 0. Only the
    // modifiers of the level reached are searched, not those of lower levels.
    for (const Line& line : LinesOf(p_hero))
        if (IsOfKind(line, SortType::Leadership) && line->UserBought() && std::ranges::any_of(line->CurrentEvolution()->m_mutagens, leads))
            return line;
    return nullptr;
}

// --- Training slots ---

int UnitEvolutionsContainer::GetMaxConcurrentEvolution()
{
    return std::ranges::count(Session::UserCurrent()->m_features, User::FeatureSecondTrainingUnit) ? MAX_SIMULTANOUS_EVOLUTION : 1;
}

void UnitEvolutionsContainer::AddUnitEvolution(const Line& p_unitEvolution)
{
    // A line that already has a slot keeps it, so a new end time doesn't take a second one.
    if (IsUnitEvolutionStarted(p_unitEvolution))
        return;
    const auto usable = m_upgradingEvolution.begin() + GetMaxConcurrentEvolution();
    // Only the slots that the player may use are searched. If none is free, the line gets no slot,
    // though its end time is already set.
    const auto slot = std::find(m_upgradingEvolution.begin(), usable, nullptr);
    if (slot != usable)
        *slot = p_unitEvolution;
}

void UnitEvolutionsContainer::RemoveUnitEvolution(const Line& p_unitEvolution)
{
    // Searches all slots, not just the usable ones, and does nothing for a line without a slot.
    const auto slot = std::ranges::find(m_upgradingEvolution, p_unitEvolution);
    if (slot != m_upgradingEvolution.end())
        slot->reset();
}

bool UnitEvolutionsContainer::IsUnitEvolutionStarted(const Line& p_evoTofind)
{
    // Tells whether the line holds a slot, which is not the same as Upgrading(), a test of the end
    // time.
    return std::ranges::count(m_upgradingEvolution, p_evoTofind) > 0;
}

int UnitEvolutionsContainer::CurrentUpgradingCount()
{
    const int usable = GetMaxConcurrentEvolution();
    // Counts by what is not free: two usable slots with one empty give 2 - 1 = 1.
    return usable - static_cast<int>(std::count(m_upgradingEvolution.begin(), m_upgradingEvolution.begin() + usable, nullptr));
}

int UnitEvolutionsContainer::GetRingForUnit(const std::shared_ptr<UnitData>& p_unitData)
{
    for (int ring = 0; ring < MAX_SIMULTANOUS_EVOLUTION; ++ring)
        if (const Line& line = m_upgradingEvolution[static_cast<std::size_t>(ring)]; line && line->UnitData() == p_unitData)
            return ring;
    // A unit with several lines in training gets the lowest of their slots; -1 means that it has
    // none.
    return -1;
}

UnitEvolutionsContainer::Lines UnitEvolutionsContainer::GetUpgradingEvolution(bool p_canBeHero, bool p_canBeTroop,
                                                                              const std::shared_ptr<UnitData>& p_unitToFind, int p_ringID)
{
    Lines lines;
    for (int ring = 0; ring < MAX_SIMULTANOUS_EVOLUTION; ++ring)
    {
        const Line& line = m_upgradingEvolution[static_cast<std::size_t>(ring)];
        // A negative ring or a null unit switches that filter off. With both kinds refused the
        // result is empty.
        if (line && (p_ringID < 0 || p_ringID == ring) && (!p_unitToFind || line->UnitData() == p_unitToFind) &&
            (line->UnitData()->m_isHero ? p_canBeHero : p_canBeTroop))
            lines.push_back(line);
    }
    return lines;
}

std::shared_ptr<UnitEvolution> UnitEvolutionsContainer::GetCheapestEvolutionTraining(const std::shared_ptr<UnitData>& p_unitData)
{
    Line cheapest;
    int lowest = std::numeric_limits<int>::max();
    for (const Line& line : m_upgradingEvolution)
    {
        if (!line)
            continue;
        // A line of the given unit wins at once, whatever it costs. Otherwise slots at 30 and 12
        // give the one at 12, and equal prices keep the earlier slot.
        if (line->UnitData() == p_unitData)
            return line;
        const int price = EconomyContent::GetPremiumPriceToFinish(*line);
        // The first line is taken at any price, even one equal to the starting maximum, so null
        // means that no slot is in use.
        if (!cheapest || price < lowest)
        {
            cheapest = line;
            lowest = price;
        }
    }
    return cheapest;
}
