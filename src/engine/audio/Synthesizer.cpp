/*
 * Turns the written notes of a Sound into interleaved 16-bit stereo samples. ReadNotes places the
 * notes of each part in beats; RenderSound converts beats to seconds, adds every note to one
 * buffer with PlayNote, sends the buffer through AddRoom if the sound has a room, and lets Finish
 * scale it. The buffer of a loop is as long as its music, and both notes and echoes that pass the
 * end go on at the beginning. RenderLoop puts Premade in front of this. RenderSound writes only to
 * its own locals, so several sounds can be rendered at once.
 */
#include "engine/audio/Synthesizer.h"

#include "engine/object/FieldCodec.h"
#include "engine/object/Json.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Premade.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <optional>
#include <string_view>

namespace
{
constexpr float kTau = 2 * std::numbers::pi_v<float>;
constexpr float kRate = kSampleRate;

struct Frame
{
    float m_left = 0, m_right = 0;
};

/// The frequency of a pitch like "C4", "F#3" or "Bb5", in Hz; none for other texts.
std::optional<float> ReadPitch(std::string_view p_text)
{
    constexpr std::string_view kLetters = "C D EF G A B";
    // The place of a letter in kLetters is its semitone above C: D is 2, F is 5, B is 11. The
    // spaces stand for the black keys, so a space in the text has to be refused before the search.
    const std::size_t semitone = p_text.empty() || p_text[0] == ' ' ? std::string_view::npos : kLetters.find(p_text[0]);
    if (semitone == std::string_view::npos)
        return {};
    int key = static_cast<int>(semitone);
    p_text.remove_prefix(1);
    if (!p_text.empty() && (p_text[0] == '#' || p_text[0] == 'b'))
    {
        key += p_text[0] == '#' ? 1 : -1;
        p_text.remove_prefix(1);
    }
    if (p_text.size() != 1 || p_text[0] < '0' || p_text[0] > '8')
        return {};
    key += 12 * (p_text[0] - '0');
    // Key 57 is A4 (9 + 12 * 4) with 440 Hz. C4 is key 48, nine semitones lower, about 261.6 Hz.
    return 440 * std::exp2(static_cast<float>(key - 57) / 12);
}

/// Adds the notes of a word such as "C4+E4:2!" to p_list. False when the word is wrong.
bool ReadWord(std::string_view p_word, const SoundPart& p_part, NoteList& p_list)
{
    // The word is taken apart from its end: first the accent, then the length, then the pitches.
    // "C4+E4:2!" with a step of 0.5 and a volume of 1 gives two notes of one beat at volume 1.5
    // and moves the list on by one beat.
    float volume = p_part.m_volume;
    if (p_word.ends_with('!'))
    {
        volume *= 1.5f;
        p_word.remove_suffix(1);
    }
    float length = 1;
    if (const auto colon = p_word.find(':'); colon != std::string_view::npos)
    {
        length = ReadNumber<float>(p_word.substr(colon + 1)).value_or(0);
        // An unreadable number has become 0 and fails here; the negated form also refuses NaN.
        if (!(length > 0 && length <= 64))
            return false;
        p_word = p_word.substr(0, colon);
    }
    length *= p_part.m_step;
    // A "-" skips the loop but still takes up its length, which makes it a rest. The notes of a
    // chord share one start because m_beats moves only after the loop. A trailing plus leaves an
    // empty name, which is no pitch.
    for (std::string_view rest = p_word; p_word != "-";)
    {
        const auto plus = rest.find('+');
        const std::string_view name = rest.substr(0, plus);
        const auto pitch = ReadPitch(name == "x" ? std::string_view(p_part.m_played.m_pitch) : name);
        if (!pitch)
            return false;
        p_list.m_notes.push_back({p_list.m_beats, length, *pitch, volume});
        if (plus == std::string_view::npos)
            break;
        rest.remove_prefix(plus + 1);
    }
    p_list.m_beats += length;
    return true;
}

/// Correction that rounds the steps of saw and square waves, which would sound harsh.
float SoftStep(float p_phase, float p_advance)
{
    // Only the samples within one advance of the wrap are changed. The correction runs from 0 up
    // to 1 just before the wrap and from -1 back to 0 after it, so a saw passes through 0 instead
    // of jumping from 1 to -1.
    if (p_phase < p_advance)
    {
        const float t = p_phase / p_advance;
        return t + t - t * t - 1;
    }
    if (p_phase > 1 - p_advance)
    {
        const float t = (p_phase - 1) / p_advance;
        return t * t + t + t + 1;
    }
    return 0;
}

// Makes one wave sample by sample. The phase, from 0 to 1, is kept between calls, so the frequency
// may change at any sample without a jump in the wave.
class Oscillator
{
public:
    explicit Oscillator(std::uint32_t p_seed) : _noise(p_seed) {}

