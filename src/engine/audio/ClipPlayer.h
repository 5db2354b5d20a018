#pragma once
// Plays one sound of the banks at a time, at its own volume, and single sounds over it. Sound events neither stop nor mute it.
#include "engine/object/Component.h"

#include <string>

class ClipPlayer : public Component
{
public:
    std::string m_clip; ///< bank and sound, "Game/camp"; empty: none
    float m_volume = 1; ///< 0 to 1; SetVolume also changes sounds that play already
    bool m_loop = false;

    void OnDisable() override { Stop(); }

    /// Stops everything that it plays, then plays m_clip from the beginning.
    void Play();
    void PlayOneShot(const std::string& p_clip, float p_scale);
    /// Stops everything that it plays.
    void Stop();
    void SetVolume(float p_volume);

private:
    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (m_clip, m_volume, m_loop, Play, Stop, SetVolume), (), ())
};
