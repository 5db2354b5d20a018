#pragma once
// Once the tutorial is done, requests the news after each sign-in and each completed lesson. Its object lives for the whole run.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "events/TutorialState.h"

class NewsManager : public Component,
                    public Hears<NewsManager, UserLoginEvent, TutorialStateUpdateEvent>
{
public:
    void Start() override;
    void HandleEvent(const UserLoginEvent&) { UpdateNews(); }
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateNews(); }

    /// Does nothing before the sign-in or during the tutorial.
    static void UpdateNews();

private:
    Routine Initialize();

    BOOST_DESCRIBE_CLASS(NewsManager, (Component), (), (), ())
};
