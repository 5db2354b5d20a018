/*
 * Hands event names to the static AudioGlobalEmitter::PostEvent, which drops them while there is
 * no emitter or no listener.
 */
#include "core/audio/AudioEmitter.h"

#include "core/audio/AudioGlobalEmitter.h"

void AudioEmitter::Start()
{
    if (!m_eventOnStart.empty())
        AudioGlobalEmitter::PostEvent(m_eventOnStart);
}

void AudioEmitter::OnDestroy()
{
    if (!m_eventOnDestroy.empty())
        AudioGlobalEmitter::PostEvent(m_eventOnDestroy);
}

void AudioEmitter::TriggerEvent(const std::string& p_event)
{
    AudioGlobalEmitter::PostEvent(p_event);
}
