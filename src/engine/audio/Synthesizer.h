#pragma once
// Turns a Sound into samples. Safe on any thread.
#include "engine/audio/Sound.h"

#include <cstdint>
#include <stop_token>
#include <string>
#include <vector>

inline constexpr int kSampleRate = 44100;

struct Note
{
    float m_start = 0, m_length = 0; ///< beats
    float m_frequency = 0;           ///< Hz
    float m_volume = 1;
};

struct NoteList
{
    std::vector<Note> m_notes;
    float m_beats = 0;   ///< up to the end of the last note or rest
    std::string m_error; ///< names the first wrong word; empty when there is none
};

NoteList ReadNotes(const SoundPart& p_part);

/// Samples for left and right in turn; none when p_stop ends the work. A loop's end flows into its beginning; other sounds begin and end in
/// silence.
std::vector<std::int16_t> RenderSound(const Sound& p_sound, int p_variant = 0, const std::stop_token& p_stop = {});

/// The samples of a loop, from Premade when it has them.
std::vector<std::int16_t> RenderLoop(const Sound& p_sound, const std::stop_token& p_stop = {});
