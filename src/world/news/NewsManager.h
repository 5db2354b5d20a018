#pragma once
// Asks for the news of the game's makers when the player has signed in or ends the tutorial. It stands on the object that lives
// for the whole run, so that it is there before the first sign-in, and only once.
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

    /// Not before the tutorial is done.
    static void UpdateNews();

private:
    Routine Initialize();

    BOOST_DESCRIBE_CLASS(NewsManager, (Component), (), (), ())
};
