/*
 * Logs "True" only if a MeshRenderer, its mesh and at least one point exist, otherwise "False".
 */
#include "session/debug/LogMeshStats.h"

#include "engine/platform/Log.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/MeshRenderer.h"

void LogMeshStats::Start()
{
    const auto* const filter = Owner().GetComponent<MeshRenderer>();
    const bool isReadable = filter && filter->m_mesh && !filter->m_mesh->Points().empty();
    Log::Info("{}", isReadable ? "True" : "False");
}
