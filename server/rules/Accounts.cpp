/*
 * Keeps an account's tokens, passwords and game service players as lists of texts with their
 * devices, and finds accounts by them. The order of a list is its only record of use: new entries
 * go to the end, and UseToken moves those of the session's device there. FirstToGo relies on this
 * order when AddEntry needs room. Tokens and passwords are stored and compared as digests, players
 * as plain ids. The lists are edited as copies, so each change ends with a Set on the account.
 */
#include "server/rules/Accounts.h"

#include "server/AccountStore.h"
#include "server/Secrets.h"

#include <algorithm>

namespace
{
// Counts only entries with a device; older ones that are a text alone come on top.
constexpr int kMostPerAccount = 10;

// An entry of a list is a dictionary with a text and its device. In older accounts, it can be the text alone.
const Value& TextOf(const Value& p_entry)
{
    return p_entry.IsText() ? p_entry : p_entry["text"];
}

bool IsOf(const Value& p_entry, const std::string& p_device)
{
    return p_entry.IsDictionary() && p_entry["device"].AsText() == p_device;
}

Value::List Entries(const Value& p_account, const char* p_list)
{
    const Value& entries = p_account[p_list];
    return entries.IsText() ? Value::List{entries} : entries.Items(); // in older accounts, kGamePlayers can be a single text
}

Value::List::const_iterator Find(const Value::List& p_entries, std::string_view p_text)
{
    return std::find_if(p_entries.begin(), p_entries.end(), [&](const Value& p_entry) { return TextOf(p_entry).AsText() == p_text; });
}

/// The entry to replace: the oldest of this device, else of a device with several entries, else of the device unused for longest.
Value::List::const_iterator FirstToGo(const Value::List& p_entries, const std::string& p_device)
{
    // The list must have an entry with a device, because the caller erases the result. AddEntry
    // calls this only for a full list, which has ten.
    const auto isOwn = [&](const Value& p_entry) { return IsOf(p_entry, p_device); };
    if (const auto own = std::find_if(p_entries.begin(), p_entries.end(), isOwn); own != p_entries.end())
        return own;
    const auto leastUsed = std::find_if(p_entries.begin(), p_entries.end(), [](const Value& p_entry) { return p_entry.IsDictionary(); });
    // Looks for a device that appears again further back. With devices A, B, C, B and a new device
    // D, the first B goes, although A was unused for longer: B keeps an entry, while A would lose
    // its only one.
    for (auto entry = leastUsed; entry != p_entries.end(); ++entry)
    {
        const std::string& device = (*entry)["device"].AsText();
        const auto isNewer = [&](const Value& p_entry) { return IsOf(p_entry, device); };
        if (entry->IsDictionary() && std::any_of(entry + 1, p_entries.end(), isNewer))
            return entry;
    }
    return leastUsed;
}

/// Adds an entry, in place of an older one when the list is full. Entries of recently used devices stand last.
void AddEntry(Value p_account, const char* p_list, const std::string& p_text, const std::string& p_device)
{
    Value::List entries = Entries(p_account, p_list);
    const auto hasDevice = [](const Value& p_entry) { return p_entry.IsDictionary(); };
    // Makes room before adding, so the list ends with at most ten entries with a device. The loop
    // also shortens a list that was longer.
    while (std::count_if(entries.begin(), entries.end(), hasDevice) >= kMostPerAccount)
        entries.erase(FirstToGo(entries, p_device));
    entries.push_back(Value::Of({{"text", p_text}, {"device", p_device}}));
    p_account.Set(p_list, entries);
}

void CountUse(Value p_account, const std::string& p_device)
{
    for (const char* const list : {Server::kTokens, Server::kPasswords, Server::kGamePlayers})
    {
        Value::List entries = Entries(p_account, list);
        if (entries.empty() || IsOf(entries.back(), p_device))
            continue; // most requests come from the device that sent the last one
        // Entries of the device move to the end, and both groups keep their order: A1, B1, A2, C1
        // becomes B1, C1, A1, A2 after a use of A. So the first entry of a device remains its
        // oldest.
        std::stable_partition(entries.begin(), entries.end(), [&](const Value& p_entry) { return !IsOf(p_entry, p_device); });
        p_account.Set(list, entries);
    }
}
} // namespace

