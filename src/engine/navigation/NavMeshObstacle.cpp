/*
 * Registers an obstacle with NavMesh when enabled and removes it when disabled.
 */
#include "engine/navigation/NavMeshObstacle.h"

#include "engine/navigation/NavMesh.h"

void NavMeshObstacle::OnEnable()
{
    NavMesh::Add(*this);
}

void NavMeshObstacle::OnDisable()
{
    NavMesh::Remove(*this);
}
