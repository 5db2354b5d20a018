/*
 * Publishes the position only after the snap to the mesh, so listeners get the corrected place.
 */
#include "battle/deployment/DeployPositionContainer.h"

#include "world/Map.h"

void DeployPositionContainer::SetPosition()
{
    if (!m_deployPosition)
        return;
    Owner().SetPosition(Map::NavMeshPositionFromMapPosition(Owner().Position(), m_specificLayerOnly));
    m_deployPosition->SetDeployPosition(Owner().Position());
}
