#pragma once
// Marks a place for a squad: of the camp's attack army or of a map's defence plan. It can't be tapped yet.
#include "army/TeamPlayer.h"
#include "engine/object/Component.h"

class OpenNewSquad : public Component
{
public:
    /// The deployment numbers the places.
    void Init(int p_index, TeamPlayer p_team)
    {
        _index = p_index;
        _mode = p_team;
    }
    int Index() const { return _index; }

private:
    int _index = -1;
    TeamPlayer _mode = TeamPlayer::Passive;

    BOOST_DESCRIBE_CLASS(OpenNewSquad, (Component), (), (), ())
};
