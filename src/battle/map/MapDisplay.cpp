#include "battle/map/MapDisplay.h"

#include "battle/map/Map.h"
#include "core/language/LanguageManager.h"
#include "engine/ui/Text.h"

void MapDisplay::Awake()
{
    if (DisplayedMap && MapNameLabel)
        MapNameLabel->m_text = Quorvel::LanguageManager::GetStringForKey(DisplayedMap->m_nameKey);
}
