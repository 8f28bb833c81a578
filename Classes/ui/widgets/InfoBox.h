#pragma once

// The game's notices and short questions.

#include "Classes/ui/widgets/ConfirmBox.h"

#include <functional>
#include <string>

struct ItemData;

// An empty box that one of its builders fills: InfoBox::over(building, 10).SetUI_Gold().
class InfoBox : public UpperLayer {
public:
    // Action tags: what the buttons do. Others may be given to a question, too.
    enum eInfoBoxTag {
        leaveGame = 1,
        notice = 2,
        plainNotice = 5,
        lackOfHearts = 10,
        cardPlacement = 15,
        refreshGoods = 23,
        openCurtain = 24,
        prize = 25,
        watchAd = 30,
        itemReceived = 31,
        cookingGame = 50,
        lackOfIngredients = 100,
        cardsFull = 400,
        automaticPlay = 500,
        noEvent = 600,
        event = 700,
        lackOfDiamonds = 1000,
        payToFinish = 1001,
        lackOfGold = 808080,
    };

    static InfoBox* create() { return engine::make<InfoBox>(); }
    InfoBox();
    // On the building's display, with the building in the mode of a full screen.
    static InfoBox& over(Building& building, int z);
    // Over everything there: diamonds are short, or else gold, and the exchange is offered.
    static InfoBox& showLack(Building& building, bool diamonds, int restoreMode);

    // What some boxes set as the building's mode when they close. 0 and mode 3 leave the one that it has.
    int restoreMode = 0;

    // What the opener has to do on an answer. They run when the box has gone, before what its tag opens.
    std::function<void()> confirmed, cancelled;
    // The storey that it is about: of the cards that are missing, or of the work to pay for, which without
    // one is the new storey. Set before the box is filled.
    void setFloor(int floor) { floor_ = floor; }

    // A confirm button that is off is grey and does nothing.
    void setConfirmButtonEnabled(bool enabled);
    bool getConfirmButtonEnabled() const { return confirmEnabled_; }

    // --- Ready texts
    void setUI(const std::string& text);
    void setUI_generalOK(const std::string& title, const std::string& text);
    // The box gets the action tag as its node tag; the text can be found as "InfoBox_InfoText" on the panel.
    void setUI_generalOKCancel(const std::string& title, const std::string& text, int tag);
    // Hearts (3), gold (24) or diamonds (25).
    void setUI_getItem(const std::string& title, const std::string& text, int kind, int amount);

    // --- Questions
    // Whether to leave the game. It is added with Building::leaveQuestion as tag, and is open for as long as
    // such a child is there. The back key is left to the scene, which opens and closes it by that.
    void SetUI_End();
    void SetUI_display();
    void SetUI_minigame();
    void SetUI();            // not enough hearts
    void SetUI_ingredient(); // nor these
    void SetUI_Gold();
    void SetUI_Cash();
    // Whether to pay diamonds, so that the work on a storey is finished at once.
    void SetUI_Cash(int price);
    void SetUI_Refresh(bool gold);
    void SetUI_MyShopConfirm(int, bool diamonds);

    // --- Notices
    void SetUI_MyShopResult(const ItemData& item, engine::Node* picture);
    void SetUI_MyShopResult_Overlap(bool diamonds);
    void SetUI_Card_Over();
    void SetUI_Auto_Play();
    void SetUI_Event(int kind);
    void SetUI_Not_Exist_User();
    void SetUI_Not_Event();

    // Over the display of the building, when there is no advertisement to watch after all.
    static void showNoAd();

protected:
    void backPressed() override;

private:
    // The panel in place of one before.
    void place(int tag, const std::string& picture);
    void addConfirm(engine::Vec2 place);
    engine::Label* build(int tag, const std::string& title, const std::string& text, bool question);
    void buildPriced(int tag, const std::string& title, const std::string& question, const Price& price);
    void buildPrize(const std::string& text, engine::Node* picture);

    void answer(bool yes);
    void goOn(Screens& screens) const;
    void payForWork();

    std::string confirmText_;
    DialogPanel* panel_ = nullptr;
    engine::Sprite* confirm_ = nullptr;
    int tag_ = 0, floor_ = 0, price_ = 0;
    bool confirmEnabled_ = true;
};
