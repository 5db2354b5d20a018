#pragma once
// The squads of the attack army in a row, with the progress of their training.
#include "engine/object/Component.h"

#include <vector>

class TurtleTrainingLoaderDisplay;

class ActiveArmyDisplay : public Component
{
public:
    std::shared_ptr<SceneObject> m_cell; ///< a squad's cell: a SquadDisplay, a TurtleTrainingLoaderDisplay, or both
    Ref<SceneObject> m_root;             ///< parent of the cells

    void Start() override { UpdateGrid(); }
    void Update() override;

    void UpdateGrid();

private:
    std::vector<Ref<TurtleTrainingLoaderDisplay>> _loaders; ///< in the order of the army's squads

    BOOST_DESCRIBE_CLASS(ActiveArmyDisplay, (Component), (m_cell, m_root, UpdateGrid), (), ())
};
