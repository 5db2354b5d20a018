/*
 * Keeps the named contexts in one dictionary for the whole program and hands them out as shared
 * pointers.
 */
#include "sequence/engine/SharedContext.h"

namespace
{
Dictionary s_contexts;
}

std::shared_ptr<Dictionary> SharedContext::GetContext(std::string_view p_name)
{
    // A reference into s_contexts: a missing name gets its entry here, and the assignment below
    // stores the new dictionary in it.
    Value& context = s_contexts[p_name];
    if (!context.IsDictionary())
        context = Value::NewDictionary();
    return context.AsDictionary();
}

std::vector<std::string> SharedContext::GetAllContextsNames()
{
    std::vector<std::string> names;
    for (const auto& [name, context] : s_contexts)
        names.push_back(name);
    return names;
}

void SharedContext::DeleteContext(std::string_view p_name)
{
    s_contexts.Remove(p_name);
}

void SharedContext::ClearAllContexts()
{
    s_contexts.Clear();
}
