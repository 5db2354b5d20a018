/*
 * Reports a surface that comes or goes to NavMesh as changed sources.
 */
#include "engine/navigation/NavMeshSurface.h"

#include "engine/navigation/NavMesh.h"

void NavMeshSurface::OnEnable()
{
    NavMesh::SourcesChanged();
}

void NavMeshSurface::OnDisable()
{
    NavMesh::SourcesChanged();
}
