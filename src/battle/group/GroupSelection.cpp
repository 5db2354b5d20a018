#include "battle/group/GroupSelection.h"

#include "battle/group/GroupMove.h"
#include "battle/group/SquadGroup.h"
#include "core/util/Utils.h"
#include "engine/object/World.h"

#include <algorithm>

void GroupSelection::Update()
{
    if (m_root && m_group && m_group->m_move)
        m_root->SetPosition(m_group->m_move->Centroid());
}

void GroupSelection::AddSelection(const std::shared_ptr<SceneObject>& p_template, const std::string& p_key)
{
    const bool isTaken = std::ranges::count(_selectionAdditions, p_key, &Addition::first) > 0;
    if (isTaken || !m_rootAdditions || !p_template)
        return;
    Quorvel::Utils::Log("Add " + p_key);
    _selectionAdditions.emplace_back(p_key, Instantiate(*p_template, m_rootAdditions.Get()));
}

void GroupSelection::RemoveSelection(const std::string& p_key)
{
    const auto found = std::ranges::find(_selectionAdditions, p_key, &Addition::first);
    if (found == _selectionAdditions.end())
        return;
    Quorvel::Utils::Log("Remove " + p_key);
    Destroy(found->second.Get());
    _selectionAdditions.erase(found);
}

void GroupSelection::RemoveAllSelections()
{
    for (const auto& [key, object] : std::exchange(_selectionAdditions, {}))
    {
        Quorvel::Utils::Log("RemoveAll " + key);
        Destroy(object.Get());
    }
}
