#pragma once
#include "engine/object/Value.h"

/// The product in single precision, rounded towards 0. Scales whole-number stats and damages.
inline int Scaled(int p_value, float p_factor)
{
    return Value(static_cast<float>(p_value) * p_factor).AsInt();
}
