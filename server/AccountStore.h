#pragma once
// All accounts and what they share, in memory and in one readable file: a kill never leaves a member without his guild, or a
// payment without its receipt.
//
// Rules change an account in place; Save then writes the file before the client hears that its batch was done, so a kill
// at any moment loses nothing that was confirmed. When the file can't be written, the changes are taken back. Several
// threads must not use it at once: the BatchHandler's lock sees to that.
//
// Save looks only at what somebody could have changed since the last time: the accounts that were found or added, and the tables
// that were asked for. Whoever comes to an account through All may therefore only read it.
#include "engine/object/Value.h"

#include <filesystem>
#include <functional>
#include <set>
#include <stdexcept>
#include <string>
#include <unordered_map>

namespace Server
{
/// Another server has the accounts, the one at this port.
struct AccountsInUse : std::runtime_error
{
    explicit AccountsInUse(int p_port) : std::runtime_error("another server uses the accounts"), m_port(p_port) {}
    int m_port; ///< 0 while that server starts
};

/// The tables of the file. Each is a dictionary of records; whoever uses one decides what its keys are.
inline constexpr char kAccounts[] = "accounts";
inline constexpr char kOutposts[] = "outposts"; ///< by league: who holds which
inline constexpr char kGuilds[] = "guilds";
inline constexpr char kSeasons[] = "seasons";
inline constexpr char kReceipts[] = "receipts"; ///< of purchases, each of which counts once

class AccountStore
{
public:
    /// Throws AccountsInUse, or what is wrong with a damaged file: a new one would forget everybody.
    explicit AccountStore(std::filesystem::path p_file);
    ~AccountStore();
    AccountStore(const AccountStore&) = delete;
    AccountStore& operator=(const AccountStore&) = delete;

    /// Tells others where to find these accounts meanwhile.
    void Announce(int p_port);

    /// Adds an account with an id of its own. It stays a dictionary that is shared with the store.
    Value Add(const Value& p_start);
    /// None for an unknown one.
    Value Find(std::string_view p_id) const;
    Value FindIf(const std::function<bool(const Value& p_account)>& p_isIt) const;
    bool Has(std::string_view p_id) const { return _tables[kAccounts].Has(p_id); }
    /// By their ids, to be read.
    const Dictionary& All() const { return _tables[kAccounts].Members(); }

    /// Shared with the store, like its records. Empty at first.
    Value Table(std::string_view p_name);

    /// Every text in all tables, such as the names of the recordings that they list.
    std::set<std::string> Texts() const;

    /// Writes what changed since the last call. False when that failed; nothing has changed then.
    bool Save();
    /// Have Save look at everything, and throw when something has changed that it would not have looked at.
    void SetChecked(bool p_isChecked) { _isChecked = p_isChecked; }

private:
    void Lock();
    void Read();
    std::set<std::string, std::less<>> AllParts() const;
    std::string WritePart(const std::string& p_part) const;
    /// From the parts that were written last.
    std::string Write() const;
    void TakeBack(const std::string& p_part, const std::string& p_text);

    std::filesystem::path _file;
    Value _tables; ///< by name; the accounts by their id
    // The file has a part for each account, called by its id, and one for each other table, called by its name.
    std::unordered_map<std::string, std::string> _saved;
    mutable std::set<std::string, std::less<>> _touched; ///< parts that may have changed since then
    bool _isChecked = false;
    int _lock = -1; ///< a file beside the accounts; the system frees it however the program ends
};
} // namespace Server
