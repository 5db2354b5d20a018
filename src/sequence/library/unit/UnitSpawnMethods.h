#pragma once
// Functions that bring new units into the battle, or announce a new hero.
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
    /// Adds a squad of this kind, in formation around a position of the context. Its side comes from the context, too; without one it is
    /// the attacker's. Saves the last unit's id. The units have the power of the owner, or of the kind p_unitData if one is given.
    ///
    /// During a battle, call it only on the "OnStart" of a sequence that a recorded command has started: in the replay, units must get
    /// their ids in the same order.
    static void SpawnUnit(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unit, const std::string& p_teamPlayerKey,
                          const std::string& p_positionKey, const std::string& p_saveIdKey, int p_number, bool p_setRotation,
                          const std::shared_ptr<UnitData>& p_unitData);
    /// Makes models in advance, so that units can appear without a hitch.
    static void PreloadModel(const std::shared_ptr<SceneObject>& p_model, int p_number);
    /// Opens the announcement of a new hero, whose kind stands in the context.
    static void DisplayUnitInfo(Sequence& p_sequence, const std::string& p_unitKey, bool p_hideVideo);

private:
    BOOST_DESCRIBE_CLASS(UnitSpawnMethods, (), (SpawnUnit, PreloadModel, DisplayUnitInfo), (), ())
};
