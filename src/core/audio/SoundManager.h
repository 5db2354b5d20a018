#pragma once
// Plays clips on the ClipPlayer of its object while the player's sounds are on. A scene may hold any number of them. Kept for content: no
// scene, template or code uses it yet.
#include "core/audio/ClipManager.h"

namespace Quorvel
{
class SoundManager : public ClipManager,
                     public SharedAudioChoice<SoundManager>
{
public:
    static constexpr const char* ACTIVE_SOUND_KEY = "SoundManager_Active";
    static constexpr const char* VOLUME_SOUND_KEY = "SoundManager_Volume";

    void Start() override;

    void PlayClip();
    // An empty p_clip means the ClipPlayer's present clip. PlayClipLoop then loops only if the ClipPlayer was looping before, and
    // PlayClipOneShot plays nothing. PlayClip and PlayClipLoop set the ClipPlayer's volume to the player's, times p_volumeScale.
    void PlayClip(const std::string& p_clip, float p_volumeScale);
    void PlayClipLoop(const std::string& p_clip, float p_volumeScale);
    void PlayClipOneShot(const std::string& p_clip, float p_volumeScale);

private:
    friend SharedAudioChoice;
    static std::shared_ptr<AudioPreferences> MakePreferences()
    {
        return std::make_shared<AudioPreferences>(ACTIVE_SOUND_KEY, VOLUME_SOUND_KEY);
    }
    void Play(const std::string& p_clip, float p_volumeScale);

    BOOST_DESCRIBE_CLASS(SoundManager, (ClipManager), ((void())PlayClip), (), ())
};
} // namespace Quorvel
