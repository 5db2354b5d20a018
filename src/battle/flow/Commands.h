#pragma once
// All kinds of commands. They name units by id, so that a recording can find them; a command whose unit is gone does nothing.
#include "battle/flow/ICommand.h"
#include "battle/unit/EffectTag.h"
#include "battle/unit/UnitAnim.h"

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>

class BattleResult;
class SequenceData;
class Unit;
enum class ObjectiveOwner;

namespace Commands
{
/// An empty command, to load from a recording. Null for an unknown name, because recordings come from other players.
std::shared_ptr<ICommand> Create(std::string_view p_name);
} // namespace Commands

/// A unit's target or targeting mode changes.
class CommandUnitTargeting : public ICommand
{
public:
    CommandUnitTargeting() = default;
    CommandUnitTargeting(int p_unitId, int p_modeTarget, const std::shared_ptr<Unit>& p_target);

    const char* GetName() const override { return "CommandUnitTargeting"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    int _unitId = -1;
    int _modeTarget = 0;
    int _unitTargetedId = -1;
};

/// A unit strikes or shoots.
class CommandUnitAction : public ICommand
{
public:
    CommandUnitAction() = default;
    CommandUnitAction(int p_unitId, std::string p_sequenceId, int p_unitTargetedId)
        : _unitId(p_unitId), _sequenceId(std::move(p_sequenceId)), _unitTargetedId(p_unitTargetedId)
    {
    }

    const char* GetName() const override { return "CommandUnitAction"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    int _unitId = -1;
    std::string _sequenceId;
    int _unitTargetedId = -1;
};

/// A unit's life changes.
class CommandUnitLife : public ICommand
{
public:
    CommandUnitLife() = default;
    CommandUnitLife(int p_unitId, int p_mod, EffectTag p_tag, const glm::vec3& p_sourcePos, int p_sourceUnitId)
        : _unitId(p_unitId), _mod(p_mod), _tag(p_tag), _sourcePos(p_sourcePos), _sourceUnitId(p_sourceUnitId)
    {
    }

    const char* GetName() const override { return "CommandUnitLife"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    int _unitId = -1;
    int _mod = 0;
    EffectTag _tag = EffectTag::Normal;
    glm::vec3 _sourcePos{0};
    int _sourceUnitId = -1; ///< recorded, not used
};

/// A unit plays an animation: it strikes, falls, gets up...
class CommandUnitAnimation : public ICommand
{
public:
    CommandUnitAnimation() = default;
    CommandUnitAnimation(int p_unitId, UnitAnim p_anim, int p_index, const glm::vec3& p_rotation)
        : _unitId(p_unitId), _anim(p_anim), _index(p_index), _rotation(p_rotation)
    {
    }

    const char* GetName() const override { return "CommandUnitAnimation"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    int _unitId = -1;
    UnitAnim _anim = UnitAnim::Idle;
    int _index = 0; ///< which variant
    glm::vec3 _rotation{0};
};

/// A capture point changes its owner.
class CommandObjective : public ICommand
{
public:
    CommandObjective();
    CommandObjective(int p_objectiveId, ObjectiveOwner p_owner) : m_objectiveId(p_objectiveId), m_owner(p_owner) {}

    const char* GetName() const override { return "CommandObjective"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

    int m_objectiveId = -1;
    ObjectiveOwner m_owner;
};

/// A sequence starts: on a unit, or on the battle itself when the id is below 0.
class CommandPlaySequence : public ICommand
{
public:
    CommandPlaySequence() = default;
    /// Keeps a copy of the context.
    CommandPlaySequence(std::shared_ptr<SequenceData> p_sequenceData, int p_unitId, const Dictionary& p_context);

    const char* GetName() const override { return "CommandPlaySequence"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    std::shared_ptr<SequenceData> _sequenceData;
    int _unitId = -1;
    std::shared_ptr<Dictionary> _context;
};

class CommandBattleEnd : public ICommand
{
public:
    CommandBattleEnd() = default;
    CommandBattleEnd(std::shared_ptr<BattleResult> p_battleResult, bool p_displayPopup)
        : _battleResult(std::move(p_battleResult)), _displayPopup(p_displayPopup)
    {
    }

    const char* GetName() const override { return "CommandBattleEnd"; }
    void Execute() override;
    void LoadData(const Value& p_data) override;
    Value GetData() const override;

private:
    std::shared_ptr<BattleResult> _battleResult;
    bool _displayPopup = true;
};
