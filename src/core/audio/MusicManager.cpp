/*
 * Keeps one music manager alive across scenes and plays its current key in a loop. Awake claims
 * the static instance, Start connects the ClipPlayer to the shared preferences, and the static
 * calls then go through that instance and do nothing without one.
 */
#include "core/audio/MusicManager.h"

#include "engine/object/World.h"
#include "engine/platform/Log.h"

namespace Quorvel
{
void MusicManager::Awake()
{
    if (instance)
        return Destroy(&Owner());
    instance = this;
    World::Current().KeepAcrossScenes(Owner());
}

void MusicManager::Start()
{
    if (!m_musicDatabase)
        Log::Error("[MusicManager Start] No MusicDatabase attached to this script");
    Follow(Preferences());
    if (_audioSource)
        _audioSource->m_loop = true;
}

void MusicManager::PlayMusic(const std::string& p_musicKey)
{
    if (!instance)
        return;
    if (!p_musicKey.empty())
        instance->SetCurrentMusic(p_musicKey, true);
    else if (!instance->_currentMusicKey.empty())
        instance->PlayMusic();
}

void MusicManager::StopMusic()
{
    if (instance && instance->_audioSource)
        instance->_audioSource->Stop();
}

void MusicManager::SetCurrentMusic(const std::string& p_musicKey, bool p_play)
{
    if (!_audioSource || p_musicKey == _currentMusicKey)
        return;
    // Remembered even when the clip isn't found or the switch is off, so an empty key passed to
    // the static PlayMusic can start it later.
    _currentMusicKey = p_musicKey;
    _audioSource->Stop();
    _audioSource->m_clip = m_musicDatabase ? m_musicDatabase->GetAudioClipForKey(p_musicKey) : "";
    if (p_play)
        PlayMusic();
}

void MusicManager::PlayMusic()
{
    if (CanPlay())
        _audioSource->Play();
}
} // namespace Quorvel
