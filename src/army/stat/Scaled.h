#pragma once
#include "engine/object/Value.h"

/// In single precision and cut toward zero: what the stats and damages of every battle are reckoned with.
inline int Scaled(int p_value, float p_factor)
{
    return Value(static_cast<float>(p_value) * p_factor).AsInt();
}
