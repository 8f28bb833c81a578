/*
 * Turns a score into a 16-bit stereo wave file: mix() adds up one Voice for each note, level()
 * scales the sum to the wanted loudness, and render() writes it behind a header. A Voice gives one
 * sample for each call of next(), which moves its pitch, fade and filters on together, so it runs
 * through once from its start. Noise grows from a seed counted up by note, so a score has the same
 * noise each time.
 */
#include "desktop/sounds/Synthesizer.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace desktop {

namespace {

constexpr int rate = 44100;
constexpr float loudest = 0.4f; // leaves room for what sounds at the same time

struct Frame {
    float left = 0, right = 0;
};
using Frames = std::vector<Frame>;

// Turns decibels into a factor: -20 gives 0.1, and a score's usual -22 about 0.08.
float decibels(float value) { return std::pow(10.f, value / 20); }

// Lets through what lies around a pitch.
class Band {
public:
    float pass(float in, float pitch) {
        constexpr float width = 0.35f;
        // The pitch is capped at 6300 Hz, which keeps the step below 0.9. With much larger steps
        // the feedback below would grow without end.
        const float step = 2 * std::numbers::pi_v<float> * std::min(pitch, rate / 7.f) / rate;
        low_ += step * middle_;
        // This needs the `low_` just changed. With the old one, the filter would swell by itself
        // as soon as the step is above `width`.
        middle_ += step * (in - low_ - width * middle_);
        return width * middle_;
    }

private:
    float low_ = 0, middle_ = 0;
};

// `turn` counts the waves so far.
float wave(Instrument::Wave kind, float turn) {
    const float part = turn - std::floor(turn);
    // Noise doesn't get here, since Voice::next() sends it to hiss(); the default is the sine.
    switch (kind) {
    case Instrument::triangle:
        return 1 - 4 * std::abs(part - 0.5f);
    case Instrument::saw:
        return 1 - 2 * part;
    default:
        return std::sin(2 * std::numbers::pi_v<float> * part);
    }
}

int samples(double seconds) { return int(std::lround(seconds * rate)); }

class Voice {
public:
    // One sample is added to the rise so that next() never divides by zero. An instrument that
    // doesn't hold begins to fade right after its rise, however long the note is; one that holds
    // waits for the end of the note, or of the rise if that is later. The glide is a factor for
    // each sample, so equal times cover equal musical intervals.
    Voice(const Note& note, uint32_t seed)
        : instrument_(*note.instrument), bands_(std::max<size_t>(1, instrument_.bands.size())), dice_(seed),
          glides_(samples(note.length)), rises_(samples(instrument_.rise) + 1),
          full_(instrument_.holds ? std::max(rises_, glides_) : rises_), fades_(samples(instrument_.fade)),
          pitch_(note.from), glide_(std::pow(note.to / note.from, 1.f / float(std::max(glides_, 1)))),
          // By 60 decibels
          fade_(std::pow(0.001f, 1.f / float(std::max(fades_, 1)))) {}

    // Can be longer than the note: a rise of 0.002 and a fade of 0.3 seconds make 89 + 13230
    // samples, even for a very short note.
    int length() const { return full_ + fades_; }

    float next() {
        ++done_;
        if (done_ <= glides_) pitch_ *= glide_;
        if (done_ > full_) loudness_ *= fade_;
        // Waves are added up sample by sample because the pitch may glide. Multiplying the pitch
        // by the time would make the wave jump.
        turn_ += pitch_ / rate;
        const float risen = std::min(1.f, float(done_) / float(rises_));
        return filtered(instrument_.wave == Instrument::noise ? hiss() : tone()) * risen * loudness_;
    }

private:
    float hiss() {
        dice_ = dice_ * 1664525 + 1013904223;
        // The upper 24 bits, which vary better than the low ones and fit a float exactly, become a
        // value from -1 to just under 1.
        return float(dice_ >> 8) / (1 << 23) - 1;
    }
    float tone() const {
        float sum = wave(instrument_.wave, float(turn_));
        for (const auto& [times, strength] : instrument_.overtones)
            sum += strength * wave(instrument_.wave, float(turn_ * times));
        return sum;
    }
    float filtered(float in) {
        // Without bands, noise goes through a single filter that follows the gliding pitch, and
        // other waves pass unchanged. With bands, the filters stay at their own pitches and their
        // results are added.
        if (instrument_.bands.empty())
            return instrument_.wave == Instrument::noise ? bands_[0].pass(in, pitch_) : in;
        float sum = 0;
        for (size_t i = 0; i < bands_.size(); ++i) sum += bands_[i].pass(in, instrument_.bands[i]);
        return sum;
    }

