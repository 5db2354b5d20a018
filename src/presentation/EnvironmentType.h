#pragma once
#include <boost/describe/enum.hpp>

/// The look of a map.
enum class EnvironmentType
{
    None = 0,
    Forest = 1,
    Desert = 2
};
BOOST_DESCRIBE_ENUM(EnvironmentType, None, Forest, Desert)
