#include "Classes/Menu/growth/OpenFloor.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/floors/Floor.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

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
    Sprite* board = put(storeyPicture("UI/Dialog/Popup_4.png"), {.at = {640, 360}});
    const auto [w, h] = board->size();
    Sprite* button = storeyPicture("UI/Dialog/Button_Green_4_1.png");
    Control control;
    control.picture =
        board->put(button, {.at = {w - button->size().w / 2 - 5, button->size().h / 2 + 5}, .scale = 0.8f});
    button->put(textLabel("general_confirm", {.size = 40, .color = white}),
                {.at = {button->size().w / 2, button->size().h / 2}});
    control.tapped = [this] { close(modeBuilding); };
    controls.add(std::move(control));

    Label* title =
        styledLabel("게 임  오 픈", {.size = 40, .color = white, .outline = brownInk, .outlineWidth = 3});
    const float titleY = h - title->size().h - 5;
    board->put(title, {.at = {w / 2, titleY}});
    for (const auto& game : games)
        if (game.kind == kind)
            board->put(styledLabel(game.name, {.size = 24}),
                       {.at = {w / 2, (game.atTop ? titleY : h / 2) - 50}});
}
