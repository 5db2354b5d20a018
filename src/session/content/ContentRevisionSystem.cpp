/*
 * Holds the content tables, fills them from one cache file at the start and asks the server for
 * revisions newer than those held. The tables are shared static state. The path of the cache file
 * stays empty until local storage is ready, and no save is possible before that.
 */
#include "session/content/ContentRevisionSystem.h"

#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "engine/object/Routine.h"
#include "net/RequestManager.h"

#include <array>

namespace
{
// Holds a reference, so loading through the array changes the shared table itself.
struct CachedTable
{
    const char* m_name;
    ContentRevision& m_table;
};

/// The tables with their names in the cache file.
std::array<CachedTable, 6> CachedTables()
{
    using System = ContentRevisionSystem;
    // The names are keys in the cache file; after a change of name, the table's old entry is no
    // longer found.
    return {{{"league", System::m_leagueData},
             {"unit", System::m_unitData},
             {"economy", System::m_economyData},
             {"conquest", System::m_conquestRewardData},
             {"settings", System::m_settingsData},
             {"guild", System::m_guildData}}};
}

void Queue(const char* p_request, const ContentRevision& p_table, const RequestHandler& p_handler = {})
{
    Quorvel::RequestManager::BatchEvent(p_request, Value::Of({{"last_update_at", p_table.Timestamp()}}), p_handler);
}
} // namespace

// The static tables and path can outlive an earlier instance, so a new one resets them.
void ContentRevisionSystem::Awake()
{
    _instance = this;
    _dataPath.clear();
    ForgetTables();
}

// A fresh table has revision 0 again, so the next sync no longer refers to the forgotten content.
void ContentRevisionSystem::ForgetTables()
{
    m_leagueData = {};
    m_unitData = {};
    m_economyData = {};
    m_conquestRewardData = {};
    m_settingsData = {};
    m_guildData = {};
}

void ContentRevisionSystem::Start()
{
    StartRoutine(LoadWhenReady());
}

Routine ContentRevisionSystem::LoadWhenReady()
{
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    _dataPath = PathManager::PersistentDataPath() + "cr.dat";
    LoadLocal();
}

// Only queues the requests; they wait for BatchSend, which SyncContent calls. The handler is
// attached to the last one alone.
void ContentRevisionSystem::BatchSync(const RequestHandler& p_delegate)
{
    Queue("content_revision_exchange_rate", m_economyData);
    Queue("content_revision_league", m_leagueData);
    Queue("content_revision_unit", m_unitData);
    Queue("content_revision_conquest_reward", m_conquestRewardData);
    Queue("content_revision_team", m_guildData);
    Queue("content_revision_settings", m_settingsData, p_delegate);
}

void ContentRevisionSystem::SyncContent(const RequestHandler& p_delegate)
{
    BatchSync(p_delegate);
    Quorvel::RequestManager::BatchSend();
}

void ContentRevisionSystem::SaveLocal()
{
    // The path is set just before the cache is loaded, so an earlier call can't overwrite the file
    // with empty tables.
    if (!_instance || _dataPath.empty())
        return;
    Value cache = Value::NewDictionary();
    // A table without JSON is left out, and since the file is rewritten whole, its old entry goes
    // too.
    for (const auto& [name, table] : CachedTables())
        if (!table.JSON().empty())
            cache.Set(name, table.JSON());
    LocalFile::Write(_dataPath, cache);
}

void ContentRevisionSystem::LoadLocal()
{
    const Value cache = LocalFile::Read(_dataPath);
    // A missing entry leaves its table as it is, so one absent table doesn't stop the others from
    // loading.
    for (const auto& [name, table] : CachedTables())
        if (cache[name].IsText())
            table.LoadData(cache[name].AsText());
}
