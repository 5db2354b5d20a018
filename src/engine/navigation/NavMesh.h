#pragma once
// Where soldiers can walk: questions about the navigation mesh of the loaded scenes.
//
// The mesh is built from the scene's NavMeshSources at the first call after one of them or the NavMeshSurface was switched on or off,
// normally once per map. Active NavMeshObstacles are holes in it. Areas have names ("Walkable" unless a source says otherwise) and are
// selected by masks. Main thread only.
#include "engine/navigation/NavMeshPath.h"

#include <glm/vec3.hpp>
#include <optional>
#include <string_view>

class NavMeshObstacle;
class NavMeshTiles;

class NavMesh
{
public:
    static constexpr unsigned kAllAreas = ~0u;
    /// How many metres agents and the points given to CalculatePath may lie from the mesh.
    static constexpr float kPathEndDistance = 2;

    /// The mask of one area of the scene; 0 for an unknown name, so that nothing is found.
    static unsigned AreaMask(std::string_view p_name);

    /// The nearest point of the mesh within p_maxDistance; else none.
    static std::optional<glm::vec3> SamplePosition(const glm::vec3& p_point, float p_maxDistance, unsigned p_areaMask = kAllAreas);

    /// Searches a path and writes it into p_path. False when the path is invalid.
    static bool CalculatePath(const glm::vec3& p_from, const glm::vec3& p_to, unsigned p_areaMask, NavMeshPath& p_path);

    // Only for this folder.
    /// The built mesh; null when the scene's sources have no triangles.
    static NavMeshTiles* Tiles();
    /// Grows with each change of the mesh. Polygons found before may be gone then.
    static unsigned Version();
    static constexpr unsigned kNoVersion = ~0u;
    static void SourcesChanged();
    static void Add(NavMeshObstacle& p_obstacle);
    static void Remove(NavMeshObstacle& p_obstacle);
    /// Makes the next call update the mesh if obstacles have moved.
    static void FollowObstacles();
};
