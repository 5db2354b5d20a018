/*
 * Keeps track of who holds each outpost and changes that through attacks, harvests and moves
 * between leagues. Records are shared by a league, except for the home outpost, whose record is in
 * the player's account. FindOutpost makes missing records and corrects their times, while
 * OwnOutposts goes through the existing ones. An attack passes from RefuseConquest to
 * BeginConquest, which notes the attacker, and then to EndConquest, which acts only if the note
 * still names the player. Found records are the stored ones, so setting a member is enough and
 * nothing is written back.
 */
#include "server/rules/Outposts.h"

#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
/// A dictionary inside another one, made when it is missing.
Value Part(Value p_whole, const std::string& p_name)
{
    if (!p_whole[p_name].IsDictionary())
        p_whole.Set(p_name, Value::NewDictionary());
    // Shares its content with the stored dictionary, so callers can set members in it directly.
    return p_whole[p_name];
}

const Value& LeagueSettings(const Call& p_call)
{
    return p_call.m_content.m_world["league"];
}

bool IsHome(const Call& p_call, const std::string& p_name)
{
    return HomeOutpost(p_call) == p_name;
}

Value Taken(const Call& p_call, const Value& p_owner)
{
    // The harvest time starts anew, too, so the new owner gets nothing for the time before.
    return Value::Of({{"owner", p_owner}, {"captured_at", p_call.m_now}, {"last_harvest_at", p_call.m_now}});
}

/// The outpost, after BringBack has corrected its times.
Value WithOurTimes(const Call& p_call, const Value& p_outpost)
{
    // Each limit here is the latest time that the rules could set at this moment: now for past
    // events, now plus the full duration for protection and attacks.
    for (const char* const past : {"captured_at", "last_harvest_at"})
        BringBack(p_outpost, past, p_call.m_now);
    BringBack(p_outpost, "protected_until", p_call.m_now + LeagueSettings(p_call)["protection"].AsInt());
    BringBack(p_outpost, "attacked_until", p_call.m_now + LeagueSettings(p_call)["longest_battle"].AsInt());
    return p_outpost;
}

/// When the player may attack the outpost again after a defeat.
Value RepelledUntil(const Call& p_call, const std::string& p_name)
{
    const Value player = p_call.Player();
    BringBack(player[kRepelledUntil], p_name, p_call.m_now + LeagueSettings(p_call)["retry_after"].AsInt());
    return player[kRepelledUntil][p_name];
}

/// The outpost's first record: held by the player when an older account lists it as conquered, else by a neighbour or nobody.
Value FirstState(const Call& p_call, const std::string& p_name)
{
    const Value account = p_call.Player();
    // Comes before the neighbours, so a player's older conquest wins over a neighbour at the same
    // outpost.
    if (account[kOwnOutposts].Has(p_name))
        return Taken(p_call, account["id"]);
    for (const Value& neighbour : p_call.m_content.m_neighbours.m_people.Items())
        if (neighbour["league"] == account["league"] && neighbour["outpost"].AsText() == p_name)
            return Taken(p_call, neighbour["id"]);
    // An empty dictionary rather than None: it is stored as the record of an outpost without an
    // owner, and FindOutpost doesn't ask again.
    return Value::NewDictionary();
}

/// The game's data for the outpost's mine in the player's league. Sets `p_currency` to what it produces.
const Value& MineOf(const Call& p_call, const std::string& p_name, std::string& p_currency)
{
    const GameData& game = p_call.m_content.m_game;
    // An outpost has separate mine data for each league, so currency and level depend on the
    // league of the calling player.
    const Value mine = FindRecord(game.m_outposts[p_name]["m_mineData"], "m_leagueNameKey", p_call.Player()["league"]);
    p_currency = mine["m_currencyType"].AsText();
    return GameData::Level(game.m_mines[p_currency], mine["m_mineLevel"].AsInt());
}

/// The records of the player's outposts with their names, without the one beside the camp.
std::vector<std::pair<std::string, Value>> OwnOutposts(const Call& p_call)
{
    std::vector<std::pair<std::string, Value>> own;
    const Value account = p_call.Player();
    // The home outpost isn't in this table, so the loop leaves it out without a check. The same
    // goes for outposts whose records FindOutpost hasn't made yet.
    for (const auto& [name, outpost] : p_call.m_accounts.Table(kOutposts)[account["league"].AsText()].Members())
        if (outpost["owner"] == account["id"])
            own.emplace_back(name, WithOurTimes(p_call, outpost));
    return own;
}

