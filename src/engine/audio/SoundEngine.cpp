/*
 * Keeps one library of sounds, events and parameters for the whole program and passes requests on
 * to a mixer. Open only notes that a device is wanted; the next new bank that is loaded opens the
 * mixer. Without a mixer, names are still looked up and parameter values kept, but nothing is
 * heard. Calls that go through Note also reach the newest SoundCapture, mixer or not. Everything
 * hangs on one State without a lock, so calls from different threads must not overlap.
 */
#include "engine/audio/SoundEngine.h"

#include "engine/audio/SoundMixer.h"
#include "engine/audio/Synthesizer.h"
#include "engine/content/Assets.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <future>
#include <set>

namespace
{
constexpr std::string_view kEventCall = "event ";

/// Everything that the loaded banks define, found by name across their files.
struct Library
{
    std::vector<std::string> m_banks;
    Named<Instrument> m_instruments;
    Named<std::shared_ptr<const Sound>> m_sounds;
    Named<SoundEvent> m_events;
    Named<SoundParameter> m_parameters;
    std::set<std::string, std::less<>> m_unknown; ///< missing names that were requested; each is logged once
};

struct State
{
    Library m_library;
    Named<float> m_values; ///< of the parameters that the game has set
    std::unique_ptr<SoundMixer> m_mixer;
    Ref<SceneObject> m_listener;
    bool m_wantsDevice = false;
    bool m_ignoreFocus = false;
    SoundCapture* m_capture = nullptr;
};

State& The()
{
    static State state;
    return state;
}

/// Adds a sound with its instruments to the library. A sound with a mistake is logged and left out.
void AddSound(const std::string& p_name, Sound p_sound)
{
    Library& library = The().m_library;
    for (SoundPart& part : p_sound.m_parts)
    {
        const auto instrument = library.m_instruments.find(part.m_instrument);
        if (instrument == library.m_instruments.end())
        {
            Log::Error("Sound {}: there is no instrument \"{}\"", p_name, part.m_instrument);
            return;
        }
        // A copy, so the finished Sound needs nothing from the library when it is rendered on
        // another thread.
        part.m_played = instrument->second;
        // The notes are read here only to find mistakes; the result is dropped.
        if (const NoteList notes = ReadNotes(part); !notes.m_error.empty())
        {
            Log::Error("Sound {}: {}", p_name, notes.m_error);
            return;
        }
    }
    // Replaces a sound of the same name, while whoever still holds the old one keeps it unchanged.
    library.m_sounds.insert_or_assign(p_name, std::make_shared<const Sound>(std::move(p_sound)));
}

std::shared_ptr<const Sound> FindSound(const std::string& p_name)
{
    const auto& sounds = The().m_library.m_sounds;
    const auto found = sounds.find(p_name);
    return found == sounds.end() ? nullptr : found->second;
}

// Only logs: the event is stored all the same, and Run looks up what it plays each time, so a bank
// loaded later can still supply the sound.
void CheckEvent(const std::string& p_name, const SoundEvent& p_event)
{
    std::vector<std::string> sounds = p_event.m_stop;
    sounds.push_back(p_event.m_music);
    sounds.push_back(p_event.m_play);
    for (const std::string& sound : sounds)
        if (!sound.empty() && !FindSound(sound))
            Log::Error("Sound event {}: there is no sound \"{}\"", p_name, sound);
}

/// Sets the factor of each bus: the product of all parameters' curves for it.
void ApplyParameters()
{
    State& state = The();
    if (!state.m_mixer)
        return;
    Named<float> factors;
    for (const auto& [name, parameter] : state.m_library.m_parameters)
    {
        const auto set = state.m_values.find(name);
        // try_emplace starts a bus at 1 and otherwise returns the product so far: curves that give
        // 0.5 and 0.4 for one bus set it to 0.2. A value set by the game goes before m_start.
        for (const BusCurve& curve : parameter.m_buses)
            factors.try_emplace(curve.m_bus, 1.f).first->second *= curve.At(set == state.m_values.end() ? parameter.m_start : set->second);
    }
    for (const auto& [bus, factor] : factors)
        state.m_mixer->SetFactor(bus, factor);
}

/// True only once for each missing name, and never before a bank is loaded.
bool IsNewlyUnknown(std::string_view p_name)
{
    Library& library = The().m_library;
    // The bank test comes first so that a name requested too early isn't marked as known to be
    // missing and can still be logged later.
    return !library.m_banks.empty() && library.m_unknown.emplace(p_name).second;
}

void Run(const SoundEvent& p_event, SceneObject* p_source, SoundMixer& p_mixer)
{
    // Muting comes first, so a bus in both lists ends up on.
    for (const std::string& bus : p_event.m_mute)
        p_mixer.SetMuted(bus, true);
    for (const std::string& bus : p_event.m_unmute)
        p_mixer.SetMuted(bus, false);
    for (const BusVolume& change : p_event.m_mix)
        p_mixer.SetVolume(change.m_bus, change.m_volume, p_event.m_fade);
    for (const std::string& sound : p_event.m_stop)
        p_mixer.Stop(sound, p_event.m_fade);
    if (const auto music = FindSound(p_event.m_music))
        p_mixer.PlayMusic(p_event.m_music, music, p_event);
    if (const auto sound = FindSound(p_event.m_play))
        p_mixer.Play(p_event.m_play, sound, p_event, p_source);
}
} // namespace

