/*
 * Puts up a board that names the game of one kind of storey and closes on its button. The names
 * come from a small table, searched by kind.
 */
#include "Classes/Menu/growth/OpenFloor.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

// atTop puts the name 50 below the title; otherwise it goes 50 below the middle of the board.
static constexpr struct {
    int kind;
    const char* name;
    bool atTop = false;
} games[] = {
    {doughnutShop, "도넛 타이쿤", true},
    {gimbapShop, "김밥 타이쿤", true},
    {sushiShop, "초밥 타이쿤", true},
    {toastShop, "토스트 타이쿤"},
    {baseballFloor, "야구 게임"},
    {swimmingFloor, "수영장 게임"},
    {golfFloor, "골프 게임"},
    {bowlingFloor, "볼링 게임"},
};

OpenFloor::OpenFloor(int kind) {
    Sprite* board = put(sprite("UI/Dialog/Popup_4.png"), {.at = screenMiddle});
    const auto [w, h] = board->size();
    Sprite* button = sprite("UI/Dialog/Button_Green_4_1.png");
    // The place is worked out from the button's full size, though it is drawn at 0.8.
    board->put(button, {.at = {w - button->size().w / 2 - 5, button->size().h / 2 + 5}, .scale = 0.8f});
    button->put(textLabel("general_confirm", {.size = 40, .color = white}), {.at = middleOf(*button)});
    controls.add({.picture = button, .tapped = [this] { close(modeBuilding); }});

    Label* title = styledLabel("게 임  오 픈", rimmed(40, brownInk));
    const float titleY = h - title->size().h - 5;
    board->put(title, {.at = {w / 2, titleY}});
    // A kind that isn't in the table leaves the board with its title alone.
    for (const auto& game : games)
        if (game.kind == kind)
            board->put(styledLabel(game.name, {.size = 24}),
                       {.at = {w / 2, (game.atTop ? titleY : h / 2) - 50}});
}
