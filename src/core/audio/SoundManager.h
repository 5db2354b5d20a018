#pragma once
// Plays clips on the ClipPlayer of its object, as long as the player wants sounds. Any number may stand in a scene.
// Kept for content: no scene, template or code uses it yet.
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
    // An empty clip stands for the one that the player has. The scale goes on top of the player's volume.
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
