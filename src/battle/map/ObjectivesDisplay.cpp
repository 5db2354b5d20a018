/*
 * Keeps a row of icons, the halos and the majority bar in step with the number of capture points
 * that each side holds. Start builds the icons and colours the sides, then one of two paths runs.
 * During the battle an ObjectiveUpdateEvent updates the icons and the bar and may announce a
 * change of lead. Once the battle is over, timed calls of TurnNext walk through the icons, with
 * _turned as the mark of progress, and TurnAll cuts that short.
 */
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

#include <algorithm>
#include <utility>

namespace
{
constexpr float kFirstTurn = 2.4f, kNextTurn = 0.4f; ///< seconds before an icon of the result turns

/// Whether the attacker holds more points than the defender.
bool ActiveLeads()
{
    // A tie doesn't count as a lead: going from 2:2 to 3:2 changes the result, going from 2:3 to
    // 2:2 doesn't.
    return Objective::NbObjective(ObjectiveOwner::PlayerActive) > Objective::NbObjective(ObjectiveOwner::PlayerPassive);
}

/// Whether the player is the defender or watches a replay.
bool IsAttacked()
{
    return HasAny(Session::State(), UserState::WatchingReplay | UserState::PlayingPassive);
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
    // Records the lead as it stands now, so that the next event announces a change only against
    // this state.
    _activeLeads = ActiveLeads();
    if (BattleSystem::IsOver())
        CallLater("TurnNext", kFirstTurn);
    else
        UpdateDisplay();
}

void ObjectivesDisplay::HandleEvent(const ObjectiveUpdateEvent&)
{
    if (BattleSystem::IsOver()) // the result screen turns its icons itself
        return;
    UpdateDisplay();
    const bool activeLeads = ActiveLeads();
    // Stores the new lead and compares the old one with it in a single step, so the same lead is
    // announced once.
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
        // An icon without an image gets an entry too, because the size of _icons serves as the
        // number of points.
        _icons.push_back({icon.GetComponentInChildren<Image>(), icon.GetComponentInChildren<Animator>()});
        if (_icons.back().m_image)
            _icons.back().m_image->m_sprite = Look(false);
    }
}

void ObjectivesDisplay::PaintSides() const
{
    const Color player = ColorPalette::Get("UnitPlayer"), opponent = ColorPalette::Get(Session::BattleIsPVP() ? "UnitPVP" : "UnitOpponent");
    // Unlike IsAttacked, this includes the plan editor, where the player is also the defender.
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

bool ObjectivesDisplay::UpdateIcon(std::size_t p_index)
{
    const Icon& icon = _icons[p_index];
    // Icons stand for a count, not for particular points: if the attacker holds 2 of 5, icons 0
    // and 1 get the attacker's look, whichever points those are.
    const auto& look = Look(static_cast<int>(p_index) < Objective::NbObjective(ObjectiveOwner::PlayerActive));
    if (!icon.m_image || icon.m_image->m_sprite == look)
        return false;
    icon.m_image->m_sprite = look;
    if (icon.m_animator)
        icon.m_animator->SetTrigger(!BattleSystem::IsOver() ? "TriggerChangeColor"
                                    : IsAttacked()          ? "TriggerResultColorLose"
                                                            : "TriggerResultColorWin");
    return true;
}

void ObjectivesDisplay::UpdateMajority() const
{
    constexpr float kTime = 0.4f; ///< seconds
    // The check for an empty row also keeps the division below from dividing by zero.
    if (!m_majorityActive || _icons.empty())
        return;
    const float share = static_cast<float>(Objective::NbObjective(ObjectiveOwner::PlayerActive)) / static_cast<float>(_icons.size());
    // Ends a tween that is still running, so that two of them don't pull the scale to different
    // shares. With 2 of 5 points the new target is 0.4 of the width.
    Tween::StopAll(m_majorityActive->Owner());
    Tween::Scale(m_majorityActive->Owner(), {share, 1, 1}, kTime);
}

const std::shared_ptr<Sprite>& ObjectivesDisplay::Look(bool p_active) const
{
    // For a defender, p_active == false gives false == false and thus the player's sprite. In the
    // plan editor both values of p_active lead to it.
    if (p_active == (User::Team() == TeamPlayer::Active) || Session::State() == UserState::EditingPassive)
        return m_objectivePlayer;
    return Session::BattleIsPVP() ? m_objectivePVP : m_objectivePVE;
}

// --- The result ---

void ObjectivesDisplay::TurnNext()
{
    // An icon that keeps its sprite still uses up its step and its delay. With no icons at all,
    // the first call publishes the end event at once.
    TurnUpTo(_turned + 1);
    if (_turned < _icons.size())
        CallLater("TurnNext", kNextTurn);
    else
        NotificationSystem::Publish(BattleResultObjectiveEndEvent());
}

void ObjectivesDisplay::TurnAll()
{
    // A call that is still pending would find no icon left and publish
    // BattleResultObjectiveEndEvent after all.
    CancelCalls("TurnNext");
    TurnUpTo(_icons.size());
}

void ObjectivesDisplay::TurnUpTo(std::size_t p_count)
{
    bool hasTurned = false;
    // Continues at _turned, so an icon that TurnNext has handled isn't reported again by TurnAll.
    for (; _turned < std::min(p_count, _icons.size()); ++_turned)
        if (UpdateIcon(_turned))
        {
            hasTurned = true;
            NotificationSystem::Publish(BattleResultObjectiveEvent{static_cast<int>(_turned)});
        }
    // Sounds once per call, however many icons have turned, and stays silent for a defender or in
    // a replay.
    if (hasTurned && !IsAttacked())
        AudioGlobalEmitter::PostEvent("UI_Reward");
}
