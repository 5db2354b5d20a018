/*
 * Cuts the map into square tiles, builds a Detour mesh for them with Recast, and answers searches
 * for the nearest point and for paths. The constructor reads the heights of a tile once and then
 * builds it; SetObstacles only repeats the building, from the saved heights and areas, where a
 * closed space appeared or vanished. Rebuilding a tile makes its old polygon numbers invalid, so
 * spots given to FindPath must come from the present mesh. FindPath leaves the polygons it crosses
 * in the path, and FindCorners turns them into points.
 */
#include "engine/navigation/NavMeshTiles.h"

#include "engine/navigation/NavMeshSurface.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <limits>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMeshBuilder.h>

namespace
{
/// Cells along a side of a tile. Small tiles have small polygons: the search measures from one to the next, and large ones mislead it.
constexpr int kTileCells = 40;
/// A power of two, so that ground at whole metres keeps its exact height.
constexpr float kCellHeight = 0.0625f;
/// Enough for a path through every street of a map of 150 m: a search that runs out of nodes ends too early.
constexpr int kMostNodes = 32768;
constexpr int kMostPathPolygons = 2048, kMostCorners = 512;
/// In cells. Smaller islands inside a tile are dropped; smaller regions join a neighbour if they can.
constexpr int kSmallestIsland = 20, kSmallRegion = 400;

// Keeps the nearest polygon over all batches that queryPolygons hands to process. If none comes,
// the distance stays infinite, so the comparison in Nearest fails without a separate check for an
// empty result.
class NearestPolygon : public dtPolyQuery
{
public:
    NearestPolygon(const dtNavMeshQuery& p_query, const glm::vec3& p_point) : _query(p_query), _point(p_point) {}

    void process(const dtMeshTile*, dtPoly**, dtPolyRef* p_polygons, int p_count) override
    {
        for (int i = 0; i < p_count; ++i)
        {
            glm::vec3 point;
            _query.closestPointOnPoly(p_polygons[i], glm::value_ptr(_point), glm::value_ptr(point), nullptr);
            if (const float distance = glm::distance(point, _point); distance < m_distance)
            {
                m_distance = distance;
                m_spot = {p_polygons[i], point};
            }
        }
    }

    NavMeshTiles::Spot m_spot;
    float m_distance = std::numeric_limits<float>::infinity();

private:
    const dtNavMeshQuery& _query;
    const glm::vec3 _point;
};
} // namespace

