/*
 * Binds a ClipPlayer to shared preferences. Follow scales the player's volume and registers two
 * handlers under this object's address, and OnDestroy removes them, because the preferences can
 * outlive this object and would still call handlers that capture it.
 */
#include "core/audio/ClipManager.h"

namespace Quorvel
{
void ClipManager::Follow(std::shared_ptr<AudioPreferences> p_preferences)
{
    _preferences = std::move(p_preferences);
    _audioSource = GetComponent<ClipPlayer>();
    if (!_audioSource)
        return;
    // Taken once, so that later changes don't compound: a base of 0.5 at volume 0.4 gives 0.2, and
    // a change to volume 1 gives 0.5 again.
    _audioSourceBaseVolume = _audioSource->m_volume;
    _audioSource->SetVolume(_audioSourceBaseVolume * _preferences->AudioVolume());
    _preferences->OnAudioVolumeChangedEvent.Add(this,
                                                [this](float p_volume)
                                                {
                                                    if (_audioSource)
                                                        _audioSource->SetVolume(_audioSourceBaseVolume * p_volume);
                                                });
    _preferences->OnAudioActivationEvent.Add(this,
                                             [this](bool p_isActive)
                                             {
                                                 if (_audioSource && !p_isActive)
                                                     _audioSource->Stop();
                                             });
}

void ClipManager::OnDestroy()
{
    // Null if Follow never ran, as when the object is destroyed before Start.
    if (!_preferences)
        return;
    _preferences->OnAudioVolumeChangedEvent.Remove(this);
    _preferences->OnAudioActivationEvent.Remove(this);
}
} // namespace Quorvel
