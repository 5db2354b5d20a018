#pragma once
// One attack on its way from the confirmation to the battle. Requests and the window that sells missing resources hold it: the
// popup in which it was confirmed is gone long before.
//
// From its start on the screen is black. Each of its ends loads a scene or clears the screen again.
#include "engine/object/Object.h"
#include "engine/object/Value.h"
#include "presentation/EnvironmentType.h"
#include "world/IBattle.h"

class Army;

class BattleLaunch : public Object
{
public:
    /// The id is an opponent's plan, a scripted opponent's army or an outpost's map.
    BattleLaunch(const std::shared_ptr<IBattle>& p_battle, const std::string& p_planId);

    const std::shared_ptr<IBattle>& Battle() const { return _battle; }
    const Price& Tax() const { return _tax; }
    BattleType Type() const { return _type; }
    bool IsConquest() const { return ::IsConquest(_type); }
    /// By the target's place on the map.
    static EnvironmentType GetEnvironment(const IBattle& p_battle);

    /// Saves the attack army first when it has changed. p_completeWithPremium: the player has bought what he lacks for the tax.
    void Start(bool p_completeWithPremium);

private:
    using Answer = void (BattleLaunch::*)(const Value& p_reply, bool p_success);

    /// Keeps the launch until the answer is there.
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
    std::shared_ptr<Army> _planEdited; ///< open behind the map; a reply with an opponent takes its place
};
