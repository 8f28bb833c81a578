#include "Classes/floors/furniture/FurnitureDialog.h"

#include "Classes/data/player/Texts.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/Heading.h"
#include "Classes/ui/widgets/PriceTag.h"

using namespace engine;

namespace {

// By type, up to `sell`.
constexpr struct Notice {
    const char *title, *text;
    bool question;
} notices[] = {
    {"general_no_gold", "general_lack_gold", true},
    {"general_no_diamond", "general_lack_diamond", true},
    {"general_confirm", "general_buy_confirm", true},
    {"inventory_install_title", "", false},
    {"shop_no_space", "inventory_install_notice2", false},
    {"shop_no_furniture", "inventory_none_left", false},
};

// And from there on.
constexpr struct ItemCard {
    const char *button, *caption;
    Color outline;
    bool priced;
} itemCards[] = {
    {"Orange_9", "general_sell", orangeInk, true},
    {"Green_4", "floor_add_buy", greenInk, true},
    {"Orange_9", "floor_take_out", {238, 90, 29}, false},
    {"Orange_9", "floor_all_intall", {238, 90, 29}, false},
};

constexpr Vec2 middle{640, 400};

} // namespace

const char* noSpotText(const ItemData& piece) {
    if (isRider(piece)) return "inventory_install_stand";
    return isCovering(piece.category) ? "inventory_install_covering" : "inventory_install_notice";
}

void FurnitureDialog::widgetSellItem(Building& building, const Content& content) {
    building.display()->add(make<FurnitureDialog>(content), 500);
}

FurnitureDialog::FurnitureDialog(const Content& content) : back_(content.no) {
    content.type < sell ? buildNotice(content) : buildCard(content);
}

void FurnitureDialog::buildNotice(const Content& content) {
    const Notice& notice = notices[content.type];
    const bool priced = content.type == buyAll;
    Sprite* panel = put(sprite("UI/Dialog/Confirm/Info_BG.png"), {.at = middle});
    panel->put(styledLabel(asHeading(textOf(notice.title)), {.size = 32, .color = white, .bold = true}),
               {.at = {35, 345}, .anchor = byLeft});
    std::string text = textOf(content.type == noRoom ? noSpotText(*content.item) : notice.text);
    std::ranges::replace(text, '_', '\n');
    panel->put(styledLabel(text, {.size = 24, .wrap = panel->size().w - 100, .align = Align::Middle}),
               {.at = {340, priced ? 255.0f : 225.0f}});
    if (priced) panel->put(priceTag(content.number, {-30, 0}), {.at = {330, 195}});

    addButton("Green_1", {notice.question ? 765.0f : 640.0f, 300},
              textLabel("general_confirm", rimmed(40, greenInk)), content.yes);
    if (notice.question)
        addButton("Gray_5", {515, 300}, textLabel("general_cancel", rimmed(40, {51, 47, 38})), content.no);
    else
        back_ = content.yes;
}

void FurnitureDialog::buildCard(const Content& content) {
    const ItemCard& card = itemCards[content.type - sell];
    Sprite* panel = put(sprite("Furniture/UI/Frame_Itemadd.png"), {.at = middle});
    panel->put(styledLabel(content.item->nick, rimmed(32, brownInk, true)), {.at = {205, 285}, .z = 3});
    panel->put(Furniture::listPicture(*content.item),
               {.at = {125, 90}, .anchor = Vec2{0.5f, 0}, .z = 2, .scale = 0.8f});
    panel->put(
        styledLabel((card.priced ? "" : "x ") + std::to_string(content.number.amount), rimmed(28, brownInk)),
        {.at = {190, 55}, .anchor = byRight});
    if (card.priced) panel->put(currencyIcon(content.number), {.at = {55, 55}});

    addButton(card.button, {735, 410}, textLabel(card.caption, rimmed(32, card.outline)), content.yes);
    addButton("Gray_4", {735, 315}, textLabel("general_cancel", rimmed(32, {84, 79, 73})), content.no);
}

void FurnitureDialog::addButton(const std::string& picture, Vec2 place, Label* caption,
                                std::function<void()> action) {
    controls.add(captionedButton(*this, "UI/Dialog/Button_" + picture + "_", caption, {.at = place, .z = 1},
                                 [this, action = std::move(action)] { answer(action); }));
}

void FurnitureDialog::answer(const std::function<void()>& action) {
    close(modeKept);
    if (action) action();
}
