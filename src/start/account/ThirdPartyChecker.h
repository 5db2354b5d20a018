#pragma once
// Once the tutorial is done, asks at each start of the game, and at each return to it, for the account of the game service's player. If
// there is none, links the player to the present account; if it is another one, offers it. Stands in the camp.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "net/StartEvents.h"

class ThirdPartyChecker : public Component,
                          public Hears<ThirdPartyChecker, AppBackFromBackgroundEvent>
{
public:
    void Start() override;
    void HandleEvent(const AppBackFromBackgroundEvent& p_event);

    void CheckThirdPartyConnection();
    void GameServiceConnectionHandler(bool p_success);
    void GameServiceCheckAccountHandler(const Value& p_reply, bool p_success);

private:
    BOOST_DESCRIBE_CLASS(ThirdPartyChecker, (Component), (), (), ())
};
