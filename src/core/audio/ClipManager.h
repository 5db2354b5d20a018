#pragma once
// What the managers of music and of sounds share: the clip player of their object follows the player's switch and volume.
// Kept for content: no scene, template or code uses them yet.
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
    /// The switch turned off stops what plays; turned on, it waits for the next call.
    void Follow(std::shared_ptr<AudioPreferences> p_preferences);
    bool CanPlay() const { return _audioSource && _preferences->IsAudioActive(); }

    Ref<ClipPlayer> _audioSource; ///< none before the start

private:
    std::shared_ptr<AudioPreferences> _preferences;
    float _audioSourceBaseVolume = 1; ///< as the scene sets it

    BOOST_DESCRIBE_CLASS(ClipManager, (Component), (), (), ())
};

/// The player's choice, shared by all managers of one class, which makes it once.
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
