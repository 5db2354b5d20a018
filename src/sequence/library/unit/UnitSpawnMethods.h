#pragma once
// Bring new units into the battle, and show the card of one.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class SceneObject;
class Sequence;
class UnitData;

/// A sequence has brought units of this kind into the battle.
struct SpawnUnitEvent
{
    std::shared_ptr<UnitData> m_unit;
};

class UnitSpawnMethods
{
public:
    /// A new squad of this kind, in formation around a place of the context. Its side stands in the context too; without one it is
    /// the attacker's. The last unit's id is saved, for those who want to find it. The units are as strong as the owner, or as the
    /// other kind if one is named.
    ///
    /// Once the battle runs, call it on the "OnStart" of a sequence that a recorded command has started: units must take their ids
    /// in the same order when the battle is watched.
    static void SpawnUnit(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unit, const std::string& p_teamPlayerKey,
                          const std::string& p_positionKey, const std::string& p_saveIdKey, int p_number, bool p_setRotation,
                          const std::shared_ptr<UnitData>& p_unitData);
    /// Makes models in advance, so that units can appear without a hitch.
    static void PreloadModel(const std::shared_ptr<SceneObject>& p_model, int p_number);
    /// Announces a new hero; the context holds his kind.
    static void DisplayUnitInfo(Sequence& p_sequence, const std::string& p_unitKey, bool p_hideVideo);

private:
    BOOST_DESCRIBE_CLASS(UnitSpawnMethods, (), (SpawnUnit, PreloadModel, DisplayUnitInfo), (), ())
};
