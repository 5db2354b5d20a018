#pragma once
// Finds the terrain under a unit ten times a second, except in the camp.
#include "engine/object/Component.h"
#include "world/MapAreaSetting.h"

class Unit;

class UnitMapArea : public Component
{
public:
    Ref<Unit> m_unit;

    void Start() override;

    /// The terrain under the unit; the ordinary ground until another one is found.
    const MapAreaSetting& Area() const;
    /// The piece of terrain under the unit; null where there is none.
    const SceneObject* Ground() const { return _ground.Get(); }
    /// Whether the terrain has no effect on the unit's group.
    bool IsImmune() const;

private:
    Routine LookDown();

    mutable const MapAreaSetting* _area = nullptr;
    Ref<SceneObject> _ground;

    BOOST_DESCRIBE_CLASS(UnitMapArea, (Component), (), (), ())
};
