/*
 * Shows the collection book and pays for what is complete in it. Entering asks the server for the
 * claims, and only the answer creates book_ and the controls, so what uses the book runs after it.
 * Tabs and arrows all end in showPage, which clears page_ and fills it for the current tab. A
 * claim is marked in the book first, then sent, and paid in diamonds when the server has answered.
 */
#include "Classes/Menu/collection/CollectionLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/Collection.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/widgets/ConfirmBox.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/system/Log.h"

using namespace engine;

static std::vector<std::string> standingItems(const Storeys& storeys) {
    std::vector<std::string> tags;
    // Stage 0 doesn't count as standing, nor does a stage for which there is no storey.
    for (const ItemData& item : ItemDataManager::shared()->placedList.all())
        if (item.stage != 0 && storeys.at(item.stage)) tags.push_back(item.tag);
    return tags;
}

// Reached from two places: on claiming the first set, and on opening the book when that set was
// claimed earlier.
static void reportFirstSet() { quests::reach(condition::firstCollectionSet, 1); }

void CollectionLayer::onEnter() {
    UpperLayer::onEnter();
    StoreVal::shared()->load_current_time_session();
    loadCollection();
}

void CollectionLayer::loadCollection() {
    Query("get_collection?")
        .user()
        .send({.guard = true,
               .owner = this,
               .refusal = Refusal::NoCatalogue,
               .done = [this, deaf = hold()](const std::string& answer) {
                   // The standing items are listed once, here. What is put up later counts when
                   // the book is loaded again.
                   book_.emplace(answer, standingItems(building()->storeys()));
                   setUI();
               }});
}

void CollectionLayer::setUI() {
    put(sprite("UI/Dialog/Collection/Collection_BG_1.png"), {.at = {}, .anchor = byCorner, .z = 1});
    // Empty for now; showTab gives it the picture that belongs to the tab.
    tabFrame_ = put(make<Sprite>(), {.at = {}, .anchor = byCorner, .z = 4});
    put(sprite(inLanguage("UI/Dialog/Collection/Title_Collection")),
        {.at = {15, 660}, .anchor = byCorner, .z = 4});
    controls
        .add(captionedButton(*this, "UI/Dialog/Button_End_", nullptr, {.at = {1240, 685}, .z = 4},
                             [this] { close(modeBuilding); }))
        .acts = Acts::onRelease;

    TabBar::Look look = TabBar::ownedPages;
    look.actsOnPress = true;
    const std::vector<TabBar::Tab> tabs{{"general_item"}, {"shop_card"}};
    tabs_ = put(make<TabBar>(controls, look, tabs, [this](int tab) { showTab(Tab(tab)); }),
                {.at = {93, 599}, .z = 3});
    add(page_ = make<Node>(), 5);
    pageLabel_ = put(styledLabel("", {.color = brownInk}), {.at = {645, 50}, .z = 6});
    addArrows();
    // Must follow the tabs, the frame, the page node and the label, because showTab and showPage
    // write to all of them.
    showTab(CollectionEntry::itemSet);

    // The quest may have been taken on after the claim.
    if (book_->state({CollectionEntry::itemSet, 0}) == CollectionBook::claimed) reportFirstSet();
}

void CollectionLayer::addArrows() {
    // Larger than any page number is meant to be, and cut by showPage: from page 3, 3 - 99 = -96
    // becomes page 1, and 3 + 99 = 102 becomes the last page.
    constexpr int toTheEnd = 99;
    // Static because the functions below keep references to its rows after this method has
    // returned.
    static constexpr struct {
        const char* pictures;
        bool inAtlas;
        float x;
        int pages;
    } arrows[] = {{"UI/Dialog/Collection/Collection_Arrow_Next_Left_", false, 370, -toTheEnd},
                  {"MainStore_Arrow_Next_Left_", true, 460, -1},
                  {"MainStore_Arrow_Next_Right_", true, 750, 1},
                  {"UI/Dialog/Collection/Collection_Arrow_Next_Right_", false, 840, toTheEnd}};
    for (const auto& arrow : arrows) {
        // The outer arrows are files of their own, the inner ones frames of an atlas. The name
        // ends in 1 at rest and in 2 while pressed.
        const auto picture = [&arrow](bool pressed) {
            const std::string name = arrow.pictures + std::string(pressed ? "2.png" : "1.png");
            return arrow.inAtlas ? pictures().frame(name) : pictures().file(name);
        };
        auto* shown = put(make<Sprite>(picture(false)), {.at = {arrow.x, 13.5f}, .anchor = byCorner, .z = 6});
        controls.add({.picture = shown,
                      .tapped = [this, &arrow] { showPage(currentPage_ + arrow.pages); },
                      .acts = Acts::onPress,
                      .look = [=](Node&, bool pressed) { shown->setPicture(picture(pressed)); }});
    }
}

