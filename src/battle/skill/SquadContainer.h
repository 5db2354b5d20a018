#pragma once
// Plays the sequence of a skill on the squad whose token it belongs to, once in a battle.
//
// Its template binds the token's time or area to Trigger. The sequence waits while the squad has no group, or while one of its units is
// frozen. Its context says where the token stands ("destination"), where the hero stands, or else the squad's centre ("origin"), and what
// the token has noticed.
#include "engine/object/Component.h"
#include "engine/object/Value.h"

#include <memory>
#include <string_view>

class SequenceData;
class Squad;

class SquadContainer : public Component
{
public:
    std::shared_ptr<SequenceData> m_sequence;

    void Update() override;

    void Init(const std::shared_ptr<Squad>& p_squad);
    void AddContextValue(std::string_view p_key, Value p_value) { _context.Set(p_key, std::move(p_value)); }
    void Trigger() { _triggered = true; }

private:
    Ref<Squad> _squad;
    bool _done = false;
    bool _triggered = false;
    Dictionary _context;

    BOOST_DESCRIBE_CLASS(SquadContainer, (Component), (m_sequence, Trigger), (), ())
};
