/*
 * Reads lists of instruments and sounds into scores, and renders a score into the bytes of a wave
 * file when its name is asked for. Indented lines are notes for the sound above them, so the
 * reader carries the current score and beat from line to line. An instrument has to be read before
 * the notes that play it. Notes point to instruments inside a map, whose elements stay in place as
 * others are added.
 */
#include "desktop/sounds/StandInSounds.h"

#include "desktop/sounds/Synthesizer.h"
#include "engine/draw/StandInList.h"

using namespace engine;

namespace desktop {

namespace {

// In Hz, from "F#4" or "440"; 0 for what is neither.
float pitchOf(std::string_view name) {
    if (name.empty()) return 0;
    if (std::isdigit(name[0])) return ListLine(name).number().value_or(0);
    constexpr std::string_view tones = "C D EF G A B"; // a semitone apart
    const size_t tone = tones.find(name[0]);
    const bool sharp = name.size() == 3 && name[1] == '#';
    // The gaps in `tones` are spaces, which a name could match, so a space is refused by itself.
    // The rest must be a letter, perhaps a sharp, and one digit for the octave.
    if (tone == tones.npos || name[0] == ' ' || name.size() != (sharp ? 3 : 2) || !std::isdigit(name.back()))
        return 0;
    // The place in `tones` is the number of semitones above C, and A is at 9. "F#4" gives 5 + 1 -
    // 9 = -3, which is about 370 Hz; "C5" gives 0 - 9 + 12 = 3, about 523 Hz.
    const int fromA4 = int(tone) + sharp - 9 + 12 * (name.back() - '4');
    return 440 * std::pow(2.f, float(fromA4) / 12);
}

// Its tones are joined by "+".
bool readChord(std::string_view word, Note note, std::vector<Note>& notes) {
    while (!word.empty()) {
        const std::string_view tone = word.substr(0, word.find('+'));
        // The last tone has no "+" after it, so no more is removed than is left.
        word.remove_prefix(std::min(tone.size() + 1, word.size()));
        const size_t glide = tone.find('>');
        note.from = pitchOf(tone.substr(0, glide));
        note.to = glide == tone.npos ? note.from : pitchOf(tone.substr(glide + 1));
        // A pitch of 0 must not get into a note: Voice divides by `from` to work out the glide.
        if (note.from <= 0 || note.to <= 0) return false;
        notes.push_back(note);
    }
    return true;
}

class StandInSounds : public SoundSource {
public:
    void addList(std::string_view text, std::string_view listName) override {
        readList(text, listName, [this](ListLine& line) {
            // This leaves the current sound as it is, so an instrument may stand between a sound
            // and its notes.
            if (line.take("instrument")) return readInstrument(line);
            return line.indented() ? score_ && readNotes(line) : readSound(line);
        });
    }
    bool has(std::string_view name) const override { return scores_.contains(name); }
    std::string render(std::string_view name) const override {
        // The name must be one that has() knows, as the result of the search is used unchecked.
        return desktop::render(scores_.find(name)->second);
    }

private:
    bool readInstrument(ListLine& line);
    bool readSound(ListLine& line);
    bool readNotes(ListLine& line);

    std::map<std::string, Instrument, std::less<>> instruments_;
    std::map<std::string, Score, std::less<>> scores_;
    // Of the sound that the next lines belong to
    Score* score_ = nullptr;
    double beat_ = 1;
};

// A word and its number, such as "fade 0.3".
bool takeNumber(ListLine& line, std::string_view word, auto& value) {
    // False both when the word isn't next and when no number follows it; `value` changes only on
    // success.
    if (!line.take(word)) return false;
    const auto number = line.number();
    if (number) value = *number;
    return number.has_value();
}

bool StandInSounds::readInstrument(ListLine& line) {
    const auto name = line.quoted();
    Instrument made;
    constexpr std::string_view waves[] = {"sine", "triangle", "saw", "noise"};
    const auto* const wave = std::ranges::find(waves, line.word());
    if (!name || wave == std::end(waves)) return false;
    // The words above must stay in the order of Instrument::Wave, since the place becomes the
    // value: "saw" is at 2.
    made.wave = Instrument::Wave(wave - waves);
    for (float value = 0; !line.atEnd();) {
        if (takeNumber(line, "rise", made.rise) || takeNumber(line, "fade", made.fade)) continue;
        if (line.take("holds"))
            made.holds = true;
        else if (takeNumber(line, "band", value))
            made.bands.push_back(value);
        else if (takeNumber(line, "over", value))
            made.overtones.emplace_back(value, line.number().value_or(0));
        else
            return false;
    }
    // A second instrument of the same name is refused and the first stays, so notes that point to
    // it sound as before.
    return instruments_.emplace(*name, made).second;
}

bool StandInSounds::readSound(ListLine& line) {
    // Cleared first, so that notes below a sound without a readable name are refused and don't
    // join the sound before it.
    score_ = nullptr;
    const auto name = line.quoted();
    if (!name) return false;
    Score& score = scores_[*name];
    beat_ = 1;
    float louder = 0;
    while (takeNumber(line, "beat", beat_) || takeNumber(line, "round", score.round) ||
           takeNumber(line, "louder", louder)) {
    }
    // `round` is given in beats and may come before `beat`, so it becomes seconds only here: `beat
    // 0.5 round 32` makes 16 seconds.
    score.round *= beat_;
    score.loudness += louder;
    score_ = &score;
    return line.atEnd();
}

bool StandInSounds::readNotes(ListLine& line) {
    const auto instrument = instruments_.find(line.quoted().value_or(""));
    if (instrument == instruments_.end()) return false;
    Note next{&instrument->second};
    std::vector<double> starts;
    double step = 1, start = 0;
    for (;;) {
        // These words may come in any order, and the first that is none of them begins the notes.
        // Each `at` adds one more start: with a beat of 0.1, `at 4 at 12` plays the notes at 0.4
        // and at 1.2 seconds.
        if (takeNumber(line, "at", start))
            starts.push_back(start * beat_);
        else if (!takeNumber(line, "step", step) && !takeNumber(line, "level", next.level) &&
                 !takeNumber(line, "pan", next.pan))
            break;
    }
    std::vector<Note> notes;
    size_t last = 0; // where the latest chord begins
    // The start moves on in the loop's head, so that a rest or a lengthening takes up its time as
    // well.
    for (; !line.atEnd(); next.start += next.length) {
        next.length = step * beat_;
        const std::string word = line.word();
        if (word == "-") continue;
        if (word == "_") {
            // The whole chord grows, not just its last tone, and a glide then takes the longer
            // time. Before the first note there is nothing to lengthen.
            for (size_t i = last; i < notes.size(); ++i) notes[i].length += next.length;
            continue;
        }
        last = notes.size();
        if (!readChord(word, next, notes)) return false;
    }
    if (starts.empty()) starts.push_back(0);
    // The score is touched only here, so a line that fails earlier leaves none of its notes
    // behind.
    for (const double later : starts)
        for (const Note& note : notes) score_->notes.emplace_back(note).start += later;
    return !notes.empty();
}

} // namespace

std::shared_ptr<SoundSource> standInSounds() { return std::make_shared<StandInSounds>(); }

} // namespace desktop
