#pragma once
// Find units and squads of the battle and put them into the sequence's context as new lists, which do not change with the
// battle. Dead units are among them; targeting steps leave them out. Lists of squads' units take further objects (AddToList),
// lists of a side's units don't.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;
namespace Quorvel
{
class NotificationParameter;
}

class UnitSearchMethods
{
public:
    // --- All units of the scene, or those of one side ---
    /// As "all".
    static void GetAllUnits(Sequence& p_sequence);
    static void GetAllUnitsOnTeam(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group);
    /// The owner's side or the other, as "all": nobody when the owner is no unit.
    static void GetAllTeamUnits(Sequence& p_sequence, bool p_sameTeamAsAgent);
    static void GetUnits(Sequence& p_sequence, bool p_sameTeamAsUser, const std::string& p_groupName);
    /// The side stands in the context.
    static void GetPlayerUnits(Sequence& p_sequence, const std::string& p_teamKey, bool p_opponent, const std::string& p_saveUnitsKey);

    // --- Squads ---
    /// The units of the owner's squad.
    static void GetSquadUnits(Sequence& p_sequence, const std::string& p_unitKey);
    static void GetUnitsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                   const Quorvel::NotificationParameter& p_parameters);
    /// The same without heroes.
    static void GetTroopsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                    const Quorvel::NotificationParameter& p_parameters);
    /// The side's squads of summoned units of this kind.
    static void GetSummons(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_summonType, TeamPlayer p_team,
                           const std::string& p_groupName);
    /// How many more living squads one side has than the other. Summoned units make no squad.
    static void GetDiffNumberSquad(Sequence& p_sequence, const std::string& p_saveKey, TeamPlayer m_A, TeamPlayer m_B);

    /// The one whom the owner fights becomes the only one of "@targets". That list must be there.
    static void UpdateTarget(Sequence& p_sequence);

private:
    BOOST_DESCRIBE_CLASS(UnitSearchMethods, (),
                         (GetAllUnits, GetAllUnitsOnTeam, GetAllTeamUnits, GetUnits, GetPlayerUnits, GetSquadUnits, GetUnitsFromSquads,
                          GetTroopsFromSquads, GetSummons, GetDiffNumberSquad, UpdateTarget),
                         (), ())
};