    float Next(SoundWave p_wave, float p_frequency, float p_modulation)
    {
        // The limit keeps the frequency below half the sample rate and the two zones of SoftStep
        // from overlapping.
        const float advance = std::min(p_frequency / kRate, 0.45f);
        _phase += advance;
        _phase -= std::floor(_phase);
        switch (p_wave)
        {
        case SoundWave::Sine:
            return std::sin(kTau * _phase + p_modulation);
        case SoundWave::Triangle:
            return 1 - 4 * std::abs(_phase - 0.5f);
        case SoundWave::Square:
        {
            // A square wave has two jumps: up at phase 0 and down at 0.5. The second is corrected
            // with the phase shifted by half a cycle and the opposite sign.
            const float opposite = _phase < 0.5f ? _phase + 0.5f : _phase - 0.5f;
            return (_phase < 0.5f ? 1.f : -1.f) + SoftStep(_phase, advance) - SoftStep(opposite, advance);
        }
        case SoundWave::Saw:
            return 2 * _phase - 1 - SoftStep(_phase, advance);
        case SoundWave::Noise:
            // The multiplication wraps at 32 bits on purpose. Only the upper 24 bits are used,
            // since the low bits of such a generator repeat soon; they fit a float exactly and
            // give values from -1 to just below 1.
            _noise = _noise * 1664525u + 1013904223u;
            return static_cast<float>(_noise >> 8) / 8388608.f - 1;
        }
        return 0;
    }

private:
    float _phase = 0;
    std::uint32_t _noise;
};

/// A state-variable filter: stays stable while its frequency changes.
class Filter
{
public:
    void SetFrequency(float p_hertz)
    {
        // The tangent grows without bound near half the sample rate, hence the upper limit. Until
        // this has been called the coefficients are 0 and m_low stays silent.
        const float g = std::tan(std::numbers::pi_v<float> * std::clamp(p_hertz, 20.f, 18000.f) / kRate);
        _a1 = 1 / (1 + g * (g + kDamping));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }
    void Step(float p_input)
    {
        // v1 and v2 must both be computed from the old _band and _low before those are replaced.
        // One step gives the low and the high output together.
        const float v3 = p_input - _low;
        const float v1 = _a1 * _band + _a2 * v3;
        const float v2 = _low + _a2 * _band + _a3 * v3;
        _band = 2 * v1 - _band;
        _low = 2 * v2 - _low;
        m_low = v2;
        m_high = p_input - kDamping * v1 - v2;
    }
    float m_low = 0, m_high = 0;

private:
    static constexpr float kDamping = 1.3f;
    float _a1 = 0, _a2 = 0, _a3 = 0, _band = 0, _low = 0;
};

/// How loud a note is at a moment: curves that end in exact silence, so that nothing clicks.
class Envelope
{
public:
    // With a sustain, the note is held for p_length and then released: length 1 and release 0.3
    // last 1.3 seconds. Without one it is struck and rings for attack plus decay, whatever
    // p_length is. The minimum times prevent divisions by zero and clicks.
    Envelope(const Instrument& p_instrument, float p_length)
        : _attack(std::max(p_instrument.m_attack, 0.001f)), _decay(std::max(p_instrument.m_decay, 0.005f)),
          _sustain(p_instrument.m_sustain), _release(std::max(p_instrument.m_release, 0.005f)),
          _off(_sustain > 0 ? std::max(p_length, _attack) : _attack + _decay)
    {
    }
    float Duration() const { return _sustain > 0 ? _off + _release : _off; }
    /// 1 when struck, 0 when the decay is over.
    float Decay(float p_time) const
    {
        // Cubed, so it falls fast at first: halfway through the decay 0.125 is left.
        const float left = 1 - std::clamp((p_time - _attack) / _decay, 0.f, 1.f);
        return left * left * left;
    }
    float Level(float p_time) const
    {
        // The attack rises to 1 just where the decay begins at 1, so the curve has no jump. With a
        // sustain of 0.5, halfway through the decay gives 0.5 + 0.5 * 0.125, about 0.56.
        float level = _sustain + (1 - _sustain) * Decay(p_time);
        if (p_time < _attack)
            level = p_time / _attack;
        if (_sustain > 0 && p_time > _off)
        {
            const float left = std::max(1 - (p_time - _off) / _release, 0.f);
            level *= left * left;
        }
        return level;
    }

private:
    // Keep _off last: members are initialized in this order, and it is computed from the others.
    float _attack, _decay, _sustain, _release, _off;
};

/// Adds one note to the mix. In a loop, what passes the end continues at the beginning.
void PlayNote(const Instrument& p_instrument, float p_frequency, float p_volume, float p_pan, std::size_t p_start, float p_seconds,
              std::vector<Frame>& p_mix)
{
    const Envelope envelope(p_instrument, p_seconds);
    const auto count = static_cast<std::size_t>(envelope.Duration() * kRate);
    // A pan of -1 gives angle 0, all left; 0 gives 45 degrees, both sides at about 0.71; 1 gives
    // all right. The squares of both sides add up to the same, so a note is equally strong
    // wherever it is placed.
    const float angle = (p_pan + 1) * kTau / 8;
    const float left = std::cos(angle) * p_volume, right = std::sin(angle) * p_volume;
    // Detune is in cents, split between the sides: 12 raises the left by 6 cents and lowers the
    // right by 6.
    const float spread = std::exp2(p_instrument.m_detune / 2400);
    // A second oscillator is run only if the sides can differ; otherwise the left result serves
    // both.
    const bool wide = p_instrument.m_detune != 0 || p_instrument.m_wave == SoundWave::Noise;

    // The seed comes from the note itself, so noise is the same at every rendering but differs
    // between the sides.
    const auto seed = static_cast<std::uint32_t>(p_start) * 2654435761u + static_cast<std::uint32_t>(p_frequency * 16);
    std::array<Oscillator, 2> oscillators{Oscillator(seed), Oscillator(seed ^ 0x9E3779B9u)};
    Oscillator modulator(0);
    std::array<Filter, 2> low, high;
    for (Filter& filter : high)
        filter.SetFrequency(p_instrument.m_highpass);

    constexpr std::size_t kSlowStep = 32; // samples between two updates of glides and filters
    float frequency = p_frequency, shine = 0;
    // p_mix must not be empty; RenderSound makes at least one frame.
    std::size_t place = p_start % p_mix.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const float time = static_cast<float>(i) / kRate;
        if (i % kSlowStep == 0)
        {
            // The slide starts m_slide semitones away and closes in on the note: from 12, halfway
            // through the slide time, 3 are left. The vibrato grows to its full depth within the
            // first quarter of a second.
            const float glide = std::max(1 - time / std::max(p_instrument.m_slideTime, 0.001f), 0.f);
            const float semitones = p_instrument.m_slide * glide * glide +
                                    p_instrument.m_vibrato * std::sin(kTau * p_instrument.m_vibratoSpeed * time) * std::min(time * 4, 1.f);
            frequency = p_frequency * std::exp2(semitones / 12);
            const float struck = envelope.Decay(time);
            shine = p_instrument.m_shine * struck;
            // Runs at i = 0 too, before the first Step, which needs the coefficients. The filter
            // moves from m_lowpass.x at the stroke to m_lowpass.y as the decay ends.
            for (Filter& filter : low)
                filter.SetFrequency(p_instrument.m_lowpass.y + (p_instrument.m_lowpass.x - p_instrument.m_lowpass.y) * struck);
        }
        // Shifts the phase of the main wave, which only the sine uses. Shine fades with the decay,
        // so the tone is richest when struck.
        const float modulation =
            p_instrument.m_overtone > 0 ? shine * modulator.Next(SoundWave::Sine, frequency * p_instrument.m_overtone, 0) : 0;
        const float level = envelope.Level(time) * p_instrument.m_volume;
        std::array<float, 2> out{};
        for (std::size_t side = 0; side < (wide ? 2 : 1); ++side)
        {
            const float sample = oscillators[side].Next(p_instrument.m_wave, side ? frequency / spread : frequency * spread, modulation);
            low[side].Step(sample);
            out[side] = low[side].m_low;
            if (p_instrument.m_highpass > 0)
            {
                high[side].Step(out[side]);
                out[side] = high[side].m_high;
            }
        }
        p_mix[place].m_left += out[0] * level * left;
        p_mix[place].m_right += out[wide ? 1 : 0] * level * right;
        // In a loop, a note longer than the whole buffer goes round several times and adds to
        // itself.
        if (++place == p_mix.size())
            place = 0;
    }
}

