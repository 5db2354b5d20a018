#pragma once
// The built navigation mesh: square tiles of polygons, with the searches on them. Only for this folder; other code uses NavMesh.
//
// Each tile keeps the height field it was made from, so that an obstacle only rebuilds the tiles it touches. Polygon numbers are valid
// until the next SetObstacles.
#include "engine/navigation/NavMeshGeometry.h"
#include "engine/navigation/NavMeshPath.h"

#include <memory>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

class NavMeshSurface;

class NavMeshTiles
{
public:
    struct Spot
    {
        dtPolyRef m_polygon = 0; ///< 0 when no mesh is near
        glm::vec3 m_point{0};

        explicit operator bool() const { return m_polygon != 0; }
    };

    NavMeshTiles(const NavMeshGeometry& p_geometry, const NavMeshSurface& p_surface, std::vector<ClosedSpace> p_obstacles);

    /// Rebuilds the tiles that changed obstacles touch.
    void SetObstacles(std::vector<ClosedSpace> p_obstacles);

    Spot Nearest(const glm::vec3& p_point, float p_maxDistance, const dtQueryFilter& p_filter) const;
    /// Fills p_path. False when it is invalid, because one of the spots isn't on the present mesh.
    bool FindPath(const Spot& p_from, const Spot& p_to, const dtQueryFilter& p_filter, NavMeshPath& p_path);
    dtNavMeshQuery& Query() { return _query; }

    static dtQueryFilter Filter(unsigned p_areaMask);

private:
    struct Tile
    {
        int m_x = 0, m_z = 0;
        glm::vec3 m_min, m_max; ///< without the border that ReadHeights adds
        std::unique_ptr<rcCompactHeightfield, decltype(&rcFreeCompactHeightfield)> m_field{nullptr, &rcFreeCompactHeightfield};
        std::vector<unsigned char> m_areas; ///< areas of m_field before any space is closed
        dtTileRef m_built = 0;
    };

    bool Touches(const Tile& p_tile, const ClosedSpace& p_space) const;
    void ReadHeights(Tile& p_tile, const NavMeshGeometry& p_geometry);
    void Build(Tile& p_tile);
    void AddPolygons(Tile& p_tile, const rcPolyMesh& p_polygons, const rcPolyMeshDetail& p_heights);
    void FindCorners(const Spot& p_from, const glm::vec3& p_end, NavMeshPath& p_path);

    float _cell, _radius, _height, _climb, _slope;
    int _radiusCells; ///< _radius in cells, rounded up
    std::vector<ClosedSpace> _closed, _obstacles;
    std::vector<Tile> _tiles;
    dtNavMesh _mesh;
    dtNavMeshQuery _query;
};
