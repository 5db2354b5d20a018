#pragma once
// The game's one voice towards the sound engine: code posts named events here, with the names of the sound banks.
//
// Stands in the first scene. It loads the banks, moves the listener to the ground that the player looks at, and keeps the
// two switches of the settings screen in "audio.dat". All calls are harmless without an emitter: nothing sounds then.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"

#include <string>

class AudioGlobalEmitter : public Component,
                           public Hears<AudioGlobalEmitter, RebootEvent>
{
public:
    Ref<SceneObject> m_listener; ///< carries the ears; events without a place of their own sound from here

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const RebootEvent& p_event);

    /// The emitter that was made last; null when there is none.
    static AudioGlobalEmitter* Instance() { return _instance.Get(); }

    static void PostEvent(const std::string& p_event);
    /// Sounds from the object; nothing happens without one. The last argument is not used.
    static void PostEvent(const std::string& p_event, SceneObject* p_gameObject, const std::string& p_eventOnDestroy = {});
    static void SetRTPCValue(const std::string& p_RTPCValue, float p_value);
    /// Posts the music's event unless it plays already.
    static void SetMusic(const std::string& p_music, bool p_force = false);
    /// Once until the next reboot.
    static void StartAmbiance();

    /// The player's switches. Setting one to what it is posts its event all the same; the banks rely on that.
    static bool SoundsEnabled();
    static void SetSoundsEnabled(bool p_enabled);
    static bool MusicEnabled();
    static void SetMusicEnabled(bool p_enabled);

private:
    Routine Load();
    void SaveLocal() const;
    void LoadLocal();
    void Switch(bool AudioGlobalEmitter::*p_switch, bool p_enabled, const std::string& p_event);

    static inline Ref<AudioGlobalEmitter> _instance;
    std::string _currentMusic;
    bool _ambiance = false;
    bool _soundsEnabled = true;
    bool _musicEnabled = true;

    BOOST_DESCRIBE_CLASS(AudioGlobalEmitter, (Component), (m_listener), (), ())
};
