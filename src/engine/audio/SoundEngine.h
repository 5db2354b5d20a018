#pragma once
// All sound of the game: code posts named events and sets global parameters; the text banks say what is heard.
//
// The game's code posts its events through AudioGlobalEmitter. Every call is safe at any time: without banks or a device (tests, tools),
// nothing is heard. Tests record calls with a SoundCapture. Main thread only.
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class SceneObject;

class SoundEngine
{
public:
    /// Makes the next loaded bank open the sound device.
    static void Open();
    /// Stops all sounds, closes the device and forgets the banks and all settings.
    static void Close();

    /// Loads every file in assets/sounds/<name> at the first call. Returns the bank's id, or 0 with a log line when there is none.
    static std::uint32_t LoadBank(std::string_view p_name);

    /// Sounds come from p_source's position; music, and sounds without a source, from everywhere. An unknown event is logged at most once.
    static void PostEvent(std::string_view p_event, SceneObject* p_source = nullptr);
    static void SetParameter(std::string_view p_name, float p_value);
    static void StopAll();

    // --- Single sounds, named by bank and sound ("Game/camp"), for a ClipPlayer ---
    static bool HasClip(const std::string& p_clip);
    static void PlayClip(const std::string& p_clip, SceneObject& p_player, float p_volume, bool p_loop);
    static void SetClipVolume(SceneObject& p_player, float p_volume);
    static void StopClips(SceneObject& p_player);

    /// Stores every loop of the loaded banks with Premade. Call Premade::Keep first.
    static void RenderLoops();

    /// Sets the object from whose position everything is heard.
    static void SetListener(SceneObject* p_listener);
    /// Sets whether the game is heard even while another application has the focus.
    static void SetIgnoreFocus(bool p_ignore);

    /// Called once a frame with its unscaled length in seconds.
    static void Update(float p_seconds);
    /// Names of the sounds that play or are about to. Empty without a device.
    static std::vector<std::string> Playing();

private:
    static void Note(std::string p_call);
};

/// The newest SoundCapture records calls to SoundEngine: "event UI_PopUp", "parameter Zoom 12", "bank Init", "stop all".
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
