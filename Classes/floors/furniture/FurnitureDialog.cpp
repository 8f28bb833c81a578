#include "Classes/floors/furniture/FurnitureDialog.h"

#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/ui/widgets/Style.h"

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
    {"shop_no_space", "inventory_install_notice", false},
    {"shop_no_space", "inventory_install_notice2", false},
    {"shop_no_furniture", "inventory_install_notice", false},
};

// And from there on.
constexpr struct ItemCard {
    const char *button, *caption;
    Color outline;
    bool priced;
} itemCards[] = {
    {"Orange_9", "general_sell", {255, 128, 0}, true},
    {"Green_4", "floor_add_buy", greenInk, true},
    {"Orange_9", "floor_take_out", {238, 90, 29}, false},
    {"Orange_9", "floor_all_intall", {238, 90, 29}, false},
};

constexpr Vec2 middle{640, 400}, rightMiddle{1, 0.5f};

TextStyle outlined(float size, Color outline, bool bold = false) {
    return {.size = size, .color = white, .bold = bold, .outline = outline, .outlineWidth = 3};
}

Sprite* currencyIcon(Price price) {
    return storeyPicture(price.diamonds ? "UI/Dialog/Confirm/Icon_Cash.png"
                                        : "UI/Dialog/Confirm/Icon_Coin.png");
}

void addPrice(Node& panel, Price price) {
    Sprite* frame = panel.put(storeyPicture("UI/Dialog/Confirm/Frame_Money.png"), {.at = {330, 195}});
    const auto [w, h] = frame->size();
    frame->put(currencyIcon(price), {.at = {0, h / 2}, .anchor = Vec2{0, 0.5f}});
    frame->put(styledLabel(std::to_string(price.amount), {.size = 28}),
               {.at = {w - 30, h / 2}, .anchor = rightMiddle});
}

} // namespace

void FurnitureDialog::widgetSellItem(Building& building, const Content& content) {
    building.display()->add(make<FurnitureDialog>(content), 500);
}

FurnitureDialog::FurnitureDialog(const Content& content) : back_(content.no) {
    content.type < sell ? buildNotice(content) : buildCard(content);
}

void FurnitureDialog::buildNotice(const Content& content) {
    const Notice& notice = notices[content.type];
    const bool priced = content.type == buyAll;
    Sprite* panel = put(storeyPicture("UI/Dialog/Confirm/Info_BG.png"), {.at = middle});
    panel->put(textLabel(notice.title, {.size = 32, .color = white, .bold = true}),
               {.at = {35, 345}, .anchor = Vec2{0, 0.5f}});
    std::string text = textOf(notice.text);
    std::ranges::replace(text, '_', '\n');
    panel->put(styledLabel(text, {.size = 24, .wrap = panel->size().w - 100, .align = Align::Middle}),
               {.at = {340, priced ? 255.0f : 225.0f}});
    if (priced) addPrice(*panel, content.number);

    addButton("Green_1", {notice.question ? 765.0f : 640.0f, 300},
              textLabel("general_confirm", outlined(40, greenInk)), content.yes);
    if (notice.question)
        addButton("Gray_5", {515, 300}, textLabel("general_cancel", outlined(40, {51, 47, 38})), content.no);
    else
        back_ = content.yes;
}

void FurnitureDialog::buildCard(const Content& content) {
    const ItemCard& card = itemCards[content.type - sell];
    Sprite* panel = put(storeyPicture("Furniture/UI/Frame_Itemadd.png"), {.at = middle});
    panel->put(styledLabel(content.item->nick, outlined(32, brownInk, true)), {.at = {205, 285}, .z = 3});
    panel->put(Furniture::listPicture(*content.item),
               {.at = {125, 90}, .anchor = Vec2{0.5f, 0}, .z = 2, .scale = 0.8f});
    panel->put(styledLabel((card.priced ? "" : "x ") + std::to_string(content.number.amount),
                           outlined(28, brownInk)),
               {.at = {190, 55}, .anchor = rightMiddle});
    if (card.priced) panel->put(currencyIcon(content.number), {.at = {55, 55}});

    addButton(card.button, {735, 410}, textLabel(card.caption, outlined(32, card.outline)), content.yes);
    addButton("Gray_4", {735, 315}, textLabel("general_cancel", outlined(32, {84, 79, 73})), content.no);
}

void FurnitureDialog::addButton(const std::string& picture, Vec2 place, Node* caption,
                                std::function<void()> action) {
    const std::string file = "UI/Dialog/Button_" + picture;
    Sprite* button = put(storeyPicture(file + "_1.png"), {.at = place, .z = 1});
    button->put(caption, {.at = {button->size().w / 2, button->size().h / 2}});
    controls.add({.picture = button,
                  .normal = file + "_1.png",
                  .pressed = file + "_2.png",
                  .tapped = [this, action = std::move(action)] { answer(action); }});
}

void FurnitureDialog::answer(const std::function<void()>& action) {
    close(0);
    if (action) action();
}
