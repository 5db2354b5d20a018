/*
 * Counts the time the network is busy without a pause and, after m_delay, swaps the sign's text
 * key until the sign is disabled.
 */
#include "core/widget/WaitingText.h"

#include "engine/object/Clock.h"
#include "engine/platform/HttpClient.h"

#include <utility>

void WaitingText::Update()
{
    if (!_usualKey.empty() || !m_text)
        return;
    _waited = HttpClient::IsBusy() ? _waited + Clock::Current().UnscaledDeltaTime() : 0;
    if (_waited < m_delay)
        return;
    _usualKey = m_text->Key();
    Show(m_key);
}

void WaitingText::OnDisable()
{
    _waited = 0;
    // Emptying _usualKey lets Update count again next time.
    if (!_usualKey.empty() && m_text)
        Show(std::exchange(_usualKey, ""));
}

void WaitingText::Show(const std::string& p_key)
{
    m_text->m_key = p_key;
    m_text->Localize();
}
