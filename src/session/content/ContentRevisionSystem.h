#pragma once
// Owns the six tables that the server revises: keeps them in the local cache "cr.dat" and requests newer revisions.
//
// Stands in the first scene and stays: a second one would start over with empty tables.
#include "engine/object/Component.h"
#include "net/ParseManager.h"
#include "session/content/ConquestRewardContent.h"
#include "session/content/EconomyContent.h"
#include "session/content/GuildContent.h"
#include "session/content/LeagueContent.h"
#include "session/content/SettingsContent.h"
#include "session/content/UnitContent.h"

class ContentRevisionSystem : public Component
{
public:
    static inline LeagueContent m_leagueData;
    static inline UnitContent m_unitData;
    static inline EconomyContent m_economyData;
    static inline ConquestRewardContent m_conquestRewardData;
    static inline SettingsContent m_settingsData;
    static inline GuildContent m_guildData;

    void Awake() override;
    void Start() override;

    /// Queues a request for a newer revision of each table. The handler gets the reply to the last request.
    static void BatchSync(const RequestHandler& p_delegate = {});
    /// Calls BatchSync and sends the batch.
    static void SyncContent(const RequestHandler& p_delegate = {});
    void Sync(const RequestHandler& p_delegate = {}) { SyncContent(p_delegate); }

    static const std::string& DataPath() { return _dataPath; } ///< path of the cache; empty until the storage is ready
    /// Does nothing without a component, or before the storage is ready.
    static void SaveLocal();
    void LoadLocal();
    static void ForgetTables();

private:
    Routine LoadWhenReady();

    static inline Ref<ContentRevisionSystem> _instance;
    static inline std::string _dataPath;

    BOOST_DESCRIBE_CLASS(ContentRevisionSystem, (Component), (), (), ())
};
