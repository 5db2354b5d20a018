/*
 * Keeps one Voice for each accepted sound request and drives the channels of SDL_mixer from that
 * list. Play, PlayMusic and PlayClip add a voice through Add, which finds or starts the rendering
 * of its clip; voices with the same name and variant share one clip. A voice without a channel
 * waits until Update finds its samples ready, and from then on Update steps its fade and sets its
 * volume and panning. Apart from StopAll, stopping only sets a fade towards 0, and a later Update
 * erases the voice once it is silent.
 */
#include "engine/audio/SoundMixer.h"

#include "engine/audio/Synthesizer.h"
#include "engine/platform/Log.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <algorithm>
#include <glm/geometric.hpp>
#include <ranges>

namespace
{
constexpr int kChannels = 32;
/// Seconds after which a single sound that hasn't started is dropped: a late click is worse than none.
constexpr float kLongestWait = 0.25f;
/// Seconds in which the same sound isn't started again: a whole squad that strikes at once makes one sound.
constexpr float kSameMoment = 0.035f;
/// Up to this distance from the listener, in metres, a sound has its full volume.
constexpr float kNear = 14;
/// Seconds in which playing sounds fade when the player turns a bus off or on. Without a fade they would pop.
constexpr float kSwitchTime = 0.25f;
/// Samples this many times weaker than the sound's loudest one count as inaudible.
constexpr int kFaded = 32;

// Searches backwards for the last sample that still counts. With a loudest level of 3200, a sample
// of 100 is inaudible (100 * 32 is not above 3200) and 101 is audible. Empty or silent samples
// give 0, as the search then ends at the beginning. The division by two is for the interleaved
// left and right samples.
float HeardFor(const std::vector<std::int16_t>& p_samples)
{
    const auto level = [](std::int16_t p_sample) { return std::abs(int{p_sample}); };
    const int loudest = p_samples.empty() ? 0 : level(*std::ranges::max_element(p_samples, {}, level));
    const auto last =
        std::ranges::find_if(p_samples | std::views::reverse, [&](auto p_sample) { return level(p_sample) * kFaded > loudest; });
    return static_cast<float>(last.base() - p_samples.begin()) / (2 * kSampleRate);
}
} // namespace

void SoundMixer::Fade::To(float p_target, float p_seconds)
{
    // The speed comes from the distance left, so the whole way takes p_seconds: from 1 to 0.25 in
    // half a second is a speed of 1.5. Calling this every frame with the same target would stretch
    // the fade without end, so callers that run each frame must check the target first.
    m_target = p_target;
    if (p_seconds > 0)
        m_speed = std::abs(m_target - m_value) / p_seconds;
    else
        m_value = p_target;
}

void SoundMixer::Fade::Step(float p_seconds)
{
    // The clamp keeps the value from passing its target, however long the frame was.
    const float way = m_speed * p_seconds;
    m_value += std::clamp(m_target - m_value, -way, way);
}

std::unique_ptr<SoundMixer> SoundMixer::Open()
{
    // The 0 for allowed changes makes SDL convert to the device's format. The mixer itself then
    // keeps 16-bit stereo at kSampleRate, which Mix_QuickLoad_RAW relies on because it takes
    // samples as they are.
    if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0)
    {
        Log::Warning("No sound device, the game stays silent: {}", Mix_GetError());
        return nullptr;
    }
    return std::unique_ptr<SoundMixer>(new SoundMixer);
}

SoundMixer::SoundMixer()
{
    Mix_AllocateChannels(kChannels);
    SDL_AddEventWatch(&WatchFocus, this);
}

SoundMixer::~SoundMixer()
{
    // The order matters. Rendering is told to stop first, because the futures in _clips wait for
    // their threads when they are destroyed. The watch goes before the members it uses, and the
    // channels are halted before the chunks they play are freed.
    _end.request_stop();
    SDL_DelEventWatch(&WatchFocus, this);
    StopAll();
    for (Clip& clip : _clips | std::views::values)
        if (clip.m_chunk)
            Mix_FreeChunk(clip.m_chunk);
    // The master volume belongs to SDL_mixer and the constructor doesn't set it, so a mixer closed
    // without focus would leave the next one silent.
    Mix_MasterVolume(MIX_MAX_VOLUME);
    Mix_CloseAudio();
}

