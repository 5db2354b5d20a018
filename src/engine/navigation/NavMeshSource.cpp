/*
 * Tells NavMesh that its sources changed when one comes or goes.
 */
#include "engine/navigation/NavMeshSource.h"

#include "engine/navigation/NavMesh.h"

void NavMeshSource::OnEnable()
{
    NavMesh::SourcesChanged();
}

void NavMeshSource::OnDisable()
{
    NavMesh::SourcesChanged();
}
