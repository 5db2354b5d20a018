#pragma once
// The player: the account's data from the server and from local files. The current one is Session::UserCurrent(); a reboot replaces it, so
// keep no link to it. The reply parsers fill it. Game code may change it before the server knows.
//
// Two local files keep what is needed before the server is reached: "user.dat" the credentials, "pref.dat" the session's token,
// preferences and marks of progress.
#include "army/TeamPlayer.h"
#include "engine/object/Object.h"
#include "events/TutorialState.h"
#include "session/BankAccount.h"
#include "social/GuildRank.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Army;
class Camp;
class CampaignStage;
class Guild;
class GuildMember; // Guild::Member
class Map;
class Mine;
class Roster;
class Storage;
class UnitData;
class Zerkavon;

enum class LoginStatus
{
    NotLogged = 0,
    CurrentlyLogin = 1,
    IsLogged = 2
};

class User : public Object
{
public:
    /// The bought feature that opens a second training slot.
    static constexpr const char* FeatureSecondTrainingUnit = "second_training_unit";

    std::vector<int> m_turtlesBuilt;                 ///< indexes of the squad slots built in this session
    std::vector<std::shared_ptr<Map>> m_replayFlags; ///< maps for which replays_outpost_get has brought replays
    std::vector<std::shared_ptr<UnitData>> m_unlockedUnits;
    std::vector<std::shared_ptr<Camp>> m_camps;
    std::vector<std::string> m_features;            ///< keys of the bought item-shop features
    std::vector<std::shared_ptr<Zerkavon>> m_plans; ///< the defence plans, grouped by map
    bool m_postTuto = false;                        ///< the account was created in this session, and the world map hasn't been opened since
    std::vector<std::string> m_tutorialCompleted;   ///< keys of the completed steps
    bool m_replayNew = false;                       ///< the popup of recent defences may be due
    int m_replayNewFilter = 0;                      ///< that popup lists entries after this date
    int m_replayTimestampLastReceived = 0;
    int m_chatTimestamp = 0;       ///< when the newest message that the player has seen in the guild's room was written
    std::string m_chatMessage;     ///< id of that message; empty when it is unknown
    int m_globalChatTimestamp = 0; ///< like m_chatTimestamp, in the room of all players
    std::string m_globalChatChannel;
    std::vector<std::shared_ptr<Storage>> m_storages; ///< a new player has one storage and one mine
    std::vector<std::shared_ptr<Mine>> m_mines;

    User();
    ~User() override;

    // --- The account ---
    TutorialState TutoState() const { return _tutoState; }
    bool IsTutorialDone() const { return _tutoState == TutorialState::Done; }
    /// Saves a new state, prepares the player's data for it and publishes the change.
    void SetTutoState(TutorialState p_state);
    LoginStatus LoginState() const { return _loginState; }
    void SetLoginState(LoginStatus p_state) { _loginState = p_state; }
    const std::string& NickName() const { return _nickName; }
    void SetNickName(const std::string& p_name) { _nickName = p_name; }
    bool CanEditNickName() const { return _canEditNickName; }
    void SetCanEditNickName(bool p_can) { _canEditNickName = p_can; }
    bool GameServiceChecked() const { return _gameServiceChecked; }
    void SetGameServiceChecked(bool p_checked) { _gameServiceChecked = p_checked; }
    std::int64_t LastNewRead() const { return _lastNewRead; } ///< publication time of the newest news item seen
    void SetLastNewRead(std::int64_t p_time) { _lastNewRead = p_time; }
    int Trophies() const { return _trophies; }
    void SetTrophies(int p_trophies) { _trophies = p_trophies; }

    // --- What the player owns ---
    BankAccount& Bank() { return _bank; }
    const std::shared_ptr<Roster>& UnitRoster() const { return _unitRoster; }
    void SetUnitRoster(const std::shared_ptr<Roster>& p_roster) { _unitRoster = p_roster; }
    const std::shared_ptr<Army>& ActiveArmy() const { return _activeArmy; } ///< the army with which the player attacks
    void SetActiveArmy(const std::shared_ptr<Army>& p_army) { _activeArmy = p_army; }
    bool HasActiveArmy() const; ///< with at least one squad
    /// Active in the camp and while the player attacks, else Passive.
    static TeamPlayer Team();

    // --- Screens that are due ---
    bool ShouldOpenTent() const { return _shouldOpenTent; }
    void SetShouldOpenTent(bool p_open) { _shouldOpenTent = p_open; }
    bool ShouldOpenForge() const { return _shouldOpenForge; }
    void SetShouldOpenForge(bool p_open) { _shouldOpenForge = p_open; }
    /// Whether one of the two lessons of the hero shop is due: its stage is won, and the player can still choose a hero.
    bool TutoShop() const { return TutoShopFirst() || TutoShopSecond(); }
    bool TutoShopFirst() const;
    bool TutoShopSecond() const;

