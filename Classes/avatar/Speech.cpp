/*
 * Builds two kinds of speech bubble: say() attaches a timed one to a figure, and friendBubble()
 * returns one that stays and that the caller has to place.
 */
#include "Classes/avatar/Speech.h"

#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

using namespace engine;

Sprite* say(Node& figure, const std::string& line, const Saying& how) {
    auto* bubble = make<Sprite>(pictures().file("Vozazi/Speech_Bubble.png"));
    const float width = bubble->size().w;
    auto* words = styledLabel(line, {.size = 24, .wrap = float(int(width) - 10), .align = Align::Middle});
    bubble->put(fitted(words, width - 20), {.at = {width / 2, 70}}); // clear of the rim
    // The bubble takes itself off after how.seconds, so a caller should not hold on to the
    // returned pointer beyond that.
    bubble->run(act::sequence({act::delay(how.seconds), act::removeSelf()}));
    return figure.put(bubble, {.at = {45, 220}, .z = how.z, .scale = how.scale});
}

Sprite* friendBubble(Node* portrait, const std::string& caption) {
    auto* bubble = make<Sprite>(pictures().file("Vozazi/Bubble_Friend.png"));
    const Size size = bubble->size();
    bubble->put(portrait, {.at = {size.w / 2, size.h / 2 + 8}, .z = 2, .scale = 0.6f});
    if (!caption.empty()) {
        const TextStyle style{
            .size = 15, .color = white, .outline = brownInk, .outlineWidth = 2, .align = Align::Middle};
        // The caption is an id here, which nameOf() turns into the text that is shown.
        bubble->put(styledLabel(friendship::nameOf(caption), style), {.at = {size.w / 2, 28}, .z = 3});
    }
    return bubble;
}
