#include "battle/map/ObjectivesDisplay.h"

#include "battle/flow/BattleSystem.h"
#include "battle/map/Objective.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationCenter.h"
#include "core/look/ColorPalette.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <utility>

namespace
{
/// As many points as the defender are not enough.
bool ActiveLeads()
{
    return Objective::NbObjective(ObjectiveOwner::PlayerActive) > Objective::NbObjective(ObjectiveOwner::PlayerPassive);
}

void Paint(const Ref<Image>& p_image, const Color& p_color)
{
    if (p_image)
        p_image->m_color = p_color;
}
} // namespace

void ObjectivesDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    CreateIcons();
    PaintSides();
    _activeLeads = ActiveLeads();
    if (BattleSystem::IsOver())
        StartRoutine(AnimateDisplay());
    else
        UpdateDisplay();
}

void ObjectivesDisplay::HandleEvent(const ObjectiveUpdateEvent&)
{
    if (BattleSystem::IsOver()) // the result screen turns its icons itself
        return;
    UpdateDisplay();
    const bool activeLeads = ActiveLeads();
    if (std::exchange(_activeLeads, activeLeads) != activeLeads)
        Quorvel::NotificationCenter::Notify(this, "ChangeWinningSide");
}

void ObjectivesDisplay::CreateIcons()
{
    if (!m_root || !m_template)
        return;
    for (const std::shared_ptr<SceneObject>& old : m_root->Children())
        Destroy(old.get());
    for (std::size_t i = 0; i < Objective::m_allObjectives.size(); ++i)
    {
        const SceneObject& icon = Instantiate(*m_template, m_root.Get());
        _icons.push_back({icon.GetComponentInChildren<Image>(), icon.GetComponentInChildren<Animator>()});
        if (_icons.back().m_image)
            _icons.back().m_image->m_sprite = Look(false);
    }
}

void ObjectivesDisplay::PaintSides() const
{
    const Color player = ColorPalette::Get("UnitPlayer"), opponent = ColorPalette::Get(Session::BattleIsPVP() ? "UnitPVP" : "UnitOpponent");
    const bool isDefender = HasAny(Session::State(), UserState::WatchingReplay | UserState::EditingPassive | UserState::PlayingPassive);
    const Color& active = isDefender ? opponent : player;
    const Color& passive = isDefender ? player : opponent;
    Paint(m_activeHalo, active);
    Paint(m_majorityActive, active);
    Paint(m_passiveHalo, passive);
    Paint(m_majorityPassive, passive);
}

void ObjectivesDisplay::UpdateDisplay()
{
    for (std::size_t i = 0; i < _icons.size(); ++i)
        UpdateIcon(i);
    UpdateMajority();
}

void ObjectivesDisplay::UpdateIcon(std::size_t p_index)
{
    const Icon& icon = _icons[p_index];
    const auto& look = Look(static_cast<int>(p_index) < Objective::NbObjective(ObjectiveOwner::PlayerActive));
    if (!icon.m_image || icon.m_image->m_sprite == look)
        return;
    icon.m_image->m_sprite = look;
    const bool isDefender = HasAny(Session::State(), UserState::WatchingReplay | UserState::PlayingPassive);
    if (icon.m_animator)
        icon.m_animator->SetTrigger(!BattleSystem::IsOver() ? "TriggerChangeColor"
                                    : isDefender            ? "TriggerResultColorLose"
                                                            : "TriggerResultColorWin");
    if (!BattleSystem::IsOver())
        return;
    if (!isDefender)
        AudioGlobalEmitter::PostEvent("UI_Reward");
    NotificationSystem::Publish(BattleResultObjectiveEvent{static_cast<int>(p_index)});
}

void ObjectivesDisplay::UpdateMajority() const
{
    constexpr float kTime = 0.4f; ///< seconds
    if (!m_majorityActive || _icons.empty())
        return;
    const float share = static_cast<float>(Objective::NbObjective(ObjectiveOwner::PlayerActive)) / static_cast<float>(_icons.size());
    Tween::StopAll(m_majorityActive->Owner());
    Tween::Scale(m_majorityActive->Owner(), {share, 1, 1}, kTime);
}

const std::shared_ptr<Sprite>& ObjectivesDisplay::Look(bool p_active) const
{
    if (p_active == (User::Team() == TeamPlayer::Active) || Session::State() == UserState::EditingPassive)
        return m_objectivePlayer;
    return Session::BattleIsPVP() ? m_objectivePVP : m_objectivePVE;
}

Routine ObjectivesDisplay::AnimateDisplay()
{
    constexpr float kFirst = 2.4f, kNext = 0.4f; ///< seconds
    for (std::size_t i = 0; i < _icons.size(); ++i)
    {
        co_await Seconds(i == 0 ? kFirst : kNext);
        UpdateIcon(i);
    }
    NotificationSystem::Publish(BattleResultObjectiveEndEvent());
}
