#pragma once
// Soldiers on a field, and steps that work on them.
#include "army/Squad.h"
#include "battle/BattleFixture.h"
#include "battle/group/SquadGroup.h"
#include "sequence/SequenceFixture.h"

class UnitLibraryFixture : public BattleFixture
{
public:
    using Names = std::vector<std::string>;

    UnitLibraryFixture() { SequenceFixture::RegisterTestLibraries(); }

    /// Adds a unit of this name exactly at p_place.
    std::shared_ptr<Unit> Add(const std::string& p_name, const glm::vec3& p_place, TeamPlayer p_team)
    {
        const auto unit = AddUnit(MakeData(p_name), p_place, p_team);
        unit->m_transform->SetName(p_name);
        unit->m_transform->SetPosition(p_place);
        return unit;
    }
    /// Puts the units into a new squad, and returns its group.
    static std::shared_ptr<SquadGroup> Group(const std::vector<std::shared_ptr<Unit>>& p_units)
    {
        const auto squad = std::make_shared<Squad>(nullptr);
        for (const auto& unit : p_units)
            SquadGroup::AssignUnit(unit, unit->m_team, squad);
        return squad->m_group.Lock();
    }

    /// Runs the steps once for their owner, and returns their context.
    std::shared_ptr<Dictionary> Do(const std::shared_ptr<Object>& p_owner, const std::string& p_steps, Dictionary p_context = {})
    {
        const auto context = std::make_shared<Dictionary>(std::move(p_context));
        const auto unit = std::dynamic_pointer_cast<Unit>(p_owner);
        const auto group = std::dynamic_pointer_cast<SquadGroup>(p_owner);
        const auto place = unit ? unit->m_transform : group ? group->m_transform : Ref<SceneObject>(m_anywhere);
        m_played.push_back(SequenceFixture::Make(fmt::format(R"({{ "OnStart": [{}] }})", p_steps)));
        SequenceSystem::PlaySequence(m_played.back(), context, p_owner, place, nullptr);
        return context;
    }
    /// The units in a list by name, other entries as text.
    static Names NamesOf(const Value& p_units)
    {
        Names names;
        for (const Value& each : p_units.Items())
            names.push_back(each.As<Unit>() ? each.As<Unit>()->m_transform->Name() : each.ToText());
        return names;
    }

    SceneObject& m_anywhere = SceneObject::Create("anywhere");
    std::vector<std::shared_ptr<SequenceData>> m_played;
};
