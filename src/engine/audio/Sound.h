#pragma once
// What a sound is made of: instruments that play notes. All of it is written as text in assets/sounds/.
//
// In the files, the members have no prefix: {"wave": "Triangle", "decay": 0.4}. The synthesiser turns a Sound into samples on a worker
// thread, so a Sound is complete in itself and never changes once it is loaded.
#include <boost/describe.hpp>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

enum class SoundWave
{
    Sine,
    Triangle,
    Square,
    Saw,
    Noise
};
BOOST_DESCRIBE_ENUM(SoundWave, Sine, Triangle, Square, Saw, Noise)

struct Instrument
{
    SoundWave m_wave = SoundWave::Sine;
    float m_volume = 1;
    std::string m_pitch = "C4"; ///< pitch of the note "x", for drums

    float m_attack = 0.004f; ///< seconds
    float m_decay = 0.3f;    ///< seconds down to the sustained level
    float m_sustain = 0;     ///< level of a held note; 0: it rings out like a bell, whatever its written length
    float m_release = 0.08f; ///< seconds

    float m_slide = 0;         ///< semitones above its pitch at which the note starts; it glides to the pitch
    float m_slideTime = 0.06f; ///< seconds
    float m_vibrato = 0;       ///< semitones
    float m_vibratoSpeed = 5;  ///< Hz
    float m_detune = 0;        ///< cents between a left and a right oscillator, for width and warmth

    float m_overtone = 0; ///< frequency that modulates a Sine wave, as a multiple of the note's, for metal, glass, wood
    float m_shine = 0;    ///< strength of the overtone's modulation when the note is struck

    glm::vec2 m_lowpass{18000, 18000}; ///< Hz, when the note is struck and when it has decayed
    float m_highpass = 0;              ///< Hz
};
BOOST_DESCRIBE_STRUCT(Instrument, (),
                      (m_wave, m_volume, m_pitch, m_attack, m_decay, m_sustain, m_release, m_slide, m_slideTime, m_vibrato, m_vibratoSpeed,
                       m_detune, m_overtone, m_shine, m_lowpass, m_highpass))

/// One instrument's notes: "C4 E4:2 G4+C5 - x! |". A colon gives the length in steps, "+" joins a chord, "-" is a rest, "!" an accent; "|"
/// is only for the reader. In a loop, a part shorter than the longest one repeats.
struct SoundPart
{
    std::string m_instrument;
    std::vector<std::string> m_notes;
    float m_step = 1;  ///< length of a step, in beats
    float m_start = 0; ///< beats of silence before the notes
    float m_volume = 1;
    float m_pan = 0; ///< -1 left to 1 right

    Instrument m_played; ///< the instrument that m_instrument names, set when the bank is loaded
};
BOOST_DESCRIBE_STRUCT(SoundPart, (), (m_instrument, m_notes, m_step, m_start, m_volume, m_pan))

struct Sound
{
    std::string m_bus = "sounds"; ///< group of sounds that are muted and mixed together
    bool m_loop = false;
    float m_tempo = 120;  ///< beats per minute
    float m_room = 0.15f; ///< share of the room's echo, 0 to 1
    float m_peak = 0.4f;  ///< loudest sample, 0 to 1; leaves room for other sounds
    int m_variants = 1;   ///< number of slightly different pitches to pick from at random; not for loops
    int m_limit = 3;      ///< how often events may play it at the same time
    std::vector<SoundPart> m_parts;
};
BOOST_DESCRIBE_STRUCT(Sound, (), (m_bus, m_loop, m_tempo, m_room, m_peak, m_variants, m_limit, m_parts))
