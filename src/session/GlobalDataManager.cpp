/*
 * Gives all code one shared settings object through a static reference that Awake fills.
 */
#include "session/GlobalDataManager.h"

#include "engine/platform/Log.h"

void GlobalDataManager::Awake()
{
    _instance = this;
}

GlobalData& GlobalDataManager::Data()
{
    if (const GlobalDataManager* const manager = _instance.Get(); manager && manager->m_globalData)
        return *manager->m_globalData;
    // Every caller that falls back shares this one object, and the static beside it logs the error
    // just once.
    static GlobalData defaults;
    static const bool told = (Log::Error("The global settings are missing: no GlobalDataManager with its asset has woken"), true);
    static_cast<void>(told);
    return defaults;
}
