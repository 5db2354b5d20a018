#pragma once
// Values that sequences of several owners share by a name: made at the first look, and gone with the battle.
#include "engine/object/Value.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// Published after a value was saved into a shared context.
struct SharedContextUpdateEvent
{
    std::string m_contextName;
};

class SharedContext
{
public:
    /// Never null: a new name gives an empty one.
    static std::shared_ptr<Dictionary> GetContext(std::string_view p_name);
    static std::vector<std::string> GetAllContextsNames();
    static void DeleteContext(std::string_view p_name);
    static void ClearAllContexts();
};
