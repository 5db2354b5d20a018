#pragma once
// To which squad a skill's token is snapped. The token owns it; its text keeps the number of the squad.
#include "army/TeamPlayer.h"
#include "engine/object/Object.h"

class SnapSquad : public Object
{
public:
    const float m_distance; ///< at which it snaps, in metres
    const TeamPlayer m_team;

    SnapSquad(float p_distance, TeamPlayer p_team) : m_distance(p_distance), m_team(p_team) {}

    int SquadId() const { return _squadId; } ///< its index; -1: not snapped
    bool IsSnapped() const { return _squadId >= 0; }
    /// Tells everybody, unless it is snapped to this one already.
    void SnapTo(int p_squadId);

private:
    int _squadId = -1;
};

/// It is snapped to another squad now, or to none.
struct UpdateSnapSquad
{
    std::shared_ptr<SnapSquad> m_snapSquad;
};
