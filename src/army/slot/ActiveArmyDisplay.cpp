/*
 * Builds one cell per squad of the active army, then passes each squad's training state to its
 * cell's loader on every update. The loaders are matched to squads by index alone, so UpdateGrid
 * must run again after squads are added, removed or reordered.
 */
#include "army/slot/ActiveArmyDisplay.h"

#include "army/Army.h"
#include "army/refill/TurtleTrainingLoaderDisplay.h"
#include "army/slot/SquadDisplay.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"

void ActiveArmyDisplay::UpdateGrid()
{
    if (!m_root)
        return;
    for (const auto& cell : m_root->Children())
        Destroy(cell.get());
    _loaders.clear();
    const auto army = Session::UserCurrent()->ActiveArmy();
    if (!army || !m_cell)
        return;
    // Loops over a copy of the list, so a change to the army while cells are created can't
    // invalidate the iteration.
    for (const auto& squad : std::vector(army->m_squads))
    {
        SceneObject& cell = Instantiate(*m_cell, m_root.Get());
        if (auto* const display = cell.GetComponent<SquadDisplay>())
        {
            display->SetSquad(squad);
            display->SubscribeEditionEvent();
        }
        auto* const loader = cell.GetComponent<TurtleTrainingLoaderDisplay>();
        // A missing loader is stored as null, which keeps entry i matched to squad i.
        _loaders.emplace_back(loader);
        if (loader)
            loader->UpdateProgressWithSquad(*squad);
    }
}

void ActiveArmyDisplay::Update()
{
    const auto army = Session::UserCurrent()->ActiveArmy();
    for (std::size_t i = 0; army && i < std::min(_loaders.size(), army->m_squads.size()); ++i)
        if (_loaders[i])
            _loaders[i]->UpdateProgressWithSquad(*army->m_squads[i]);
}
