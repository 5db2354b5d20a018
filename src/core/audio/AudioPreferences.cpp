/*
 * Keeps an on/off switch and a volume in PlayerPrefs under two given keys, with copies in memory.
 * Each setter saves first and then runs its event, and the volume setter also drives the switch.
 */
#include "core/audio/AudioPreferences.h"

#include "engine/platform/PlayerPrefs.h"

namespace Quorvel
{
AudioPreferences::AudioPreferences(const std::string& p_activeAudioKey, const std::string& p_volumeAudioKey)
{
    Initialize(p_activeAudioKey, p_volumeAudioKey);
}

void AudioPreferences::Initialize(const std::string& p_activeAudioKey, const std::string& p_volumeAudioKey)
{
    m_activeAudioKey = p_activeAudioKey;
    m_volumeAudioKey = p_volumeAudioKey;
    // Defaults are written only for missing keys, so a first run starts switched on at volume 1
    // and later runs keep the player's values.
    if (!PlayerPrefs::HasKey(m_activeAudioKey))
        PlayerPrefs::SetInt(m_activeAudioKey, 1);
    if (!PlayerPrefs::HasKey(m_volumeAudioKey))
        PlayerPrefs::SetFloat(m_volumeAudioKey, 1);
    _isAudioActive = PlayerPrefs::GetInt(m_activeAudioKey) > 0;
    _audioVolume = PlayerPrefs::GetFloat(m_volumeAudioKey);
}

void AudioPreferences::SetIsAudioActive(bool p_isActive)
{
    PlayerPrefs::SetInt(m_activeAudioKey, p_isActive ? 1 : 0);
    PlayerPrefs::Save();
    _isAudioActive = p_isActive;
    OnAudioActivationEvent.Run(p_isActive);
}

void AudioPreferences::SetAudioVolume(float p_volume)
{
    PlayerPrefs::SetFloat(m_volumeAudioKey, p_volume);
    PlayerPrefs::Save();
    // Needs the old _audioVolume, so it runs before that is replaced. Going from 0 to 0.4 switches
    // audio on, while going from 0.5 to 0.4 leaves the switch alone.
    if (p_volume == 0)
        SetIsAudioActive(false);
    else if (_audioVolume == 0)
        SetIsAudioActive(true);
    _audioVolume = p_volume;
    OnAudioVolumeChangedEvent.Run(p_volume);
}
} // namespace Quorvel