void SoundEngine::Open()
{
    The().m_wantsDevice = true;
}

void SoundEngine::Close()
{
    // The capture belongs to a SoundCapture object that may outlive the device, so it survives the
    // reset; the library, the parameter values and the listener don't.
    SoundCapture* const capture = The().m_capture;
    The() = State();
    The().m_capture = capture;
}

// Returns the bank's number, counted from 1 in the order of loading, or 0 when no files are found.
// A loaded bank gives its old number again without reading anything; a missing one is searched for
// and logged at each call.
std::uint32_t SoundEngine::LoadBank(std::string_view p_name)
{
    Note("bank " + std::string(p_name));
    State& state = The();
    Library& library = state.m_library;
    if (const auto loaded = std::ranges::find(library.m_banks, p_name); loaded != library.m_banks.end())
        return static_cast<std::uint32_t>(loaded - library.m_banks.begin()) + 1;
    const auto files = Assets::LoadAll<SoundFile>(p_name);
    if (files.empty())
    {
        Log::Error("There is no sound bank \"{}\"", p_name);
        return 0;
    }
    // Sounds name instruments of other files, events name sounds of other files.
    for (const auto& file : files)
        library.m_instruments.insert(file->m_instruments.begin(), file->m_instruments.end());
    for (const auto& file : files)
        for (const auto& [name, sound] : file->m_sounds)
            AddSound(name, sound);
    for (const auto& file : files)
    {
        // insert keeps an entry that already has the name, as with the instruments, while a later
        // sound or event replaces the earlier one.
        library.m_parameters.insert(file->m_parameters.begin(), file->m_parameters.end());
        for (const auto& [name, event] : file->m_events)
        {
            CheckEvent(name, event);
            library.m_events.insert_or_assign(name, event);
        }
    }
    if (state.m_wantsDevice)
    {
        // Cleared at once, so the device is requested once for each Open. SetIgnoreFocus then
        // hands over a choice made before the mixer existed.
        state.m_wantsDevice = false;
        state.m_mixer = SoundMixer::Open();
        SetIgnoreFocus(state.m_ignoreFocus);
    }
    // Gives a new mixer the values set so far, and an existing one the new bank's curves.
    ApplyParameters();
    library.m_banks.emplace_back(p_name);
    return static_cast<std::uint32_t>(library.m_banks.size());
}

void SoundEngine::PostEvent(std::string_view p_event, SceneObject* p_source)
{
    Note(std::string(kEventCall).append(p_event));
    const State& state = The();
    const auto event = state.m_library.m_events.find(p_event);
    if (event == state.m_library.m_events.end())
    {
        if (IsNewlyUnknown(p_event))
            Log::Warning("There is no sound event \"{}\"", p_event);
        return;
    }
    // Tested last, so that a missing event is logged even without a device.
    if (state.m_mixer)
        Run(event->second, p_source, *state.m_mixer);
}

