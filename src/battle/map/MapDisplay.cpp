#include "battle/map/MapDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "world/Map.h"

void MapDisplay::Awake()
{
    const std::shared_ptr<Map> map = DisplayedMap ? DisplayedMap : Session::MapCurrent();
    if (map && MapNameLabel)
        MapNameLabel->m_text = Quorvel::LanguageManager::GetStringForKey(map->m_nameKey);
}
