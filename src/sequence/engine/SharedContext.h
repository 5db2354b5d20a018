#pragma once
// Contexts that sequences of several owners share by name. They are made at first use, and last at most until a battle's scene starts or
// the battle ends.
#include "engine/object/Value.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// Published by most functions that save a value in a shared context.
struct SharedContextUpdateEvent
{
    std::string m_contextName;
};

class SharedContext
{
public:
    /// Never null: makes an empty context for a new name.
    static std::shared_ptr<Dictionary> GetContext(std::string_view p_name);
    static std::vector<std::string> GetAllContextsNames();
    static void DeleteContext(std::string_view p_name);
    static void ClearAllContexts();
};
