#include "server/AccountStore.h"

#include "engine/object/Json.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "server/Secrets.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>
#include <utility>

namespace
{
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
    // Once a file held accounts alone.
    const Value tables = stored.m_value.Has(Server::kAccounts) ? stored.m_value : Value::Of({{Server::kAccounts, stored.m_value}});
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
    _lock = open((_file.string() + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (_lock < 0)
        throw std::runtime_error(fmt::format("{} can't be written", _file.string()));
    if (flock(_lock, LOCK_EX | LOCK_NB) == 0)
    {
        Announce(0);
        return;
    }
    char port[16] = {};
    const bool isKnown = pread(_lock, port, sizeof port - 1, 0) > 0;
    close(_lock);
    throw AccountsInUse(isKnown ? std::atoi(port) : 0);
}

void Server::AccountStore::Announce(int p_port)
{
    // Always as long, so that nobody reads half of it.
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
    _saved = *text;
}

Value Server::AccountStore::Add(const Value& p_start)
{
    Value account = p_start.Copy();
    std::string id = RandomText(16);
    account.Set("id", id);
    Table(kAccounts).Set(id, account);
    return account;
}

Value Server::AccountStore::FindIf(const std::function<bool(const Value& p_account)>& p_isIt) const
{
    for (const auto& [id, account] : _tables[kAccounts].Members())
        if (p_isIt(account))
            return account;
    return {};
}

std::set<std::string> Server::AccountStore::Texts() const
{
    std::set<std::string> texts;
    CollectTexts(_tables, texts);
    return texts;
}

bool Server::AccountStore::Save()
{
    std::string text = Write();
    if (text == _saved)
        return true;
    if (!ReplaceFile(_file, text))
    {
        _tables = _saved.empty() ? Value::NewDictionary() : ReadTables(_saved);
        return false;
    }
    _saved = std::move(text);
    return true;
}

Value Server::AccountStore::Table(std::string_view p_name)
{
    if (!_tables.Has(p_name))
        _tables.Set(p_name, Value::NewDictionary());
    return _tables[p_name];
}

/// One record a line, for people who look for something in it.
std::string Server::AccountStore::Write() const
{
    std::string text;
    for (const auto& [name, table] : _tables.Members())
    {
        if (table.Size() == 0)
            continue;
        text += fmt::format("{}{}: ", text.empty() ? "{\n" : ",\n", WriteJson(name));
        const char* before = "{\n";
        for (const auto& [key, record] : table.Members())
            text += fmt::format("{}{}:{}", std::exchange(before, ",\n"), WriteJson(key), WriteJson(record));
        text += "\n}";
    }
    return text.empty() ? text : text + "\n}\n";
}
