/*
 * Runs a page with the dressed figure and its worth on the left and a grid of clothes under tabs
 * on the right. A tap on a tab goes through changeTap to showTab, which marks it, empties the grid
 * and has fillGrid fill it for that kind. A change of clothes goes through dress, which also
 * renews the two worth figures. Captions and other differences between such pages come from
 * manner_.
 */
#include "Classes/Menu/clothes/ClothesPage.h"

#include "Classes/Menu/clothes/ClothesParts.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/TabBar.h"
#include "engine/actions/Action.h"

using namespace engine;

enum { changingTab = 1 }; // an action
constexpr ClippedList::Layout gridLayout{.window = {341, 10, 916.5f, 480},
                                         .axis = ClippedList::Axis::Horizontal,
                                         .pitch = {181, 230},
                                         .first = {87, 125},
                                         .lanes = 2};

// The order matters: initStat reads the look of the figure, and showTab needs both the tab bar and
// the grid.
void ClothesPage::open(std::optional<int> tab, const std::string&) {
    avatar = put(dressedFigure(playerLook(), 0.8f), {.at = {165, 245}, .z = 3});
    initStat();
    addButton("UI/Dialog/Button_Green_2_", manner_.confirm, greenInk, 240, [this] { confirm(); });
    addButton("UI/Dialog/Button_Orange_2_", "beauty_reset", orangeInk, 85, [this] { resetCharacter(); });
    initChoiceTap();
    add(grid = make<ClippedList>(gridLayout));
    // An empty optional compares as less than 0, so no tab and a number out of range both lead to
    // the first one.
    showTab(tab >= 0 && tab < int(std::size(clothesParts)) ? *tab : 0);
}

// --- What stays

void ClothesPage::initStat() {
    pullingLabel_ = put(styledLabel("", brownText(32)), {.at = {97.5f, 130}, .z = 3});
    spendingLabel_ = put(styledLabel("", brownText(32)), {.at = {230, 130}, .z = 3});
    check_Pulling_Spending();
    put(fitted(styledLabel(StoreVal::shared()->nickname, brownText(32, true)), 280),
        {.at = {165, 520}, .z = 3});

    const char* captions[] = {"general_pulling", "general_spending"};
    for (int i = 0; i < 2; ++i)
        put(textLabel(captions[i],
                      {.size = 22, .color = white, .outline = manner_.captionInk, .outlineWidth = 2}),
            {.at = {manner_.captionX[i], 180}, .anchor = Vec2{manner_.captionAnchor, 0.5f}, .z = 3});
}

void ClothesPage::addButton(const std::string& name, const char* caption, Color ink, float x,
                            std::function<void()> tapped) {
    controls
        .add(captionedButton(*this, name, textLabel(caption, rimmed(28, ink)), {.at = {x, 45}, .z = 3},
                             std::move(tapped)))
        .acts = manner_.buttons;
}

void ClothesPage::initChoiceTap() {
    // A copy, so that the acts set here do not reach other users of these categories.
    TabBar::Look look = TabBar::categories;
    look.categoryActs = manner_.tabs;
    look.markedActs = manner_.shownTabActs;
    std::vector<TabBar::Tab> faces;
    // Tabs follow the order of clothesParts, because showTab uses the tab's number as an index
    // into it.
    for (const ClothesPart& clothes : clothesParts) faces.push_back({clothes.caption, clothes.icon});
    tabs_ = put(make<TabBar>(
                    controls, look, faces, [this](int tab) { changeTap(tab); }, 136.7f),
                {.at = {387.5f, 535.5f}, .z = 2});
}

// --- The figure

void ClothesPage::dress(const Look& look) {
    redress(*avatar, look);
    check_Pulling_Spending();
}

// Counted from what the figure wears at the moment, so it has to be called after each change of
// its look.
void ClothesPage::check_Pulling_Spending() {
    const auto [pulling, spending] = worthOf(avatar->look());
    pullingLabel_->setText(std::to_string(pulling));
    spendingLabel_->setText(std::to_string(spending));
}

// --- The grid

int ClothesPage::currentTab() const { return tabs_->marked(); }

// For a moment the page then takes no taps.
void ClothesPage::changeTap(int tab) {
    // The delay does nothing but exist: both touch handlers ask whether it is still running. open
    // calls showTab directly and so starts without this pause.
    showTab(tab);
    run(act::delay(0.2f), changingTab);
}

void ClothesPage::showTab(int tab) {
    // Marked before the grid is filled, so currentTab() already gives the new tab inside fillGrid.
    tabs_->show(tab);
    grid->clear();
    fillGrid(clothesParts[tab]);
}

void ClothesPage::addCell(Node* cell, std::function<void()> tapped) {
    controls.add({.picture = grid->append(cell), .tapped = std::move(tapped), .acts = Acts::onRelease});
}

// --- Touches

void ClothesPage::touchBegan(const Touch& touch) {
    if (!acting(changingTab)) controls.began(touch);
}

void ClothesPage::touchEnded(const Touch& touch) {
    // A touch that was a drag does not count as a tap, so scrolling the grid chooses nothing.
    if (!acting(changingTab) && isTap(touch)) controls.ended(touch);
    // Called in every case, so that a control pressed before a drag or a tab change does not stay
    // pressed.
    controls.cancelled();
}
