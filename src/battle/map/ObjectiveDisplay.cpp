/*
 * Colours the marker and drives its animator. UpdateDisplay derives one colour from the owner and
 * the player's side and gives it to whichever of crystal, particles and end effect exist, while
 * Focus and Glow switch their own part and leave the colour alone.
 */
#include "battle/map/ObjectiveDisplay.h"

#include "battle/map/Objective.h"
#include "core/look/ColorPalette.h"
#include "engine/animation/Animator.h"
#include "engine/render/renderer/ParticleSystem.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "presentation/look/MPC.h"
#include "session/SessionState.h"
#include "session/User.h"

void ObjectiveDisplay::Awake()
{
    _animator = GetComponent<Animator>();
}

void ObjectiveDisplay::Focus(bool p_enable)
{
    if (m_focus)
        m_focus->SetActive(p_enable);
}

void ObjectiveDisplay::Glow(bool p_enable)
{
    if (!_animator)
        return;
    _animator->SetEnabled(true);
    _animator->SetBool("IsActivated", p_enable);
}

void ObjectiveDisplay::UpdateDisplay(ObjectiveOwner p_owner)
{
    // True when owner and player are on the same side. For a defending player a point of
    // PlayerPassive gives false == false, so it counts as own; an owner other than PlayerActive is
    // treated like the defender.
    const bool isOwn = (p_owner == ObjectiveOwner::PlayerActive) == (User::Team() == TeamPlayer::Active);
    const char* const opponent = Session::BattleIsPVP() ? "ObjectivePVP" : "ObjectiveOpponent";
    const Color color = ColorPalette::Get(isOwn ? "ObjectivePlayer" : opponent);
    if (m_crystalRenderer)
        m_crystalRenderer->OwnMaterial().SetColor(MPC::Instance().COLOR_ARMY_COLOR, color);
    if (m_particles)
    {
        m_particles->m_startColor = color;
        m_particles->m_endColor = color.WithAlpha(0);
    }
    if (m_endEffect)
        m_endEffect->m_color = color;
    if (!_animator)
        return;
    _animator->SetEnabled(true);
    _animator->SetTrigger("TriggerActivationEffect");
}
