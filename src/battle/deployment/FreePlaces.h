#pragma once
// Keeps the free places of a plan clear of its squads, so that the player sees where the next squad can stand, and it doesn't appear on top
// of another one.
//
// The player may put a squad anywhere, also on a free place. That place then moves to the point with the most room, among those where the
// map has its places. One of them has room, because a plan has no more squads than places. Only where squads stand halfway between two
// points can it be a little less. The moves aren't stored.
//
// Belongs on the parent of the places. OpenNewSquad deactivates a place while it has a squad with a hero.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <vector>

class FreePlaces : public Component
{
public:
    void Start() override;
    void Update() override;

private:
    /// The distance from a point to the nearest squad or free place other than p_place.
    float Room(const glm::vec3& p_point, const SceneObject& p_place) const;

    std::vector<glm::vec3> _points; ///< the places as the map has them

    BOOST_DESCRIBE_CLASS(FreePlaces, (Component), (), (), ())
};
