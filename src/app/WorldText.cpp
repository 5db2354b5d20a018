/*
 * Builds a plain-text report on the current player's game: player and bank, camp, armies and
 * defence plans, map, then league and guild. DescribeWorld makes one Report and passes it through
 * the Describe functions, so their call order is the order of the text. They hand lists to
 * Report::List together with a function that turns one element into a line, and those functions
 * share the helpers for times, prices and buildings. Game prints the result after its frame loop
 * has ended.
 */
#include "app/WorldText.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "plan/Zerkavon.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/Guild.h"
#include "social/League.h"
#include "world/CampaignStage.h"
#include "world/DailyMission.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"

#include <fmt/format.h>
#include <iterator>

namespace
{
// Cuts off fractions and shows negative times as 0 s. 59.9 gives "59 s" and 125 gives "2 min 05
// s". From an hour on, the seconds are dropped: 3725 gives "1 h 02 min", as it holds 62 whole
// minutes and 62 % 60 is 2.
std::string TimeText(double p_seconds)
{
    const int seconds = std::max(0, static_cast<int>(p_seconds));
    if (seconds < 60)
        return fmt::format("{} s", seconds);
    if (seconds < Quorvel::Utils::HOUR)
        return fmt::format("{} min {:02} s", seconds / 60, seconds % 60);
    return fmt::format("{} h {:02} min", seconds / Quorvel::Utils::HOUR, seconds / 60 % 60);
}

std::string Name(CurrencyType p_currency)
{
    // The second argument is the fallback, so a value without a described name gives empty text.
    return boost::describe::enum_to_string(p_currency, "");
}

/// "200 Freemium1, 5 Premium"
std::string PriceText(const Price& p_price)
{
    std::string text;
    // The separator depends on the text so far, which keeps it away from the first amount.
    for (const Money& money : p_price.m_values)
        text += fmt::format("{}{} {}", text.empty() ? "" : ", ", money.m_value, Name(money.m_currency));
    return text.empty() ? "nothing" : text;
}

class Report
{
public:
    std::string m_text;

