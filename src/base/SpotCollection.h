#pragma once
// Where the camp's idle units of one kind stand. The camp has no such places yet.
#include "engine/object/Component.h"

class Unit;
class UnitData;

class SpotCollection : public Component
{
public:
    /// Null where its kind has none, and everywhere but in the camp.
    static SpotCollection* SpotCollectionForUnit(const std::shared_ptr<UnitData>&) { return nullptr; }
    static void ReleaseSpot(const std::shared_ptr<Unit>&) {}

    /// Gives the unit a free place of these, and tells where it is.
    glm::vec3 LinkToSpot(const std::shared_ptr<Unit>&, bool /*p_training*/) { return Owner().Position(); }
    SceneObject* SpotBuilding() const { return nullptr; }
};
