#pragma once
// A soldier or hero that stands in a scene: in a battle, in the plan editor, in the camp.
//
// A plain object, owned by the list of all units. It has a scene object with its behaviour components, made from the template "Unit", and
// under it the visible model. Recorded commands name it by its id, so ids must be taken in the same order in a battle and in its replay.
// Dead units stay in the list; only End removes a unit, and every Ref to it reads null then. Units can come and go during a loop over the
// list: loop over a copy or by index.
#include "army/TeamPlayer.h"
#include "army/UnitFlag.h"
#include "engine/object/Value.h"

#include <glm/vec3.hpp>
#include <map>
#include <string>
#include <vector>

class ColorTeam;
class Dictionary;
class SceneObject;
class SequenceData;
class SquadGroup;
class UnitAI;
class UnitAdaptativeCollider;
class UnitAnimation;
class UnitData;
class UnitLife;
class UnitMapArea;
class UnitMove;
class UnitSelection;
class UnitTargeting;
class VariableBundle;

class Unit : public Object
{
public:
    /// Every unit of the scene, in the order of their creation.
    static inline std::vector<std::shared_ptr<Unit>> m_allUnits;
    static inline int m_unitCounter = 0; ///< the next id

    std::shared_ptr<UnitData> m_unitData;
    std::shared_ptr<VariableBundle> m_variableBundle; ///< its own stats
    Ref<SceneObject> m_transform;
    Ref<SceneObject> m_model;
    int m_id = -1;
    int m_idOwner = -1; ///< id of the unit that summoned it, else -1
    TeamPlayer m_team = TeamPlayer::Passive;
    Ref<SquadGroup> m_group; ///< may be null, for instance after the unit was killed in the battle

    // Components of its scene object; each may be null.
    Ref<UnitAnimation> m_animation;
    Ref<UnitMove> m_move;
    Ref<UnitLife> m_life;
    Ref<UnitTargeting> m_targeting;
    Ref<UnitSelection> m_selection;
    Ref<UnitAI> m_ai;
    Ref<UnitMapArea> m_mapArea;
    Ref<ColorTeam> m_teamColor;
    Ref<UnitAdaptativeCollider> m_adaptativeCollider;

    /// Puts a new unit into the scene and into the list.
    static std::shared_ptr<Unit> Create(const std::shared_ptr<UnitData>& p_data, const glm::vec3& p_position, TeamPlayer p_team,
                                        bool p_training, bool p_mounted);
    /// Removes the unit from the list and ends its sequences. Without p_destroyObject its scene object stays until the scene ends.
    void End(bool p_destroyObject = true);
    /// Ends all units, forgets the preloaded models and starts the ids anew. The scene objects stay until the scene ends.
    static void EndAll();

    bool IsLinkedByValues() const override { return true; }

    // --- State ---
    /// Whether the unit has any of these flags.
    bool HasFlag(UnitFlag p_flag) const { return HasAny(_flag, p_flag); }
    /// Adds all these flags, unless the unit already has any of them.
    void AddFlag(UnitFlag p_flag);
    /// Removes all these flags.
    void RemoveFlag(UnitFlag p_flag);
    /// Whether the unit is in training. False from the moment when it cheers because the training is over.
    bool IsRookie() const { return HasFlag(UnitFlag::Training) && !HasFlag(UnitFlag::TrainingEnd); }
    bool CanMove() const;
    bool CanAct() const;
    bool CanCaptureObjective() const;
    bool IsAggressive() const;
    /// Ends the invisibility of the unit's group. Called when the unit attacks or is hurt.
    void RevealGroup();
    /// Whether p_observer, which may be null, can see this unit. Dead units are never seen, hidden ones only in special cases.
    bool CanBeDetected(const Unit* p_observer, bool p_ignoreInvisibility) const;

    // --- Its strength ---
    bool HasAttackRange() const;
    float AttackRange() const;
    float AggroRange() const;
    float ChargeRange() const;
    int Armor() const;

    // --- Its sequences ---
    void PlaySequence(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context = {});
    /// All units, or those of one side, including the dead, as lists for script contexts. The lists are shared: never write into them.
    static const Value& ScriptUnits();
    static const Value& ScriptUnits(TeamPlayer p_team);

    // --- Its look ---
    /// The palette's name for its side's colour.
    std::string ColorKeyTeam() const;
    void UpdateModel(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team, bool p_mounted);
    /// Gives the unit the unmounted model of p_unitData.
    void SwitchModel(const std::shared_ptr<UnitData>& p_unitData);
    /// Creates models in advance, so that units can appear without a delay.
    static void Preload(const std::shared_ptr<SceneObject>& p_template, int p_count);
    /// A model made by Preload, active again; null when none is left.
    static SceneObject* Preloaded(const std::shared_ptr<SceneObject>& p_template);
    /// The parent of units without a group and of preloaded models.
    static SceneObject& UnitGlobalRoot();

private:
    static int NextId();
    void Build(const glm::vec3& p_position, bool p_mounted);
    void FindComponents();
    void Equip(bool p_training);
    bool IsHidden() const;

    static inline std::map<std::shared_ptr<SceneObject>, std::vector<Ref<SceneObject>>> s_preloaded; ///< models of Preload, by template

    UnitFlag _flag = UnitFlag::None;
};
