#include "Classes/ui/widgets/InfoBox.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/FunctionManager.h"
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

InfoBox::InfoBox() : confirmText_(textOf("general_confirm")) {}

InfoBox& InfoBox::over(Building& building, int z) {
    InfoBox* box = create();
    building.display()->add(box, z);
    building.setMode(modeFull);
    return *box;
}

InfoBox& InfoBox::showLack(Building& building, bool diamonds, int restoreMode) {
    InfoBox& box = over(building, 99999);
    diamonds ? box.SetUI_Cash() : box.SetUI_Gold();
    box.restoreMode = restoreMode;
    return box;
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
    Control& button = controls.add(panel_->addConfirm([this] { answer(true); }, place));
    button.enabled = [this] { return confirmEnabled_; };
    confirm_ = static_cast<Sprite*>(button.picture.get());
}

Label* InfoBox::build(int tag, const std::string& title, const std::string& text, bool question) {
    place(tag, "UI/Dialog/Confirm/Info_BG.png");
    panel_->setTitle(title);
    addConfirm(question ? DialogPanel::confirmPlace : panel_->middle());
    if (question) controls.add(panel_->addCancel([this] { answer(false); }));
    return panel_->setText(text);
}

void InfoBox::buildPriced(int tag, const std::string& title, const std::string& question,
                          const Price& price) {
    place(tag, "Floor/AddFloor/Info_BG.png");
    panel_->setTitle(textOf(title));
    panel_->setText(useOf(price) + "\n" + textOf(question), {panel_->size().w / 2, 260});
    panel_->setPrice(price);
    addConfirm(DialogPanel::confirmPlace);
    controls.add(panel_->addCancel([this] { answer(false); }));
}

// A panel as large as the screen, with a box in its middle and a light behind it.
void InfoBox::buildPrize(const std::string& text, Node* picture) {
    place(prize, "Temp/boxopen_BG_1.png");
    const auto [w, h] = panel_->size();
    panel_->put(makeRays(125), {.at = screenMiddle, .z = -1, .scale = 0.6f});
    panel_->put(textLabel("luxury_title_curtain_result", rimmed(40, {133, 51, 66})),
                {.at = {w / 2, h - 160}, .z = 1});
    panel_->put(styledLabel(text, brownText(30).centred()), {.at = {w / 2, h * 0.68f}, .z = 1});
    panel_->put(picture, {.at = {w / 2, h / 2 - 15}});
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

    Sprite* picture = panel_->put(sprite(gift->picture), {.at = {w / 2, h * 0.6f}, .z = 1, .tag = amount});
    picture->setName(gift->name);
    picture->put(styledLabel("x" + std::to_string(amount), outlined(32, white, brownInk, 4)),
                 {.at = {160, 20}, .anchor = byRight, .z = 1});
}

void InfoBox::SetUI_MyShopResult(const ItemData& item, Node* picture) {
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(item.tag);
    buildPrize(definition ? definition->nick : item.nick, picture);
}

void InfoBox::SetUI_MyShopResult_Overlap(bool diamonds) {
    buildPrize(textOf("luxury_overlap_result"),
               sprite(diamonds ? "UI/Dialog/Quest/Quest_Cash.png" : "UI/Dialog/Quest/Quest_Coin.png"));
    const auto [w, h] = panel_->size();
    Label* amount = panel_->put(styledLabel("", outlined(40, black, white)), {.at = {w / 2, h * 0.385f}});
    FunctionManager::setString_delay(this, amount, diamonds ? "10" : "60000");
}

void InfoBox::showNoAd() {
    Building* building = runningBuilding();
    if (building && building->display())
        over(*building, 10).setUI_generalOK(textOf("ad_watch_title"), textOf("ad_not_available"));
}

void InfoBox::setConfirmButtonEnabled(bool enabled) {
    if (!confirm_ || enabled == confirmEnabled_) return;
    confirmEnabled_ = enabled;
    controls.cancelled();
    confirm_->setFile(enabled ? "UI/Dialog/Button_Green_1_1.png" : "UI/Dialog/Button_Gray_5_2.png");
}
