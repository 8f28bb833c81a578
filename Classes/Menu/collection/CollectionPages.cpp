// What the pages of the collection book show.

#include "Classes/Menu/collection/CollectionLayer.h"
#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/StoreVal.h"
#include "Classes/cards/CardFace.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/ui/widgets/TapPopup.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr Vec2 lowerLeft{0, 0};
static constexpr Color orangeInk{255, 128, 0};
static constexpr float tapLimit = 30;
static constexpr const char* stampPicture = "UI/Dialog/Collection/Complete_Stamp.png";

static Label* amountLabel(int diamonds) {
    return styledLabel("x" + std::to_string(diamonds), rimmed(28, {65, 37, 51}, true));
}

static void fit(Label& label, float room) { label.setScale(std::min(1.f, room / label.size().w)); }

// --- Item sets

// An animated item is a whole tree of pictures.
static void passTint(Node& node) {
    node.passColor(true);
    node.passOpacity(true);
    for (const auto& child : node.children()) passTint(*child);
}

void CollectionLayer::page_setting_item() {
    for (int column = 0; column < collectionSetsOfPage; ++column)
        addSet((currentPage_ - 1) * collectionSetsOfPage + column, 310 * float(column));
}

void CollectionLayer::addSet(int index, float left) {
    static constexpr Vec2 places[] = {{112.5f, 430}, {238, 430}, {112.5f, 305}, {238, 305}};
    const CollectionSet& set = collectionSets[index];
    const bool claimed = book_->state({CollectionEntry::itemSet, index}) == CollectionBook::claimed;
    const std::string title = textOf(set.titleTag());
    fit(*page_->put(styledLabel(title, rimmed(32, {133, 51, 66}, true)), {.at = {left + 175, 540}, .z = 1}),
        276);
    if (claimed) log("컬렉션 완료된 아이템 %s", title.c_str());

    for (size_t slot = 0; slot < set.items.size(); ++slot) {
        const ItemData* item = ItemDataManager::shared()->getItemData_Shop(set.items[slot]);
        if (!item) continue;
        Node* icon = page_->put(itemIcon(*item, 0.6f), {.at = places[slot] + Vec2{left, 0}, .z = 1});
        if (book_->check_item(item->tag)) continue;
        passTint(*icon);
        icon->setColor(claimed ? white : black);
        icon->setOpacity(100);
    }
    addSetButton(index, {left + 180, 125});
}

static Label* setCaption(bool claimable) {
    const bool english = StoreVal::shared()->device_language == "en";
    TextStyle style = claimable ? rimmed(english ? 25 : 33, orangeInk) : rimmed(33, {51, 47, 38});
    style.align = Align::Middle;
    return styledLabel(claimable ? textOf("general_get_reward2") + "\n" + textOf("general_get_reward3")
                                 : textOf("collection_show_hint") + "\n" + textOf("collection_show_hint2"),
                       style);
}

void CollectionLayer::addSetButton(int index, Vec2 corner) {
    const CollectionEntry entry{CollectionEntry::itemSet, index};
    const CollectionBook::State state = book_->state(entry);
    const bool claimable = state == CollectionBook::claimable;
    auto* button = page_->put(make<Sprite>(), {.at = corner, .anchor = lowerLeft});
    button->put(Sprite::frame("Icon_Cash2.png"), {.at = {-67.5f, 60}, .z = 10, .scale = 0.7f});
    button->put(amountLabel(entry.diamonds()), {.at = {-67.5f, 25}, .z = 11});

    Control& control = controls.add({.picture = button, .tapLimit = tapLimit, .acts = Acts::onRelease});
    control.tapped = [=, this] {
        if (claimable && showsAt(*button, touchBeganPos_)) return update_collection_data(entry);
        collection_popup("collection_show_hint", textOf(collectionSets[index].titleTag() + "_hint"));
    };
    if (state == CollectionBook::claimed) return void(button->setFile(stampPicture));

    const std::string name = claimable ? "UI/Dialog/Button_Orange_10_" : "UI/Dialog/Button_Gray_9_";
    button->setFile(control.normal = name + "1.png");
    control.pressed = name + "2.png";
    button->put(setCaption(claimable), {.at = {button->size().w / 2, button->size().h / 2 + 2}});
}

// --- Cards

void CollectionLayer::page_setting_card() {
    constexpr int columns = 7;
    const int first = (currentPage_ - 1) * collectionCardsOfGrade;
    const int count = std::min(collectionCardsOfGrade, CardManager::shared()->getCollectionSize() - first);
    for (int cell = 0; cell < count; ++cell)
        addCard(first + cell, {177.5f * float(cell % columns) + 108, 446 - 228 * float(cell / columns)});
}

void CollectionLayer::addCard(int index, Vec2 middle) {
    const Card& card = *CardManager::shared()->getCollectionCard(index);
    Sprite* face = page_->put(cloneFrontPlane(card), {.at = middle, .scale = 0.375f});
    switch (book_->state({CollectionEntry::card, index})) {
    case CollectionBook::claimed:
        log("컬렉션 완료된 카드 %s", card.name.c_str());
        page_->put(Sprite::file(stampPicture),
                   {.at = middle + Vec2{-80, 30}, .anchor = lowerLeft, .z = 1, .scale = 0.7f});
        break;
    case CollectionBook::claimable:
        addCardButton(index, cardGrade(card.grade).number, middle - Vec2{62.5f, 92.5f});
        break;
    case CollectionBook::open:
        auto* cover = face->put(make<Sprite>(pictures().file("Card/UI/Gacha/Card_Bonus.png")),
                                {.at = {face->size().w / 2, face->size().h / 2}, .z = 5});
        cover->setColor({50, 50, 50});
        cover->setOpacity(100);
    }
}

void CollectionLayer::addCardButton(int index, int grade, Vec2 corner) {
    constexpr Size size{125, 54};
    const std::string normal = "UI/Dialog/Button_Orange_8_1.png";
    auto* button =
        page_->put(make<Sprite>(pictures().file(normal)), {.at = corner, .anchor = lowerLeft, .z = 1});
    button->setScaleX(size.w / button->size().w);
    button->setScaleY(size.h / button->size().h);
    controls.add({.picture = button,
                  .normal = normal,
                  .pressed = "UI/Dialog/Button_Orange_8_2.png",
                  .tapped =
                      [this, index] {
                          update_collection_data({CollectionEntry::card, index});
                      },
                  .tapLimit = tapLimit,
                  .acts = Acts::onRelease});

    fit(*page_->put(textLabel("general_get_reward", rimmed(22, orangeInk)),
                    {.at = corner + Vec2{size.w / 2, size.h / 2 + 2}, .z = 2}),
        size.w - 12);
    page_->put(Sprite::frame("Icon_Cash1.png"), {.at = corner + Vec2{52.5f, 97.5f}, .z = 2, .scale = 0.55f});
    if (grade)
        page_->put(amountLabel(collectionCardDiamonds(grade)), {.at = corner + Vec2{82.5f, 90}, .z = 3});
}
