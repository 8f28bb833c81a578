/*
 * Reads gesture texts and runs them as actions on the parts of a figure. GestureReader splits a
 * text into lines, drops those meant for another gender and turns the rest into tracks; play()
 * looks up the parts that a line names, and move() starts the tracks on them. A gesture starts
 * from whatever pose it finds, so callers that need a known one reset the figure first, as
 * playGladly() does. The remaining functions are small helpers for limbs, props and plain nodes.
 */
#include "Classes/avatar/gestures/Gestures.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/Lines.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/shows/Timeline.h"

using namespace engine;

// Cuts off what stands before the mark, without the blanks around it.
static std::string_view cut(std::string_view& text, char mark) {
    // Without the mark the whole text is taken and nothing is left over. " a ; b" cut at ';' gives
    // "a" and leaves " b"; a piece of blanks alone comes out empty, since npos + 1 wraps to 0.
    const size_t end = std::min(text.find(mark), text.size());
    std::string_view piece = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    piece.remove_prefix(std::min(piece.find_first_not_of(" \n"), piece.size()));
    return piece.substr(0, piece.find_last_not_of(" \n") + 1);
}

namespace {

// The parts are a view into the gesture text, which has to outlive the line.
struct Line {
    std::string_view parts;
    std::optional<float> angle = {};
    std::vector<Track> tracks = {};
    bool countered = false;
};

class GestureReader {
public:
    GestureReader(int gender, float frame, float way = 1) : gender_(gender), frame_(frame), way_(way) {}

    std::vector<Line> read(std::string_view text) {
        std::vector<Line> lines;
        // A heading such as "men:" holds for all lines after it until the next heading.
        bool meant = true;
        while (text.find(':') != text.npos) {
            const std::string_view parts = cut(text, ':');
            // A line that goes on below has no colon there.
            const std::string_view tracks = text.substr(0, text.rfind('\n', text.find(':')));
            // The tracks end at the last newline before the next colon. On the last line there is
            // no such colon, so the search starts from the end of the text and finds its closing
            // newline.
            text.remove_prefix(tracks.size());
            if (parts == "men")
                meant = gender_ == genderMale;
            else if (parts == "women")
                meant = gender_ == genderFemale;
            else if (parts == "others")
                meant = gender_ != genderMale;
            else if (meant)
                lines.push_back(line(parts, tracks));
        }
        return lines;
    }

private:
    Line line(std::string_view parts, std::string_view tracks) {
        Line line{parts};
        // Kept for "counter" on later lines: the first track of the body, where its turns stand.
        // Shifts in a second track are not countered.
        if (parts == "body") bodyTurns_ = tracks.substr(0, tracks.find(';'));
        while (!tracks.empty()) {
            const std::string_view track = cut(tracks, ';');
            if (track.starts_with("set ")) {
                line.angle = toNumber(track.substr(4));
            } else if (track == "counter") {
                line.countered = true;
                line.tracks.push_back(readTrack(bodyTurns_, frame_, -way_));
            } else {
                line.tracks.push_back(readTrack(track, frame_, way_));
            }
        }
        return line;
    }

    const int gender_;
    const float frame_, way_;
    std::string_view bodyTurns_;
};

} // namespace

// By Limb
constexpr std::string_view limbNames[] = {"body",
                                          "head",
                                          "left upper arm",
                                          "left lower arm",
                                          "right upper arm",
                                          "right lower arm",
                                          "left upper leg",
                                          "left lower leg",
                                          "right upper leg",
                                          "right lower leg"};

static Node* partOf(const Person& person, std::string_view name) {
    if (name == "back hair") return person.backHair();
    if (name == "hip") return person.piece(ClothingKind::Bottoms, Limb::Body);
    // The index in limbNames is the Limb itself, so both must keep the same order, and a gesture
    // has to spell the names exactly.
    return person.limb(static_cast<Limb>(std::ranges::find(limbNames, name) - limbNames));
}

static void move(Node& part, const Line& line, int passes) {
    if (line.angle) part.setRotation(*line.angle);
    // Read after the set angle, because the relative turns add up from there. With "set -8" and
    // tracks whose turns cancel out, the end is -8.
    float end = part.rotation(), seconds = 0;
    for (const Track& track : line.tracks) {
        part.run(passes == forever ? act::forever(track.action) : act::repeat(track.action, passes));
        end += track.turn;
        seconds = std::max(seconds, track.action.duration());
    }
    // Turns that overlap leave the part somewhere; it shall come to stand where they lead together.
    const float settling = std::min(3 * keyframe, seconds);
    // During the last three key frames of the longest track the part is led to the sum of all
    // turns. If the tracks last 43 key frames, this runs from 40 to 43.
    if (line.countered && line.tracks.size() > 1)
        part.run(act::sequence({act::delay(seconds - settling), act::turnTo(settling, end)}));
}

void play(Person& person, std::string_view gesture, int passes, float frame) {
    for (const Line& line : GestureReader(person.gender, frame).read(gesture))
        for (std::string_view parts = line.parts; !parts.empty();)
            if (Node* part = partOf(person, cut(parts, ','))) move(*part, line, passes);
}

void playGladly(Person& person, std::string_view gesture, int passes, float frame) {
    // The reset has to precede the mood, since stopActions() in it would also cancel the timer
    // that ends the mood.
    person.setStopAnim();
    person.positiveFaceAction();
    play(person, gesture, passes, frame);
}

void stopLimbs(const Person& person) {
    // Actions on the figure, its root node and its hair go on.
    for (int i = 0; i < limbCount; ++i) person.limb(static_cast<Limb>(i))->stopActions();
}

void straightenLegs(const Person& person) {
    for (const Limb leg :
         {Limb::LeftUpperLeg, Limb::LeftLowerLeg, Limb::RightUpperLeg, Limb::RightLowerLeg}) {
        person.limb(leg)->setRotation(0);
        person.limb(leg)->setScale(1);
    }
}

void raiseLowerArms(const Person& person, int left, int right) {
    person.limb(Limb::LeftLowerArm)->setZ(left);
    person.limb(Limb::RightLowerArm)->setZ(right);
}

void showThought(Person& person, float height) {
    const auto to = [&](float x, float up) { return Vec2{x, height + up}; };
    // It zigzags upwards: from height 150 to 165, 181 and 200, then disappears. The tag lets
    // setsitStopAnim() remove it sooner.
    playShow(*person.rootNode(), {{.picture = "EX/05.png",
                                   .place = to(-50, 0),
                                   .z = 10,
                                   .tag = propTag,
                                   .tracks = {{act::hide(), act::delay(7_f), act::show(),
                                               act::moveTo(5_f, to(-28, 15)), act::moveTo(6_f, to(-50, 31)),
                                               act::moveTo(5_f, to(-28, 50)), act::removeSelf()}}}});
}

void playMirrored(Node& node, std::string_view gesture, int gender) {
    // Only a line for "body" alone counts, and it is played once with its turns reversed.
    for (const Line& line : GestureReader(gender, keyframe, -1).read(gesture))
        if (line.parts == "body") move(node, line, 1);
}