void SoundMixer::Play(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event, SceneObject* p_source)
{
    int same = 0;
    for (Voice& voice : _voices)
    {
        // Age grows only in Update, so repeated calls within one frame all see 0 and make one
        // sound.
        if (voice.m_name != p_name)
            continue;
        same += !IsFaded(voice);
        if (p_sound->m_loop && voice.m_source == p_source)
        {
            voice.m_fade.To(1, p_event.m_fade);
            return;
        }
        if (voice.m_age < kSameMoment)
            return;
    }
    // With a limit of 3 and three audible voices the fourth is left out; if one of them has faded,
    // it may start. Loops are added even on a muted bus, so that they can fade in when it is
    // turned on. HasRoom comes last because it may remove voices, which a refused sound shouldn't
    // cause.
    if (same >= p_sound->m_limit || (!p_sound->m_loop && _buses[p_sound->m_bus].m_muted) || !HasRoom())
        return;
    Voice voice{.m_name = p_name, .m_sound = p_sound, .m_volume = p_event.m_volume, .m_duck = p_event.m_duck, .m_source = p_source};
    voice.m_hasSource = p_source != nullptr;
    Add(std::move(voice));
}

void SoundMixer::PlayMusic(const std::string& p_name, std::shared_ptr<const Sound> p_sound, const SoundEvent& p_event)
{
    bool goesOn = false;
    for (Voice& voice : _voices)
        if (voice.m_sound->m_bus == p_sound->m_bus)
        {
            // Music that is still fading out turns round at its present level instead of starting
            // again: at 0.3 it climbs from 0.3 to 1.
            const bool wanted = voice.m_name == p_name;
            goesOn = goesOn || wanted;
            voice.m_fade.To(wanted ? 1 : 0, p_event.m_fade);
        }
    if (goesOn || !HasRoom())
        return;
    Voice voice{.m_name = p_name, .m_sound = p_sound, .m_volume = p_event.m_volume};
    // The value must be 0 before To, which derives the speed from it; a new Fade starts at 1.
    voice.m_fade.m_value = 0;
    voice.m_fade.To(1, p_event.m_fade);
    Add(std::move(voice));
}

void SoundMixer::Stop(std::string_view p_name, float p_fade)
{
    for (Voice& voice : _voices)
        if (voice.m_name == p_name)
            voice.m_fade.To(0, p_fade);
}

void SoundMixer::PlayClip(const std::string& p_name, std::shared_ptr<const Sound> p_sound, float p_volume, SceneObject& p_player)
{
    if (!HasRoom())
        return;
    Add({.m_name = p_name, .m_sound = std::move(p_sound), .m_volume = p_volume, .m_player = p_player});
}

void SoundMixer::SetClipVolume(SceneObject& p_player, float p_volume)
{
    for (Voice& voice : _voices)
        if (voice.m_player == &p_player)
            voice.m_volume = p_volume;
}

void SoundMixer::StopClips(SceneObject& p_player)
{
    // A fade of zero seconds sets value and target to 0, which IsOver takes as the end. The
    // channel is halted in the next Update, not here.
    for (Voice& voice : _voices)
        if (voice.m_player.Identity() == &p_player)
            voice.m_fade.To(0, 0);
}

void SoundMixer::StopAll()
{
    Mix_HaltChannel(-1);
    _voices.clear();
}

void SoundMixer::SetMuted(const std::string& p_bus, bool p_muted)
{
    _buses[p_bus].m_muted = p_muted;
    for (Voice& voice : _voices)
        if (voice.m_sound->m_bus == p_bus)
            voice.m_switch.To(p_muted ? 0 : 1, kSwitchTime);
}

void SoundMixer::SetVolume(const std::string& p_bus, float p_volume, float p_fade)
{
    _buses[p_bus].m_volume.To(p_volume, p_fade);
}

