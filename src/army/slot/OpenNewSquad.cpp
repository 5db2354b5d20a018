/*
 * Decides what a squad's place shows and what a tap on it does, from the squad found at its index,
 * the tutorial step and the session state. Init sets the index and side and triggers the first
 * full redraw; Update then looks for a squad while none is held and refreshes the training
 * display. UpdateDisplay computes _enabled, which OpenEdit later uses to choose between creating a
 * squad and editing one. Build records the turtle in the user's list and schedules another
 * UpdateDisplay for when it has arrived.
 */
#include "army/slot/OpenNewSquad.h"

#include "army/Army.h"
#include "army/editor/EditSquadSystem.h"
#include "army/refill/TurtleTrainingLoaderDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/look/APC.h"
#include "core/pool/Prefabs.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

using namespace OptionalParts;

namespace
{
constexpr int kFirstStepIndex = 1; ///< index of the place that the player fills in the tutorial
constexpr float kArrivalTime = 4;  ///< seconds until the turtle has arrived

bool IsBuilt(int p_index)
{
    return std::ranges::count(Session::UserCurrent()->m_turtlesBuilt, p_index) > 0;
}
} // namespace

void OpenNewSquad::Init(int p_index, TeamPlayer p_team)
{
    _index = p_index;
    _mode = p_team;
    // Dropping the old squad forces a new lookup, since FindSquad keeps a squad that it already
    // holds.
    _squad = nullptr;
    UpdateDisplay();
}

void OpenNewSquad::FindSquad()
{
    if (const auto army = Session::UserArmy(); army && !_squad)
        _squad = army->GetSquad(_index);
}

bool OpenNewSquad::IsAnimated() const
{
    return m_animator && m_animator->IsEnabled() && m_animator->IsInitialized();
}

// --- What is shown ---

void OpenNewSquad::UpdateDisplay()
{
    FindSquad();
    const TutorialState state = Session::UserCurrent()->TutoState();
    const bool isDone = state == TutorialState::Done;
    const bool isFirstStep = state == TutorialState::Step01_EditSquad;
    // During the first tutorial step only place 1 is enabled; once the tutorial is done, every
    // place without a squad is.
    _enabled = !_squad && (isDone || (isFirstStep && _index == kFirstStepIndex));

    if (Session::State() == UserState::EditingPassive)
    {
        const bool hasSquad = _squad && _squad->m_hero; // until then, the sign shows where the squad will be
        Owner().SetActive(!hasSquad);
        Show(m_info, !hasSquad && (isDone || isFirstStep));
    }
    else if (Session::State() == UserState::EditingActive)
        ShowInCamp(isDone, isFirstStep);
    // This comes after ShowInCamp, which may just have switched the animator on; a disabled one
    // would fail the check and miss the flag.
    if (IsAnimated())
        m_animator->SetBool(APC::Instance().BOOL_IS_EMPTY, _enabled);
}

void OpenNewSquad::ShowInCamp(bool p_isDone, bool p_isFirstStep)
{
    const bool isFree = !_squad;
    const bool isBuilt = IsBuilt(_index);
    Show(m_build, isFree && p_isDone && !isBuilt);
    Show(m_info, isFree && (p_isDone ? isBuilt : p_isFirstStep));
    // After the tutorial, only a free place without a turtle can't be tapped. In the first step it
    // is the reverse of taken: free places can be tapped. In the other steps none can.
    if (m_collider)
        m_collider->SetEnabled(p_isDone ? !isFree || isBuilt : p_isFirstStep && isFree);
    if (!m_animator || !isFree || !p_isDone || isBuilt)
        return;
    m_animator->SetEnabled(true);
    // Playing this state again would make the turtle come back and dive again.
    if (const AnimationId away = APC::Instance().STATE_TRANSITING; m_animator->CurrentState() != away)
        m_animator->Play(away);
}

void OpenNewSquad::Update()
{
    FindSquad();
    ShowTraining();
}

void OpenNewSquad::ShowTraining()
{
    // Training is over when m_time equals m_timeMax, and it is shown only while the camp is being
    // edited.
    const bool isTraining = _squad && Session::State() == UserState::EditingActive && _squad->m_time != _squad->m_timeMax;
    // The loader is created when training is first shown, then reused: later trainings only show
    // or hide its parent.
    if (isTraining && m_training && !_turtleTrainingLoaderDisplay)
        if (const auto loader = Prefabs::TurtleTrainingLoader())
            _turtleTrainingLoaderDisplay = Instantiate(*loader, m_training.Get()).GetComponent<TurtleTrainingLoaderDisplay>();
    Show(m_training, isTraining);
    if (isTraining && _turtleTrainingLoaderDisplay && _squad->UnitType())
        _turtleTrainingLoaderDisplay->UpdateProgressWithSquad(*_squad);
}

// --- What the player does ---

void OpenNewSquad::OpenEdit()
{
    if (_enabled)
        return EditSquadSystem::NewSquad(_mode, Owner().Position(), _index);
    // The place is taken or the tutorial doesn't allow a new squad here. A negative index, as
    // before Init, or a failed lookup leaves the tap without effect.
    const auto army = Session::UserArmy();
    if (const auto squad = army && _index >= 0 ? army->GetSquad(_index) : nullptr)
        EditSquadSystem::EditSquad(squad);
}

void OpenNewSquad::Build()
{
    // Without a running animator the turtle can't arrive, so the place isn't recorded as built
    // either.
    if (!IsAnimated())
        return;
    Show(m_build, false);
    // Must be recorded before the delayed UpdateDisplay, which asks IsBuilt whether to show the
    // hint or the build button again.
    Session::UserCurrent()->m_turtlesBuilt.push_back(_index);
    AudioGlobalEmitter::PostEvent("Action_NewTurtle", &Owner());
    m_animator->SetTrigger(APC::Instance().TRIGGER_ARRIVE);
    CallLater("UpdateDisplay", kArrivalTime);
}

void OpenNewSquad::Highlight(bool p_enable)
{
    if (m_animator && m_animator->Owner().IsActive())
    {
        // The animator may still be off, so it is enabled before it gets the flag.
        m_animator->SetEnabled(true);
        m_animator->SetBool(APC::Instance().BOOL_IS_HIGHLIGHTED, p_enable);
    }
}
