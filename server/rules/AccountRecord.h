#pragma once
// The fields of an account's record, in the store and in its file. Neighbours, who are invented players, have only a few of them.
//
// Every account has an "id", and begins with the fields of content/account.json: "user" (what the client gets about its player, with the
// trophies and all that is unlocked), "money" by currency, "heroes" and "troops" with their trainings, "camps", "mines", "storages", "army"
// and "battle_plans" as clients write them, "world_map" with the campaign's next stage and the raids, "league" and "league_points". The
// fields below are added when needed, and may be missing.
//
// Copies of a Value share their contents. So a function that takes a record as "Value" can change the original. Functions like Pay, Earn
// and CatchUp change the record of the Call's player.

namespace Server
{
// --- Access to the account. Accounts.h says how many entries the first three lists keep ---
inline constexpr char kTokens[] = "tokens";             ///< digests of the session tokens
inline constexpr char kPasswords[] = "passwords";       ///< digests of the passwords
inline constexpr char kGamePlayers[] = "game_service";  ///< the player's ids in the game service
inline constexpr char kIsUnconfirmed[] = "unconfirmed"; ///< set in a new account with a game service player until its first use
inline constexpr char kCreatedAt[] = "created_at";
inline constexpr char kLinkCode[] = "link_code"; ///< digest of the code with which another device gets access
inline constexpr char kLinkCodeUntil[] = "link_code_expire_at";
inline constexpr char kWrongCodes[] = "wrong_codes";      ///< wrong link codes that the player has typed since the last wait
inline constexpr char kNoCodesUntil[] = "no_codes_until"; ///< after too many wrong codes, all are refused until then

// --- What the game saves now and then ---
inline constexpr char kSavedBy[] = "saved_by"; ///< request numbers of the last saves, by "army", "deletion" or a plan's id

// --- Battles ---
inline constexpr char kBattle[] = "battle";                ///< the player's last battle; BeginBattle writes it, EndBattle ends it
inline constexpr char kVictories[] = "victories";          ///< number of victories by kind and side: "raid_pvp_passive"
inline constexpr char kReplays[] = "replays";              ///< attacks on the player, newest first; in older accounts also own ones
inline constexpr char kLastAttack[] = "last_attack";       ///< replay of the player's own last attack
inline constexpr char kRaids[] = "raids";                  ///< when the next raids come, and which; see RaidPlans
inline constexpr char kShieldedUntil[] = "shielded_until"; ///< nobody can raid the player until then
inline constexpr char kOwed[] = "owed";                    ///< by currency: what others gave or took, not yet booked in "money"
inline constexpr char kMission[] = "mission";              ///< the daily mission

// --- Leagues and the world ranking ---
inline constexpr char kOwnOutposts[] = "outposts";         ///< the outpost beside the camp; in older accounts also conquered ones
inline constexpr char kRepelledUntil[] = "repelled_until"; ///< by outpost: when the player may attack again after a defeat there
inline constexpr char kMostTrophies[] = "most_trophies";   ///< the most that the player ever had
inline constexpr char kBestLeague[] = "best_league";
inline constexpr char kSeasonResult[] = "season_result";         ///< the player's last league result; "is_booked" once the reward is given
inline constexpr char kEvents[] = "events";                      ///< ends of seasons for the player's defence log
inline constexpr char kRankingResult[] = "world_ranking_result"; ///< place in the last world ranking, until its reward is booked
inline constexpr char kBestWorldRank[] = "best_world_rank";
inline constexpr char kWorldTrophies[] = "world_trophies"; ///< lasting trophies; the end of each world ranking adds those above a limit

// --- Guilds. A guild's own record lists its members ---
inline constexpr char kLeftGuildAt[] = "left_guild_at"; ///< when the player last left a guild by choice
inline constexpr char kIsDismissed[] = "dismissed";     ///< a guild has dismissed the player, and the client doesn't know yet
} // namespace Server
