#pragma once
// One attack: its requests, and the loading of its battle. The requests and the window that sells missing resources keep it alive, because
// the popup that starts it closes earlier.
//
// The screen is black from Start() until a scene is loaded or the attack fails.
#include "engine/object/Object.h"
#include "engine/object/Value.h"
#include "presentation/EnvironmentType.h"
#include "world/IBattle.h"

class Army;

class BattleLaunch : public Object
{
public:
    /// p_planId: the id of an opponent's plan, or the key of a scripted opponent or an outpost.
    BattleLaunch(const std::shared_ptr<IBattle>& p_battle, const std::string& p_planId);

    const std::shared_ptr<IBattle>& Battle() const { return _battle; }
    const Price& Tax() const { return _tax; }
    BattleType Type() const { return _type; }
    bool IsConquest() const { return ::IsConquest(_type); }
    /// The environment at the target's place on the map; forest when the place is unknown.
    static EnvironmentType GetEnvironment(const IBattle& p_battle);

    /// Starts the attack. After the tutorial, a changed army is saved first. p_completeWithPremium: premium currency pays the missing part
    /// of the tax.
    void Start(bool p_completeWithPremium);

private:
    using Answer = void (BattleLaunch::*)(const Value& p_reply, bool p_success);

    /// Wraps a handler, and keeps this object alive until the reply. Later replies are ignored.
    std::function<void(const Value&, bool)> Hear(Answer p_answer);
    void ArmyUpdate(const Value& p_reply, bool p_success);
    void RequestBattle();
    void StartWithoutServer();
    void SendRequest();
    void OpponentPlanHandler(const Value& p_reply, bool p_success);
    bool LoadOpponent();
    bool LoadPlayersPlan();
    bool LoadScript();
    void GiveUp(const Value& p_reply);

    std::shared_ptr<IBattle> _battle;
    std::string _planId;
    Price _tax;
    BattleType _type;
    EnvironmentType _environment;
    bool _completeWithPremium = false;
    std::shared_ptr<Army> _planEdited; ///< plan that was open before the attack; GiveUp restores it
};
