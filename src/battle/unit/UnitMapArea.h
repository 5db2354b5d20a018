#pragma once
// Knows the terrain under a unit, which it looks for ten times a second. Not in the camp.
#include "engine/object/Component.h"
#include "world/MapAreaSetting.h"

class Unit;

class UnitMapArea : public Component
{
public:
    Ref<Unit> m_unit;

    void Start() override;

    /// The ordinary ground until another one is found.
    const MapAreaSetting& Area() const;
    /// The piece of terrain that it stands on; null where there is none.
    const SceneObject* Ground() const { return _ground.Get(); }
    /// The unit's group walks over any ground as over the ordinary one.
    bool IsImmune() const;

private:
    Routine LookDown();

    mutable const MapAreaSetting* _area = nullptr;
    Ref<SceneObject> _ground;

    BOOST_DESCRIBE_CLASS(UnitMapArea, (Component), (), (), ())
};
