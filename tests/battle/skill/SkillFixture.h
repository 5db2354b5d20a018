#pragma once
// Adds a hero's tokens to the squads of GroupFixture. The test can read what a token plays.
#include "battle/group/GroupFixture.h"
#include "battle/skill/SquadBonus.h"
#include "battle/skill/SquadContainer.h"
#include "presentation/input/InputSystem.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"

class SkillFixture : public GroupFixture
{
protected:
    SkillFixture() { SceneObject::Create("Input").AddComponent<InputSystem>(); }

    /// Adds a token as the hero's sequence does.
    template <class T>
    static std::shared_ptr<T> AddToken(const std::shared_ptr<Squad>& p_squad, BonusType p_type)
    {
        const auto token = ISquadBonus::Create(p_type, static_cast<int>(p_squad->m_bonuses.size()));
        p_squad->AddBonus(token);
        return std::dynamic_pointer_cast<T>(token);
    }
    static std::shared_ptr<SquadBonus> AddToken(const std::shared_ptr<Squad>& p_squad, BonusType p_type)
    {
        return AddToken<SquadBonus>(p_squad, p_type);
    }
    template <class T>
    static T& Part(const SquadBonus& p_token)
    {
        return *p_token.m_sceneObject->GetComponent<T>();
    }

    /// Gives the token this test's sequence in place of its own.
    void Watch(const SquadBonus& p_token) const { Part<SquadContainer>(p_token).m_sequence = m_sequence; }
    /// The context in which the watched sequence was played on the squad; null when it wasn't.
    std::shared_ptr<Dictionary> Played(const Squad& p_squad) const
    {
        const auto agent = SequenceSystem::Agent(p_squad.m_group);
        if (agent)
            for (const auto& sequence : agent->Sequences())
                if (sequence->m_template.get() == &m_sequence->m_actions)
                    return sequence->m_context;
        return nullptr;
    }

    const std::shared_ptr<SequenceData> m_sequence = std::make_shared<SequenceData>();
};