/// A small room: damped echoes of several lengths, smeared until they can't be told apart.
class Room
{
public:
    explicit Room(int p_offset)
    {
        // The lengths differ so that the echoes don't fall together. The offset gives the left and
        // right rooms different lengths, which makes the echo wide.
        constexpr std::array kEchoes = {1557, 1617, 1491, 1422};
        constexpr std::array kSmears = {556, 225};
        for (std::size_t i = 0; i < _echoes.size(); ++i)
            _echoes[i].m_line.resize(static_cast<std::size_t>(kEchoes[i] + p_offset));
        for (std::size_t i = 0; i < _smears.size(); ++i)
            _smears[i].m_line.resize(static_cast<std::size_t>(kSmears[i] + p_offset));
    }
    float Step(float p_input)
    {
        float sum = 0;
        for (Delay& echo : _echoes)
        {
            const float out = echo.Read();
            // Each round loses high frequencies through m_damped and a fifth of its strength
            // through the factor 0.8, so the echoes die away.
            echo.m_damped += 0.6f * (out - echo.m_damped);
            echo.Write(p_input + 0.8f * echo.m_damped);
            sum += out;
        }
        for (Delay& smear : _smears)
        {
            const float out = smear.Read();
            // The line must take the old sum before the next statement replaces it.
            smear.Write(sum + 0.5f * out);
            sum = out - 0.5f * sum;
        }
        return sum * 0.25f;
    }

private:
    // A ring of samples. Read gives what was written one full line length ago; Write replaces it
    // and moves on, so each step must read first and write once.
    struct Delay
    {
        std::vector<float> m_line;
        std::size_t m_place = 0;
        float m_damped = 0;
        float Read() const { return m_line[m_place]; }
        void Write(float p_value)
        {
            m_line[m_place] = p_value;
            m_place = m_place + 1 == m_line.size() ? 0 : m_place + 1;
        }
    };
    std::array<Delay, 4> _echoes;
    std::array<Delay, 2> _smears;
};

