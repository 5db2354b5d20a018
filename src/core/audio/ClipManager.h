#pragma once
// Base of MusicManager and SoundManager: applies the player's switch and volume to the ClipPlayer of its object. Kept for content: no
// scene, template or code uses them yet.
#include "core/audio/AudioPreferences.h"
#include "engine/audio/ClipPlayer.h"

#include <memory>

namespace Quorvel
{
class ClipManager : public Component
{
public:
    void OnDestroy() override;

protected:
    /// Applies the player's volume now and after each change. When the player turns the sound off, it stops; turning it on again starts
    /// nothing.
    void Follow(std::shared_ptr<AudioPreferences> p_preferences);
    bool CanPlay() const { return _audioSource && _preferences->IsAudioActive(); }

    Ref<ClipPlayer> _audioSource; ///< null before Start, and without a ClipPlayer

private:
    std::shared_ptr<AudioPreferences> _preferences;
    float _audioSourceBaseVolume = 1; ///< the ClipPlayer's volume at Start

    BOOST_DESCRIBE_CLASS(ClipManager, (Component), (), (), ())
};

/// The player's switch and volume, shared by all managers of one class.
template <class Manager>
class SharedAudioChoice
{
public:
    static void Initialize() { Preferences(); }
    static bool IsAudioActive() { return Preferences()->IsAudioActive(); }
    static void SetIsAudioActive(bool p_isActive) { Preferences()->SetIsAudioActive(p_isActive); }
    static float AudioVolume() { return Preferences()->AudioVolume(); }
    static void SetAudioVolume(float p_volume) { Preferences()->SetAudioVolume(p_volume); }

protected:
    static const std::shared_ptr<AudioPreferences>& Preferences()
    {
        if (!_audioPreferences)
            _audioPreferences = Manager::MakePreferences();
        return _audioPreferences;
    }

private:
    static inline std::shared_ptr<AudioPreferences> _audioPreferences;
};
} // namespace Quorvel
