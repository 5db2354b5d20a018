#pragma once
// An effect has just appeared.
#include "engine/object/Value.h"

class SceneObject;
namespace Quorvel
{
class FxStep;

struct InstantiateFxEvent
{
    InstantiateFxEvent(SceneObject& p_fx, const FxStep& p_data, const Value& p_source) : m_fx(p_fx), m_data(p_data), m_source(p_source) {}

    SceneObject& m_fx;
    const FxStep& m_data;
    const Value& m_source; ///< owner of the sequence, for instance a unit
};
} // namespace Quorvel
