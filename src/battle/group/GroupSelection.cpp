#include "battle/group/GroupSelection.h"

#include "battle/group/GroupMove.h"
#include "battle/group/SquadGroup.h"

void GroupSelection::Update()
{
    if (m_root && m_group && m_group->m_move)
        m_root->SetPosition(m_group->m_move->Centroid());
}
