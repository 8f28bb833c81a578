/*
 * Opens the game's notices one at a time, without the situations that lead to them. Nearly every
 * entry goes through notice(), which makes an InfoBox, lets the entry's function choose its
 * contents and only then puts it on the stage. The question with a price and the network error go
 * their own ways, through ConfirmBox and through the error hook. Some entries need values set
 * beforehand, on the box or in the shared StoreVal.
 */
#include "Classes/Menu/parts/PrizePicture.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "desktop/gallery/Gallery.h"

using namespace engine;

namespace gallery {

// Opens a box that a function has filled.
static Show notice(std::string name, std::function<void(InfoBox&)> fill) {
    // The function is moved into the show, because the show runs long after notice() has returned,
    // and can run again.
    return {std::move(name), [fill = std::move(fill)](Node& stage) {
                InfoBox* box = InfoBox::create();
                fill(*box);
                stage.add(box);
            }};
}

// Called only from inside the entries' functions, so a text is looked up when its show runs and
// not while the static page is being built, before main has begun.
static std::string text(const char* tag) { return StoreVal::shared()->getUITextByTag(tag); }

static const Page notices{
    "Notices",
    {
        notice("leave the game", [](auto& box) { box.SetUI_End(); }),
        notice("card notice", [](auto& box) { box.SetUI_display(); }),
        notice("still cooking", [](auto& box) { box.SetUI_minigame(); }),
        notice("no hearts", [](auto& box) { box.SetUI(); }),
        notice("no ingredients", [](auto& box) { box.SetUI_ingredient(); }),
        notice("no gold", [](auto& box) { box.SetUI_Gold(); }),
        notice("no diamonds", [](auto& box) { box.SetUI_Cash(); }),
        notice("pay for a storey", [](auto& box) { box.SetUI_Cash(12); }),
        notice("pay for an extension",
               [](auto& box) {
                   // The call is the same as for a storey, SetUI_Cash(12); the floor set before it
                   // is what sets this entry apart.
                   box.setFloor(5);
                   box.SetUI_Cash(12);
               }),
        notice("new goods for gold", [](auto& box) { box.SetUI_Refresh(true); }),
        notice("new goods for diamonds", [](auto& box) { box.SetUI_Refresh(false); }),
        notice("curtain for gold", [](auto& box) { box.SetUI_MyShopConfirm(0, false); }),
        notice("curtain for diamonds", [](auto& box) { box.SetUI_MyShopConfirm(0, true); }),
        notice("prize",
               [](auto& box) {
                   // Set before the picture of the prize is made. It is the shared value, so it
                   // stays at 2 for the shows opened afterwards.
                   StoreVal::shared()->gender = 2;
                   const ItemData top{.tag = "top_104", .nick = "Top"};
                   box.SetUI_MyShopResult(top, prizePicture(1, top));
               }),
        notice("gold for a double", [](auto& box) { box.SetUI_MyShopResult_Overlap(false); }),
        notice("diamonds for a double", [](auto& box) { box.SetUI_MyShopResult_Overlap(true); }),
        notice("cards full", [](auto& box) { box.SetUI_Card_Over(); }),
        notice("automatic play", [](auto& box) { box.SetUI_Auto_Play(); }),
        notice("wreath event", [](auto& box) { box.SetUI_Event(0); }),
        notice("winter event", [](auto& box) { box.SetUI_Event(1); }),
        notice("new year event", [](auto& box) { box.SetUI_Event(2); }),
        notice("unknown player", [](auto& box) { box.SetUI_Not_Exist_User(); }),
        notice("no event", [](auto& box) { box.SetUI_Not_Event(); }),
        notice(
            "watch a film",
            [](auto& box) { box.setUI_generalOKCancel(text("ad_watch_title"), text("ad_watch_info"), 0); }),
        notice("no film",
               [](auto& box) { box.setUI_generalOK(text("ad_watch_title"), text("ad_not_available")); }),
        notice("film's reward",
               [](auto& box) { box.setUI_getItem(text("ad_reward_title"), text("ad_reward_info"), 25, 1); }),
        notice("plain notice", [](auto& box) { box.setUI(text("infobox_notice1")); }),
        {"question with a price",
         [](Node& stage) {
             // The box is handed the stage itself and finds its own place there, so this entry
             // adds nothing.
             ConfirmBox::ask(
                 &stage,
                 {.title = "luxury_refresh", .text = "luxury_notice_refresh", .price = Price::gold(300)});
         }},
        {"network error", [](Node&) { hooks().showError(DebugBox::errorNetwork, text("debugbox_error1")); }},
    }};

} // namespace gallery