NavMeshTiles::NavMeshTiles(const NavMeshGeometry& p_geometry, const NavMeshSurface& p_surface, std::vector<ClosedSpace> p_obstacles)
    : _cell(std::max(p_surface.m_cellSize, 0.05f)), _radius(p_surface.m_agentRadius), _height(p_surface.m_agentHeight),
      _climb(p_surface.m_maxClimb), _slope(p_surface.m_maxSlope), _radiusCells(static_cast<int>(std::ceil(_radius / _cell))),
      _closed(p_geometry.m_closed), _obstacles(std::move(p_obstacles))
{
    glm::vec3 low = p_geometry.m_points.front(), high = low;
    for (const glm::vec3& point : p_geometry.m_points)
    {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    // Snaps the origin to a multiple of the cell height, at least one cell below the lowest point:
    // 0 becomes -0.0625, and 0.1 becomes 0.
    low.y = std::floor(low.y / kCellHeight - 1) * kCellHeight;
    high.y += _height;

    const float side = kTileCells * _cell;
    const int columns = std::max(1, static_cast<int>(std::ceil((high.x - low.x) / side)));
    const int rows = std::max(1, static_cast<int>(std::ceil((high.z - low.z) / side)));
    // Polygon numbers have 22 bits for the tile and the polygon in it.
    const int tileBits = std::bit_width(static_cast<unsigned>(columns * rows));
    dtNavMeshParams params{};
    std::copy_n(glm::value_ptr(low), 3, params.orig);
    params.tileWidth = params.tileHeight = side;
    params.maxTiles = 1 << tileBits;
    // With cells of 0.2 m a tile is 8 m wide, so a map of 150 by 150 m has 19 * 19 = 361 tiles.
    // That takes 9 bits, room for 512 tiles, and leaves 13 bits, or 8192 polygons in each.
    params.maxPolys = 1 << std::max(22 - tileBits, 1);
    // Detour wants 10 of the 32 bits for its salt, so init fails when the tiles take 22 bits or
    // more. The query keeps the address of _mesh, so this object must not move in memory.
    if (dtStatusFailed(_mesh.init(&params)) || dtStatusFailed(_query.init(&_mesh, kMostNodes)))
    {
        Log::Error("The map is too large for a navigation mesh: {} by {} m", high.x - low.x, high.z - low.z);
        return;
    }
    for (int z = 0; z < rows; ++z)
        for (int x = 0; x < columns; ++x)
        {
            const glm::vec3 corner = low + glm::vec3(x, 0, z) * side;
            Tile& tile = _tiles.emplace_back();
            tile.m_x = x;
            tile.m_z = z;
            tile.m_min = corner;
            tile.m_max = {corner.x + side, high.y, corner.z + side};
            ReadHeights(tile, p_geometry);
            Build(tile);
        }
}

void NavMeshTiles::SetObstacles(std::vector<ClosedSpace> p_obstacles)
{
    std::vector<ClosedSpace> changed;
    const auto addMissing = [&](const std::vector<ClosedSpace>& p_from, const std::vector<ClosedSpace>& p_in)
    {
        std::ranges::copy_if(p_from, std::back_inserter(changed),
                             [&](const ClosedSpace& p_space) { return std::ranges::find(p_in, p_space) == p_in.end(); });
    };
    // Spaces found in only one of the lists have changed. A moved obstacle counts twice, with its
    // old and its new place, so the tiles it left are rebuilt as well. The new list must be stored
    // before Build, which reads _obstacles.
    addMissing(_obstacles, p_obstacles);
    addMissing(p_obstacles, _obstacles);
    _obstacles = std::move(p_obstacles);
    for (Tile& tile : _tiles)
        if (std::ranges::any_of(changed, [&](const ClosedSpace& p_space) { return Touches(tile, p_space); }))
            Build(tile);
}

bool NavMeshTiles::Touches(const Tile& p_tile, const ClosedSpace& p_space) const
{
    const auto [left, right] = std::ranges::minmax(p_space.m_corners, {}, &glm::vec3::x);
    const auto [near, far] = std::ranges::minmax(p_space.m_corners, {}, &glm::vec3::z);
    // The same border as in ReadHeights, since a space just outside the tile still affects the
    // cells read there. A radius of 0.4 m with cells of 0.2 m gives 2 + 3 cells, or 1 m.
    const float border = static_cast<float>(_radiusCells + 3) * _cell;
    return left.x < p_tile.m_max.x + border && right.x > p_tile.m_min.x - border && near.z < p_tile.m_max.z + border &&
           far.z > p_tile.m_min.z - border;
}

void NavMeshTiles::ReadHeights(Tile& p_tile, const NavMeshGeometry& p_geometry)
{
    rcContext context(false);
    // Neighbouring tiles must agree on the edge between them, so each one reads a little beyond it.
    const int border = _radiusCells + 3;
    const glm::vec3 margin = glm::vec3(1, 0, 1) * (static_cast<float>(border) * _cell);
    const glm::vec3 low = p_tile.m_min - margin, high = p_tile.m_max + margin;
    const int side = kTileCells + 2 * border;
    // Both are rounded to the strict side: a height of 1.8 m becomes 29 cells (28.8 rounded up), a
    // climb of 0.4 m becomes 6 (6.4 rounded down).
    const int height = static_cast<int>(std::ceil(_height / kCellHeight)), climb = static_cast<int>(_climb / kCellHeight);

    const float* points = glm::value_ptr(p_geometry.m_points.front());
    const int pointCount = static_cast<int>(p_geometry.m_points.size()), triangleCount = static_cast<int>(p_geometry.m_areas.size());
    std::vector<unsigned char> areas = p_geometry.m_areas;
    rcClearUnwalkableTriangles(&context, _slope, points, pointCount, p_geometry.m_triangles.data(), triangleCount, areas.data());

    rcHeightfield solid;
    rcCreateHeightfield(&context, solid, side, side, glm::value_ptr(low), glm::value_ptr(high), _cell, kCellHeight);
    // Where the tops of merged surfaces differ by no more than the climb, Recast keeps the larger
    // area number. So "Walkable", which is 1, loses to other named areas and wins over 0.
    rcRasterizeTriangles(&context, points, pointCount, p_geometry.m_triangles.data(), areas.data(), triangleCount, solid, climb);
    // This filter makes low steps walkable again and would undo part of the work of the ledge
    // filter, so it has to run first.
    rcFilterLowHangingWalkableObstacles(&context, climb, solid);
    rcFilterLedgeSpans(&context, height, climb, solid);
    rcFilterWalkableLowHeightSpans(&context, height, solid);
    p_tile.m_field.reset(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, height, climb, solid, *p_tile.m_field);
    p_tile.m_field->borderSize = border;
    p_tile.m_areas.assign(p_tile.m_field->areas, p_tile.m_field->areas + p_tile.m_field->spanCount);
}

void NavMeshTiles::Build(Tile& p_tile)
{
    if (p_tile.m_built)
        _mesh.removeTile(p_tile.m_built, nullptr, nullptr);
    // Stays 0 when the build below ends early, as for a tile that is closed completely; the next
    // Build then has nothing to remove.
    p_tile.m_built = 0;

    rcContext context(false);
    rcCompactHeightfield& field = *p_tile.m_field;
    // The last Build marked and eroded the areas in the field itself. Without this copy, a space
    // would stay closed after its obstacle had gone.
    std::ranges::copy(p_tile.m_areas, field.areas);
    // The space is extended down by the climb, or a box slightly above the ground would leave the
    // ground open: with its bottom at 0.3 m and a climb of 0.4 m it closes from -0.1 m, which
    // includes a floor at 0.
    for (const auto* closed : {&_closed, &_obstacles})
        for (const ClosedSpace& space : *closed)
            if (Touches(p_tile, space))
                rcMarkConvexPolyArea(&context, glm::value_ptr(space.m_corners.front()), 4, space.m_bottom - _climb, space.m_top,
                                     RC_NULL_AREA, field);
    // Comes after the marking, so that the agent's radius is also kept free around closed spaces.
    rcErodeWalkableArea(&context, _radiusCells, field);
    rcBuildDistanceField(&context, field);
    rcBuildRegions(&context, field, field.borderSize, kSmallestIsland, kSmallRegion);

    rcContourSet contours;
    rcBuildContours(&context, field, 1.3f, static_cast<int>(12 / _cell), contours);
    if (!contours.nconts)
        return;
    rcPolyMesh polygons;
    rcBuildPolyMesh(&context, contours, DT_VERTS_PER_POLYGON, polygons);
    if (!polygons.npolys)
        return;
    const std::unique_ptr<rcPolyMeshDetail, decltype(&rcFreePolyMeshDetail)> heights(rcAllocPolyMeshDetail(), &rcFreePolyMeshDetail);
    rcBuildPolyMeshDetail(&context, polygons, field, _cell * 8, kCellHeight * 1.5f, *heights);
    AddPolygons(p_tile, polygons, *heights);
}

void NavMeshTiles::AddPolygons(Tile& p_tile, const rcPolyMesh& p_polygons, const rcPolyMeshDetail& p_heights)
{
    // Area 1 becomes bit 0 and area 16 bit 15, the bits that the mask in Filter selects. Cells of
    // area 0 form no polygons, so the shift is never negative.
    for (int i = 0; i < p_polygons.npolys; ++i)
        p_polygons.flags[i] = static_cast<unsigned short>(1u << (p_polygons.areas[i] - 1));
    // These heights are two cells too high: a surface fills the cell above it, and the detailed mesh adds another.
    for (int i = 0; i < p_heights.nverts; ++i)
        p_heights.verts[i * 3 + 1] -= 2 * kCellHeight;

    dtNavMeshCreateParams params{};
    params.verts = p_polygons.verts;
    params.vertCount = p_polygons.nverts;
    params.polys = p_polygons.polys;
    params.polyAreas = p_polygons.areas;
    params.polyFlags = p_polygons.flags;
    params.polyCount = p_polygons.npolys;
    params.nvp = p_polygons.nvp;
    params.detailMeshes = p_heights.meshes;
    params.detailVerts = p_heights.verts;
    params.detailVertsCount = p_heights.nverts;
    params.detailTris = p_heights.tris;
    params.detailTriCount = p_heights.ntris;
    params.tileX = p_tile.m_x;
    params.tileY = p_tile.m_z;
    std::copy_n(p_polygons.bmin, 3, params.bmin);
    std::copy_n(p_polygons.bmax, 3, params.bmax);
    // The vertices of the polygons are stored in cells above bmin, so lowering it moves them all
    // down. One cell is enough here, as they lack the one that the detailed mesh adds.
    params.bmin[1] -= kCellHeight;
    params.walkableHeight = _height;
    params.walkableRadius = _radius;
    params.walkableClimb = _climb;
    params.cs = _cell;
    params.ch = kCellHeight;
    params.buildBvTree = true;

    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size))
    {
        Log::Error("A part of the navigation mesh could not be built: {} polygons", p_polygons.npolys);
        return;
    }
    // Once added, the data belongs to the mesh, which frees it in removeTile; only after a failure
    // is it still ours to free.
    if (dtStatusFailed(_mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, &p_tile.m_built)))
        dtFree(data);
}

