/*
 * Puts a passing bubble on the display with a quest's title, the text of one condition and its
 * count. Title and condition text go through cutCharacters first, which measures in bytes; the
 * condition is then fitted into the room that the progress label leaves. The bubble fades in,
 * stays, fades out and removes itself, so nobody has to keep it.
 */
#include "Classes/building/hud/QuestBubble.h"

#include "Classes/data/quests/QuestData.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"
#include "engine/scene/Sprite.h"

using namespace engine;

std::string cutCharacters(std::string_view text, size_t limit) {
    constexpr std::string_view dots = "...";
    // Past the end this gives 0, which ends the loops below and counts as narrow.
    const auto byte = [&](size_t at) { return at < text.size() ? static_cast<unsigned char>(text[at]) : 0; };
    const bool wide = byte(limit) >= 0x80;
    // With a limit of 11, thirty Latin letters keep 19 bytes before the dots. Five Korean
    // syllables are 15 bytes: byte 11 is wide, the end stays at 15, and four syllables remain.
    size_t end = 2 * limit;
    if (!wide && text.size() < end - dots.size()) return std::string(text);
    if (wide)
        for (end = std::min(end, text.size()); byte(end) >= 0x80;) ++end;
    end -= dots.size();
    while (end > 0 && (byte(end) & 0xC0) == 0x80) --end; // never within a character
    return std::string(text.substr(0, end)).append(dots);
}

void showQuestBubble(Node& display, const QuestData& quest, int condition) {
    const int count = quest.condCount[condition], target = quest.condTarget[condition];
    if (count > target) return;

    constexpr size_t limit = 11;
    constexpr Color ink{71, 42, 55};
    const auto outlined = [&](const std::string& text, float size) {
        return styledLabel(text, {.size = size, .color = white, .outline = ink, .outlineWidth = 3});
    };
    Sprite* bubble = display.put(Sprite::file("Temp/Quest_Bubble.png"), {.at = {280, 540}, .z = 5});
    bubble->put(outlined(cutCharacters(quest.title, limit), 25), {.at = {30, 60}, .anchor = byLeft});
    const Label* progress =
        bubble->put(outlined("(" + std::to_string(count) + "/" + std::to_string(target) + ")", 22),
                    {.at = {325, 28}, .anchor = byRight});
    Label* goal = styledLabel(cutCharacters(quest.condText[condition], limit), {.size = 22, .color = ink});
    // The goal begins at 30, so taking off 35 leaves a gap of 5 before the progress, which must be
    // placed first.
    bubble->put(fitted(goal, progress->box().x - 35), {.at = {30, 28}, .anchor = byLeft});
    bubble->passOpacity(true);
    bubble->setOpacity(0);
    bubble->run(act::sequence({act::fadeIn(0.5f), act::delay(1), act::fadeOut(0.5f), act::removeSelf()}));
}
