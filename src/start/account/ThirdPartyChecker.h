#pragma once
// Compares the camp's account with that of the game service's player, once for each start and each return to the game: a player
// without account is linked to this one; one who has another is offered it. Stands in the camp.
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