    // fmt checks p_format against the types of the arguments when the program is compiled, so text
    // that is built at run time has to come in as an argument.
    template <class... Args>
    void Line(fmt::format_string<Args...> p_format, Args&&... p_args)
    {
        fmt::format_to(std::back_inserter(m_text), p_format, std::forward<Args>(p_args)...);
        m_text += '\n';
    }
    /// Adds the title, then an indented line for each element, or "none".
    template <class Elements, class Describe>
    void List(std::string_view p_title, const Elements& p_elements, Describe p_describe)
    {
        // The title goes through "{}" because callers build some titles at run time, and braces in
        // a name must not be read as format fields.
        Line("{}", p_title);
        for (const auto& element : p_elements)
            Line("  {}", p_describe(element));
        if (std::empty(p_elements))
            Line("  none");
    }
};

std::string BuildingText(const Building& p_building)
{
    // A building without a current evolution is shown as level 0.
    const auto& level = p_building.EvolutionCurrent();
    std::string text = fmt::format("{}: level {}", p_building.GetName(), level ? level->m_upgrade.m_level : 0);
    if (p_building.InConstruction())
        text += fmt::format(", the next in {}", TimeText(p_building.BuldingTimeLeft()));
    return text;
}

std::string CampText(const std::shared_ptr<Camp>& p_camp)
{
    const auto level = p_camp->EvolutionCurrent();
    const auto stock = p_camp->Stock();
    std::string text = BuildingText(*p_camp);
    // The stock knows the number and the level knows the limit, so this part is left out if either
    // is missing. The production time below needs only the stock.
    if (level && stock)
        text += fmt::format(", {} of {} troops", stock->Number(), level->m_maxPopulation);
    if (stock && stock->UnitInProduction())
        text += fmt::format(", one more in {}", TimeText(stock->TrainingTimeLeft()));
    return text;
}

std::string MineText(const std::shared_ptr<Mine>& p_mine)
{
    // Has to come before ResourceQuantity is read below, so that the amount isn't one from an
    // earlier update. Describing a mine therefore also updates it.
    p_mine->UpdateProduction();
    const auto level = p_mine->EvolutionCurrent();
    return fmt::format("{}, holds {} of {}", BuildingText(*p_mine), p_mine->ResourceQuantity(), level ? level->m_storageLocal : 0);
}

/// "1 Dwarf: level 3 (leadership_peasant 2, strength 1, the next in 35 s)"
std::string UnitText(const std::shared_ptr<UnitStock>& p_stock)
{
    const auto& unit = p_stock->UnitData();
    std::string lines;
    for (const auto& line : UnitEvolutionsContainer::GetEvolutions(unit))
    {
        // Keeps the lines that are bought or being upgraded. One that isn't bought yet is thus
        // still listed while its upgrade runs.
        if (!line->UserBought() && !line->Upgrading())
            continue;
        lines += fmt::format("{}{} {}", lines.empty() ? "" : ", ", line->Category(), line->Level());
        if (line->Upgrading())
            lines += fmt::format(", the next in {}", TimeText(line->UpgradeTimeLeft()));
    }
    return fmt::format("{} {}: level {} ({})", p_stock->Number(), unit->LocalizedName(), UnitEvolutionsContainer::GetUnitLevel(unit),
                       lines);
}

std::string SquadText(const std::shared_ptr<Squad>& p_squad)
{
    // A squad without a troop type reads "0 troops", and one without a hero starts with "nobody".
    const auto& troop = p_squad->UnitType();
    std::string text = fmt::format("{} with {} {}", p_squad->m_hero ? p_squad->m_hero->LocalizedName() : "nobody",
                                   troop ? p_squad->NumberOfUnit(troop->m_nameKey) : 0, troop ? troop->LocalizedName() : "troops");
    if (p_squad->m_order)
        text += ", order " + p_squad->m_order->JSON();
    return text;
}

std::string BattleText(const IBattle& p_battle)
{
    return fmt::format("{}, costs {}", p_battle.GetName(), PriceText(p_battle.GetBattleTax()));
}

std::string OutpostText(const std::shared_ptr<Outpost>& p_outpost)
{
    std::string text = fmt::format("{}: {}", Quorvel::LanguageManager::GetStringForKey(p_outpost->GetMapName()), p_outpost->OwnerName());
    // A shield of 0 or less adds nothing to the line.
    if (p_outpost->Shield() > 0)
        text += fmt::format(", protected for {}", TimeText(p_outpost->Shield()));
    return text;
}

void DescribePlayer(Report& p_report, User& p_user)
{
    p_report.Line("{}: {} trophies, {} squad slots, training grounds {}", p_user.NickName(), p_user.Trophies(), p_user.NbTurtleUnlocked(),
                  p_user.MasterLockLevel());
    // The bank section shows just these currencies, in this order. Another one has to be added
    // here to appear.
    constexpr CurrencyType kCurrencies[] = {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3,
                                            CurrencyType::Premium};
    p_report.List("Bank", kCurrencies,
                  [&](CurrencyType p_each)
                  { return fmt::format("{} of {} {}", p_user.Bank().Get(p_each), BankAccount::GetMax(p_each), Name(p_each)); });
}

void DescribeCamp(Report& p_report, const User& p_user)
{
    p_report.List("Camps", p_user.m_camps, CampText);
    p_report.List("Mines", p_user.m_mines, MineText);
    p_report.List("Storages", p_user.m_storages, [](const auto& p_storage) { return BuildingText(*p_storage); });
    p_report.List("Units", p_user.UnitRoster()->Stocks(), UnitText);
}

void DescribeArmies(Report& p_report, const User& p_user)
{
    p_report.List("Squads", p_user.ActiveArmy()->m_squads, SquadText);
    p_report.Line("{}", p_user.m_plans.empty() ? "Defence plans\n  none" : "Defence plans");
    // Plans are grouped in sets that share a map name, and each plan gets a list of its own.
    // m_index counts from 0, so index 0 is shown as number 1.
    for (const auto& set : p_user.m_plans)
        for (const auto& plan : set->m_plans)
            p_report.List(fmt::format("  {}, number {}", set->m_mapName, plan->m_index + 1), plan->m_squads, SquadText);
}

void DescribeMap(Report& p_report)
{
    const auto& campaign = Session::CampaignCurrent();
    p_report.Line("Campaign\n  {}", campaign ? BattleText(*campaign) : "none");
    // Generic, since the two lists of raids hold different stage types. Both go to BattleText as
    // an IBattle.
    const auto describe = [](const auto& p_battle) { return BattleText(*p_battle); };
    p_report.List("Raids on scripted opponents", StagesContainer::PVEStages(), describe);
    p_report.List("Raids on players", StagesContainer::PVPStages(), describe);
    p_report.List("Outposts", StagesContainer::Outposts(), OutpostText);
    // A missing mission leaves no line at all, whereas a missing campaign is reported as "none".
    if (const auto& mission = Session::MissionCurrent())
        p_report.Line("Daily mission\n  {} of {} points", mission->m_missionPoints, mission->m_missionPointsGoal);
}

void DescribeOthers(Report& p_report, const User& p_user)
{
    // Without a league the whole section is left out. A league that has no data yet is still
    // listed, under the name "unknown".
    if (const auto& league = Session::LeagueCurrent())
    {
        const std::string name = league->Data() ? league->Data()->NameLocalized() : "unknown";
        // Falls below 0 once the league's end has passed, which TimeText then shows as 0 s.
        const double left = league->LeagueEnd() - Quorvel::Utils::TimestampDouble(true);
        p_report.List(fmt::format("League {}, ends in {}", name, TimeText(left)), league->Entries(),
                      [](const auto& p_entry) { return fmt::format("{}. {}: {}", p_entry->Rank(), p_entry->m_name, p_entry->Score()); });
    }
    if (const auto& guild = p_user.Guild())
        p_report.List(fmt::format("Guild {}", guild->Name()), guild->Members(),
                      [](const auto& p_member) { return fmt::format("{}: {} trophies", p_member->Nick(), p_member->Trophies()); });
    else
        p_report.Line("Guild\n  none");
}
} // namespace

std::string DescribeWorld()
{
    Report report;
    // Needs a current user, because the pointer is dereferenced right here. It isn't const, as
    // DescribePlayer takes a User that it may change.
    User& user = *Session::UserCurrent();
    DescribePlayer(report, user);
    DescribeCamp(report, user);
    DescribeArmies(report, user);
    DescribeMap(report);
    DescribeOthers(report, user);
    return report.m_text;
}
