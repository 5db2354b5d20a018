/*
 * Switches the miners between work and rest when the bank fills up or has room again. MineUpgrade
 * collects them from the model, and CheckMineFull, which MineDisplay calls in each Update, tells
 * them only about a change.
 */
#include "base/view/MinerDisplay.h"

#include "base/Mine.h"
#include "engine/animation/Animator.h"
#include "sequence/engine/SequencePlayer.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace
{
constexpr AnimationId kIsMoving = "isMoving";
} // namespace

void MinerDisplay::MineUpgrade()
{
    _sequencePlayers.clear();
    _minerAnimator.clear();
    for (const std::shared_ptr<SequencePlayer>& player : Owner().GetComponentsInChildren<SequencePlayer>(true))
    {
        _sequencePlayers.emplace_back(player);
        if (auto* const animator = player->GetComponent<Animator>(); animator && animator->HasParameter(kIsMoving))
            _minerAnimator.emplace_back(animator);
    }
    // The miners just found have not been told anything, so the next check must inform them even
    // if the bank's state is the same.
    _knowsState = false;
}

void MinerDisplay::CheckMineFull()
{
    if (!_mine || _sequencePlayers.empty())
        return;
    const bool isFull = Session::UserCurrent()->Bank().IsFull(_mine->m_type);
    // The exchange returns the old value and sets the flag, so the first check after MineUpgrade
    // passes and later ones stop here until isFull changes.
    if (std::exchange(_knowsState, true) && isFull == _mineIsFull)
        return;
    _mineIsFull = isFull;
    for (const Ref<SequencePlayer>& player : _sequencePlayers)
        if (player && SequenceSystem::Agent(player->SequenceOwner()))
            SequenceSystem::TriggerEvent(player->SequenceOwner(), isFull ? "MineFull" : "MineEmpty");
    for (const Ref<Animator>& animator : _minerAnimator)
        if (animator)
            animator->SetBool(kIsMoving, !isFull);
}
