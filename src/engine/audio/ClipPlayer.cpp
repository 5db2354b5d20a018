/*
 * Passes each request to SoundEngine with the owning object, by which the engine finds the sounds
 * again to change or stop them.
 */
#include "engine/audio/ClipPlayer.h"

#include "engine/audio/SoundEngine.h"

void ClipPlayer::Play()
{
    // Runs even when m_clip is empty, so Play then only silences.
    Stop();
    if (!m_clip.empty())
        SoundEngine::PlayClip(m_clip, Owner(), m_volume, m_loop);
}

void ClipPlayer::PlayOneShot(const std::string& p_clip, float p_scale)
{
    SoundEngine::PlayClip(p_clip, Owner(), m_volume * p_scale, false);
}

void ClipPlayer::Stop()
{
    SoundEngine::StopClips(Owner());
}

void ClipPlayer::SetVolume(float p_volume)
{
    m_volume = p_volume;
    SoundEngine::SetClipVolume(Owner(), p_volume);
}
