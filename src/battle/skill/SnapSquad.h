#pragma once
// The squad to which a skill's token is snapped. Belongs to the token, which saves the squad's index in the plan.
#include "army/TeamPlayer.h"
#include "engine/object/Object.h"

class SnapSquad : public Object
{
public:
    const float m_distance; ///< metres from a squad's centre within which the token snaps to it
    const TeamPlayer m_team;

    SnapSquad(float p_distance, TeamPlayer p_team) : m_distance(p_distance), m_team(p_team) {}

    int SquadId() const { return _squadId; } ///< index of the squad; -1: not snapped
    bool IsSnapped() const { return _squadId >= 0; }
    /// Snaps the token to this squad, or to none for -1. Publishes UpdateSnapSquad if that is a change.
    void SnapTo(int p_squadId);

private:
    int _squadId = -1;
};

/// A token is snapped to another squad now, or to none.
struct UpdateSnapSquad
{
    std::shared_ptr<SnapSquad> m_snapSquad;
};
