/*
 * Shows a board beside a storey's sign and fills it once, in the constructor, from the storey's
 * present values. Only the level is kept for later. A shop floor adds its stands and two card
 * places, whose rectangles go into cardSlots_; the other kind of floor leaves that list empty. A
 * touch that begins off the board closes it, and one that ends in a card place moves on to the
 * choice of cards.
 */
#include "Classes/Menu/FloorInfoLayer.h"

#include "Classes/cards/CardView.h"
#include "Classes/data/player/Texts.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr Color darkBrown{74, 51, 51};

// How far below the sign the board hangs at a zoom.
float lowering(float zoom) {
    // Outside 0.24 to 1.35 the board stays level with the sign.
    if (zoom > 1.35f || zoom < 0.24f) return 0;
    // The first part follows the zoom, the second grows as the storey shrinks. Zoom 1 gives 100 +
    // 30 = 130, and zoom 0.5 gives 50 + 60 / 0.5 = 170.
    return 100 * zoom + (zoom > 0.9f ? 30.f : zoom > 0.42f ? 60.f : zoom > 0.35f ? 55.f : 45.f) / zoom;
}

Vec2 placeOfBoard(const GameFloor& storey, const Node& board) {
    // The shift from the sign is in the storey's own units, so it shrinks and grows with the zoom.
    // The lowering is taken off afterwards, in screen units, and last the board is kept on the
    // screen.
    const Vec2 sign = storey.toWorld(storey.signPlate()->position() + Vec2{-1100, -30});
    return keptOnScreen(sign - Vec2{0, lowering(storey.parent()->scale())}, board);
}

Label* brownLabel(const std::string& text, float size) {
    return styledLabel(text, {.size = size, .color = darkBrown});
}

} // namespace

FloorInfoLayer::FloorInfoLayer(const GameFloor& storey) : floorLevel(storey.getLevel()) {
    infoBoard = sprite("Temp/FloorInfo_BG_1.png");
    // The board must be in place before the calls below, as they put everything on it.
    put(infoBoard.get(), {.at = placeOfBoard(storey, *infoBoard), .z = 1});
    createFloorInfoUI(storey);
    storey.isVozaziFloor() ? showShop(storey) : showSport();
}

void FloorInfoLayer::createFloorInfoUI(const GameFloor& storey) {
    const auto heading = [&](const char* tag, Vec2 place) {
        infoBoard->put(brownLabel("・ " + textOf(tag), 30), {.at = place, .anchor = byLeft});
    };
    // The name and its value have separate x positions, and the value stands 50 lower. Names wider
    // than 100 are fitted to that width.
    const auto ability = [&](const char* tag, float x, int value, float valueX) {
        Label* name = textLabel(tag, {.size = 25, .color = white, .outline = darkBrown, .outlineWidth = 2});
        infoBoard->put(fitted(name, 100), {.at = {x, 241}, .anchor = byLeft});
        infoBoard->put(brownLabel(std::to_string(value), 28),
                       {.at = {valueX, 191}, .anchor = byLeft, .z = 3});
    };
    const auto slot = [&](const char* tag, float x) {
        infoBoard->put(textLabel(tag, {.size = 20, .color = {252, 252, 252}}), {.at = {x, 247.5f}, .z = 3});
    };
    infoBoard->put(styledLabel(boardText(storey.getVozazi()), {.size = 35, .color = white}),
                   {.at = {320, 340}, .z = 3});
    heading("general_apply_abilities", {37, 286});
    ability("general_pulling", 69, storey.getPulling(), 75);
    ability("general_spending", 190, storey.getSpending(), 190);
    heading("general_place_card", {302, 286});
    slot("general_store", 382.5f);
    slot("general_vozazi", 532);
    heading("general_machine_max", {37, 130});
}

void FloorInfoLayer::showShop(const GameFloor& storey) {
    const std::string stands =
        std::to_string(storey.getDisplayNum()) + "/" + std::to_string(storey.displayLimit());
    infoBoard->put(brownLabel(stands, 30), {.at = {152, 90}});
    const bool widest = storey.getExtending() >= Cell::widest;
    infoBoard->put(brownLabel(textOf(widest ? "general_machine_max_3" : "general_machine_max_2"), 20),
                   {.at = {65, 46}, .anchor = byLeft});

    // Each slot has two corners because the place for a card and the place for an empty slot
    // differ by about two units.
    const struct {
        std::string uuid;
        Vec2 filled, empty;
    } slots[] = {{storey.getCardSeller(), {318, 45}, {320, 42.5f}},
                 {storey.getCardVozazi(), {467, 45}, {469.5f, 42.5f}}};
    for (const auto& [uuid, filled, empty] : slots) {
        // card is null when there is none to show for this uuid, and the empty corner is used
        // then.
        CardView* card = infoBoard->put(cloneCard_uId(uuid), {.at = filled, .z = 4, .scale = 0.325f});
        const Vec2 corner = card ? filled : empty;
        // Empty slots are listed too, so a touch there also opens the cards. With cards in both,
        // the first slot spans x from 318 to 445.4 and the second starts at 467, so they don't
        // overlap.
        cardSlots_.push_back({corner.x, corner.y, 127.4f, 185.575f});
    }
}

// No card slots are listed here, so touches on the board do nothing.
void FloorInfoLayer::showSport() {
    for (const float x : {384.5f, 533.f})
        infoBoard->put(textLabel("ingredient_disable",
                                 {.size = 30, .color = darkBrown, .outline = white, .outlineWidth = 2}),
                       {.at = {x, 132.5f}});
    infoBoard->put(brownLabel("0", 30), {.at = {152, 90}});
    infoBoard->put(brownLabel(textOf("general_minigame_info"), 20), {.at = {65, 46}, .anchor = byLeft});
}

void FloorInfoLayer::touchBegan(const Touch& touch) {
    // The box is compared with the touch as it comes, while touchEnded has to convert the touch
    // into the board's own coordinates, in which the slots are kept.
    if (infoBoard->box().contains(touch.at())) return;
    building()->storeys().view().resetTouch();
    close(modeBuilding);
}

void FloorInfoLayer::touchEnded(const Touch& touch) {
    const Vec2 place = infoBoard->toNode(touch.at());
    if (std::ranges::any_of(cardSlots_, [&](const Rect& slot) { return slot.contains(place); }))
        openDrawCardLayer();
}

// Closes without naming a mode, unlike a touch beside the board, and opens the cards for placement
// on this storey.
void FloorInfoLayer::openDrawCardLayer() {
    Building& shown = *building();
    shown.storeys().view().resetTouch();
    close();
    shown.screens().open(screen::Cards{.view = screen::Cards::placement, .floor = floorLevel});
}
