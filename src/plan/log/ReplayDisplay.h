#pragma once
// Shows an attack in three short texts: the attacker, the result and the map. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

#include <memory>

class Outline;
class Replay;
class Text;

class ReplayDisplay : public Component
{
public:
    std::shared_ptr<Replay> m_replay;
    // All may be absent.
    Ref<Text> m_opponentName;
    Ref<Text> m_battleResult;
    Ref<Text> m_map;
    Ref<Outline> m_outline;

    void SetReplay(const std::shared_ptr<Replay>& p_recorder);

private:
    BOOST_DESCRIBE_CLASS(ReplayDisplay, (Component), (m_opponentName, m_battleResult, m_map, m_outline), (), ())
};