    // --- Plans. Those of the current player, even when called on another User. ---
    int IndexPlan(const std::shared_ptr<Map>& p_map) const; ///< index of the map's selected plan, else 0
    int IndexPlanSelected() const;                          ///< the same for the map on the screen
    void SetIndexPlanSelected(int p_index);
    void SetIndexPlan(const std::shared_ptr<Map>& p_map, int p_index);
    /// The map's plans; never null. For a map without plans, an empty set that isn't in m_plans.
    static std::shared_ptr<Zerkavon> GetZerkavon(const std::string& p_mapName);
    /// The plan with this index, else the map's first plan. Null when the map has none.
    static std::shared_ptr<Army> GetPlan(const std::string& p_mapName, int p_index);
    /// Numbers the map's plans again, from 0. Marks renumbered ones for saving, except new plans without changes.
    static void UpdatePlanIndex(const std::string& p_mapName);
    /// Does nothing for an army without a map.
    static void AddPlan(const std::shared_ptr<Army>& p_army);

    // --- Unlocked by progress ---
    void ParseUnlocks(const Value& p_unlocks);
    bool UnlockUnit(const std::shared_ptr<UnitData>& p_unit); ///< false for null, or when it was unlocked before
    bool IsUnlocked(const std::shared_ptr<UnitData>& p_unit) const;
    int NbTurtleUnlocked() const; ///< unlocked squad slots, from 1 to m_maxNbSquad
    void SetNbTurtleUnlocked(int p_count) { _nbTurtleUnlocked = p_count; }
    int MasterLockLevel() const { return _masterLockLevel; } ///< unlocks higher levels of buildings and units; bosses raise it
    void SetMasterLockLevel(int p_level) { _masterLockLevel = p_level; }
    std::vector<std::string>& OptionsUnlocked() { return _optionsUnlocked; }
    /// Keys like "mine.freemium1" or "forge", in any letter case; one for each unlocked building.
    std::vector<std::string>& BuildingsUnlocked() { return _buildingsUnlocked; }
    /// Whether more than `p_index` unlocked buildings have `p_name` in their key, in any letter case. Below 0 counts as 0.
    static bool BuildingIsUnlocked(const std::string& p_name, int p_index);

    // --- The guild ---
    const std::shared_ptr<::Guild>& Guild() const { return _guild; } ///< null for a player without one
    void SetGuild(const std::shared_ptr<::Guild>& p_guild) { _guild = p_guild; }
    ::GuildPermissionRank GuildPermissionRank() const { return _guildPermissionRank; }
    void SetGuildPermissionRank(::GuildPermissionRank p_rank) { _guildPermissionRank = p_rank; }
    bool HasGuildPermissions(GuildPermissions p_permissions) const; ///< true when the player has all of them
    bool CanAccessGuildSettings() const;
    bool CanManageMember(const GuildMember& p_member, GuildPermissions p_permissions) const;

    // --- Upgrades, running or ended, whose end the player hasn't seen yet ---
    void AddAnimationUpgradeData(const std::string& p_name, int p_upgradeEnd);
    void RemoveAnimationUpgrade(const std::string& p_name);
    void RemoveAllAnimationUpgrade();
    /// Removes the upgrades that still run. For a sign-in: the server may have refused some, and sends all that run.
    void RemoveComingAnimationUpgrades();
    bool ShouldTriggerAnimationUpgrade(const std::string& p_name) const;
    /// Finds a unit whose upgrade has ended. The upgrade's name is `p_name` followed by the unit's key. False when there is none.
    bool ShouldTriggerUnitAnimationUpgrade(const std::string& p_name, std::shared_ptr<UnitData>& p_unitData) const;

    // --- The local files ---
    static std::string DataPath();
    static std::string DataPathPref();
    /// Writes the known credentials. Without `p_withCredentials`, writes nothing unless id and password are both known.
    void SaveLocal(bool p_withCredentials = true) const;
    void SaveUserPref() const;
    void LoadLocal();
    /// Forgets which messages and attacks the player has seen. Call it when another account signs in on this device.
    void ForgetSeen();
    /// Signs out, and on request forgets the session's token or the stored credentials.
    void CleanAuth(bool p_token, bool p_credentials);

private:
    using UpgradeEnds = std::vector<std::pair<std::string, int>>;

    bool IsPurchaseDue(const char* p_step, const std::shared_ptr<CampaignStage>& p_unlocking) const;
    void LoadUserPref(const Value& p_preferences);

    TutorialState _tutoState = TutorialState::Undefined;
    LoginStatus _loginState = LoginStatus::NotLogged;
    std::string _nickName;
    bool _canEditNickName = false;
    bool _gameServiceChecked = false;
    bool _shouldOpenTent = false;
    bool _shouldOpenForge = false;
    std::int64_t _lastNewRead = 0;
    int _trophies = 0;
    int _nbTurtleUnlocked = 0;
    int _masterLockLevel = 3;
    std::vector<std::string> _optionsUnlocked;
    std::vector<std::string> _buildingsUnlocked;
    BankAccount _bank;
    std::shared_ptr<Roster> _unitRoster;
    std::shared_ptr<Army> _activeArmy;
    std::shared_ptr<::Guild> _guild;
    ::GuildPermissionRank _guildPermissionRank = ::GuildPermissionRank::Knight;
    std::map<std::shared_ptr<Map>, int> _planIndexes;
    UpgradeEnds _upgradeEnds; ///< name and end of each upgrade; each name once
};
