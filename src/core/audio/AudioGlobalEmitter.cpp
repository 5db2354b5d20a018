/*
 * Gives the game static calls for sound that act through the emitter stored by Awake. Start runs
 * Load, which waits for the storage path, loads the banks and then applies the stored switches.
 * Update keeps the listener in the middle of the view. Both switches change through Switch, which
 * saves only a real change but posts the event each time.
 */
#include "core/audio/AudioGlobalEmitter.h"

#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/Camera.h"

#include <SDL2/SDL_stdinc.h>
#include <cmath>
#include <optional>

namespace
{
constexpr const char* kFileName = "audio.dat";
constexpr float kGroundHeight = 5;

/// Reads "True" or "False" in any letter case; none for any other text.
std::optional<bool> ReadSwitch(const Value& p_value)
{
    if (SDL_strcasecmp(p_value.AsText().c_str(), "true") == 0)
        return true;
    if (SDL_strcasecmp(p_value.AsText().c_str(), "false") == 0)
        return false;
    return std::nullopt;
}
} // namespace

void AudioGlobalEmitter::Awake()
{
    // A later emitter replaces an earlier one. AudioEmitter posts from its Start, so the instance
    // is set before that stage.
    _instance = this;
    NotificationSystem::Subscribe(this);
}

void AudioGlobalEmitter::Start()
{
    StartRoutine(Load());
}

Routine AudioGlobalEmitter::Load()
{
    // Waits at least one frame, even if the paths are ready at once. LoadLocal needs the path for
    // its file.
    do
        co_await EndOfFrame();
    while (!PathManager::IsInitialized());
    SoundEngine::LoadBank("Init");
    SoundEngine::LoadBank("Game");
    // Comes after the banks, because applying the switches posts events that are looked up in
    // them.
    LoadLocal();
}

void AudioGlobalEmitter::Update()
{
    SoundEngine::SetListener(m_listener.Get());
    const Camera* const camera = Camera::Main();
    if (!camera || !m_listener)
        return;
    const Ray ray = camera->ViewPointToRay({0.5f, 0.5f});
    // The listener stands in the middle of the view, a little above the ground, or at the camera when that looks along the ground.
    const bool parallel = std::abs(ray.m_direction.y) < 1e-6f;
    // Solves origin.y + t * direction.y = 5 for t. From a height of 25 with a direction.y of -0.8,
    // t is -20 / -0.8 = 25, which lands at height 5. A direction.y near 0 would make t huge, hence
    // the parallel case.
    m_listener->SetPosition(ray.At(parallel ? 0 : (kGroundHeight - ray.m_origin.y) / ray.m_direction.y));
}

void AudioGlobalEmitter::OnDestroy()
{
    SoundEngine::StopAll();
}

void AudioGlobalEmitter::HandleEvent(const RebootEvent&)
{
    if (!_instance)
        return;
    // Forgetting both lets the same music and the ambiance be posted again after the reboot. The
    // player's switches are kept.
    _instance->_currentMusic.clear();
    _instance->_ambiance = false;
}

void AudioGlobalEmitter::PostEvent(const std::string& p_event)
{
    if (_instance && _instance->m_listener)
        SoundEngine::PostEvent(p_event, _instance->m_listener.Get());
}

void AudioGlobalEmitter::PostEvent(const std::string& p_event, SceneObject* p_gameObject, const std::string&)
{
    if (_instance && p_gameObject && !p_gameObject->IsDestroyed())
        SoundEngine::PostEvent(p_event, p_gameObject);
}

void AudioGlobalEmitter::SetRTPCValue(const std::string& p_RTPCValue, float p_value)
{
    if (_instance)
        SoundEngine::SetParameter(p_RTPCValue, p_value);
}

void AudioGlobalEmitter::SetMusic(const std::string& p_music, bool p_force)
{
    if (!_instance || (_instance->_currentMusic == p_music && !p_force))
        return;
    _instance->_currentMusic = p_music;
    PostEvent(p_music);
}

void AudioGlobalEmitter::StartAmbiance()
{
    if (!_instance || _instance->_ambiance)
        return;
    _instance->_ambiance = true;
    PostEvent("Amb_Start");
}

bool AudioGlobalEmitter::SoundsEnabled()
{
    return !_instance || _instance->_soundsEnabled;
}

void AudioGlobalEmitter::SetSoundsEnabled(bool p_enabled)
{
    if (_instance)
        _instance->Switch(&AudioGlobalEmitter::_soundsEnabled, p_enabled, p_enabled ? "Misc_SFX_On" : "Misc_SFX_Off");
}

bool AudioGlobalEmitter::MusicEnabled()
{
    return !_instance || _instance->_musicEnabled;
}

void AudioGlobalEmitter::SetMusicEnabled(bool p_enabled)
{
    if (_instance)
        _instance->Switch(&AudioGlobalEmitter::_musicEnabled, p_enabled, p_enabled ? "Misc_Music_On" : "Misc_Music_Off");
}

void AudioGlobalEmitter::Switch(bool AudioGlobalEmitter::*p_switch, bool p_enabled, const std::string& p_event)
{
    if (this->*p_switch != p_enabled)
    {
        // Set before SaveLocal, which writes both switches from the fields.
        this->*p_switch = p_enabled;
        SaveLocal();
    }
    // Outside the condition on purpose for LoadLocal: a stored "True" equals the default and
    // changes nothing, but the sound engine still gets its event.
    PostEvent(p_event);
}

void AudioGlobalEmitter::SaveLocal() const
{
    LocalFile::Write(PathManager::PersistentDataPath() + kFileName,
                     Value::Of({{"music", _musicEnabled ? "True" : "False"}, {"sounds", _soundsEnabled ? "True" : "False"}}));
}

void AudioGlobalEmitter::LoadLocal()
{
    _soundsEnabled = true;
    _musicEnabled = true;
    // Read in full before either switch is applied, since applying one can rewrite the file. If
    // both are stored as "False", the music call first writes sounds as "True", and the sounds
    // call, working from this copy, then writes "False" again.
    const Value stored = LocalFile::Read(PathManager::PersistentDataPath() + kFileName);
    if (const auto music = ReadSwitch(stored["music"]))
        SetMusicEnabled(*music);
    if (const auto sounds = ReadSwitch(stored["sounds"]))
        SetSoundsEnabled(*sounds);
}
