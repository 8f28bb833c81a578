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
#include "Classes/ui/widgets/CaptionedButton.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr const char* stampPicture = "UI/Dialog/Collection/Complete_Stamp.png";

static Label* amountLabel(int diamonds) {
    return styledLabel("x" + std::to_string(diamonds), rimmed(28, darkInk, true));
}

// --- Item sets

// An animated item is a whole tree of pictures.
static void passTint(Node& node) {
    // Both flags go to each node down the tree, so that the colour and opacity which addSet gives
    // to the icon's root reach the nested pictures too.
    node.passColor(true);
    node.passOpacity(true);
    for (const auto& child : node.children()) passTint(*child);
}

void CollectionLayer::page_setting_item() {
    // The index runs on across pages, while the column alone sets the place: column 2 starts at x
    // 620 on each page. Unlike the cards, the sets aren't cut to what is left, so each page shown
    // must have a full row of them.
    for (int column = 0; column < collectionSetsOfPage; ++column)
        addSet((currentPage_ - 1) * collectionSetsOfPage + column, 310 * float(column));
}

void CollectionLayer::addSet(int index, float left) {
    // Slots fill the upper row from the left, then the lower one. The slot indexes this table
    // directly, so a set may have at most four items.
    static constexpr Vec2 places[] = {{112.5f, 430}, {238, 430}, {112.5f, 305}, {238, 305}};
    const CollectionSet& set = collectionSets[index];
    const bool claimed = book_->state({CollectionEntry::itemSet, index}) == CollectionBook::claimed;
    const std::string title = textOf(set.titleTag());
    page_->put(fitted(styledLabel(title, rimmed(32, {133, 51, 66}, true)), 276),
               {.at = {left + 175, 540}, .z = 1});
    if (claimed) log("컬렉션 완료된 아이템 %s", title.c_str());

    for (size_t slot = 0; slot < set.items.size(); ++slot) {
        const ItemData* item = ItemDataManager::shared()->getItemData_Shop(set.items[slot]);
        // An item the shop data doesn't know leaves its place empty; the others keep theirs,
        // because the place depends on the slot and not on the icons drawn so far.
        if (!item) continue;
        Node* icon = page_->put(itemIcon(*item, 0.6f), {.at = places[slot] + Vec2{left, 0}, .z = 1});
        if (book_->check_item(item->tag)) continue;
        passTint(*icon);
        // Only items that check_item denies get here. In an unclaimed set they become faint black
        // shapes; in a claimed one white keeps their colours and only the opacity drops.
        icon->setColor(claimed ? white : black);
        icon->setOpacity(100);
    }
    addSetButton(index, {left + 180, 125});
}

static Label* setCaption(bool claimable) {
    const bool english = StoreVal::shared()->device_language == "en";
    // The English reward caption gets size 25 instead of 33; the hint caption has one size for all
    // languages.
    const TextStyle style = claimable ? rimmed(english ? 25 : 33, orangeInk) : rimmed(33, {51, 47, 38});
    return styledLabel(claimable ? textOf("general_get_reward2") + "\n" + textOf("general_get_reward3")
                                 : textOf("collection_show_hint") + "\n" + textOf("collection_show_hint2"),
                       style.centred());
}

void CollectionLayer::addSetButton(int index, Vec2 corner) {
    const CollectionEntry entry{CollectionEntry::itemSet, index};
    const CollectionBook::State state = book_->state(entry);
    const bool claimable = state == CollectionBook::claimable;
    // The sprite starts without a picture, because the set's state picks it further down. The
    // diamonds are placed by fixed numbers to the left of its corner, so they don't need its size.
    auto* button = page_->put(make<Sprite>(), {.at = corner, .anchor = byCorner});
    button->put(Sprite::frame("Icon_Cash2.png"), {.at = {-67.5f, 60}, .z = 10, .scale = 0.7f});
    button->put(amountLabel(entry.diamonds()), {.at = {-67.5f, 25}, .z = 11});

    Control& control = controls.add({.picture = button, .tapLimit = tapLimit, .acts = Acts::onRelease});
    control.tapped = [=, this] {
        // The state is the one copied when the page was built. The reward is claimed only if the
        // set was claimable then and the stored touch position also lies on the button. Each other
        // tap, on a claimed set too, shows the hint.
        if (claimable && showsAt(*button, touchBeganPos_)) return update_collection_data(entry);
        collection_popup("collection_show_hint", textOf(collectionSets[index].titleTag() + "_hint"));
    };
    // A claimed set shows the stamp in place of a button and gets neither a pressed picture nor a
    // caption. Its control stays, so a tap still opens the hint.
    if (state == CollectionBook::claimed) return void(button->setFile(stampPicture));

    const std::string name = claimable ? "UI/Dialog/Button_Orange_10_" : "UI/Dialog/Button_Gray_9_";
    button->setFile(control.normal = name + "1.png");
    control.pressed = name + "2.png";
    // Comes after setFile, since the caption's place is worked out from the size of the button's
    // picture.
    button->put(setCaption(claimable), {.at = {button->size().w / 2, button->size().h / 2 + 2}});
}

