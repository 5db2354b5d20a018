/*
 * Plays sounds through one ClipPlayer, each call first checking the switch with CanPlay. The
 * looping and single variants share that player's clip, loop flag and volume, so what one call
 * sets is still there for the next.
 */
#include "core/audio/SoundManager.h"

namespace Quorvel
{
void SoundManager::Start()
{
    Follow(Preferences());
}

void SoundManager::PlayClip()
{
    if (!CanPlay())
        return;
    // Clears the flag that an earlier PlayClipLoop may have left.
    _audioSource->m_loop = false;
    _audioSource->Play();
}

void SoundManager::PlayClip(const std::string& p_clip, float p_volumeScale)
{
    if (!CanPlay())
        return;
    _audioSource->m_loop = false;
    Play(p_clip, p_volumeScale);
}

void SoundManager::PlayClipLoop(const std::string& p_clip, float p_volumeScale)
{
    if (!CanPlay())
        return;
    if (!p_clip.empty())
        _audioSource->m_loop = true;
    Play(p_clip, p_volumeScale);
}

void SoundManager::Play(const std::string& p_clip, float p_volumeScale)
{
    if (!p_clip.empty())
        _audioSource->m_clip = p_clip;
    if (_audioSource->m_clip.empty())
        return;
    // A player volume of 0.5 and a scale of 0.8 give 0.4.
    _audioSource->SetVolume(AudioVolume() * p_volumeScale);
    _audioSource->Play();
}

void SoundManager::PlayClipOneShot(const std::string& p_clip, float p_volumeScale)
{
    if (CanPlay() && !p_clip.empty())
        _audioSource->PlayOneShot(p_clip, p_volumeScale);
}
} // namespace Quorvel
