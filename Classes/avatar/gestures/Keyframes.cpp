/*
 * Turns a line of keyframe text into one action sequence and the sum of its relative turns.
 * readTrack runs the loop: readStep takes a step off the front of the shared Reader, an easing
 * name in brackets may bend it, and a comma leads on to the next. The Reader moves forward only,
 * so its calls must come in the order of the text.
 */
#include "Classes/avatar/gestures/Keyframes.h"

#include "engine/system/Log.h"

#include <charconv>

using namespace engine;

namespace {

class Reader {
public:
    explicit Reader(std::string_view text) : rest_(text) { drop(0); }

    std::string_view rest() const { return rest_; }
    bool take(std::string_view word) {
        if (!rest_.starts_with(word)) return false;
        drop(word.size());
        return true;
    }
    // std::from_chars accepts no leading plus, so that goes first. Where no number stands, nothing
    // more is consumed and the result is 0.
    float number() {
        take("+");
        float value = 0;
        const auto end = std::from_chars(rest_.data(), rest_.data() + rest_.size(), value).ptr;
        drop(static_cast<size_t>(end - rest_.data()));
        return value;
    }
    // Behind its bracket.
    Vec2 pair() {
        const float x = number();
        take(",");
        const float y = number();
        take(")");
        return {x, y};
    }

private:
    // With the blanks behind it.
    void drop(size_t count) {
        rest_.remove_prefix(count);
        // With nothing but blanks left, find_first_not_of gives npos, which the min cuts down to
        // the remaining length.
        rest_.remove_prefix(std::min(rest_.find_first_not_of(" \n"), rest_.size()));
    }

    std::string_view rest_;
};

struct Easing {
    std::string_view name;
    Action (*bend)(Action);
};

} // namespace

constexpr Easing easings[] = {{"[sine]", ease::sineInOut},   {"[sine-in]", ease::sineIn},
                              {"[sine-out]", ease::sineOut}, {"[back-in]", ease::backIn},
                              {"[back-out]", ease::backOut}, {"[bounce-out]", ease::bounceOut}};

static Track readStep(Reader& text, float frame, float way) {
    // The slash is optional, so waits and movements share this: w5 lasts 5 / 30 = 0.167 s, and the
    // 4 in +15/4 gives 0.133 s.
    const auto seconds = [&] {
        text.take("/");
        return text.number() * frame;
    };
    if (text.take("w")) return {act::delay(seconds())};
    if (text.take("scale (")) {
        const Vec2 scale = text.pair();
        return {act::scaleTo(seconds(), scale.x, scale.y)};
    }
    if (text.take("(")) {
        const Vec2 offset = text.pair() * way;
        return {act::moveBy(seconds(), offset)};
    }
    if (text.take("to")) {
        const float degrees = text.number();
        return {act::turnTo(seconds(), degrees)};
    }
    const float degrees = text.number() * way;
    // Relative turns alone report their degrees; the other steps leave Track::turn at 0.
    return {act::turnBy(seconds(), degrees), degrees};
}

Track readTrack(std::string_view steps, float frame, float way) {
    Reader text(steps);
    act::Steps actions;
    float turn = 0;
    do {
        auto [action, degrees] = readStep(text, frame, way);
        for (const Easing& easing : easings)
            if (text.take(easing.name)) action = easing.bend(action);
        actions.push_back(action);
        turn += degrees;
    } while (text.take(","));
    // Unreadable text ends the loop, but the steps before it are still returned.
    if (!text.rest().empty()) log("These are no keyframes: %s", std::string(text.rest()).c_str());
    return {act::sequence(std::move(actions)), turn};
}
