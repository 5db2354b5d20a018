#pragma once
// The sounds that sound now: their channels on the device, volumes, places and fades. SoundEngine's other half.
//
// Samples are rendered on worker threads when a sound is first asked for, and kept. Lives as long as the game has a
// sound device; without one there is no mixer and nothing of this happens. Main thread only.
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

    /// Starts as soon as its samples are ready: at once when it was heard before.
    void Play(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event, SceneObject* p_source);
    /// Cross-fades from what loops on the same bus. Asked again for what plays already, it goes on undisturbed.
    void PlayMusic(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event);
    void Stop(std::string_view p_name, float p_fade);
    /// Heard everywhere, until it is over or its player stops it.
    void PlayClip(const std::string& p_name, std::shared_ptr<const Sound> p_sound, float p_volume, SceneObject& p_player);
    void SetClipVolume(SceneObject& p_player, float p_volume);
    void StopClips(SceneObject& p_player);
    void StopAll();

    /// The player's switch: what sounds now fades, what comes next is there at once.
    void SetMuted(const std::string& p_bus, bool p_muted);
    void SetVolume(const std::string& p_bus, float p_volume, float p_fade);
    /// What the global parameters make of a bus, on top of its volume.
    void SetFactor(const std::string& p_bus, float p_factor) { _buses[p_bus].m_factor = p_factor; }
    void SetIgnoreFocus(bool p_ignore);

    /// Once a frame: fades, places, and sounds whose samples have come.
    void Update(float p_seconds, SceneObject* p_listener);

    /// Names of what sounds or is about to, in the order in which it was asked for.
    std::vector<std::string> Playing() const;

private:
    /// A value on its way to another one.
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
        float m_heard = 0; ///< seconds until it has faded below hearing, long before its last echo ends; loops never do
    };
    struct Voice
    {
        std::string m_name;
        std::shared_ptr<const Sound> m_sound;
        Clip* m_clip = nullptr;
        int m_channel = -1; ///< below 0: its samples are not ready
        float m_age = 0;    ///< seconds since it was asked for
        float m_volume = 1, m_duck = 1;
        Fade m_fade;
        Fade m_switch; ///< the bus muted or not
        Ref<SceneObject> m_source;
        bool m_hasSource = false;
        Ref<SceneObject> m_player; ///< of a clip
    };

    SoundMixer();
    Clip& ClipOf(const std::string& p_name, const std::shared_ptr<const Sound>& p_sound);
    void Add(Voice p_voice);
    bool IsReady(Clip& p_clip) const;
    void TryStart(Voice& p_voice);
    void ApplyVolume(const Voice& p_voice);
    /// What has faded below hearing makes room where all channels are taken, or a large battle would keep out the song of its end.
    bool HasRoom();
    void Remove(bool (SoundMixer::*p_which)(const Voice&) const);
    bool IsFaded(const Voice& p_voice) const;
    bool IsOver(const Voice& p_voice) const;
    static int WatchFocus(void* p_mixer, SDL_Event* p_event);
    void ApplyFocus();

    std::stop_source _end; ///< nobody who closes the game waits for its music
    std::vector<Voice> _voices;
    std::map<std::string, Bus> _buses;
    std::map<std::pair<std::string, int>, Clip> _clips; ///< by sound and variant; stay where they are
    Ref<SceneObject> _listener;
    Fade _duck;
    std::minstd_rand _chance;
    std::atomic<bool> _hasFocus = true;
    std::atomic<bool> _ignoreFocus = false;
};
