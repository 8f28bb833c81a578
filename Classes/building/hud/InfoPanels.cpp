/*
 * Builds the panels that open over the display: two bubbles with text, and the heart panel with
 * its three buttons. The bubbles are returned outside the scene for the caller to add, and take
 * their text once, so a later change of experience needs a new bubble. HeartPanel only draws
 * itself, tells which button lies at a place and shows one as pressed; its caller acts on the
 * answer.
 */
#include "Classes/building/hud/InfoPanels.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

Sprite* profile_info_bg(const std::string& introduction) {
    Sprite* bubble = Sprite::file("Temp/Bubble_intro.png");
    bubble->setPosition(155, 572);
    bubble->put(styledLabel(introduction, {.size = 20, .color = brownInk, .wrap = bubble->size().w - 10}),
                {.at = middleOf(*bubble) + Vec2{0, -10}});
    return bubble;
}

Sprite* exp_info_bg() {
    StoreVal& store = *StoreVal::shared();
    Sprite* bubble = Sprite::file("Temp/Bubble_info_xp.png");
    bubble->setPosition(155, 592);
    // Each line is placed by its height from the bubble's middle, so a missing goal line leaves
    // the others where they are.
    const auto line = [&](const std::string& text, float size, float y) {
        bubble->put(styledLabel(text, {.size = size, .color = brownInk}),
                    {.at = middleOf(*bubble) + Vec2{0, y}});
    };
    line(textOf("general_experience"), 30, 27);
    line(textOf("ui_current_exp") + std::to_string(store.NowExp), 23, -10);
    if (const int64_t goal = store.setNeedExp(store.Level)) // none at the top
        line(textOf("ui_goal_exp") + std::to_string(goal), 23, -38);
    return bubble;
}

// By way; a picture's name goes on with 1, or with 2 while it is pressed.
static constexpr struct {
    std::string_view picture;
    const char* text;
} wayButtons[] = {{"UI/Dialog/Button_Blue_6_", "heart_button_1"},
                  {"UI/Dialog/Button_Blue_6_", "heart_button_2"},
                  {"UI/Dialog/Button_Blue_7_", "heart_button_3"}};

HeartPanel::HeartPanel() : Sprite(pictures().file("UI/MainUI/Heart_Info_BG.png")) {
    setPosition(945, 400);
    const Vec2 middle = middleOf(*this);
    const TextStyle heading{.size = 32, .color = brownInk, .bold = true};
    TextStyle body{.size = 26, .color = brownInk, .outline = white, .outlineWidth = 3};

    put(textLabel("heart_charge", heading), {.at = middle + Vec2{0, 209}});
    for (const auto& [tag, y] : {std::pair{"heart_info_1", 165.0f}, {"heart_info_2", 100.0f}})
        put(styledLabel("∙" + textOf(tag), body), {.at = middle + Vec2{-215, y}, .anchor = byLeft});
    put(textLabel("charge_heart_slot_extend", heading), {.at = middle + Vec2{0, 28.5f}});
    put(textLabel("heart_info_4", body), {.at = middle + Vec2{65, -81}});
    // Changed after the texts above have used the style, so the smaller size applies to the note
    // below alone. The wrapping leaves it 10 free on either side.
    body.size = 22, body.wrap = size().w - 20, body.align = Align::Middle;
    put(styledLabel(textOf("heart_info_3", {{"_", "\n"}}), body), {.at = {middle.x, 130}});

    const Vec2 places[] = {middle + Vec2{147, 165}, middle + Vec2{147, 100}, {middle.x, 62}};
    // The value none follows the last way and so serves as their count. The arrays places,
    // wayButtons and buttons_ share this index and must keep the same order.
    for (int way = 0; way < none; ++way) {
        Sprite* button = buttons_[way] =
            put(Sprite::file(std::string(wayButtons[way].picture) + "1.png"), {.at = places[way], .z = 3});
        button->put(textLabel(wayButtons[way].text,
                              {.size = 23, .color = white, .outline = {51, 126, 126}, .outlineWidth = 3}),
                    {.at = middleOf(*button)});
    }
}

HeartPanel::Way HeartPanel::wayAt(Vec2 place) const {
    // The place is converted into the panel's own coordinates, in which the boxes of the buttons
    // are given. A search that finds nothing ends at none.
    int way = 0;
    while (way < none && !buttons_[way]->box().contains(toNode(place))) ++way;
    return Way(way);
}

void HeartPanel::showPressed(Way pressed) {
    // Each button gets its picture anew, so passing none resets them all. For way 1 the second
    // button gets Button_Blue_6_2.png and the others end in 1.
    for (int way = 0; way < none; ++way)
        buttons_[way]->setFile(std::string(wayButtons[way].picture) + (way == pressed ? "2.png" : "1.png"));
}
