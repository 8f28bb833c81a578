#pragma once

// The game's ready notices and questions.

#include "Classes/data/rules/Purchase.h"
#include "Classes/ui/widgets/ConfirmBox.h"

struct ItemData;

// An empty box that one of its builders fills: InfoBox::over(building).SetUI_Gold(). What a question says,
// and where a yes leads, is a row of the table in InfoBox.cpp.
class InfoBox : public ConfirmBox {
public:
    static InfoBox* create() { return engine::make<InfoBox>(); }
    // On top of all that stands on the building's display. The floor is the storey that it is about: where a
    // card is missing, or whose widening is to be paid for, which without one is the new storey.
    static InfoBox& over(Building& building, int floor = 0);
    // What every purchase ends in that the player can't pay. No leads back to where it was tried, and yes to
    // the exchange; the floor is the shop's.
    static InfoBox& showLack(Building& building, Lack lack, int floor = 0);

    // --- Ready texts
    void setUI(const std::string& text) { setUI_generalOK("general_confirm", text); }
    void setUI_generalOK(const std::string& title, const std::string& text);
    // The box can be found by the tag.
    void setUI_generalOKCancel(const std::string& title, const std::string& text, int tag,
                               Answer yes = nullptr);
    // Hearts (3), gold (24) or diamonds (25).
    void setUI_getItem(const std::string& title, const std::string& text, int kind, int amount);

    // --- What is lacking, and where to get it
    void SetUI_Gold() { pick("general_lack_gold"); }
    void SetUI_Cash() { pick("general_lack_diamond"); }
    void SetUI() { pick("general_lack_heart"); }
    void SetUI_ingredient() { pick("general_lack_ingredient"); }
    void SetUI_display() { pick("card_notice1"); }

    // --- Other questions
    void SetUI_End() { pick("general_exit_notice"); }
    // Whether to pay diamonds, so that the work on a storey is finished at once.
    void SetUI_Cash(int price) {
        pick(floor_ ? "building_extend_complete" : "building_add_complete", Price::cash(price));
    }

    // --- Notices
    void SetUI_MyShopResult(const ItemData& item, engine::Node* picture);
    void SetUI_MyShopResult_Overlap(bool diamonds);
    void SetUI_Card_Over() { setUI("card_notice_own"); }
    void SetUI_Auto_Play() { setUI("infobox_notice1"); }
    void SetUI_Event(int kind);
    void SetUI_Not_Exist_User() { setUI("check_user_data"); }
    void SetUI_Not_Event() { setUI("event_not"); }

    // --- For callers outside this project: the game itself uses none of these
    void setFloor(int floor) { floor_ = floor; }
    void SetUI_minigame() { pick("vozazi_still_play"); }
    void SetUI_Refresh(bool gold) {
        pick("luxury_notice_refresh", gold ? Price::gold(10000) : Price::cash(5));
    }
    void SetUI_MyShopConfirm(int, bool diamonds) {
        pick("luxury_notice_curtain_open", diamonds ? Price::cash(15) : Price::gold(100000));
    }

private:
    // By its text.
    void pick(std::string_view question, std::optional<Price> price = {});
    DialogPanel& showPrize(const std::string& text, engine::Node* picture);

    int floor_ = 0;
};