void AddRoom(std::vector<Frame>& p_mix, float p_share, bool p_loop)
{
    Room left(0), right(23);
    // A loop begins with the echoes of its own end, so it goes through the room once before.
    if (p_loop)
        for (const Frame& frame : p_mix)
        {
            left.Step(frame.m_left);
            right.Step(frame.m_right);
        }
    for (Frame& frame : p_mix)
    {
        // The room is fed the dry sample, and its echo is added on top, so the sound itself keeps
        // its strength.
        frame.m_left += p_share * left.Step(frame.m_left);
        frame.m_right += p_share * right.Step(frame.m_right);
    }
}

/// Turns the mix into samples, the loudest at the sound's peak. Fades out the end, except in loops.
std::vector<std::int16_t> Finish(const std::vector<Frame>& p_mix, const Sound& p_sound)
{
    // Starts just above 0, so that a silent mix doesn't divide by zero.
    float loudest = 1e-6f;
    for (const Frame& frame : p_mix)
        loudest = std::max({loudest, std::abs(frame.m_left), std::abs(frame.m_right)});
    // One scale for both sides keeps the balance. With a peak of 0.5 and a loudest value of 2 it
    // is about 8192, so the loudest sample becomes about 16384, half of the range.
    const float scale = std::clamp(p_sound.m_peak, 0.f, 1.f) * 32767 / loudest;
    constexpr std::size_t kEnd = kSampleRate / 20;
    std::vector<std::int16_t> samples;
    samples.reserve(p_mix.size() * 2);
    for (std::size_t i = 0; i < p_mix.size(); ++i)
    {
        const std::size_t left = p_mix.size() - 1 - i;
        // The last twentieth of a second falls evenly to exactly 0 in the final frame. A loop must
        // not fade, or a gap would be heard at each repeat.
        const float level = p_sound.m_loop || left >= kEnd ? scale : scale * static_cast<float>(left) / kEnd;
        samples.push_back(static_cast<std::int16_t>(std::lround(p_mix[i].m_left * level)));
        samples.push_back(static_cast<std::int16_t>(std::lround(p_mix[i].m_right * level)));
    }
    return samples;
}
} // namespace