    const Instrument& instrument_;
    std::vector<Band> bands_;
    uint32_t dice_;
    // Members are set in the order of declaration, and the constructor works out `full_` from the
    // two before it and the factors below from these counts.
    int glides_, rises_, full_, fades_; // in samples
    float pitch_, glide_, fade_, loudness_ = 1;
    double turn_ = 0;
    int done_ = 0;
};

Frames mix(const Score& score) {
    Frames frames(size_t(samples(score.round)));
    uint32_t seed = 0;
    for (const Note& note : score.notes) {
        Voice voice(note, ++seed);
        const auto start = size_t(samples(note.start)), end = start + size_t(voice.length());
        // Without a round the picture of time grows to the end of the longest note. With one the
        // length is fixed, and the remainder below carries what rings past the end back to the
        // start.
        if (!score.round) frames.resize(std::max(frames.size(), end));
        // In the middle both sides are at full level, and panning only softens the far side: -0.3
        // leaves left at 1 and makes right 0.7.
        const float left = note.level * std::min(1.f, 1 - note.pan);
        const float right = note.level * std::min(1.f, 1 + note.pan);
        for (size_t at = start; at < end; ++at) {
            Frame& frame = frames[at % frames.size()];
            const float value = voice.next();
            frame.left += left * value;
            frame.right += right * value;
        }
    }
    return frames;
}

// Of the loudest tenth of a second. Low tones count for less, as in the ear.
float loudness(const Frames& frames) {
    constexpr size_t window = rate / 10;
    double sum = 0, most = 0;
    float before = 0, heard = 0;
    std::vector<float> squares;
    for (size_t i = 0; i < frames.size(); ++i) {
        const float now = (frames[i].left + frames[i].right) / 2;
        // Follows changes and forgets what stays the same, so tones below about 290 Hz are
        // weakened more and more.
        heard = 0.96f * (heard + now - before);
        before = now;
        squares.push_back(heard * heard);
        // A running sum: the new square comes in and the one a window earlier goes out. The first
        // window has none to take out, and `i - window` would wrap around there.
        sum += squares[i] - (i < window ? 0 : squares[i - window]);
        most = std::max(most, sum);
    }
    // Divides by the whole window even if the sound is shorter, so a brief click counts as softer
    // than a long tone of the same strength.
    return float(std::sqrt(most / window));
}

void level(Frames& frames, float target) {
    float peak = 0;
    for (const Frame& frame : frames) peak = std::max({peak, std::abs(frame.left), std::abs(frame.right)});
    // Silence, or no frames at all, would lead to a division by zero below.
    if (peak == 0) return;
    // The smaller factor wins, so a sound with sharp peaks may end up softer than its target. With
    // a peak of 2, a loudness of 0.1 and a target of 0.08, it is 0.2 and not 0.8.
    const float factor = std::min(target / loudness(frames), loudest / peak);
    for (Frame& frame : frames) frame.left *= factor, frame.right *= factor;
}

void write(std::string& bytes, uint32_t value, int size) {
    // The lowest byte goes first, as wave files want it.
    for (int i = 0; i < size; ++i) bytes += char(value >> (8 * i));
}

} // namespace

std::string render(const Score& score) {
    Frames frames = mix(score);
    level(frames, decibels(score.loudness));

    // 36 is what follows the first size field up to the samples: 4 for "WAVE", 24 for the format
    // and 8 for the head of the data.
    constexpr uint32_t header = 36, forFrame = 4;
    const auto size = uint32_t(frames.size()) * forFrame;
    std::string bytes = "RIFF";
    write(bytes, header + size, 4);
    bytes += "WAVEfmt ";
    for (const auto& [value, width] : std::initializer_list<std::pair<uint32_t, int>>{
             {16, 4}, {1, 2}, {2, 2}, {rate, 4}, {rate * forFrame, 4}, {forFrame, 2}, {16, 2}})
        write(bytes, value, width);
    bytes += "data";
    write(bytes, size, 4);
    // level() has kept each side within 0.4, so the values fit into 16 bits. A negative one wraps
    // as unsigned, and its two low bytes are the right ones: -1 becomes FF FF.
    for (const Frame& frame : frames)
        for (const float side : {frame.left, frame.right})
            write(bytes, uint32_t(std::lround(side * 32767)), 2);
    return bytes;
}

} // namespace desktop