// --- Cards

void CollectionLayer::page_setting_card() {
    constexpr int columns = 7;
    const int first = (currentPage_ - 1) * collectionCardsOfGrade;
    // The last page may be short, so the count is cut to the cards that are left. If first lies
    // past the end, the count is negative and the loop draws nothing.
    const int count = std::min(collectionCardsOfGrade, CardManager::shared()->getCollectionSize() - first);
    // Cells run along rows of seven. Cell 9, for example, is column 2 of row 1 and stands at x
    // 463, y 218.
    for (int cell = 0; cell < count; ++cell)
        addCard(first + cell, {177.5f * float(cell % columns) + 108, 446 - 228 * float(cell / columns)});
}

void CollectionLayer::addCard(int index, Vec2 middle) {
    const Card& card = *CardManager::shared()->getCollectionCard(index);
    Sprite* face = page_->put(cloneFrontPlane(card), {.at = middle, .scale = 0.375f});
    // A claimed card gets the stamp beside its face, a claimable one a button, and an open one a
    // dark, half-clear cover on the face itself, which therefore shrinks with it.
    switch (book_->state({CollectionEntry::card, index})) {
    case CollectionBook::claimed:
        log("컬렉션 완료된 카드 %s", card.name.c_str());
        page_->put(sprite(stampPicture),
                   {.at = middle + Vec2{-80, 30}, .anchor = byCorner, .z = 1, .scale = 0.7f});
        break;
    case CollectionBook::claimable:
        // 62.5 is half the button's width of 125, so the button is centred on the card.
        addCardButton(index, cardGrade(card.grade).number, middle - Vec2{62.5f, 92.5f});
        break;
    case CollectionBook::open:
        auto* cover = face->put(sprite("Card/UI/Gacha/Card_Bonus.png"), {.at = middleOf(*face), .z = 5});
        cover->setColor({50, 50, 50});
        cover->setOpacity(100);
    }
}

void CollectionLayer::addCardButton(int index, int grade, Vec2 corner) {
    constexpr Size size{125, 54};
    Control& button = controls.add(captionedButton(*page_, "UI/Dialog/Button_Orange_8_", nullptr,
                                                   {.at = corner, .anchor = byCorner, .z = 1}));
    // Stretches the picture to 125 by 54 whatever its own size: one 250 wide is scaled by 0.5. The
    // caption and the diamonds are put on the page and not on the button, so that they aren't
    // stretched with it.
    button.picture->setScale(size.w / button.picture->size().w, size.h / button.picture->size().h);
    button.tapped = [this, index] { update_collection_data({CollectionEntry::card, index}); };
    button.tapLimit = tapLimit;
    button.acts = Acts::onRelease;

    page_->put(fitted(textLabel("general_get_reward", rimmed(22, orangeInk)), size.w - 20),
               {.at = corner + Vec2{size.w / 2, size.h / 2 + 2}, .z = 2});
    page_->put(Sprite::frame("Icon_Cash1.png"), {.at = corner + Vec2{52.5f, 97.5f}, .z = 2, .scale = 0.55f});
    // A grade number of 0 shows the diamond without an amount.
    if (grade)
        page_->put(amountLabel(collectionCardDiamonds(grade)), {.at = corner + Vec2{82.5f, 90}, .z = 3});
}
