#pragma once
// The sounds that are playing: their channels on the device, volumes, places and fades. Only for SoundEngine.
//
// Worker threads render a sound's samples when it is first played; the samples are then kept. Without a device there is no mixer. Main
// thread only.
#include "engine/audio/SoundBank.h"
#include "engine/object/SceneObject.h"

#include <atomic>
#include <cstdint>
#include <future>
#include <optional>
#include <random>
#include <stop_token>

struct Mix_Chunk;
union SDL_Event;

class SoundMixer
{
public:
    /// Null, with one log line, when there is no device to play on.
    static std::unique_ptr<SoundMixer> Open();
    ~SoundMixer();
    SoundMixer(const SoundMixer&) = delete;
    SoundMixer& operator=(const SoundMixer&) = delete;

    /// Starts the sound as soon as its samples are ready. A loop that p_source is already playing continues. Leaves the sound out when
    /// too many play, when it has only just been started or, unless it is a loop, when it is muted or too late.
    void Play(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event, SceneObject* p_source);
    /// Cross-fades from all other sounds on the same bus. Music that is already playing continues.
    void PlayMusic(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event);
    void Stop(std::string_view p_name, float p_fade);
    /// Starts a sound that is heard from everywhere. SetClipVolume and StopClips find it by p_player.
    void PlayClip(const std::string& p_name, std::shared_ptr<const Sound> p_sound, float p_volume, SceneObject& p_player);
    void SetClipVolume(SceneObject& p_player, float p_volume);
    void StopClips(SceneObject& p_player);
    void StopAll();

    /// For the player's switches. Playing sounds fade; new ones follow the switch at once.
    void SetMuted(const std::string& p_bus, bool p_muted);
    void SetVolume(const std::string& p_bus, float p_volume, float p_fade);
    /// The factor from the global parameters, in addition to the bus's volume.
    void SetFactor(const std::string& p_bus, float p_factor) { _buses[p_bus].m_factor = p_factor; }
    void SetIgnoreFocus(bool p_ignore);

    /// Once a frame: updates fades and places, starts sounds whose samples are ready, and removes those that are over.
    void Update(float p_seconds, SceneObject* p_listener);

    /// Names of the sounds that play or are about to, in the order of the calls.
    std::vector<std::string> Playing() const;

private:
    /// A value that moves to a target.
    struct Fade
    {
        float m_value = 1, m_target = 1, m_speed = 0;
        void To(float p_target, float p_seconds);
        void Step(float p_seconds);
    };
    struct Bus
    {
        Fade m_volume;
        float m_factor = 1;
        bool m_muted = false;
    };
    struct Clip
    {
        std::shared_ptr<const Sound> m_sound;
        std::future<std::vector<std::int16_t>> m_rendering;
        std::vector<std::int16_t> m_samples;
        Mix_Chunk* m_chunk = nullptr;
        float m_heard = 0; ///< length of the audible part in seconds; 0 for loops
    };
    struct Voice
    {
        std::string m_name;
        std::shared_ptr<const Sound> m_sound;
        Clip* m_clip = nullptr;
        int m_channel = -1; ///< below 0 until it starts
        float m_age = 0;    ///< seconds since it was requested
        float m_volume = 1, m_duck = 1;
        Fade m_fade;
        Fade m_switch; ///< 0 while the bus is muted, else 1; fades between them
        Ref<SceneObject> m_source;
        bool m_hasSource = false;
        Ref<SceneObject> m_player; ///< set only by PlayClip
    };

    SoundMixer();
    Clip& ClipOf(const std::string& p_name, const std::shared_ptr<const Sound>& p_sound);
    void Add(Voice p_voice);
    bool IsReady(Clip& p_clip) const;
    void TryStart(Voice& p_voice);
    void ApplyVolume(const Voice& p_voice);
    /// Whether a channel is free. Removes inaudible sounds if none is: a large battle would otherwise keep out its closing music.
    bool HasRoom();
    void Remove(bool (SoundMixer::*p_which)(const Voice&) const);
    bool IsFaded(const Voice& p_voice) const;
    bool IsOver(const Voice& p_voice) const;
    static int WatchFocus(void* p_mixer, SDL_Event* p_event);
    void ApplyFocus();

    std::stop_source _end; ///< stops the rendering, or closing the game would wait for music
    std::vector<Voice> _voices;
    std::map<std::string, Bus> _buses;
    std::map<std::pair<std::string, int>, Clip> _clips; ///< by sound and variant; voices point to them
    Ref<SceneObject> _listener;
    Fade _duck;
    std::minstd_rand _chance;
    std::atomic<bool> _hasFocus = true;
    std::atomic<bool> _ignoreFocus = false;
};
