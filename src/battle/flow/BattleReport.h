#pragma once
// The costs and gains of the player's attack: booked at once on the client, and reported to the server, which judges them. A report holds
// all that it needs, so it can be sent again from another scene.
#include "engine/object/Value.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

class BattleResult;
class UnitData;

class BattleReport
{
public:
    using Casualties = std::vector<std::pair<std::shared_ptr<UnitData>, int>>;

    /// Changes the player's troops, bank, mission and league ahead of the server's answer.
    static void Book(const BattleResult& p_result, const Casualties& p_casualties);

    /// Prepares the report of the current battle. Uploads its recording now, if the server has given an address.
    BattleReport(const std::shared_ptr<BattleResult>& p_result, const Casualties& p_casualties, bool p_fledBeforeStart);
    /// Whether the server judges battles of this kind.
    bool IsAwaited() const { return !_request.empty(); }
    /// Sends the report and updates the result from the reply. The handler gets whether the server accepted it; it isn't called when the
    /// player has to sign in again.
    void Send(std::function<void(bool)> p_handler) const;

private:
    void Accept(const Value& p_reply) const;

    std::shared_ptr<BattleResult> _result;
    std::string _gameId;
    std::string _request;
    Value _body;
};