SoundMixer::Clip& SoundMixer::ClipOf(const std::string& p_name, const std::shared_ptr<const Sound>& p_sound)
{
    // Voices keep pointers to the clips, which stay valid because std::map doesn't move its
    // entries when others are inserted. The worker gets its own shared_ptr, so the Sound outlives
    // the rendering.
    const int variant = p_sound->m_variants > 1 ? static_cast<int>(_chance() % static_cast<unsigned>(p_sound->m_variants)) : 0;
    Clip& clip = _clips[{p_name, variant}];
    if (!clip.m_sound)
    {
        clip.m_sound = p_sound;
        clip.m_rendering = std::async(std::launch::async, [p_sound, variant, end = _end.get_token()]
                                      { return p_sound->m_loop ? RenderLoop(*p_sound, end) : RenderSound(*p_sound, variant, end); });
    }
    return clip;
}

void SoundMixer::Add(Voice p_voice)
{
    // The clip must be set before TryStart reads it. A sound that is already rendered starts
    // within this call; otherwise Update tries again.
    p_voice.m_clip = &ClipOf(p_voice.m_name, p_voice.m_sound);
    p_voice.m_switch.To(_buses[p_voice.m_sound->m_bus].m_muted ? 0 : 1, 0);
    TryStart(_voices.emplace_back(std::move(p_voice)));
}

bool SoundMixer::IsReady(Clip& p_clip) const
{
    if (p_clip.m_chunk)
        return true;
    // Waiting for zero seconds only asks, so a frame is never held up by rendering. The samples
    // must be in the clip before the chunk is made, because the chunk points into that vector; it
    // must not change afterwards.
    if (p_clip.m_rendering.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return false;
    p_clip.m_samples = p_clip.m_rendering.get();
    if (!p_clip.m_sound->m_loop)
        p_clip.m_heard = HeardFor(p_clip.m_samples);
    p_clip.m_chunk = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(p_clip.m_samples.data()),
                                       static_cast<Uint32>(p_clip.m_samples.size() * sizeof(std::int16_t)));
    return true;
}

void SoundMixer::TryStart(Voice& p_voice)
{
    if (!IsReady(*p_voice.m_clip))
        return;
    for (int channel = 0; channel < kChannels; ++channel)
    {
        // A channel that has just fallen silent belongs to its old voice until Update removes the voice.
        if (Mix_Playing(channel) || std::ranges::find(_voices, channel, &Voice::m_channel) != _voices.end())
            continue;
        // ApplyVolume addresses the channel through the voice, so this comes first. The volume is
        // set before playing, or the sound would begin with that of the channel's previous voice.
        p_voice.m_channel = channel;
        ApplyVolume(p_voice);
        Mix_PlayChannel(channel, p_voice.m_clip->m_chunk, p_voice.m_sound->m_loop ? -1 : 0);
        return;
    }
}

void SoundMixer::ApplyVolume(const Voice& p_voice)
{
    const Bus& bus = _buses[p_voice.m_sound->m_bus];
    // A voice at 0.8, half faded, on a bus at 0.5 gives 0.2, which is 26 of SDL's 128 steps. Only
    // loops are ducked, so a single sound that ducks the others keeps its own volume.
    float volume = p_voice.m_volume * p_voice.m_fade.m_value * p_voice.m_switch.m_value * bus.m_volume.m_value * bus.m_factor;
    if (p_voice.m_sound->m_loop)
        volume *= _duck.m_value;
    float pan = 0;
    const auto source = p_voice.m_source.Lock();
    const auto listener = _listener.Lock();
    if (source && listener && source != listener)
    {
        const glm::vec3 way = source->Position() - listener->Position();
        const float distance = glm::length(way);
        // At 28 metres the volume is 14 / 28, a half. The maximum also prevents a division by zero
        // at the listener's own place. If Right() has length one, a source 14 metres to the right
        // has a pan of 0.5: the left side drops to half and the right stays full. The limit of 0.7
        // leaves the far side 30 percent.
        volume *= kNear / std::max(distance, kNear);
        pan = std::clamp(glm::dot(way, listener->Right()) / (2 * kNear), -0.7f, 0.7f);
    }
    Mix_Volume(p_voice.m_channel, static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME)));
    Mix_SetPanning(p_voice.m_channel, static_cast<Uint8>(255 * std::min(1 - pan, 1.f)), static_cast<Uint8>(255 * std::min(1 + pan, 1.f)));
}

bool SoundMixer::HasRoom()
{
    // May erase voices, so don't call it while looping over _voices or holding a reference into
    // it.
    if (_voices.size() >= kChannels)
        Remove(&SoundMixer::IsFaded);
    return _voices.size() < kChannels;
}

