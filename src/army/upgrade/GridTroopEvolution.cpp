/*
 * Joins the lines of all troops into one list, ignoring the base grid's unit and sort type.
 */
#include "army/upgrade/GridTroopEvolution.h"

#include "session/SessionState.h"

GridUnitEvolution::Lines GridTroopEvolution::GetEvolutions() const
{
    Lines all;
    for (const auto& troop : Session::AllTroops())
        for (const auto& line : UnitEvolutionsContainer::GetUnitEvolutions(troop, SortType::All, false))
            all.push_back(line);
    return all;
}
