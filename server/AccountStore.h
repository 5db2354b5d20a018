#pragma once
// All accounts, and the tables that they share, in memory and in one readable file. So a killed server never leaves a member without a
// guild, or a payment without its receipt.
//
// Rules change an account in place. Save writes the file before the client gets its reply, so a kill loses nothing that was confirmed. When
// the file can't be written, the changes are undone. The BatchHandler's lock lets only one thread use the store.
//
// Save compares only what Add, Find, FindIf and Table have returned since the last Save. So never change an account that comes from All.
#include "engine/object/Value.h"

#include <filesystem>
#include <functional>
#include <set>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Server
{
/// Thrown when another server uses the accounts.
struct AccountsInUse : std::runtime_error
{
    explicit AccountsInUse(int p_port) : std::runtime_error("another server uses the accounts"), m_port(p_port) {}
    int m_port; ///< the port of that server; 0 while it starts
};

/// Names of the file's tables, which are dictionaries of records.
inline constexpr char kAccounts[] = "accounts";
inline constexpr char kOutposts[] = "outposts"; ///< by league: the outposts that its players share
inline constexpr char kGuilds[] = "guilds";
inline constexpr char kSeasons[] = "seasons";
inline constexpr char kReceipts[] = "receipts"; ///< receipts of purchases, each of which counts once
inline constexpr char kAnswers[] = "answers";   ///< the latest answers to changes, see GivenAnswers

class AccountStore
{
public:
    /// Throws AccountsInUse, or another exception when the file can't be used.
    explicit AccountStore(std::filesystem::path p_file);
    ~AccountStore();
    AccountStore(const AccountStore&) = delete;
    AccountStore& operator=(const AccountStore&) = delete;

    /// Tells other servers the port at which this one serves the accounts.
    void Announce(int p_port);

    /// Adds a copy of `p_start` with a new id. The returned dictionary is shared with the store.
    Value Add(const Value& p_start);
    /// None for an unknown id.
    Value Find(std::string_view p_id) const;
    Value FindIf(const std::function<bool(const Value& p_account)>& p_isIt) const;
    bool Has(std::string_view p_id) const { return _tables[kAccounts].Has(p_id); }
    /// All accounts by their ids, only for reading.
    const Dictionary& All() const { return _tables[kAccounts].Members(); }

    /// The table and its records, shared with the store. Creates a missing table.
    Value Table(std::string_view p_name);

    /// Every text value in all tables, such as the names of the recordings that they list.
    std::set<std::string> Texts() const;

    /// Writes the changes since the last call. When that fails, undoes them and returns false. If there are any, first calls `p_add`, which
    /// can make more changes.
    bool Save(const std::function<void()>& p_add);
    /// For tests: makes Save compare everything, and throw when something was changed that is only for reading.
    void SetChecked(bool p_isChecked) { _isChecked = p_isChecked; }

private:
    void Lock();
    void Read();
    std::set<std::string, std::less<>> AllParts() const;
    /// Brings `_saved` up to date. Returns the former texts of the changed parts.
    std::vector<std::pair<std::string, std::string>> NoteChanges();
    std::string WritePart(const std::string& p_part) const;
    /// The text of the whole file, from `_saved`. Valid until the next call.
    const std::string& Write();
    void TakeBack(const std::string& p_part, const std::string& p_text);

    std::filesystem::path _file;
    Value _tables; ///< tables by name; in them, records by key
    // Texts of the file's parts: one for each account, by its id, and one for each other table, by its name.
    std::unordered_map<std::string, std::string> _saved;
    std::string _text;                                   ///< what Write returns; keeps its memory, because each save writes the whole file
    mutable std::set<std::string, std::less<>> _touched; ///< parts that may have changed since the last Save
    bool _isChecked = false;
    int _lock = -1; ///< a locked file beside the accounts; the system unlocks it however the program ends
};
} // namespace Server
