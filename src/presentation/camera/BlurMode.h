#pragma once
// How the scene behind a popup is shown.
#include <boost/describe/enum.hpp>

enum class BlurMode
{
    NoBlur = 0,
    Normal = 1,
    Dark = 2,       ///< blurred and darkened
    Desaturate = 3, ///< blurred, grey and slightly darkened
};
BOOST_DESCRIBE_ENUM(BlurMode, NoBlur, Normal, Dark, Desaturate)
