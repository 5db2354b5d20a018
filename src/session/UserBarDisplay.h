#pragma once
// Decides which halves of the player's bar show: the league's and the balances'.
#include "army/editor/EditSquadSystem.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/PopupSystem.h"

class UserBarDisplay
    : public Component,
      public Hears<UserBarDisplay, TutorialStateUpdateEvent, WorldmapDisplayEvent, PopupDisplayedEvent, SquadEditionSelectionEvent>
{
public:
    Ref<SceneObject> m_league, m_resources;

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const WorldmapDisplayEvent&) { UpdateDisplay(); }
    void HandleEvent(const PopupDisplayedEvent&) { UpdateDisplay(); }
    void HandleEvent(const SquadEditionSelectionEvent&) { UpdateDisplay(); } ///< the squad editor opens its panels after its popup

private:
    void UpdateDisplay();

    BOOST_DESCRIBE_CLASS(UserBarDisplay, (Component), (m_league, m_resources), (), ())
};
