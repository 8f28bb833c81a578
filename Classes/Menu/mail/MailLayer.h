#pragma once

#include "Classes/Menu/mail/Mailbox.h"
#include "Classes/ui/widgets/TapPopup.h"

class ClippedList;
class ConfirmBox;
class TabBar;
struct CardPack;
struct DialogText;

// The mailbox: a tab of gifts and one of hearts. Its tabs and its cross go on working beside a box.
class MailLayer : public TapPopup {
public:
    enum Tab { gifts, hearts };

    // The function shows the player's hearts anew on the display.
    explicit MailLayer(std::function<void()> heartsChanged);

    // Without what has expired meanwhile, and without a box.
    void changeLayer(Tab tab);

private:
    void onEnter() override;
    void backPressed() override;

    void setUI();
    engine::Sprite* addSmallButton(engine::Node& on, const std::string& picture, engine::Label* caption,
                                   engine::Vec2 place, Tapped tapped);
    void showList();

    void receiveHearts(const InterActionData& mail);
    void receiveAllHearts();
    void showHeartsReceived();
    void receiveGift(const InterActionData& mail);
    void receiveAllGifts();
    void openPack(const InterActionData& mail, const CardPack& pack);
    items::Delivery delivery() const;
    template<class Screen> UpperLayer* giveWayTo(const Screen& screen);

    void openBox(const DialogText& text, Tapped yes = nullptr);
    void ask(const char* tag, Tapped yes);
    void infoBox_heartSlotFull();
    void createGeneralOkInfoBox(const std::string& message);
    void closeInfoBox();

    Mailbox mailbox_;
    std::function<void()> heartsChanged_;
    Tab tab_ = hearts;
    TabBar* tabs_;
    ClippedList* list_;
    engine::Label* notice_;
    engine::Sprite* attendanceButton_;
    ConfirmBox* box_ = nullptr;
};
