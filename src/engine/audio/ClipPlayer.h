#pragma once
// Plays one sound of the banks at a time, at a volume of its own, and others once over it. The events of SoundEngine and the
// player's switches for them have no say here.
#include "engine/object/Component.h"

#include <string>

class ClipPlayer : public Component
{
public:
    std::string m_clip; ///< bank and sound, "Game/camp"; empty: none
    float m_volume = 1; ///< 0 to 1; SetVolume changes what sounds already
    bool m_loop = false;

    void OnDisable() override { Stop(); }

    /// From the beginning.
    void Play();
    void PlayOneShot(const std::string& p_clip, float p_scale);
    /// All that it plays.
    void Stop();
    void SetVolume(float p_volume);

private:
    BOOST_DESCRIBE_CLASS(ClipPlayer, (Component), (m_clip, m_volume, m_loop, Play, Stop, SetVolume), (), ())
};
