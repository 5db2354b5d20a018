#pragma once
// The record of an account, as it stands in the store and in its file: what each field holds, and its name. Neighbours look like
// accounts that have only a few of them.
//
// content/account.json shows what every account begins with: "id", "user" (what the client is told of its player, with his trophies
// and all that the campaign has unlocked), "money" by currency, "heroes" and "troops" with their trainings, "camps", "mines",
// "storages", "army" and "battle_plans" as clients write them, "world_map" with the campaign's next stage and the raids, "league" and
// "league_points". Whatever is named below comes when it is needed, and may be missing.
//
// Values share what they hold. Who only reads a record takes it as "const Value&", who changes it as "Value". What happens to the
// player of a Call himself is told by the name of the function: Pay, Earn, CatchUp.

namespace Server
{
// --- Who may play with it. Accounts.h tells how many of the first three an account keeps ---
inline constexpr char kTokens[] = "tokens";             ///< digests, of the running sessions
inline constexpr char kPasswords[] = "passwords";       ///< digests
inline constexpr char kGamePlayers[] = "game_service";  ///< ids there
inline constexpr char kIsUnconfirmed[] = "unconfirmed"; ///< its client may not know of it yet: the answer to its creation can get lost
inline constexpr char kCreatedAt[] = "created_at";
inline constexpr char kLinkCode[] = "link_code"; ///< a digest; other devices get in with the code
inline constexpr char kLinkCodeUntil[] = "link_code_expire_at";
inline constexpr char kWrongCodes[] = "wrong_codes";      ///< how many the player has typed in a row
inline constexpr char kNoCodesUntil[] = "no_codes_until"; ///< he has typed too many

// --- What the game saves now and then ---
inline constexpr char kSavedBy[] = "saved_by"; ///< the last numbers: of the "army", each plan by its id, and a plan's "deletion"

// --- Battles ---
inline constexpr char kBattle[] = "battle";                ///< the last one that he began. BeginBattle writes it, EndBattle ends it
inline constexpr char kVictories[] = "victories";          ///< how many, by kind and side: "raid_pvp_passive"
inline constexpr char kReplays[] = "replays";              ///< of the attacks on him, the newest first
inline constexpr char kLastAttack[] = "last_attack";       ///< the replay of his own last one
inline constexpr char kRaids[] = "raids";                  ///< when the next robbers and players come on his map, and whom he has raided
inline constexpr char kShieldedUntil[] = "shielded_until"; ///< nobody raids him
inline constexpr char kOwed[] = "owed";       ///< by currency: what others gave him, or took, since he last asked for his money
inline constexpr char kMission[] = "mission"; ///< the daily one

// --- Leagues and the world ranking ---
inline constexpr char kOwnOutposts[] = "outposts";         ///< the one beside his camp. Older accounts have all their conquests here
inline constexpr char kRepelledUntil[] = "repelled_until"; ///< by outpost: he lost there, and has to wait
inline constexpr char kMostTrophies[] = "most_trophies";   ///< that he ever had
inline constexpr char kBestLeague[] = "best_league";
inline constexpr char kSeasonResult[] = "season_result";         ///< of his last season; "is_booked" once he has its reward
inline constexpr char kEvents[] = "events";                      ///< the ends of seasons that his log lists
inline constexpr char kRankingResult[] = "world_ranking_result"; ///< his place in the last season, until he is told
inline constexpr char kBestWorldRank[] = "best_world_rank";
inline constexpr char kWorldTrophies[] = "world_trophies"; ///< what he had above the highest league

// --- Guilds. Who belongs to one stands there ---
inline constexpr char kLeftGuildAt[] = "left_guild_at"; ///< by himself
inline constexpr char kIsDismissed[] = "dismissed";     ///< he was sent away, and has not heard it yet
} // namespace Server
