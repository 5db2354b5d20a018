#pragma once
// Posts the game's sound events to the sound engine, by their names in the sound banks.
//
// Stands in the first scene. It loads the banks, moves the listener above the ground that the player looks at, and keeps the two switches
// of the settings screen in "audio.dat". Without an emitter, all calls do nothing.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"

#include <string>

class AudioGlobalEmitter : public Component,
                           public Hears<AudioGlobalEmitter, RebootEvent>
{
public:
    Ref<SceneObject> m_listener; ///< where the player hears from; also the source of events without an object

    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const RebootEvent& p_event);

    /// The latest emitter; null when there is none or it is destroyed.
    static AudioGlobalEmitter* Instance() { return _instance.Get(); }

    static void PostEvent(const std::string& p_event);
    /// Posts the event at the object, unless that is null or destroyed. The last argument is not used.
    static void PostEvent(const std::string& p_event, SceneObject* p_gameObject, const std::string& p_eventOnDestroy = {});
    static void SetRTPCValue(const std::string& p_RTPCValue, float p_value);
    /// Posts the music's event, but only once until other music is set or the session reboots; with p_force always.
    static void SetMusic(const std::string& p_music, bool p_force = false);
    /// Starts the background sounds, once until the next reboot.
    static void StartAmbiance();

    /// The player's switches; on without an emitter. Setting one posts its event even if the value stays the same.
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
