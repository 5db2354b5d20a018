#pragma once
// Keeps the result of a battle that the server refused after the player had left. In the camp a popup asks the player, as in the battle,
// whether to try again or to give up. Ends with the player's choice, or when another battle opens: only the last battle can be reported.
#include "battle/flow/BattleEvents.h"
#include "core/event/Notification.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <functional>

class UnreportedBattle : public Component,
                         public Hears<UnreportedBattle, BattleObservationPhaseEvent>
{
public:
    static void Keep(const std::function<void()>& p_sendAgain);

    void Awake() override;
    void OnDestroy() override;
    void HandleEvent(const BattleObservationPhaseEvent& p_event);

    // --- Notifications of the popup ---
    void Retry(const Quorvel::Notification& p_notification);
    void GiveUp(const Quorvel::Notification& p_notification);

private:
    Routine Ask();

    std::function<void()> _sendAgain;

    BOOST_DESCRIBE_CLASS(UnreportedBattle, (Component), (), (), ())
};
