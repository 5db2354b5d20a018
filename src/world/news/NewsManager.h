#pragma once
// Requests the news after each sign-in and after the tutorial. Belongs to the object that lives for the whole run, so it exists before the
// first sign-in, and only once.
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