/// Lets the attack army stay at a conquered outpost if no squad of the player has a plan for it. The game chooses the squads' places. It
/// would choose the squads, too, but the device may end it before it shows the plan.
void LeaveDefenders(const Value& p_player, const std::string& p_name)
{
    constexpr std::size_t kMostDefenders = 5; // one of the map's places stays free for a squad of the player's own
    const Value& plans = p_player["battle_plans"];
    // DrawPlanOf passes over plans without squads. An empty plan for this map therefore gets past
    // this check and is filled below, instead of getting a second one beside it.
    if (!DrawPlanOf(p_player, p_name).IsNone())
        return;
    if (FindRecord(plans, "outpost_name_key", p_name).IsNone())
        plans.AsList()->push_back(
            Value::Of({{"outpost_name_key", p_name}, {"id", RandomText(12)}, {"index", 0}, {"modifiers", Value::NewDictionary()}}));
    // Without the copy, the resize would cut squads from the army itself. Of six squads, the first
    // five stay.
    Value squads = p_player["army"]["squads"].Copy();
    if (squads.Size() > kMostDefenders)
        squads.AsList()->resize(kMostDefenders);
    Value(FindRecord(plans, "outpost_name_key", p_name)).Set("squads", squads);
}

bool IsAhead(const Call& p_call, const Value& p_time)
{
    // Records without an attack or protection have no such time; callers rely on None not being
    // ahead.
    return p_time.AsLong() > p_call.m_now;
}

Value HarvestOutpost(Call& p_call)
{
    const std::string& name = p_call.Text("outpost_name_key");
    // Works for the home outpost as well, which HarvestOutposts leaves out. An unknown name is
    // refused here, before MineOf looks it up.
    const Value outpost = FindOutpost(p_call, name);
    if (outpost["owner"] != p_call.Player()["id"])
        throw Refusal(FailureCode::Outdated, "the outpost belongs to somebody else by now");
    std::string currency;
    const Value& level = MineOf(p_call, name, currency);
    Harvest(p_call, outpost, level, currency);
    return Value::NewDictionary();
}
} // namespace

const std::string& Server::HomeOutpost(const Call& p_call)
{
    return LeagueSettings(p_call)["home_outpost"].AsText();
}

Value Server::FindOutpost(const Call& p_call, const std::string& p_name)
{
    // Has to come first, because the code below would store a record for whatever name the client
    // sends.
    if (!p_call.m_content.m_game.m_outposts.Has(p_name))
        throw Refusal(FailureCode::NotFound, "there is no outpost \"" + p_name + "\"");
    const Value account = p_call.Player();
    if (IsHome(p_call, p_name))
    {
        Value home = Part(Part(account, kOwnOutposts), p_name);
        // True only at the first look. The members are set one by one so that the dictionary in
        // the account itself changes.
        if (home["owner"].IsNone())
            for (const auto& [key, value] : Taken(p_call, account["id"]).Members())
                home.Set(key, value);
        return WithOurTimes(p_call, home);
    }
    Value league = Part(p_call.m_accounts.Table(kOutposts), account["league"].AsText());
    // Whoever looks first in a league settles the first state; later calls find the record.
    if (!league.Has(p_name))
        league.Set(p_name, FirstState(p_call, p_name));
    return WithOurTimes(p_call, league[p_name]);
}

Value Server::HolderOf(const Call& p_call, const Value& p_outpost)
{
    // A player who has changed league no longer holds the outposts of the old one.
    const Value holder = FindPerson(p_call, p_outpost["owner"]);
    // An outpost without an owner gives None as well, since nobody found means no league to match.
    return holder["league"] == p_call.Player()["league"] ? holder : Value();
}

Value Server::ShowOutposts(const Call& p_call)
{
    const Value player = p_call.Player();
    Value outposts = Value::NewList();
    for (const auto& [name, data] : p_call.m_content.m_game.m_outposts.Members())
    {
        // Showing the outposts also makes their missing records, including those of an older
        // account's conquests.
        const Value outpost = FindOutpost(p_call, name);
        const Value holder = HolderOf(p_call, outpost);
        // An attack counts only until its time is over, even if "attacked_by" is still there. The
        // player's own attack isn't shown as somebody else's.
        const bool isFoughtFor = IsAhead(p_call, outpost["attacked_until"]) && outpost["attacked_by"] != player["id"];
        outposts.Add(Value::Of({{"name_key", name},
                                {"controlled_by_me", holder["id"] == player["id"]},
                                {"user_nick", holder["user"]["nick"]},
                                {"attacked_by", isFoughtFor ? FindPerson(p_call, outpost["attacked_by"])["user"]["nick"] : Value()},
                                {"protected_until", outpost["protected_until"]},
                                {"cannot_attack_until", RepelledUntil(p_call, name)},
                                {"captured_at", outpost["captured_at"]},
                                {"last_harvest_at", outpost["last_harvest_at"]},
                                {"permanent", IsHome(p_call, name)}}));
    }
    return outposts;
}

