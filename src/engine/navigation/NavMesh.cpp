/*
 * Keeps the single navigation mesh in g_state and updates it only when somebody asks. Changes of
 * sources and obstacles merely set flags; every question passes through Refresh, which rebuilds
 * the mesh or just replaces its obstacles, then raises the version. Several changes between two
 * questions thus cost one update, and callers that keep polygons can compare versions to notice
 * it.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/navigation/NavMeshObstacle.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/navigation/NavMeshTiles.h"
#include "engine/object/World.h"

#include <algorithm>

namespace
{
struct Obstacle
{
    // Not owned: an obstacle must be removed before it is destroyed, as ReadObstacles and
    // FollowObstacles use the pointer.
    NavMeshObstacle* m_obstacle;
    // The owner's place when the obstacle was last read for the mesh.
    unsigned m_placeVersion;
};

struct State
{
    std::unique_ptr<NavMeshTiles> m_tiles;
    // A name's index is the number of its bit in the area masks.
    std::vector<std::string> m_areaNames;
    std::vector<Obstacle> m_obstacles;
    unsigned m_version = 0;
    bool m_sourcesChanged = false, m_obstaclesChanged = false;
};
State g_state;

std::vector<ClosedSpace> ReadObstacles()
{
    std::vector<ClosedSpace> spaces;
    for (Obstacle& each : g_state.m_obstacles)
    {
        const SceneObject& owner = each.m_obstacle->Owner();
        // Remembered while reading, so that FollowObstacles reports only later moves.
        each.m_placeVersion = owner.PlaceVersion();
        spaces.push_back(ClosedSpace::Around(owner.WorldMatrix(), each.m_obstacle->m_center, each.m_obstacle->m_size));
    }
    return spaces;
}

void Rebuild()
{
    // Dropped first, so that no old mesh survives when there is no world or no triangle.
    g_state.m_tiles = nullptr;
    g_state.m_areaNames.clear();
    if (!World::Exists())
        return;
    NavMeshGeometry geometry;
    for (const auto& source : World::Current().FindComponents<NavMeshSource>())
        if (source->IsEnabled())
            geometry.Add(*source);
    if (!geometry.m_triangles.empty())
    {
        const auto* surface = World::Current().FindComponent<NavMeshSurface>();
        static const NavMeshSurface defaults;
        g_state.m_tiles = std::make_unique<NavMeshTiles>(geometry, surface ? *surface : defaults, ReadObstacles());
        g_state.m_areaNames = std::move(geometry.m_areaNames);
    }
}

// A rebuild reads the obstacles as well and so settles both flags. If only obstacles changed and
// there is no mesh, the flag stays set and the version stays the same.
void Refresh()
{
    if (g_state.m_sourcesChanged)
        Rebuild();
    else if (g_state.m_obstaclesChanged && g_state.m_tiles)
        g_state.m_tiles->SetObstacles(ReadObstacles());
    else
        return;
    g_state.m_sourcesChanged = g_state.m_obstaclesChanged = false;
    ++g_state.m_version;
}
} // namespace

unsigned NavMesh::AreaMask(std::string_view p_name)
{
    Refresh();
    const auto found = std::ranges::find(g_state.m_areaNames, p_name);
    // The third name gives 1u << 2, which is 4.
    return found == g_state.m_areaNames.end() ? 0 : 1u << (found - g_state.m_areaNames.begin());
}

std::optional<glm::vec3> NavMesh::SamplePosition(const glm::vec3& p_point, float p_maxDistance, unsigned p_areaMask)
{
    const NavMeshTiles* tiles = Tiles();
    if (!tiles)
        return {};
    const auto spot = tiles->Nearest(p_point, p_maxDistance, NavMeshTiles::Filter(p_areaMask));
    return spot ? std::optional(spot.m_point) : std::nullopt;
}

bool NavMesh::CalculatePath(const glm::vec3& p_from, const glm::vec3& p_to, unsigned p_areaMask, NavMeshPath& p_path)
{
    // Emptied before anything can fail, so that the caller never finds an earlier result in it.
    p_path.m_status = PathStatus::Invalid;
    p_path.m_corners.clear();
    NavMeshTiles* tiles = Tiles();
    if (!tiles)
        return false;
    const dtQueryFilter filter = NavMeshTiles::Filter(p_areaMask);
    const auto from = tiles->Nearest(p_from, kPathEndDistance, filter), to = tiles->Nearest(p_to, kPathEndDistance, filter);
    // The search runs only if both ends have a spot on the mesh within kPathEndDistance.
    return from && to && tiles->FindPath(from, to, filter, p_path);
}

NavMeshTiles* NavMesh::Tiles()
{
    Refresh();
    return g_state.m_tiles.get();
}

unsigned NavMesh::Version()
{
    Refresh();
    return g_state.m_version;
}

void NavMesh::SourcesChanged()
{
    g_state.m_sourcesChanged = true;
}

void NavMesh::Add(NavMeshObstacle& p_obstacle)
{
    // The 0 doesn't matter, since ReadObstacles overwrites it before the obstacle enters a mesh.
    g_state.m_obstacles.push_back({&p_obstacle, 0});
    g_state.m_obstaclesChanged = true;
}

void NavMesh::Remove(NavMeshObstacle& p_obstacle)
{
    std::erase_if(g_state.m_obstacles, [&](const Obstacle& p_each) { return p_each.m_obstacle == &p_obstacle; });
    g_state.m_obstaclesChanged = true;
}

// Costs one comparison per obstacle; the update itself waits for the next Refresh.
void NavMesh::FollowObstacles()
{
    for (const Obstacle& each : g_state.m_obstacles)
        if (each.m_placeVersion != each.m_obstacle->Owner().PlaceVersion())
            g_state.m_obstaclesChanged = true;
}
