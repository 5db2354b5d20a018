#include "world/map/WorldMapPopup.h"

#include "core/event/NotificationSystem.h"
#include "events/WorldmapEvents.h"

std::shared_ptr<IBattle> WorldMapPopup::BattleToConfirm()
{
    return nullptr;
}

void WorldMapPopup::ClosePoiPopup()
{
    NotificationSystem::Publish(WorldMapDismissPopupEvent());
}

void WorldMapPopup::AnimatePosition(const glm::vec2&) {}

void WorldMapPopup::OpenConfirmBattle(SceneObject&, const std::string&, const std::shared_ptr<IBattle>&, int, bool) {}

void WorldMapPopup::OpenConfirmOutpost(SceneObject&, const std::shared_ptr<Outpost>&, int) {}

void WorldMapPopup::OpenShieldInfo(SceneObject&, int, const std::shared_ptr<Outpost>&) {}

void WorldMapPopup::OpenPlayerInfo(SceneObject&, int, const std::shared_ptr<LeagueEntry>&) {}