void Server::RefuseConquest(const Call& p_call, const std::string& p_name)
{
    const Value outpost = FindOutpost(p_call, p_name), player = p_call.Player();
    const bool isFoughtFor = IsAhead(p_call, outpost["attacked_until"]) && outpost["attacked_by"] != player["id"];
    // The home outpost needs no case of its own, because FindOutpost makes the player its owner.
    // An unfinished attack of the player's own doesn't prevent a new one.
    if (isFoughtFor || outpost["owner"] == player["id"] || IsAhead(p_call, outpost["protected_until"]) ||
        IsAhead(p_call, RepelledUntil(p_call, p_name)))
        throw Refusal(FailureCode::Outdated, "nobody can attack this outpost now");
}

void Server::BeginConquest(const Call& p_call, const std::string& p_name)
{
    Value outpost = FindOutpost(p_call, p_name);
    // Checks nothing itself, so RefuseConquest has to come before. It replaces an earlier attacker
    // whose time is over, and that player's EndConquest then does nothing.
    outpost.Set("attacked_by", p_call.Player()["id"]);
    outpost.Set("attacked_until", p_call.m_now + LeagueSettings(p_call)["longest_battle"].AsInt());
}

Value Server::EndConquest(const Call& p_call, const std::string& p_name, bool p_isWon)
{
    Value outpost = FindOutpost(p_call, p_name), player = p_call.Player();
    // The time isn't checked: a battle that ends late still counts if nobody else has attacked
    // since.
    if (outpost["attacked_by"] != player["id"])
        return {}; // meanwhile somebody else has attacked, or the player has changed league
    // Removed after victory and defeat alike, so a second report of the same battle stops at the
    // check above and changes nothing.
    outpost.AsDictionary()->Remove("attacked_by");
    outpost.AsDictionary()->Remove("attacked_until");
    if (!p_isWon)
    {
        Part(player, kRepelledUntil).Set(p_name, p_call.m_now + LeagueSettings(p_call)["retry_after"].AsInt());
        return {};
    }
    std::string currency;
    const Value& level = MineOf(p_call, p_name, currency);
    int harvested = 0;
    // Only accounts get the harvest. A neighbour, nobody, or an owner who has left the league
    // isn't found, and the amount stays 0.
    if (const Value loser = p_call.m_accounts.Find(HolderOf(p_call, outpost)["id"].AsText()); !loser.IsNone())
    {
        // The storage limit has to be the loser's, not the attacker's, hence the call in the
        // loser's name. With a limit of 1000, a balance of 900 and 250 produced, 100 are paid. A
        // balance above the limit gives 0.
        const int room = MostOf(p_call.InTheNameOf(loser), currency) - SettledBalance(loser, currency);
        harvested = std::clamp(room, 0, Produced(p_call, outpost, level));
        Owe(loser, currency, harvested);
    }
    // Has to follow the payment, because this replaces the owner and the harvest time from which
    // it was worked out.
    for (const auto& [key, value] : Taken(p_call, player["id"]).Members())
        outpost.Set(key, value);
    outpost.Set("protected_until", p_call.m_now + LeagueSettings(p_call)["protection"].AsInt());

    LeaveDefenders(player, p_name);
    // Holds the currency even when the amount is 0, so callers can tell a conquest from None.
    return Value::Of({{currency, harvested}});
}

Value Server::HarvestOutposts(const Call& p_call)
{
    // "money" follows the harvests below, while the copy keeps the old balances; without it, each
    // difference would be 0.
    const Value money = p_call.Player()["money"], before = money.Copy();
    for (const auto& [name, outpost] : OwnOutposts(p_call))
    {
        std::string currency;
        const Value& level = MineOf(p_call, name, currency);
        Harvest(p_call, outpost, level, currency);
    }
    Value harvested = Value::NewDictionary();
    for (const auto& [currency, balance] : money.Members())
        if (const int more = balance.AsInt() - before[currency].AsInt(); more > 0)
            harvested.Set(currency, more);
    return harvested;
}

void Server::LeaveOutposts(const Call& p_call)
{
    // OwnOutposts looks in the player's current league, so this has to run before the league
    // changes.
    for (auto& [name, outpost] : OwnOutposts(p_call))
        for (const char* his : {"owner", "protected_until"})
            outpost.Set(his, Value());
    const auto listed = p_call.Player()[kOwnOutposts].AsDictionary();
    // Goes through a copy, because removing entries would break a loop over the list itself. Names
    // that stayed would let FirstState hand the player outposts in the new league that have no
    // record yet.
    for (const auto& [name, outpost] : Dictionary(*listed))
        if (!IsHome(p_call, name))
            listed->Remove(name);
}

void Server::AddOutpostRules(Rules& p_rules)
{
    p_rules["mines_league_harvest"] = HarvestOutpost;
}
