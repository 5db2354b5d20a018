// Guilds: founding, searching, joining, and what each rank may do. The client offers only what it believes to be allowed; the server checks
// it.
#include "engine/object/PlainText.h"
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/Guilds.h"
#include "server/rules/League.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"
#include "social/GuildRank.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/locale/encoding_utf.hpp>
#include <locale>

using namespace Server;

namespace
{
// Lengths are counted in letters after PlainText has run, so names of 2 and of 24 letters still
// pass.
constexpr int kShortestName = 2, kLongestName = 24, kLongestMessage = 120;
constexpr std::size_t kMostListed = 50;

const Value& GuildPrices(const Call& p_call)
{
    return p_call.m_content.m_revisions["content_revision_team"]["data"];
}

const Value& GuildTimes(const Call& p_call)
{
    return p_call.m_content.m_world["guilds"];
}

// --- Permissions ---

// The game hears up to a minute late that others have changed the player's guild or rank. What it requests until then is refused as
// Outdated, because BadRequest would start the session over.

/// Whether the player was dismissed and the client doesn't know yet. True only once.
bool TellDismissal(const Call& p_call)
{
    Value player = p_call.Player();
    const bool isDismissed = player[kIsDismissed].AsBool();
    // Copies of a Value share its dictionary, so this clears the flag in the account itself. The
    // next call returns false until Kick sets the flag again.
    player.Set(kIsDismissed, false);
    return isDismissed;
}

// Returns the stored record, so changes to it are changes to the store. A dismissed player's first
// refused request gets GuildDismissed and uses up the flag; the next one gets Outdated.
Value OwnGuild(const Call& p_call)
{
    Value guild = GuildOf(p_call, p_call.Player()["id"]);
    if (guild.IsNone())
        throw Refusal(TellDismissal(p_call) ? FailureCode::GuildDismissed : FailureCode::Outdated, "the player is in no guild");
    return guild;
}

// Guild records hold ranks as text. The matching enum value carries the permission bits for MayDo
// and also serves for comparing two ranks in GuildOfManaged.
GuildPermissionRank RankOf(const Value& p_guild, const Value& p_person)
{
    return Quorvel::Utils::GetEnumValueFromDescription<GuildPermissionRank>(RankIn(p_guild, p_person));
}

// The number of a rank is the set of its permission bits, so one bitwise AND answers the question.
bool MayDo(GuildPermissionRank p_rank, GuildPermissions p_what)
{
    return (static_cast<int>(p_rank) & static_cast<int>(p_what)) != 0;
}

Value ManagedGuild(const Call& p_call, GuildPermissions p_what)
{
    Value guild = OwnGuild(p_call);
    if (!MayDo(RankOf(guild, p_call.Player()["id"]), p_what))
        throw Refusal(FailureCode::Outdated, "the player's rank does not allow this");
    return guild;
}

// Guards the two ways into a guild, CreateGuild and Join. Besides members, it refuses players who
// lack the "team" feature.
void RefuseMembers(const Call& p_call)
{
    if (!GuildOf(p_call, p_call.Player()["id"]).IsNone())
        throw Refusal(FailureCode::Outdated, "the player is in a guild already");
    const auto& unlocked = p_call.Player()["user"]["unlocked"]["features"].Items();
    if (std::ranges::find(unlocked, Value("team")) == unlocked.end())
        throw Refusal(FailureCode::NotPossible, "the player's league has not unlocked guilds yet");
}

// --- The settings of a guild ---

/// A name for comparisons, without capitals, in any script.
std::wstring Folded(const std::string& p_name)
{
    // Named explicitly, so that the result doesn't depend on the global locale. The constructor
    // throws std::runtime_error if the system doesn't know the name.
    static const std::locale everywhere("C.UTF-8");
    // Converts to capitals first, because some letters have two small forms.
    return boost::algorithm::to_lower_copy(boost::algorithm::to_upper_copy(boost::locale::conv::utf_to_utf<wchar_t>(p_name), everywhere),
                                           everywhere);
}

/// The new guild's name. Refuses one that is too long, too short or taken.
std::string NewName(const Call& p_call)
{
    std::string name = PlainText(p_call.Text("name"));
    if (CountLetters(name) > kLongestName)
        throw Refusal(FailureCode::BadRequest, "the name is too long");
    // Folds the new name once and each stored name as it is compared, so "Wolves" and "WOLVES" are
    // the same. UpToDate has put the neighbours' guilds into the table before, so their names are
    // taken as well.
    const auto isSame = [folded = Folded(name)](const auto& p_guild) { return Folded(p_guild.second["name"].AsText()) == folded; };
    // Too short a name gets the same code as a taken one. Only excessive length counts as a
    // BadRequest.
    if (CountLetters(name) < kShortestName || std::ranges::any_of(p_call.m_accounts.Table(kGuilds).Members(), isSame))
        throw Refusal(FailureCode::GuildNameTaken, "the name is taken");
    return name;
}

std::string GuildMessage(const Call& p_call)
{
    std::string message = PlainText(p_call.m_body["message"].AsText());
    if (CountLetters(message) > kLongestMessage)
        throw Refusal(FailureCode::BadRequest, "the message is too long");
    return message;
}

int Picture(const Call& p_call, const char* p_which, const char* p_most)
{
    // The fallback of -1 fails the test below. The content gives a count, not the last index: with
    // 8 banners, 0 to 7 are valid.
    const int picture = p_call.m_body[p_which].AsInt(-1);
    if (picture < 0 || picture >= GuildPrices(p_call)[p_most].AsInt())
        throw Refusal(FailureCode::BadRequest, "there is no such picture");
    return picture;
}

Value Condition(const Call& p_call)
{
    Value league = p_call.m_body["filter_league_name_key"];
    // TierIndex returns the number of tiers when it doesn't find the league.
    if (TierIndex(p_call, league) >= Tiers(p_call).size())
        throw Refusal(FailureCode::BadRequest, "there is no such league");
    return league;
}

/// The settings that the request contains, checked.
Value GuildSettings(const Call& p_call)
{
    // Contains only the keys that the request has, so an edit leaves the other settings alone.
    // Refusals are thrown before the caller has paid or changed anything.
    Value settings = Value::NewDictionary();
    if (p_call.m_body.Has("message"))
        settings.Set("message", GuildMessage(p_call));
    if (p_call.m_body.Has("banner"))
        settings.Set("banner", Picture(p_call, "banner", "max_banner"));
    if (p_call.m_body.Has("symbol"))
        settings.Set("symbol", Picture(p_call, "symbol", "max_symbol"));
    if (p_call.m_body.Has("filter_league_name_key"))
        settings.Set("filter_league_name_key", Condition(p_call));
    return settings;
}

void ApplySettings(const Value& p_settings, Value p_guild)
{
    for (const auto& [key, value] : p_settings.Members())
        p_guild.Set(key, value);
}

Value CreateGuild(Call& p_call)
{
    RefuseMembers(p_call);
    // The id also names the guild's chat channel in ShowGuilds. Banner and symbol 0 stand until
    // ApplySettings overwrites them. The language is only cut to 24 bytes, not checked.
    Value guild = Value::Of({{"id", "guild:" + RandomText(12)},
                             {"name", NewName(p_call)},
                             {"banner", 0},
                             {"symbol", 0},
                             {"language", p_call.m_body["language"].AsText().substr(0, kLongestName)},
                             {"created_at", p_call.m_now},
                             {"members", Value::NewDictionary()},
                             {"requests", Value::NewDictionary()}});
    ApplySettings(GuildSettings(p_call), guild);
    // Name and settings have been checked by now, so a refusal for them costs nothing and leaves
    // no guild behind.
    Pay(p_call, GuildPrices(p_call)["build_cost"]);
    // ShowGuild below looks the guild up by id, so it must be in the table. The variable still
    // shares the stored record, so the commander added next appears there too.
    p_call.m_accounts.Table(kGuilds).Set(guild["id"].AsText(), guild);
    AddMember(p_call, guild, p_call.Player()["id"], "commander");
    return Value::Of({{"team", ShowGuild(p_call, guild["id"])}});
}

Value EditGuild(Call& p_call)
{
    const Value guild = ManagedGuild(p_call, GuildPermissions::Settings);
    const Value settings = GuildSettings(p_call);
    // Unchanged settings are free: after a lost reply, the client sends the same request again.
    if (std::ranges::any_of(settings.Members(), [&](const auto& p_each) { return guild[p_each.first] != p_each.second; }))
    {
        // One price covers the whole request, however many settings differ.
        Pay(p_call, GuildPrices(p_call)["edit_cost"]);
        ApplySettings(settings, guild);
    }
    return Value::Of({{"team", ShowGuild(p_call, guild["id"])}});
}

/// The player's guild; without one, the result of TellDismissal.
Value GuildStatus(Call& p_call)
{
    const Value guild = ShowGuildOfPlayer(p_call);
    // The order around && matters: TellDismissal resets the flag, so it must run only when there
    // is no guild to show.
    return Value::Of({{"team", guild}, {"dismissed", guild.IsNone() && TellDismissal(p_call)}});
}

// --- Finding a guild ---

/// None for an unknown guild: after a refusal, the client would take the whole batch for failed.
Value GetGuild(Call& p_call)
{
    return Value::Of({{"team", ShowGuild(p_call, p_call.m_body["team_id"])}});
}

/// The best guilds for which `p_isWanted` is true.
template <class TIsWanted>
Value ListGuilds(const Call& p_call, const TIsWanted& p_isWanted)
{
    Value teams = Value::NewList();
    // ShowGuilds sorts by trophies, so the first 50 matches are the best ones. Their "position"
    // still counts all guilds. The filter gets the stored record, because the shown one lacks
    // members and language.
    for (const Value& guild : ShowGuilds(p_call))
        if (teams.Size() < kMostListed && p_isWanted(FindGuild(p_call, guild["id"])))
            teams.Add(guild);
    return Value::Of({{"teams", teams}});
}

Value TopGuilds(Call& p_call)
{
    return ListGuilds(p_call, [](const Value&) { return true; });
}

/// Guilds that require one of the two lowest leagues accept any league, as in the client. Players with world trophies meet any condition.
bool MeetsCondition(const Call& p_call, const Value& p_guild)
{
    const Value& wanted = p_guild["filter_league_name_key"];
    // No condition counts as the lowest league. With a condition of index 3, a player in league 2
    // is refused and one in league 3 passes.
    const std::size_t index = wanted.IsNone() ? 0 : TierIndex(p_call, wanted);
    const bool isChampion = p_call.Player()[kWorldTrophies].AsInt() > 0;
    return index <= 1 || isChampion || TierIndex(p_call, p_call.Player()["league"]) >= index;
}

bool IsFull(const Call& p_call, const Value& p_guild)
{
    // Tests for >= and not ==, because new content can lower the limit below a guild's present
    // size.
    return static_cast<int>(p_guild["members"].Size()) >= MostMembers(p_call);
}

/// Other guilds in the request's language that have room and whose condition the player meets. The neighbours' guilds suit any language.
Value SuggestGuilds(Call& p_call)
{
    const Value& language = p_call.m_body["language"];
    // An empty rank means that the player is no member, which leaves out the player's own guild.
    // Guilds already asked stay in the list.
    return ListGuilds(p_call,
                      [&](const Value& p_guild)
                      {
                          return (p_guild["language"].IsNone() || p_guild["language"] == language) && !IsFull(p_call, p_guild) &&
                                 MeetsCondition(p_call, p_guild) && RankIn(p_guild, p_call.Player()["id"]).empty();
                      });
}

Value SearchGuilds(Call& p_call)
{
    // The text may stand anywhere in a name. An empty one is found in every name and gives the
    // same list as TopGuilds.
    const std::wstring part = Folded(PlainText(p_call.m_body["name"].AsText()));
    return ListGuilds(p_call, [&](const Value& p_guild) { return Folded(p_guild["name"].AsText()).find(part) != std::wstring::npos; });
}

// --- Joining and leaving ---

Value Join(Call& p_call)
{
    // Join only files a request. Membership follows when a member accepts it, or when
    // AnswerRequests finds it old enough in a neighbours' guild. Both later steps test the room
    // again, but not the league.
    RefuseMembers(p_call);
    const Value player = p_call.Player();
    const std::string& id = player["id"].AsText();
    const Value guild = FindGuild(p_call, p_call.m_body["team_id"]);
    if (guild.IsNone())
        throw Refusal(FailureCode::Outdated, "the guild has ended");
    if (guild["requests"].Has(id))
        throw Refusal(FailureCode::GuildAskedBefore, "the player has asked this guild");
    BringBack(player, kLeftGuildAt, p_call.m_now);
    // With a departure at 1000 and a wait of 600, requests are refused up to 1599 and pass from
    // 1600 on.
    if (player[kLeftGuildAt].AsLong() + GuildTimes(p_call)["wait_after_leaving"].AsInt() > p_call.m_now)
        throw Refusal(FailureCode::GuildLeftLately, "the player has left a guild a short while ago");
    if (!MeetsCondition(p_call, guild))
        throw Refusal(FailureCode::GuildConditionNotMet, "the player's league is too low");
    if (IsFull(p_call, guild))
        throw Refusal(FailureCode::GuildFull, "the guild is full");
    const auto& guilds = p_call.m_accounts.Table(kGuilds).Members();
    // Counts the guilds where a request of this player is open. With a limit of 3, a fourth is
    // refused until one of them is gone.
    if (std::ranges::count_if(guilds, [&](const auto& p_guild) { return p_guild.second["requests"].Has(id); }) >=
        GuildTimes(p_call)["most_requests"].AsInt())
        throw Refusal(FailureCode::GuildsAskedTooMany, "the player has asked too many guilds");
    Value(guild["requests"]).Set(id, p_call.m_now);
    return Value::NewDictionary();
}

Value Quit(Call& p_call)
{
    Value player = p_call.Player();
    const Value guild = OwnGuild(p_call);
    // A guild that loses its last player leaves the table here, but the variable keeps the record
    // alive for TellGuild.
    RemoveMember(p_call, guild, player["id"]);
    TellGuild(p_call, guild, ChatMessageType::quit, player["id"], player["id"]);
    // Starts the wait that Join enforces. Kick doesn't set this time, so dismissed players may ask
    // another guild at once.
    player.Set(kLeftGuildAt, p_call.m_now);
    // A flag from an earlier dismissal may still be set; GuildStatus would then report this
    // departure as a dismissal.
    player.Set(kIsDismissed, false);
    return Value::NewDictionary();
}

Value Requesters(Call& p_call)
{
    Value users = Value::NewList();
    // Uses GuildOf instead of OwnGuild, so the dismissal flag stays untouched. A rank without the
    // permission gets an empty list, not a refusal.
    const Value guild = GuildOf(p_call, p_call.Player()["id"]);
    if (MayDo(RankOf(guild, p_call.Player()["id"]), GuildPermissions::ManageApplications))
        for (const auto& [id, since] : guild["requests"].Members())
            if (const Value person = FindPerson(p_call, id); !person.IsNone())
                users.Add(Value::Of({{"id", id}, {"nick", person["user"]["nick"]}}));
    return Value::Of({{"users", users}});
}

Value Accept(Call& p_call)
{
    const Value guild = ManagedGuild(p_call, GuildPermissions::ManageApplications);
    const std::string& person = p_call.Text("user_id");
    // Must precede the test for a request, because AddMember has removed it by then. The client
    // can thus repeat an acceptance whose reply was lost.
    if (!RankIn(guild, person).empty())
        return Value::NewDictionary(); // the request was accepted before
    if (!guild["requests"].Has(person))
        throw Refusal(FailureCode::Outdated, "nobody of this name waits any more");
    if (IsFull(p_call, guild))
        throw Refusal(FailureCode::GuildFull, "the guild is full");
    AddMember(p_call, guild, person, "knight");
    TellGuild(p_call, guild, ChatMessageType::join, person, p_call.Player()["id"]);
    return Value::NewDictionary();
}

Value Decline(Call& p_call)
{
    const Value guild = ManagedGuild(p_call, GuildPermissions::ManageApplications);
    guild["requests"].AsDictionary()->Remove(p_call.Text("user_id"));
    return Value::NewDictionary();
}

// --- Ranks ---

/// The player's guild. Refuses unless the player may do `p_what` to the member whom the request names.
Value GuildOfManaged(const Call& p_call, GuildPermissions p_what)
{
    const Value guild = ManagedGuild(p_call, p_what);
    const Value& player = p_call.Player()["id"];
    const std::string& member = p_call.Text("user_id");
    if (RankIn(guild, member).empty())
        throw Refusal(FailureCode::Outdated, "the member has left");
    // The comparison needs a greater enum value for a higher rank. Equals may kick or demote each
    // other if their rank has the permission, but promoting needs a strictly higher rank, so one
    // step can't lift a member above the promoter.
    const GuildPermissionRank own = RankOf(guild, player), his = RankOf(guild, member);
    if (member == player.AsText() || own < his || (own == his && p_what == GuildPermissions::Promote))
        throw Refusal(FailureCode::Outdated, "the player has no power over this member");
    return guild;
}

/// Changes the rank by one step. The request names the new rank, because somebody else may have changed it already.
template <GuildPermissions TWhat>
Value ChangeRank(Call& p_call)
{
    const Value guild = GuildOfManaged(p_call, TWhat);
    const std::string& member = p_call.Text("user_id");
    // The first reference points into the guild's record, so don't read it after the new rank is
    // set.
    const std::string &before = RankIn(guild, member), &after = p_call.Text("rank");
    const bool isUp = TWhat == GuildPermissions::Promote;
    // Sorting the two ranks lets one test serve both directions. A demotion from commander to
    // lieutenant gives lower = lieutenant and higher = commander, which passes. Knight to
    // commander fails, and so does a repeated request, where both are equal.
    const std::string &lower = isUp ? before : after, &higher = isUp ? after : before;
    if (!(lower == "knight" && higher == "lieutenant") && !(lower == "lieutenant" && higher == "commander"))
        throw Refusal(FailureCode::Outdated, "this is not the member's next rank");
    // Other commanders keep their rank, so a guild can have several.
    Value(guild["members"]).Set(member, after);
    TellGuild(p_call, guild, isUp ? ChatMessageType::promote : ChatMessageType::demote, member, p_call.Player()["id"], after);
    return Value::NewDictionary();
}

Value Kick(Call& p_call)
{
    const Value guild = GuildOfManaged(p_call, GuildPermissions::Kick);
    RemoveMember(p_call, guild, p_call.Text("user_id"));
    // Neighbours have no account, so nothing is noted for them. For players, OwnGuild or
    // GuildStatus reports the flag later.
    if (Value member = p_call.m_accounts.Find(p_call.Text("user_id")); !member.IsNone())
        member.Set(kIsDismissed, true);
    TellGuild(p_call, guild, ChatMessageType::kick, p_call.Text("user_id"), p_call.Player()["id"]);
    return Value::NewDictionary();
}

// Wraps a rule so that the neighbours' guilds are in the table and due requests are answered
// before it runs. The rule is a template argument, so each wrapper is a plain function without
// captured state.
template <Rule TRule>
Value UpToDate(Call& p_call)
{
    p_call.Player();
    CatchUpGuilds(p_call);
    return TRule(p_call);
}
} // namespace

// A new guild rule needs UpToDate as well, or it may miss the neighbours' guilds and see overdue
// requests.
void Server::AddGuildRules(Rules& p_rules)
{
    p_rules["team_create"] = UpToDate<CreateGuild>;
    p_rules["team_edit"] = UpToDate<EditGuild>;
    p_rules["team_status"] = UpToDate<GuildStatus>;
    p_rules["team_get"] = UpToDate<GetGuild>;
    p_rules["team_top"] = UpToDate<TopGuilds>;
    p_rules["team_suggest"] = UpToDate<SuggestGuilds>;
    p_rules["team_search"] = UpToDate<SearchGuilds>;
    p_rules["team_join"] = UpToDate<Join>;
    p_rules["team_quit"] = UpToDate<Quit>;
    p_rules["team_requesters"] = UpToDate<Requesters>;
    p_rules["team_accept"] = UpToDate<Accept>;
    p_rules["team_decline"] = UpToDate<Decline>;
    p_rules["team_promote"] = UpToDate<ChangeRank<GuildPermissions::Promote>>;
    p_rules["team_demote"] = UpToDate<ChangeRank<GuildPermissions::Demote>>;
    p_rules["team_kick"] = UpToDate<Kick>;
}