std::string Server::GameServicePlayer(const Value& p_authCode)
{
    constexpr std::size_t kLongest = 200; // limits what an account stores
    // "player-1:4711" gives "player-1". Without a colon, find returns npos and the whole text is
    // the id. A code that begins with a colon gives an empty id, which the functions below treat
    // as no player.
    const std::string player = p_authCode.AsText().substr(0, p_authCode.AsText().find(':'));
    return player.size() <= kLongest ? player : "";
}

Value Server::AccountOfGameService(const Call& p_call, std::string_view p_player)
{
    if (p_player.empty())
        return {};
    return p_call.m_accounts.FindIf(
        [&](const Value& p_account)
        {
            const Value::List players = Entries(p_account, kGamePlayers);
            return Find(players, p_player) != players.end();
        });
}

Value Server::LastGameServicePlayer(const Value& p_account)
{
    const Value::List players = Entries(p_account, kGamePlayers);
    return players.empty() ? Value() : TextOf(players.back());
}

void Server::LinkGameService(const Call& p_call, Value p_account, const std::string& p_player)
{
    if (p_player.empty())
        return;
    // The account found can be p_account itself. Removing the player first then avoids a
    // duplicate, and the new entry gets the device of this call.
    if (Value before = AccountOfGameService(p_call, p_player); !before.IsNone())
    {
        Value::List others = Entries(before, kGamePlayers);
        // Find can't miss here, because AccountOfGameService chose the account with the same
        // search.
        others.erase(Find(others, p_player));
        before.Set(kGamePlayers, others);
    }
    AddEntry(p_account, kGamePlayers, p_player, p_call.m_device);
}

std::string Server::AddSecret(const Call& p_call, Value p_account, const char* p_list)
{
    std::string secret = RandomText(32);
    // Only the digest is stored, so the returned text can't be recovered from the account later.
    AddEntry(p_account, p_list, Digest(secret), p_call.m_device);
    return secret;
}

bool Server::UsePassword(const Call& p_call, Value p_account, std::string_view p_password)
{
    const std::string digest = Digest(p_password);
    Value::List passwords = Entries(p_account, kPasswords);
    const auto found = Find(passwords, digest);
    if (p_password.empty() || found == passwords.end())
        return false;
    // Removing the entry before adding it again moves it to the end under the new device. It also
    // frees its place, so a full list doesn't lose another password, unless the entry was an old
    // one without a device.
    passwords.erase(found);
    p_account.Set(kPasswords, passwords);
    AddEntry(p_account, kPasswords, digest, p_call.m_device);
    return true;
}

Value Server::UseToken(const AccountStore& p_accounts, std::string_view p_token, const std::string& p_device)
{
    if (p_token.empty())
        return {};
    const std::string digest = Digest(p_token);
    // The device stored with the token counts. The caller's p_device is used only for an old token
    // that is a text alone.
    std::string device = p_device;
    Value account = p_accounts.FindIf(
        [&](const Value& p_account)
        {
            const Value::List& tokens = p_account[kTokens].Items();
            const auto token = Find(tokens, digest);
            if (token == tokens.end())
                return false;
            if (token->IsDictionary())
                device = (*token)["device"].AsText();
            return true;
        });
    if (account.IsNone())
        return account;
    // Runs only after a match, so an unknown token changes no account. The session counts as the
    // first use of a new account, which ends its unconfirmed state.
    CountUse(account, device);
    if (account.Has(kIsUnconfirmed))
        account.AsDictionary()->Remove(kIsUnconfirmed);
    return account;
}