void SoundMixer::Remove(bool (SoundMixer::*p_which)(const Voice&) const)
{
    std::erase_if(_voices,
                  [&](const Voice& p_voice)
                  {
                      const bool removed = (this->*p_which)(p_voice);
                      // A channel whose voice is gone would play on with nobody to fade or stop
                      // it.
                      if (removed && p_voice.m_channel >= 0)
                          Mix_HaltChannel(p_voice.m_channel);
                      return removed;
                  });
}

bool SoundMixer::IsFaded(const Voice& p_voice) const
{
    // Loops need the first test, since their m_heard of 0 would make them count as faded at once.
    // The channel test matters because m_heard is filled in only when the samples are ready.
    return !p_voice.m_sound->m_loop && p_voice.m_channel >= 0 && p_voice.m_age >= p_voice.m_clip->m_heard;
}

bool SoundMixer::IsOver(const Voice& p_voice) const
{
    // New music also has the value 0, but its target is 1, so it stays. Loops wait for their
    // samples without a time limit.
    if (p_voice.m_fade.m_target == 0 && p_voice.m_fade.m_value == 0)
        return true;
    if (p_voice.m_channel < 0)
        return !p_voice.m_sound->m_loop && p_voice.m_age > kLongestWait;
    return !Mix_Playing(p_voice.m_channel);
}

void SoundMixer::Update(float p_seconds, SceneObject* p_listener)
{
    _listener = p_listener;
    for (Bus& bus : _buses | std::views::values)
        bus.m_volume.Step(p_seconds);

    // The strongest duck wins: voices with 1, 0.4 and 0.7 give 0.4. It falls quickly and recovers
    // slowly, and To is called only when the target changes, or the fade would start anew each
    // frame.
    float duck = 1;
    for (const Voice& voice : _voices)
        if (!IsFaded(voice))
            duck = std::min(duck, voice.m_duck);
    if (duck != _duck.m_target)
        _duck.To(duck, duck < _duck.m_value ? 0.15f : 0.6f);
    _duck.Step(p_seconds);

    for (Voice& voice : _voices)
    {
        voice.m_age += p_seconds;
        voice.m_switch.Step(p_seconds); // even before its samples are ready
        // A loop ends with the object that it came from; a single sound rings out.
        if (voice.m_hasSource && !voice.m_source && voice.m_sound->m_loop && voice.m_fade.m_target != 0)
            voice.m_fade.To(0, 0.3f);
        // The fade stands still until the voice has a channel, so music that took long to render
        // still fades in from its first sample.
        if (voice.m_channel < 0)
            TryStart(voice);
        else
        {
            voice.m_fade.Step(p_seconds);
            ApplyVolume(voice);
        }
    }
    Remove(&SoundMixer::IsOver);
}

std::vector<std::string> SoundMixer::Playing() const
{
    std::vector<std::string> names;
    for (const Voice& voice : _voices)
        names.push_back(voice.m_name);
    return names;
}

void SoundMixer::SetIgnoreFocus(bool p_ignore)
{
    _ignoreFocus = p_ignore;
    ApplyFocus();
}

int SoundMixer::WatchFocus(void* p_mixer, SDL_Event* p_event)
{
    // Runs while SDL gathers events, even when the paused game runs no frames; perhaps on another thread.
    auto& mixer = *static_cast<SoundMixer*>(p_mixer);
    if (p_event->type == SDL_APP_WILLENTERBACKGROUND ||
        (p_event->type == SDL_WINDOWEVENT && p_event->window.event == SDL_WINDOWEVENT_FOCUS_LOST))
        mixer._hasFocus = false;
    else if (p_event->type == SDL_APP_DIDENTERFOREGROUND ||
             (p_event->type == SDL_WINDOWEVENT && p_event->window.event == SDL_WINDOWEVENT_FOCUS_GAINED))
        mixer._hasFocus = true;
    else
        return 0;
    mixer.ApplyFocus();
    return 0;
}

void SoundMixer::ApplyFocus()
{
    // The master volume lies on top of the channels' own volumes, so sounds run on unheard and are
    // at the right place when the focus returns.
    Mix_MasterVolume(_hasFocus || _ignoreFocus ? MIX_MAX_VOLUME : 0);
}
