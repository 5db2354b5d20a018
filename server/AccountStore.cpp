/*
 * Keeps the game's tables in memory as one JSON value and writes them as a whole at each Save.
 * Changes are found by comparing text: each account and each other table is a part, whose last
 * noted text lies in `_saved`. Functions that hand out values shared with the store note their
 * parts in `_touched`. Save renews the texts of those parts and joins all texts into the file;
 * when that can't be written, it parses former texts back into the tables. The constructor takes
 * the lock before it reads.
 */
#include "server/AccountStore.h"

#include "engine/object/Json.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "server/Secrets.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <fmt/format.h>
#include <iterator>
#include <sys/file.h>
#include <unistd.h>

namespace
{
// Goes down through nested lists and dictionaries. Only values are collected, not the keys.
void CollectTexts(const Value& p_value, std::set<std::string>& p_texts)
{
    if (p_value.IsText())
        p_texts.insert(p_value.AsText());
    for (const Value& each : p_value.Items())
        CollectTexts(each, p_texts);
    for (const auto& [key, each] : p_value.Members())
        CollectTexts(each, p_texts);
}
Value ReadTables(const std::string& p_text)
{
    const JsonResult stored = ReadJson(p_text);
    if (!stored || !stored.m_value.IsDictionary())
        throw std::runtime_error(stored.m_error);
    // Older files contain nothing but the accounts. A newer one can lack that table, as long as nobody has signed up.
    const bool isOld = std::ranges::all_of(stored.m_value.Members(), [](const auto& p_member) { return p_member.second.Has("id"); });
    // An old file {"x1": {"id": "x1"}} becomes {"accounts": {"x1": {"id": "x1"}}}. An empty
    // dictionary counts as old too and gives an empty table of accounts.
    const Value tables = isOld ? Value::Of({{Server::kAccounts, stored.m_value}}) : stored.m_value;
    for (const auto& [name, table] : tables.Members())
        if (!table.IsDictionary())
            throw std::runtime_error(fmt::format("\"{}\" is no table", name));
    return tables;
}
} // namespace

Server::AccountStore::AccountStore(std::filesystem::path p_file) : _file(std::move(p_file)), _tables(Value::NewDictionary())
{
    if (_file.has_parent_path())
        std::filesystem::create_directories(_file.parent_path());
    Lock();
    try
    {
        Read();
    }
    catch (...)
    {
        // The destructor doesn't run when a constructor throws, so the descriptor has to be closed
        // here. Lock is outside the try because it closes its own descriptor when it fails.
        close(_lock);
        throw;
    }
}

Server::AccountStore::~AccountStore()
{
    close(_lock);
}

