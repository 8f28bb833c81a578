#include "Classes/ui/widgets/InfoBox.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/FunctionManager.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

using namespace engine;

// Some texts mark their line breaks in this way.
static std::string broken(const std::string& text) { return StoreVal::filterUIText(text, "_", "\n"); }

static std::string useOf(const Price& price) {
    const std::string amount = std::to_string(price.amount);
    if (price.diamonds) return StoreVal::filterUIText(textOf("general_use_diamond"), "@@@", amount);
    // Here only the first mark is the price.
    std::string text = textOf("general_use_gold");
    if (const size_t at = text.find("@@@"); at != text.npos) text.replace(at, 3, amount);
    return text;
}

// --- The layouts

InfoBox::InfoBox() : confirmText_(textOf("general_confirm")), cancelText_(textOf("general_cancel")) {
    FunctionManager::addSpriteFrame_Avatar_icon();
}

void InfoBox::onExit() {
    FunctionManager::removeSpriteFrame_Furniture_icon();
    FunctionManager::removeSpriteFrame_Avatar_icon();
    UpperLayer::onExit();
}

void InfoBox::backPressed() {
    if (tag_ != leaveGame) UpperLayer::backPressed();
}

void InfoBox::place(int tag, const std::string& picture) {
    if (panel_) panel_->remove();
    controls.clear();
    tag_ = tag;
    panel_ = make<DialogPanel>(picture);
    add(panel_, 9999, tag);
}

void InfoBox::addConfirm(Vec2 place) {
    Control button = panel_->addConfirm(confirmText_, place);
    confirm_ = static_cast<Sprite*>(button.picture.get());
    button.tapped = [this] { answer(true); };
    button.enabled = [this] { return confirmEnabled_; };
    controls.add(std::move(button));
}

void InfoBox::addCancel() {
    Control button = panel_->addCancel(cancelText_);
    button.tapped = [this] { answer(false); };
    controls.add(std::move(button));
}

Label* InfoBox::build(int tag, const std::string& title, const std::string& text, bool question) {
    place(tag, "UI/Dialog/Confirm/Info_BG.png");
    panel_->setTitle(title);
    addConfirm(question ? DialogPanel::confirmPlace : panel_->middle());
    if (question) addCancel();
    return panel_->setText(text);
}

void InfoBox::buildPriced(int tag, const std::string& title, const std::string& question,
                          const Price& price) {
    place(tag, "Floor/AddFloor/Info_BG.png");
    panel_->setTitle(textOf(title));
    panel_->setText(useOf(price) + "\n" + textOf(question), {panel_->size().w / 2, 260});
    panel_->setPrice(price);
    addConfirm(DialogPanel::confirmPlace);
    addCancel();
}

// A panel as large as the screen, with a box in its middle and a light behind it.
void InfoBox::buildPrize(const std::string& text, Node* picture) {
    place(prize, "Temp/boxopen_BG_1.png");
    const auto [w, h] = panel_->size();
    auto* light = make<Sprite>(pictures().file("UI/Dialog/LevelUp/Levelup_BG_2.png"));
    light->setPosition(640, 360);
    light->setOpacity(125);
    light->setScale(0.6f);
    light->run(act::forever(act::turnBy(10, 720)));
    panel_->add(light, -1);

    Label* title = textLabel("luxury_title_curtain_result",
                             {.size = 40, .color = white, .outline = {133, 51, 66}, .outlineWidth = 3});
    title->setPosition(w / 2, h - 160);
    panel_->add(title, 1);
    Label* label =
        styledLabel(text, {.color = brownInk, .outline = white, .outlineWidth = 3, .align = Align::Middle});
    label->setPosition(w / 2, h * 0.68f);
    panel_->add(label, 1);
    if (picture) {
        picture->setPosition(w / 2, h / 2 - 15);
        panel_->add(picture);
    }
    addConfirm({w / 2, 185});
}

// --- The boxes

void InfoBox::setUI(const std::string& text) { build(plainNotice, confirmText_, text, false); }

void InfoBox::setUI_generalOK(const std::string& title, const std::string& text) {
    build(notice, title, text, false);
}

void InfoBox::setUI_generalOKCancel(const std::string& title, const std::string& text, int tag) {
    build(tag, title, text, true)->setName("InfoBox_InfoText");
    static_cast<Label&>(*confirm_->children().front()).setOutline(greyInk, 3);
    setTag(tag);
}

void InfoBox::SetUI_End() {
    Label* text = build(leaveGame, textOf("general_game_exit"), textOf("general_exit_notice"), true);
    text->setX(330);
}

void InfoBox::SetUI_display() { build(cardPlacement, confirmText_, broken(textOf("card_notice1")), true); }

void InfoBox::SetUI_minigame() {
    build(cookingGame, confirmText_, broken(textOf("vozazi_still_play")), true);
}

