/*
 * Fills the map label once, when the component awakes. A map set later does not change the text.
 */
#include "battle/map/MapDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

void MapDisplay::Awake()
{
    if (MapNameLabel)
        MapNameLabel->m_text = DisplayedMap ? Quorvel::LanguageManager::GetStringForKey(DisplayedMap->m_nameKey) : CurrentPlace();
}

std::string MapDisplay::CurrentPlace()
{
    // Only an attacking player has a campaign opponent here, and the stage's name goes before the
    // map's. Without a stage and a map the result is empty, so neither pointer is read while null.
    const std::shared_ptr<PVEStageData> opponent = Session::State() == UserState::PlayingActive ? Session::PVEStageDataCurrent() : nullptr;
    const std::shared_ptr<CampaignStage> stage = opponent ? opponent->CampaignStage() : nullptr;
    const std::shared_ptr<Map> map = Session::MapCurrent();
    return stage || map ? Quorvel::LanguageManager::GetStringForKey(stage ? stage->m_nameKey : map->m_nameKey) : "";
}