void CollectionLayer::showTab(Tab tab) {
    // The tab is stored before showPage runs, since lastPage and the choice of contents depend on
    // it.
    tabs_->show(currentTab_ = tab);
    tabFrame_->setFile(tab == CollectionEntry::itemSet ? "UI/Dialog/Collection/Collection_BG_3.png"
                                                       : "UI/Dialog/Collection/Collection_BG_2.png");
    showPage(1);
}

// Sets are spread over pages of equal size, while cards have one page for each grade. The division
// drops a remainder, so the counts have to be multiples of the page size: 10 sets at 4 to a page
// would show only 8.
int CollectionLayer::lastPage() const {
    return currentTab_ == CollectionEntry::itemSet ? shownCollectionSets / collectionSetsOfPage
                                                   : collectionCardCount / collectionCardsOfGrade;
}

void CollectionLayer::showPage(int page) {
    // The only place where the page number is limited, so callers may pass one that is out of
    // range. It needs at least one page, as the upper bound must not be below 1.
    currentPage_ = std::clamp(page, 1, lastPage());
    pageLabel_->setText(std::to_string(currentPage_) + " / " + std::to_string(lastPage()));
    // The old contents go first, so the same call also redraws the current page after a claim.
    page_->removeAll();
    if (currentTab_ == CollectionEntry::itemSet)
        page_setting_item();
    else
        page_setting_card();
}

void CollectionLayer::touchEnded(const Touch& touch) {
    // Stored before the base class handles the touch, so that a tap handled there finds where the
    // finger went down.
    touchBeganPos_ = touch.start();
    ClickingLayer::touchEnded(touch);
}

void CollectionLayer::backPressed() {
    // The back key does nothing while a tutorial step is under way.
    if (!building()->gate().tutorialStep) close();
}

void CollectionLayer::update_collection_data(CollectionEntry entry) {
    // Marks the entry at once, so a second tap while the request is still out ends here and can't
    // be paid twice.
    if (!book_->claim(entry)) return;
    log("name : %s", entry.key().c_str());
    showPage(currentPage_);
    // The server has the claim whether or not the book is still open, so the diamonds come all the same.
    const auto pay = [entry, layer = Weak<CollectionLayer>(this), deaf = hold()](const std::string&) {
        // Granted before the layer is looked at: leaving the book loses only the popup, not the
        // diamonds.
        Reward{giftDiamonds, entry.diamonds()}.grant();
        if (!layer || !layer->inScene()) return;
        layer->collection_popup(entry.kind == CollectionEntry::itemSet ? "collection_reward_item"
                                                                       : "collection_reward_card",
                                textOf("general_receive_diamond", {{"@@@", entry.diamonds()}}));
    };
    // The key counts from 1, so index 0 of the sets is sent as "item_1" with the value 1.
    Query("update_collection?").user().add(entry.key(), 1).send({.guard = true, .done = pay});
    // Only the set at index 0 matters to this quest, and it is reported without waiting for the
    // answer.
    if (entry.kind == CollectionEntry::itemSet && entry.index == 0) reportFirstSet();
}

void CollectionLayer::collection_popup(const std::string& titleTag, const std::string& text) {
    ConfirmBox::ask(this, {.title = titleTag, .text = text, .question = false});
}
