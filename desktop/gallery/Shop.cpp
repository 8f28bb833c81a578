/*
 * Shows parts of the shop without the shop around them. The page of heart slots needs a frame to
 * report to, so a bare one stands in for it and answers with as little as it can. The previews
 * dress a figure, hand it to the popup together with the goods and the price, and then make it the
 * popup's child.
 */
#include "Classes/Menu/shop/MainChargeLayer.h"
#include "Classes/Menu/shop/ShopPopupLayer.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/records/ItemData.h"
#include "desktop/gallery/Gallery.h"

using namespace engine;

namespace gallery {

namespace {

// A frame with nothing but its page, which the back key closes.
struct BareFrame : UpperLayer, ShopFrame {
    const screen::Shop& opening() const override { return opened; }
    bool inventory() const override { return false; }
    // A lack of money leads nowhere here, as there is no other page to send the player to.
    void cash_gold_Check(Lack) override {}
    // The layer itself can be held, but the frame has no buttons, so holdButtons() gives back an
    // empty hold.
    Hold holdAll() override { return hold(); }
    Hold holdButtons() override { return {}; }
    // With no shop or building behind the frame, both ways out just close it.
    void exitMainShop() override { close(); }
    void exitToBuilding() override { close(); }

    screen::Shop opened;
};

void heartSlots(Node& stage) {
    // Set before the page is made and opened, so that it finds this number from the start.
    StoreVal::shared()->heart_open = 5;
    auto* frame = stage.put(make<BareFrame>(), {});
    frame->put(Sprite::file("UI/Dialog/MainShop/Store_BG_8.png"), {.at = {640, 360}});
    // The page keeps to the frame it is given by being its child, so the two go together.
    frame->put(make<MainChargeLayer>(*frame, true), {})->open(exchange::heartSlots, "");
}

Show preview(std::string name, ItemData item, Price price) {
    return {std::move(name), [=](Node& stage) {
                Look look;
                // One value for both, so that the shared gender, the figure and the clothes made
                // below agree.
                look.gender = StoreVal::shared()->gender = 2;
                Person* shopper = dressedFigure(look);
                for (const auto& [kind, id] : {std::pair{ClothingKind::Hair, "hair_101"},
                                               {ClothingKind::Face, "face_101"},
                                               {ClothingKind::Top, "top_101"},
                                               {ClothingKind::Bottoms, "bottoms_101"}})
                    shopper->wear(makeClothes(kind, look.gender, id));
                // The popup is built around the finished figure, which reaches the stage only as
                // its child.
                stage.put(make<ShopPopupLayer>(*shopper, -1, item, price), {})->add(shopper);
            }};
}

const Page shop{
    "Shop",
    {
        {"heart slots", heartSlots},
        preview("preview of a top", {.tag = "top_104", .nick = "Top"}, Price::gold(750)),
        preview("preview of a chair",
                {.tag = "normal_floor_chair008", .atlas = "Furniture/chair_atlas", .nick = "Chair"},
                Price::cash(3)),
    }};

} // namespace

} // namespace gallery
