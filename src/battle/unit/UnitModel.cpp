// The visible body of a unit.
#include "army/UnitData.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAdaptativeCollider.h"
#include "battle/unit/UnitAnimation.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/platform/Random.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

std::string Unit::ColorKeyTeam() const
{
    // The own team is tested first, so its units stay UnitPlayer in a PvP battle too.
    if (m_team == User::Team())
        return "UnitPlayer";
    return Session::BattleIsPVP() ? "UnitPVP" : "UnitOpponent";
}

void Unit::UpdateModel(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team, bool p_mounted)
{
    // The Mounted flag below follows this result, not p_mounted: a request for a non-hero or
    // outside a battle removes the flag.
    const bool isMounted = p_mounted && p_unitData->m_isHero && IsBattle();
    const bool isOpponentOfStage = Session::State() == UserState::PlayingActive && !Session::BattleIsPVP() && p_team != User::Team();
    // The mounted body wins over the opponent's one. The latter needs PlayingActive, so a replay
    // shows m_model instead.
    const auto& models = isMounted ? p_unitData->m_modelMounted : isOpponentOfStage ? p_unitData->m_model_opp : p_unitData->m_model;
    if (isMounted)
        AddFlag(UnitFlag::Mounted);
    else
        RemoveFlag(UnitFlag::Mounted);
    if (models.empty())
        return Log::Error("{} has no body for this side", p_unitData->m_nameKey);

    const auto& chosen = models[static_cast<std::size_t>(Random::Range(0, static_cast<int>(models.size())))];
    // A preloaded copy saves an instantiation; when none is left, a new one is made from the same
    // template.
    SceneObject* model = Preloaded(chosen);
    if (model)
        model->SetParent(m_transform.Get(), false);
    else
        model = &Instantiate(*chosen, m_transform.Get());
    m_model = model;
    if (const auto* scale = p_unitData->m_template.Get<VariableFloat>("model.scale"))
        model->SetLocalScale(glm::vec3(scale->Value()));
    model->m_layer = Layers::Index("Unit");
}

void Unit::SwitchModel(const std::shared_ptr<UnitData>& p_unitData)
{
    // UpdateModel replaces m_model without destroying the old body, so that is done here first.
    // Passing false below also removes the Mounted flag.
    Destroy(m_model.Get());
    UpdateModel(p_unitData, m_team, false);
    if (!m_model || !m_animation)
        return;
    // Comes before the agent's update below, which reads the animator from m_animation.
    m_animation->Init(*m_model);
    if (m_adaptativeCollider)
        m_adaptativeCollider->Init(Share(*this), m_model.Get());
    // The sequence agent and its running sequences stay; only the animator is new.
    if (const auto agent = SequenceSystem::Agent(this))
        agent->m_animator = m_animation->m_animator;
}

void Unit::Preload(const std::shared_ptr<SceneObject>& p_template, int p_count)
{
    if (!p_template)
        return;
    for (int i = 0; i < p_count; ++i)
    {
        // The copies wait inactive under the common root until Preloaded hands them out.
        SceneObject& model = Instantiate(*p_template, &UnitGlobalRoot());
        model.SetActive(false);
        s_preloaded[p_template].push_back(model);
    }
}

SceneObject* Unit::Preloaded(const std::shared_ptr<SceneObject>& p_template)
{
    const auto found = s_preloaded.find(p_template);
    if (found == s_preloaded.end())
        return nullptr;
    std::erase(found->second, nullptr); // models that went with their scene
    if (found->second.empty())
        return nullptr;
    // The copy leaves the list, so two units can't get the same one.
    SceneObject* const model = found->second.front().Get();
    found->second.erase(found->second.begin());
    model->SetActive(true);
    // The pose is reset here because UpdateModel sets only parent, scale and layer. {1, 0, 0, 0}
    // is the identity rotation, w first.
    model->SetLocalPosition(glm::vec3(0));
    model->SetLocalRotation({1, 0, 0, 0});
    return model;
}

SceneObject& Unit::UnitGlobalRoot()
{
    static Ref<SceneObject> root;
    // Creates the root on first use, and again once the old one is gone.
    if (!root)
        root = SceneObject::Create("Units");
    return *root;
}
