#pragma once
#include "engine/object/Value.h"

/// The product in single precision, rounded towards 0. All stats and damages in battles are calculated with it.
inline int Scaled(int p_value, float p_factor)
{
    return Value(static_cast<float>(p_value) * p_factor).AsInt();
}
