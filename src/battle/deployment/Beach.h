#pragma once
// The shore at which the attackers land: a slot with a turtle for each of their squads, and places farther out where the turtles can wait
// before the battle. DeploymentSystem makes one when its scene starts.
#include "battle/deployment/LandingType.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>
#include <memory>

class Army;
class SceneObject;

class Beach
{
public:
    Beach() = default;
    /// The children of both objects belong to the squads, by their index. Either may be null.
    Beach(const Ref<SceneObject>& p_slots, const Ref<SceneObject>& p_waitingPlaces);

    const glm::vec3& Position() const { return _position; }
    /// Shows only the slots of this army's squads. Returns the number of those at the beach.
    std::size_t ShowSlotsOf(const std::shared_ptr<Army>& p_army);

    void Land(LandingType p_landingType);
    /// Puts the turtles into their slots, ready to land, or into the waiting places.
    void MoveTurtles(bool p_toBeach);
    /// Moves the camera to its start, which is over the sea in attacks and replays, and sets its zoom.
    void AimCamera();

    /// Moves the first p_count slots to the places in the middle. p_withLandings: they take over the landing points there.
    static void Gather(const SceneObject& p_location, std::size_t p_count, bool p_withLandings);

private:
    Ref<SceneObject> _slots, _waitingPlaces;
    glm::vec3 _position{0}, _seaDirection{0};
};
