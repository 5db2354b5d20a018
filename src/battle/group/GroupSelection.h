#pragma once
// What shows that a squad group is selected, at the group's place, and what sequences add to it.
#include "engine/object/Component.h"

#include <string>
#include <utility>
#include <vector>

class SquadGroup;

class GroupSelection : public Component
{
public:
    Ref<SceneObject> m_root;          ///< follows the group's centre
    Ref<SceneObject> m_rootAdditions; ///< the parent of what sequences add; without it they can add nothing
    Ref<SquadGroup> m_group;

    void Update() override;

    // --- Additions, each under a key of its own ---
    /// Nothing happens when the key is taken.
    void AddSelection(const std::shared_ptr<SceneObject>& p_template, const std::string& p_key);
    void RemoveSelection(const std::string& p_key);
    void RemoveAllSelections();

    /// Fades the mark of a charge's range, which there is none of yet.
    void TriggerTargetRangeCharge(float /*p_value*/, float /*p_duration*/) {}

private:
    using Addition = std::pair<std::string, Ref<SceneObject>>;

    std::vector<Addition> _selectionAdditions; ///< in the order in which they were added

    BOOST_DESCRIBE_CLASS(GroupSelection, (Component), (m_root, m_rootAdditions), (), ())
};
