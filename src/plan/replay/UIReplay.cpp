/*
 * Switches its own object off at the start unless the session is PlayingPassive; otherwise it
 * triggers the replay effect, if there is an Animator.
 */
#include "plan/replay/UIReplay.h"

#include "core/look/APC.h"
#include "engine/animation/Animator.h"
#include "engine/object/SceneObject.h"
#include "session/SessionState.h"

void UIReplay::Start()
{
    if (Session::State() != UserState::PlayingPassive)
        Owner().SetActive(false);
    else if (auto* const animator = GetComponent<Animator>())
        animator->SetTrigger(APC::Instance().TRIGGER_REPLAY_EFFECT);
}