NoteList ReadNotes(const SoundPart& p_part)
{
    NoteList list;
    // The first note begins after m_start beats, and each line of notes continues where the one
    // before ended.
    list.m_beats = p_part.m_start;
    for (std::string_view line : p_part.m_notes)
        while (!line.empty())
        {
            const std::string_view word = line.substr(0, line.find(' '));
            // The last word has no space after it, hence the minimum. Double spaces give empty
            // words, which are skipped like the bar sign "|".
            line.remove_prefix(std::min(word.size() + 1, line.size()));
            if (!word.empty() && word != "|" && !ReadWord(word, p_part, list))
            {
                // Reading ends at the first wrong word; the notes found before it stay in the
                // list.
                list.m_error = "\"" + std::string(word) + "\" is no note";
                return list;
            }
        }
    return list;
}

std::vector<std::int16_t> RenderSound(const Sound& p_sound, int p_variant, const std::stop_token& p_stop)
{
    // Seconds per beat: 0.5 at a tempo of 120. The limits also keep a tempo of 0 from dividing by
    // zero.
    const float beat = 60 / std::clamp(p_sound.m_tempo, 10.f, 1000.f);
    // Variants lie half a semitone apart around the written pitch: three of them are at -0.5, 0
    // and 0.5 semitones.
    const float pitch = std::exp2(0.5f * (static_cast<float>(p_variant) - static_cast<float>(p_sound.m_variants - 1) / 2) / 12);
    std::vector<NoteList> parts;
    float beats = 0, seconds = 0;
    for (const SoundPart& part : p_sound.m_parts)
    {
        const NoteList& list = parts.emplace_back(ReadNotes(part));
        beats = std::max(beats, list.m_beats);
        for (const Note& note : list.m_notes)
            seconds = std::max(seconds, note.m_start * beat + Envelope(part.m_played, note.m_length * beat).Duration());
    }
    // A loop lasts exactly its beats, so that it repeats in time. A single sound lasts until its
    // latest note has rung out, plus half a second for the echoes of a room.
    seconds = p_sound.m_loop ? beats * beat : seconds + (p_sound.m_room > 0 ? 0.5f : 0.f);
    std::vector<Frame> mix(static_cast<std::size_t>(std::max(seconds * kRate, 1.f)));
    for (std::size_t i = 0; i < parts.size(); ++i)
    {
        const SoundPart& part = p_sound.m_parts[i];
        const float period = parts[i].m_beats;
        // In a loop, shorter parts repeat until the longest ends: a part of 4 beats beside one of
        // 16 starts at 0, 4, 8 and 12. The tolerance keeps rounding errors from adding another
        // round. A part without length is left out, as its offset would never advance.
        for (float offset = 0; period > 0 && offset < beats - 0.001f; offset += period)
        {
            for (const Note& note : parts[i].m_notes)
            {
                // Checked for each note, so a long piece of music ends soon after the request; the
                // result is then empty.
                if (p_stop.stop_requested())
                    return {};
                if (offset + note.m_start < beats - 0.001f)
                    PlayNote(part.m_played, note.m_frequency * pitch, note.m_volume, part.m_pan,
                             static_cast<std::size_t>((offset + note.m_start) * beat * kRate), note.m_length * beat, mix);
            }
            if (!p_sound.m_loop)
                break;
        }
    }
    if (p_sound.m_room > 0)
        AddRoom(mix, p_sound.m_room, p_sound.m_loop);
    return Finish(mix, p_sound);
}

std::vector<std::int16_t> RenderLoop(const Sound& p_sound, const std::stop_token& p_stop)
{
    // The text describes the sound together with the instrument each part is played on, so a
    // change to either gives Premade a different source.
    std::string source = "loop " + WriteJson(FieldCodec<Sound>::Get(p_sound));
    for (const SoundPart& part : p_sound.m_parts)
        source += WriteJson(FieldCodec<Instrument>::Get(part.m_played));
    return Premade::Get<std::int16_t>(source, [&] { return RenderSound(p_sound, 0, p_stop); });
}
