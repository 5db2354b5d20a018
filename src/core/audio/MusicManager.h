#pragma once
// Plays one piece of music at a time, by its key, through all scenes. Needs a ClipPlayer on its object. There is only one manager: a second
// one destroys its whole object. The game's own music uses sound events instead. Kept for content: no scene, template or code uses it yet.
#include "core/audio/ClipManager.h"
#include "core/audio/MusicDatabase.h"

namespace Quorvel
{
class MusicManager : public ClipManager,
                     public SharedAudioChoice<MusicManager>
{
public:
    static constexpr const char* ACTIVE_MUSIC_KEY = "MusicManager_Active";
    static constexpr const char* VOLUME_MUSIC_KEY = "MusicManager_Volume";

    std::shared_ptr<MusicDatabase> m_musicDatabase;

    void Awake() override;
    void Start() override;

    /// Starts this music, or for an empty key the current one again. Does nothing for the key of the current music, even if that is silent.
    static void PlayMusic(const std::string& p_musicKey);
    static void StopMusic();

    void SetCurrentMusic(const std::string& p_musicKey, bool p_play);
    void PlayMusic();

private:
    friend SharedAudioChoice;
    static std::shared_ptr<AudioPreferences> MakePreferences()
    {
        return std::make_shared<AudioPreferences>(ACTIVE_MUSIC_KEY, VOLUME_MUSIC_KEY);
    }
    static inline Ref<MusicManager> instance;
    std::string _currentMusicKey;

    BOOST_DESCRIBE_CLASS(MusicManager, (ClipManager), (m_musicDatabase), (), ())
};
} // namespace Quorvel
