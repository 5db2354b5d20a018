/*
 * Picks one of four textures by the filled share of the capacity, at the start and again after
 * each bank or storage event.
 */
#include "session/BankDisplay.h"

#include "base/collect/FreemiumCollect.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "session/SessionState.h"
#include "session/User.h"

void BankDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void BankDisplay::UpdateDisplay()
{
    if (!m_spriteRenderer)
        return;
    const int most = BankAccount::GetMax(m_currency);
    // Without storages it shows the emptiest picture.
    const double share = most > 0 ? static_cast<double>(FreemiumCollect::ShownBalance(m_currency)) / most : 0;
    // A share on a limit takes the fuller picture: 500 of 1000 gives m_tier3.
    m_spriteRenderer->m_texture = share < 0.25 ? m_tier1 : share < 0.5 ? m_tier2 : share < 0.75 ? m_tier3 : m_tier4;
}
