#pragma once
// A recorded battle.
#include "plan/EventLog.h"

#include <memory>
#include <string>

class Army;
class Map;

class Replay : public EventLog
{
public:
    std::string m_id;                        ///< on the server
    std::shared_ptr<Map> m_map;              ///< null when the game has no such map
    std::shared_ptr<Army> m_userPassiveArmy; ///< the defender's

    /// To be played from its beginning.
    void Reset() {}
};
