#pragma once
// The card of a player of the league.
#include "engine/object/Component.h"

#include <memory>

class LeagueEntry;

class PlayerDetailsDisplay : public Component
{
public:
    void SetPlayer(const std::shared_ptr<LeagueEntry>& p_entry) { _entry = p_entry; }

private:
    std::shared_ptr<LeagueEntry> _entry;

    BOOST_DESCRIBE_CLASS(PlayerDetailsDisplay, (Component), (), (), ())
};
