/*
 * Asks the player to accept two documents, each with a summary that opens the full text and a
 * button that sets or clears a tick. The two halves are laid out from one table, whose index also
 * picks the box and the tick. As soon as both ticks are set, the callback given to the constructor
 * is called; there is no further button to confirm.
 */
#include "Classes/Menu/account/ConsentPopup.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

struct Document {
    const char *heading, *summary; // tags of texts
    float headingX, summaryX, boxX;
    // The area measures 325 by 225 from this corner. The first ends at x 627 and the second starts
    // at 654, so a tap opens only one document.
    Vec2 corner; // of the place that opens it
    const char *korean, *english;
};
// The order counts: a row's index is also its place in boxes_ and ticks_.
constexpr Document documents[] = {{"policy_title2",
                                   "policy_info1",
                                   300,
                                   460,
                                   462,
                                   {302, 240.5f},
                                   "http://velonix.example/terms_kr",
                                   "http://velonix.example/terms_en"},
                                  {"policy_title3",
                                   "policy_info2",
                                   650,
                                   820,
                                   818,
                                   {654, 240.5f},
                                   "http://velonix.example/privacy_kr",
                                   "http://velonix.example/privacy_en"}};

} // namespace

ConsentPopup::ConsentPopup(std::function<void()> agreed)
    : Sprite(pictures().file("Temp/Policy_BG.png")), agreed_(std::move(agreed)) {
    setPosition(screenMiddle);
    Label* title = textLabel("policy_title1", {.size = 27, .color = white, .bold = true});
    put(title, {.at = {300, 555}, .anchor = byLeft});
    addDocument(0);
    addDocument(1);
}

void ConsentPopup::addDocument(int index) {
    const Document& document = documents[index];
    Label* heading = textLabel(document.heading, {.size = 23, .color = greyInk, .bold = true});
    put(heading, {.at = {document.headingX, 500}, .anchor = byLeft});
    // An underscore in the text stands for a line break: "a_b" shows as two lines.
    Label* summary = styledLabel(textOf(document.summary, {{"_", "\n"}}),
                                 {.size = 24, .color = greyInk, .bold = true, .align = Align::Middle});
    put(summary, {.at = {document.summaryX, 352.5f}});

    auto* box = boxes_[index] = sprite("Temp/Button_Green_10_1.png");
    put(box, {.at = {document.boxX, 187}, .z = 1});
    Label* caption = textLabel("policy_confirm", rimmed(23, greenInk));
    box->put(caption, {.at = {box->size().w / 2 + 10, box->size().h / 2}});
    controls.add({.picture = box,
                  .normal = "Temp/Button_Green_10_1.png",
                  .pressed = "Temp/Button_Green_10_2.png",
                  .tapped = [this, index] { tick(index); }});

    // The function outlives this call. It may hold a reference to the document because the table
    // lasts as long as the program.
    controls.add({.picture = touchArea(*this, {document.corner.x, document.corner.y, 325, 225}),
                  .tapped = [&document] {
                      // The language is read at the tap. Any value but "kr" opens the English
                      // text.
                      const bool korean = StoreVal::shared()->device_language == "kr";
                      openAddress(korean ? document.korean : document.english);
                  }});
}

void ConsentPopup::tick(int index) {
    Ref<Sprite>& tick = ticks_[index];
    // A second tap clears the tick. The exchange empties the stored reference first, yet holds the
    // picture until remove has returned, and agreed_ is not reached.
    if (tick) return std::exchange(tick, nullptr)->remove();
    tick = boxes_[index]->put(sprite("UI/Dialog/Gift_Check.png"),
                              {.at = {38, boxes_[index]->size().h / 2}, .z = 1, .scale = 0.45f});
    // Runs whenever a tick completes the pair, so clearing one and setting it again calls agreed_
    // once more. It stays the last step, since the callback may take this popup away.
    if (ticks_[0] && ticks_[1]) agreed_();
}
