#pragma once
// All sound of the game: code posts named events and sets global parameters; the text banks say what is heard.
//
// The game's code goes through AudioGlobalEmitter. Everything here is harmless at any time: without banks, without a
// device (tests, tools) nothing sounds. What was asked for can be read through a SoundCapture. Main thread only.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class SceneObject;

class SoundEngine
{
public:
    /// From the next loaded bank on, sounds are really played. InstallAudio calls it; tests need it only to hear voices.
    static void Open();
    /// Silence; forgets the banks too.
    static void Close();

    /// Every file of the folder assets/sounds/<name>. Gives the bank's id, 0 with a log line when there is none.
    static std::uint32_t LoadBank(std::string_view p_name);

    /// The sound comes from where the source stands; without one it is everywhere. An unknown event is one log line.
    static void PostEvent(std::string_view p_event, SceneObject* p_source = nullptr);
    static void SetParameter(std::string_view p_name, float p_value);
    static void StopAll();

    // --- Single sounds, named by their bank ("Game/camp"), for a ClipPlayer's object ---
    static bool HasClip(const std::string& p_clip);
    static void PlayClip(const std::string& p_clip, SceneObject& p_player, float p_volume, bool p_loop);
    static void SetClipVolume(SceneObject& p_player, float p_volume);
    static void StopClips(SceneObject& p_player);

    /// Synthesises every loop of the loaded banks, for Premade to keep.
    static void RenderLoops();

    /// The ears: places of sources are heard from here.
    static void SetListener(SceneObject* p_listener);
    /// While set, the game is heard although another application has the focus.
    static void SetIgnoreFocus(bool p_ignore);

    /// Once a frame, in unscaled seconds.
    static void Update(float p_seconds);
    /// Names of the sounds that sound or are about to. Empty without a device.
    static std::vector<std::string> Playing();

private:
    static void Note(std::string p_call);
};

/// While it lives, it notes what was asked of the engine: "event UI_PopUp", "parameter Zoom 12", "bank Init", "stop all".
class SoundCapture
{
public:
    SoundCapture();
    ~SoundCapture();
    SoundCapture(const SoundCapture&) = delete;
    SoundCapture& operator=(const SoundCapture&) = delete;

    const std::vector<std::string>& Calls() const { return _calls; }
    /// Only the names of posted events, in their order.
    std::vector<std::string> Events() const;
    void Clear() { _calls.clear(); }

private:
    friend class SoundEngine;
    std::vector<std::string> _calls;
    SoundCapture* _previous;
};
