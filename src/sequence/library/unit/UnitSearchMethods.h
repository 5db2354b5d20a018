#pragma once
// Functions that save units and squads of the battle in the sequence's context, as new lists, which don't change with the battle. The lists
// of all units or of one side include dead ones; the Search functions of targeting steps remove them. AddToList can extend only the lists
// of GetUnitsFromSquads, GetTroopsFromSquads and GetSummons.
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
    /// Saves the list under "all".
    static void GetAllUnits(Sequence& p_sequence);
    static void GetAllUnitsOnTeam(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group);
    /// Saves the units of the owner's side, or of the other one, under "all"; none when the owner isn't a unit.
    static void GetAllTeamUnits(Sequence& p_sequence, bool p_sameTeamAsAgent);
    static void GetUnits(Sequence& p_sequence, bool p_sameTeamAsUser, const std::string& p_groupName);
    /// Takes the side from the context, or with p_opponent the other one.
    static void GetPlayerUnits(Sequence& p_sequence, const std::string& p_teamKey, bool p_opponent, const std::string& p_saveUnitsKey);

    // --- Squads ---
    /// Saves the units of the owner's squad. The owner must be a unit.
    static void GetSquadUnits(Sequence& p_sequence, const std::string& p_unitKey);
    static void GetUnitsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                   const Quorvel::NotificationParameter& p_parameters);
    /// Leaves out the heroes.
    static void GetTroopsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                    const Quorvel::NotificationParameter& p_parameters);
    /// Saves the side's squads of summoned units of this kind.
    static void GetSummons(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_summonType, TeamPlayer p_team,
                           const std::string& p_groupName);
    /// Saves how many more living squads side m_A has than m_B. Squads of summoned units don't count.
    static void GetDiffNumberSquad(Sequence& p_sequence, const std::string& p_saveKey, TeamPlayer m_A, TeamPlayer m_B);

    /// Makes the owner's present target the only element of "@targets". Does nothing without that list or a target.
    static void UpdateTarget(Sequence& p_sequence);

private:
    BOOST_DESCRIBE_CLASS(UnitSearchMethods, (),
                         (GetAllUnits, GetAllUnitsOnTeam, GetAllTeamUnits, GetUnits, GetPlayerUnits, GetSquadUnits, GetUnitsFromSquads,
                          GetTroopsFromSquads, GetSummons, GetDiffNumberSquad, UpdateTarget),
                         (), ())
};
