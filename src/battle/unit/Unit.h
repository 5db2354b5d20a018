#pragma once
// A soldier or hero that stands in a scene.
#include "army/TeamPlayer.h"
#include "battle/unit/UnitFlag.h"
#include "engine/object/Object.h"

#include <vector>

class SquadGroup;
class UnitData;

class Unit : public Object
{
public:
    /// Every unit of the scene, in the order of their creation.
    static inline std::vector<std::shared_ptr<Unit>> m_allUnits;

    std::shared_ptr<UnitData> m_unitData;
    TeamPlayer m_team = TeamPlayer::Passive;
    Ref<SquadGroup> m_group; ///< none until a squad takes it

    /// Any of them.
    bool HasFlag(UnitFlag p_flag) const { return HasAny(_flag, p_flag); }

private:
    UnitFlag _flag = UnitFlag::None;
};
