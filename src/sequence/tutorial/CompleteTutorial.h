#pragma once
// Marks a one-time lesson as completed as soon as its object starts. When the player then opens a window, destroys the object, whose text
// would cover the window.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"
#include "presentation/popup/PopupSystem.h"

#include <string>

class CompleteTutorial : public Component,
                         public Hears<CompleteTutorial, PopupDisplayedEvent, WorldMapPopupEvent>
{
public:
    std::string m_tutorialKey;

    void Start() override;
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const WorldMapPopupEvent& p_event);

private:
    BOOST_DESCRIBE_CLASS(CompleteTutorial, (Component), (m_tutorialKey), (), ())
};
