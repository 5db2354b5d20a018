/*
 * Looks up the name of the open map at each call; without an open map the name is empty.
 */
#include "world/PVPStage.h"

#include "core/language/LanguageManager.h"
#include "session/SessionState.h"
#include "world/Map.h"

std::string PVPStage::GetMapName() const
{
    const std::shared_ptr<Map> map = Session::MapCurrent();
    return map ? Quorvel::LanguageManager::GetStringForKey(map->m_nameKey) : std::string();
}
