#pragma once
#include <boost/describe/enum.hpp>

enum class FadeMode
{
    In = 0, ///< to a clear screen
    Out = 1 ///< to a covered screen
};
BOOST_DESCRIBE_ENUM(FadeMode, In, Out)