dtQueryFilter NavMeshTiles::Filter(unsigned p_areaMask)
{
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(p_areaMask));
    return filter;
}

NavMeshTiles::Spot NavMeshTiles::Nearest(const glm::vec3& p_point, float p_maxDistance, const dtQueryFilter& p_filter) const
{
    // Most points are near the mesh: trying a small box first avoids looking at every polygon.
    for (float reach = std::min(p_maxDistance, 1.0f);; reach = std::min(reach * 4, p_maxDistance))
    {
        NearestPolygon nearest(_query, p_point);
        const glm::vec3 box(reach);
        _query.queryPolygons(glm::value_ptr(p_point), glm::value_ptr(box), &p_filter, &nearest);
        // The box reaches further at its corners than at its sides. A hit at 1.4 m in a box of
        // reach 1 may be beaten by a polygon at 1.2 m just outside, so it only counts after a
        // larger box was searched. With a maximum of 10 m the reaches are 1, 4 and 10.
        if (nearest.m_distance <= reach)
            return nearest.m_spot;
        if (reach >= p_maxDistance)
            return {};
    }
}

bool NavMeshTiles::FindPath(const Spot& p_from, const Spot& p_to, const dtQueryFilter& p_filter, NavMeshPath& p_path)
{
    p_path.m_status = PathStatus::Invalid;
    p_path.m_corners.clear();
    p_path._polygons.resize(kMostPathPolygons);
    int count = 0;
    const float *from = glm::value_ptr(p_from.m_point), *to = glm::value_ptr(p_to.m_point);

    // Usually the straight line is free, and the search by polygons would not always find it.
    float free = 0;
    glm::vec3 normal;
    dtStatus status = _query.raycast(p_from.m_polygon, from, to, &p_filter, &free, glm::value_ptr(normal), p_path._polygons.data(), &count,
                                     kMostPathPolygons);
    // The ray got through if free is above 1. It ignores height, though, and may arrive on another
    // floor below or above the destination, so its last polygon must also be the right one.
    if (dtStatusFailed(status) || free <= 1 || !count || p_path._polygons[count - 1] != p_to.m_polygon)
    {
        status = _query.findPath(p_from.m_polygon, p_to.m_polygon, from, to, &p_filter, p_path._polygons.data(), &count, kMostPathPolygons);
    }
    p_path._polygons.resize(std::max(count, 0));
    if (dtStatusFailed(status) || p_path._polygons.empty())
        return false;

    glm::vec3 end = p_to.m_point;
    p_path.m_status = PathStatus::Complete;
    // Happens when the destination can't be reached, and also when the path has more polygons than
    // the list can hold. The end then moves to the point of the last polygon nearest to the
    // destination.
    if (p_path._polygons.back() != p_to.m_polygon)
    {
        p_path.m_status = PathStatus::Partial;
        _query.closestPointOnPoly(p_path._polygons.back(), to, glm::value_ptr(end), nullptr);
    }
    FindCorners(p_from, end, p_path);
    return true;
}

void NavMeshTiles::FindCorners(const Spot& p_from, const glm::vec3& p_end, NavMeshPath& p_path)
{
    // Detour writes into the list directly, so it needs its full size first and is cut to the real
    // count afterwards.
    p_path.m_corners.resize(kMostCorners);
    int count = 0;
    _query.findStraightPath(glm::value_ptr(p_from.m_point), glm::value_ptr(p_end), p_path._polygons.data(),
                            static_cast<int>(p_path._polygons.size()), glm::value_ptr(p_path.m_corners.front()), nullptr, nullptr, &count,
                            kMostCorners);
    p_path.m_corners.resize(count);
}