void SoundEngine::SetParameter(std::string_view p_name, float p_value)
{
    Note(fmt::format("parameter {} {}", p_name, p_value));
    State& state = The();
    // Kept even if no bank defines the name yet; LoadBank applies it once one does.
    state.m_values.insert_or_assign(std::string(p_name), p_value);
    if (state.m_library.m_parameters.contains(p_name))
        ApplyParameters();
    else if (IsNewlyUnknown(p_name))
        Log::Warning("There is no sound parameter \"{}\"", p_name);
}

namespace
{
/// Loads the clip's bank if it is new. Null when there is no such sound.
std::shared_ptr<const Sound> FindClip(const std::string& p_clip)
{
    // The last slash divides: "Game/camp" loads the bank "Game" and finds "camp" among the sounds
    // of all banks. Without a slash there is no clip.
    const std::size_t end = p_clip.rfind('/');
    if (end == std::string::npos || SoundEngine::LoadBank(p_clip.substr(0, end)) == 0)
        return nullptr;
    return FindSound(p_clip.substr(end + 1));
}
} // namespace

bool SoundEngine::HasClip(const std::string& p_clip)
{
    return FindClip(p_clip) != nullptr;
}

void SoundEngine::PlayClip(const std::string& p_clip, SceneObject& p_player, float p_volume, bool p_loop)
{
    Note(fmt::format("clip {} {}{}", p_clip, p_volume, p_loop ? " looped" : ""));
    const auto sound = FindClip(p_clip);
    if (!sound || !The().m_mixer)
        return;
    // The library's sound is shared and constant, so bus and loop are changed in a copy.
    Sound clip = *sound;
    clip.m_bus = "clips"; // a bus that nothing mutes
    clip.m_loop = p_loop;
    // The suffix gives the looped version a name of its own in the mixer.
    The().m_mixer->PlayClip(p_clip + (p_loop ? " looped" : ""), std::make_shared<const Sound>(std::move(clip)), p_volume, p_player);
}

void SoundEngine::SetClipVolume(SceneObject& p_player, float p_volume)
{
    Note(fmt::format("clip volume {}", p_volume));
    if (const auto& mixer = The().m_mixer)
        mixer->SetClipVolume(p_player, p_volume);
}

void SoundEngine::StopClips(SceneObject& p_player)
{
    Note("clip stop");
    if (const auto& mixer = The().m_mixer)
        mixer->StopClips(p_player);
}

void SoundEngine::StopAll()
{
    Note("stop all");
    if (const auto& mixer = The().m_mixer)
        mixer->StopAll();
}

void SoundEngine::RenderLoops()
{
    // The futures' destructors wait for their threads, so the function returns only when all loops
    // are rendered. Without the vector, each future would be destroyed at once and the loops
    // rendered one after another.
    std::vector<std::future<void>> rendering;
    for (const auto& [name, sound] : The().m_library.m_sounds)
        if (sound->m_loop)
            rendering.push_back(std::async(std::launch::async, [loop = sound] { RenderLoop(*loop); }));
}

void SoundEngine::SetListener(SceneObject* p_listener)
{
    The().m_listener = p_listener;
}

void SoundEngine::SetIgnoreFocus(bool p_ignore)
{
    State& state = The();
    state.m_ignoreFocus = p_ignore;
    if (state.m_mixer)
        state.m_mixer->SetIgnoreFocus(p_ignore);
}

void SoundEngine::Update(float p_seconds)
{
    const State& state = The();
    if (state.m_mixer)
        state.m_mixer->Update(p_seconds, state.m_listener.Get());
}

std::vector<std::string> SoundEngine::Playing()
{
    const auto& mixer = The().m_mixer;
    return mixer ? mixer->Playing() : std::vector<std::string>();
}

void SoundEngine::Note(std::string p_call)
{
    if (SoundCapture* const capture = The().m_capture)
        capture->_calls.push_back(std::move(p_call));
}

// Captures nest: the newest receives the calls until its destructor gives the place back to the
// one before, so they must end in reverse order.
SoundCapture::SoundCapture() : _previous(std::exchange(The().m_capture, this)) {}

SoundCapture::~SoundCapture()
{
    The().m_capture = _previous;
}

std::vector<std::string> SoundCapture::Events() const
{
    std::vector<std::string> events;
    // "event step" gives "step"; banks, clips and parameters are passed over.
    for (const std::string& call : _calls)
        if (call.starts_with(kEventCall))
            events.push_back(call.substr(kEventCall.size()));
    return events;
}