void InfoBox::SetUI() { build(lackOfHearts, confirmText_, broken(textOf("general_lack_heart")), true); }

void InfoBox::SetUI_ingredient() {
    build(lackOfIngredients, confirmText_, broken(textOf("general_lack_ingredient")), true);
}

void InfoBox::SetUI_Gold() { build(lackOfGold, confirmText_, broken(textOf("general_lack_gold")), true); }

void InfoBox::SetUI_Cash() {
    build(lackOfDiamonds, confirmText_, broken(textOf("general_lack_diamond")), true);
}

void InfoBox::SetUI_Cash(int price) {
    price_ = price;
    const std::string work = textOf(floor_ ? "building_extend_complete" : "building_add_complete");
    build(payToFinish, confirmText_, useOf(Price::cash(price)) + "\n" + work, true);
}

void InfoBox::SetUI_Refresh(bool gold) {
    buildPriced(refreshGoods, "luxury_refresh", "luxury_notice_refresh",
                gold ? Price::gold(10000) : Price::cash(5));
}

void InfoBox::SetUI_MyShopConfirm(int, bool diamonds) {
    buildPriced(openCurtain, "luxury_title_curtain_open", "luxury_notice_curtain_open",
                diamonds ? Price::cash(15) : Price::gold(100000));
}

void InfoBox::SetUI_Card_Over() { build(cardsFull, confirmText_, textOf("card_notice_own"), false); }

void InfoBox::SetUI_Auto_Play() { build(automaticPlay, confirmText_, textOf("infobox_notice1"), false); }

void InfoBox::SetUI_Not_Exist_User() { build(event, confirmText_, textOf("check_user_data"), false); }

void InfoBox::SetUI_Not_Event() { build(noEvent, confirmText_, textOf("event_not"), false); }

void InfoBox::SetUI_Event(int kind) {
    static constexpr const char* texts[] = {"event_wreath_info3", "event_chrismas_info3",
                                            "event_clear_reward"};
    if (kind < 0 || kind >= int(std::size(texts))) {
        log("unknown event %d", kind);
        kind = 1;
    }
    build(event, confirmText_, textOf(texts[kind]), false);
}

void InfoBox::setUI_getItem(const std::string& title, const std::string& text, int kind, int amount) {
    struct Gift {
        int kind;
        const char *picture, *name;
    };
    static constexpr Gift gifts[] = {{interactionHearts, "UI/Dialog/Mail/Mail_Heart.png", "heart"},
                                     {giftGold, "UI/Dialog/Quest/Quest_Coin.png", "coin"},
                                     {giftDiamonds, "UI/Dialog/Quest/Quest_Cash.png", "cash"}};
    Label* label = build(itemReceived, title, text, false);
    const auto [w, h] = panel_->size();
    label->setPosition(w / 2, h * 0.4f);
    const auto* gift = std::ranges::find(gifts, kind, &Gift::kind);
    if (gift == std::end(gifts)) return;

    auto* picture = make<Sprite>(pictures().file(gift->picture));
    picture->setName(gift->name);
    picture->setPosition(w / 2, h * 0.6f);
    panel_->add(picture, 1, amount);
    Label* count = styledLabel("x" + std::to_string(amount),
                               {.size = 32, .color = white, .outline = brownInk, .outlineWidth = 4});
    count->setAnchor(1, 0.5f);
    count->setPosition(160, 20);
    picture->add(count, 1);
}

void InfoBox::SetUI_MyShopResult(const ItemData& item, Node* picture) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(item.tag);
    buildPrize(definition ? definition->nick : item.nick, picture);
}

void InfoBox::SetUI_MyShopResult_Overlap(bool diamonds) {
    buildPrize(textOf("luxury_overlap_result"),
               make<Sprite>(pictures().file(diamonds ? "UI/Dialog/Quest/Quest_Cash.png"
                                                     : "UI/Dialog/Quest/Quest_Coin.png")));
    Label* amount = styledLabel("", {.size = 40, .outline = white, .outlineWidth = 3});
    amount->setPosition(panel_->size().w / 2, panel_->size().h * 0.385f);
    panel_->add(amount);
    FunctionManager::setString_delay(this, amount, diamonds ? "10" : "60000");
}

void InfoBox::showNoAd() {
    Building* building = runningBuilding();
    if (!building || !building->display()) return;
    InfoBox* box = create();
    box->setUI_generalOK(textOf("ad_watch_title"), textOf("ad_not_available"));
    building->display()->add(box, 10);
    building->setMode(modeFull);
}

void InfoBox::setConfirmButtonEnabled(bool enabled) {
    if (!confirm_ || enabled == confirmEnabled_) return;
    confirmEnabled_ = enabled;
    controls.cancelled();
    confirm_->setFile(enabled ? "UI/Dialog/Button_Green_1_1.png" : "UI/Dialog/Button_Gray_5_2.png");
}