void Server::AccountStore::Lock()
{
    // With O_CLOEXEC, a program that this process starts doesn't inherit the descriptor and so
    // can't keep the lock.
    _lock = open((_file.string() + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (_lock < 0)
        throw std::runtime_error(fmt::format("{} can't be written", _file.string()));
    if (flock(_lock, LOCK_EX | LOCK_NB) == 0)
    {
        // Overwrites the port that a former server left, so that a second server doesn't read an
        // outdated one.
        Announce(0);
        return;
    }
    // The zeros and the unread last byte end the text for atoi, whatever the file contains.
    char port[16] = {};
    const bool isKnown = pread(_lock, port, sizeof port - 1, 0) > 0;
    close(_lock);
    throw AccountsInUse(isKnown ? std::atoi(port) : 0);
}

void Server::AccountStore::Announce(int p_port)
{
    // Always of the same length, so that it replaces the former port completely.
    const std::string port = fmt::format("{:5}\n", p_port);
    if (pwrite(_lock, port.data(), port.size(), 0) < 0)
        Log::Warning("Other games won't find this server: {}", std::strerror(errno));
}

void Server::AccountStore::Read()
{
    if (!std::filesystem::exists(_file))
        return;
    const auto text = ReadFile(_file);
    try
    {
        _tables = ReadTables(text.value_or(""));
    }
    catch (const std::runtime_error& error)
    {
        throw std::runtime_error(fmt::format("the accounts in {} can't be read: {}", _file.string(), error.what()));
    }
    // Gives the first Save something to compare with. Write also needs a text for each part, even
    // for those that never change.
    for (const std::string& part : AllParts())
        _saved[part] = WritePart(part);
}

Value Server::AccountStore::Add(const Value& p_start)
{
    Value account = p_start.Copy();
    std::string id = RandomText(16);
    account.Set("id", id);
    if (!_tables.Has(kAccounts))
        _tables.Set(kAccounts, Value::NewDictionary());
    _tables[kAccounts].AsDictionary()->Set(id, account);
    // `_saved` has no text for this id yet, so NoteChanges finds a change with an empty former
    // text. TakeBack then knows that it must remove the account.
    _touched.insert(id);
    return account;
}

Value Server::AccountStore::Find(std::string_view p_id) const
{
    Value account = _tables[kAccounts][p_id];
    // The caller may change the account through the returned value, so it has to be compared at
    // the next Save, although this method is const.
    if (!account.IsNone())
        _touched.emplace(p_id);
    return account;
}

Value Server::AccountStore::FindIf(const std::function<bool(const Value& p_account)>& p_isIt) const
{
    for (const auto& [id, account] : All())
        if (p_isIt(account))
            return Find(id);
    return {};
}

Value Server::AccountStore::Table(std::string_view p_name)
{
    if (!_tables.Has(p_name))
        _tables.Set(p_name, Value::NewDictionary());
    // Accounts are compared one by one, and the caller can reach each of them through this table.
    // Any other table is a single part.
    if (p_name == kAccounts)
        for (const auto& [id, account] : All())
            _touched.insert(id);
    else
        _touched.emplace(p_name);
    return _tables[p_name];
}

std::set<std::string> Server::AccountStore::Texts() const
{
    std::set<std::string> texts;
    CollectTexts(_tables, texts);
    return texts;
}

// --- The file ---

bool Server::AccountStore::Save(const std::function<void()>& p_add)
{
    auto former = NoteChanges();
    // A batch that only reads ends here, without writing the file or calling `p_add`.
    if (former.empty())
        return true;
    p_add();
    // Write takes its texts from `_saved`, so what `p_add` has changed must be noted before it.
    std::ranges::move(NoteChanges(), std::back_inserter(former));
    if (ReplaceFile(_file, Write()))
        return true;
    for (const auto& [part, text] : former)
        TakeBack(part, text);
    return false;
}

std::vector<std::pair<std::string, std::string>> Server::AccountStore::NoteChanges()
{
    std::vector<std::pair<std::string, std::string>> former;
    for (const std::string& part : _isChecked ? AllParts() : _touched)
        if (std::string text = WritePart(part); text != _saved[part])
        {
            // Can only happen when checked, because otherwise the parts come from `_touched`
            // itself.
            if (!_touched.contains(part))
                throw std::logic_error(fmt::format("\"{}\" was changed by somebody who may only read it", part));
            former.emplace_back(part, std::exchange(_saved[part], std::move(text)));
        }
    _touched.clear();
    return former;
}

std::set<std::string, std::less<>> Server::AccountStore::AllParts() const
{
    std::set<std::string, std::less<>> parts;
    for (const auto& [id, account] : All())
        parts.insert(id);
    for (const auto& [name, table] : _tables.Members())
        if (name != kAccounts)
            parts.insert(name);
    return parts;
}

/// The text of an account, or of a table with one record per line. Empty for an empty table.
std::string Server::AccountStore::WritePart(const std::string& p_part) const
{
    if (Has(p_part))
        return WriteJson(_tables[kAccounts][p_part]);
    std::string text;
    // Records a and b give "a":{...}, a comma with a line break, and "b":{...}, without outer
    // braces. Write and TakeBack add those.
    for (const auto& [key, record] : _tables[p_part].Members())
        text += fmt::format("{}{}:{}", text.empty() ? "" : ",\n", WriteJson(key), WriteJson(record));
    return text;
}

const std::string& Server::AccountStore::Write()
{
    _text.clear();
    for (const auto& [name, table] : _tables.Members())
    {
        const std::size_t before = _text.size();
        _text.append(before == 0 ? "{\n" : ",\n").append(WriteJson(name)).append(": {\n");
        const std::size_t first = _text.size();
        // A new table that is still empty has an entry too, because NoteChanges creates one when
        // it compares.
        if (name != kAccounts)
            _text += _saved.at(name);
        else
            for (const auto& [id, account] : table.Members())
                _text.append(_text.size() == first ? "" : ",\n").append(WriteJson(id)).append(":").append(_saved.at(id));
        // Cutting back to `before` removes the table's name as well. If it was the first, the text
        // is empty again and the next table writes the opening brace.
        if (_text.size() == first)
            _text.resize(before); // an empty table isn't written
        else
            _text += "\n}";
    }
    if (!_text.empty())
        _text += "\n}\n";
    return _text;
}

void Server::AccountStore::TakeBack(const std::string& p_part, const std::string& p_text)
{
    const bool isAccount = Has(p_part);
    const auto records = isAccount ? _tables[kAccounts].AsDictionary() : _tables.AsDictionary();
    // An empty text means that the part was new, or a table without records, which equals a
    // missing one.
    if (p_text.empty())
        records->Remove(p_part);
    else
        records->Set(p_part, ReadJson(isAccount ? p_text : "{" + p_text + "}").m_value);
    _saved[p_part] = p_text;
}
