#pragma once
// The text behind the sounds: events, global parameters, sounds and instruments.
//
// A bank is a folder of assets/sounds/ ("Init", "Game"), every file in it a SoundFile. SoundEngine loads banks by name and finds everything
// by name across all of them.
#include "engine/audio/Sound.h"
#include "engine/object/Asset.h"

#include <filesystem>
#include <map>
#include <memory>

/// The new volume of a bus.
struct BusVolume
{
    std::string m_bus;
    float m_volume = 1;
};
BOOST_DESCRIBE_STRUCT(BusVolume, (), (m_bus, m_volume))

/// A global parameter's effect on one bus: volumes at some values of the parameter, straight lines between them.
struct BusCurve
{
    std::string m_bus;
    std::vector<glm::vec2> m_points;
    float At(float p_value) const;
};
BOOST_DESCRIBE_STRUCT(BusCurve, (), (m_bus, m_points))

/// Everything an event can do, in the order in which it is done.
struct SoundEvent
{
    std::vector<std::string> m_mute, m_unmute; ///< buses that the event turns off and on
    std::vector<BusVolume> m_mix;
    std::vector<std::string> m_stop; ///< sounds
    std::string m_music;             ///< replaces all sounds on its bus
    std::string m_play;
    float m_volume = 1;  ///< of m_music and m_play
    float m_duck = 1;    ///< factor for the volume of all loops while m_play is heard
    float m_fade = 0.4f; ///< seconds for mix, stop, music and a loop that is played again
};
BOOST_DESCRIBE_STRUCT(SoundEvent, (), (m_mute, m_unmute, m_mix, m_stop, m_music, m_play, m_volume, m_duck, m_fade))

struct SoundParameter
{
    std::vector<BusCurve> m_buses;
    float m_start = 0; ///< its value until the game sets one
};
BOOST_DESCRIBE_STRUCT(SoundParameter, (), (m_buses, m_start))

template <class T>
using Named = std::map<std::string, T, std::less<>>;

class SoundFile : public Asset
{
public:
    Named<Instrument> m_instruments;
    Named<Sound> m_sounds;
    Named<SoundEvent> m_events;
    Named<SoundParameter> m_parameters;

    /// Wrong entries are left out, each with a log line; null when the file can't be read or is no JSON object.
    static std::shared_ptr<SoundFile> Read(const std::filesystem::path& p_file);
};
