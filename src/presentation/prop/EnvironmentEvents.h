#pragma once
// Messages about the look of a map's props.
// Nothing publishes or hears them yet.
#include "engine/platform/Log.h"
#include "presentation/EnvironmentType.h"

#include <boost/describe/enum_to_string.hpp>

struct SetEnvironmentTypeEvent
{
    explicit SetEnvironmentTypeEvent(EnvironmentType p_type) : m_type(p_type)
    {
        Log::Info("Environment Type changed to {}", boost::describe::enum_to_string(p_type, ""));
    }
    EnvironmentType m_type;
};

struct CleanUpPropsEvent
{
    CleanUpPropsEvent() { Log::Info("Cleaned Up all props"); }
};
