/*
 * Shows the hearts and gifts that have been sent to the player, one tab at a time, and takes them
 * in singly or together. The mails live in mailbox_, which is filled from the server when the
 * layer enters; showList() draws the tab in tab_ from it. Taking something in changes the mailbox
 * first, and then the list is drawn anew. Questions and notices share the single box in box_, and
 * while it is open the buttons and the list are switched off.
 */
#include "Classes/Menu/mail/MailLayer.h"

#include "Classes/Menu/mail/MailRow.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/CardPacks.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/TabBar.h"

using namespace engine;

// A gift may name an item that the catalogue doesn't have. Its button then does nothing, so the
// mail stays where it is.
static bool isUnknownItem(const InterActionData& mail) {
    return mail.type == giftItem && !ItemDataManager::shared()->getItemData_All(mail.content);
}

MailLayer::MailLayer(std::function<void()> heartsChanged) : heartsChanged_(std::move(heartsChanged)) {
    setUI();
    showList();
    // Touch stays off until the mails have arrived in onEnter(); up to then the list is drawn from
    // an unfilled mailbox.
    setTouchEnabled(false);
}

void MailLayer::onEnter() {
    TapPopup::onEnter();
    StoreVal::shared()->load_current_time_session();
    ServerSenderManager::sharedManager()->getInteractionFromServer(*this, [this] {
        // The mailbox has to take over the mails before changeLayer() drops the expired ones and
        // draws the rest.
        mailbox_.setInteractionItems();
        setTouchEnabled(true);
        changeLayer(hearts);
    });
}

void MailLayer::backPressed() {
    // During a tutorial step the back key does nothing. Otherwise an open box gets it first, and
    // the layer closes only if there is none.
    if (building()->gate().tutorialStep) return;
    box_ ? box_->backPressed() : close();
}

// Closes this layer only if the other screen did open, so a refusal leaves the mail in place. The
// result is null then.
template<class Screen> UpperLayer* MailLayer::giveWayTo(const Screen& screen) {
    UpperLayer* next = building()->screens().open(screen);
    if (next) close(modeKept);
    return next;
}

// --- The frame and the list

void MailLayer::setUI() {
    put(sprite("Temp/Mail_BG_1.png"), {.at = screenMiddle});
    put(sprite("UI/Dialog/Mail/Mail_BG_2.png"), {.at = screenMiddle, .z = 3});
    put(sprite(inLanguage("UI/Dialog/Mail/Mail_Title")), {.at = {165, 654}, .anchor = byLeft, .z = 3});
    put(textLabel("mail_notice3", {.size = 20, .color = {52, 45, 55}}), {.at = {494, 572}, .anchor = byLeft});
    addCross(*this, {.at = {1135, 675}, .z = 5}, 200, [this] { close(modeBuilding); });

    const auto button = [this](const char* caption, float x, Tapped tapped) {
        return addSmallButton(*this, "UI/Dialog/Button_Green_6_1.png",
                              textLabel(caption, rimmed(20, greenInk)), {x, 582}, std::move(tapped));
    };
    attendanceButton_ = button("mail_attendance", 931, [this] { giveWayTo(screen::Attendance{}); });
    button("mail_receive_all", 1061, [this] { tab_ == hearts ? receiveAllHearts() : receiveAllGifts(); });

    // The page number is cast straight to Tab, so these captions have to stand in the order of its
    // values.
    tabs_ = put(make<TabBar>(controls, TabBar::pages,
                             std::vector<TabBar::Tab>{{"mail_giftbox"}, {"charge_heart"}},
                             [this](int tab) { changeLayer(Tab(tab)); }),
                {.at = {225, 572}, .z = 1});
    list_ = make<ClippedList>(
        ClippedList::Layout{.window = {162, 67.5f, 957, 462}, .pitch = {957, 130}, .first = {60, 75}});
    add(list_, 10);
    notice_ = put(styledLabel("", {.size = 32, .color = {83, 51, 63}}), {.at = {640, 295}, .z = 15});
}

Sprite* MailLayer::addSmallButton(Node& on, const std::string& picture, Label* caption, Vec2 place,
                                  Tapped tapped) {
    Sprite* button = on.put(sprite(picture), {.at = place, .z = 5});
    button->put(fitted(caption, button->size().w - 20), {.at = middleOf(*button)});
    controls.add({.picture = button,
                  .normal = picture,
                  .pressed = "UI/Dialog/Button_Green_6_2.png",
                  .tapped = std::move(tapped),
                  .enabled = [this] { return !box_; }});
    return button;
}

// Expired mails go before the list is drawn. An open box is closed too, as its question may
// concern a mail that is no longer shown.
void MailLayer::changeLayer(Tab tab) {
    mailbox_.expiration_Check();
    closeInfoBox();
    tab_ = tab;
    showList();
}

void MailLayer::showList() {
    const std::vector<InterActionData>& mails = tab_ == hearts ? mailbox_.heartList : mailbox_.giftList;
    tabs_->show(tab_);
    attendanceButton_->setVisible(tab_ == gifts);
    notice_->setText(mails.empty() ? textOf(tab_ == hearts ? "mail_notice1" : "mail_notice2") : "");
    list_->clear();
    for (const InterActionData& mail : mails) {
        // The mail is copied into the button and again into the question, because the mailbox's
        // lists can change before the player answers.
        const auto pressed = [this, mail] {
            if (tab_ == hearts) return ask("mail_get_heart", [this, mail] { receiveHearts(mail); });
            if (!isUnknownItem(mail)) ask("mail_get_item", [this, mail] { receiveGift(mail); });
        };
        addSmallButton(*list_->append(mailRow(mail)), "UI/Dialog/Button_Green_5_1.png",
                       textLabel("general_receive", rimmed(32, greenInk)), {820, 20}, pressed);
    }
}

// --- Hearts

void MailLayer::receiveHearts(const InterActionData& mail) {
    // Room is checked before anything is taken, so with a full store the mail is kept.
    if (Mailbox::heartsFull()) return infoBox_heartSlotFull();
    if (!mailbox_.getHeartReceive(mail.uuid)) return;
    heartsChanged_();
    showHeartsReceived();
}

void MailLayer::receiveAllHearts() {
    if (mailbox_.heartList.empty()) return createGeneralOkInfoBox("mail_notice1");
    if (Mailbox::heartsFull()) return infoBox_heartSlotFull();
    const bool filled = mailbox_.getAllHeartReceive();
    // The owner is told even if the result is false; then the list is merely redrawn, without a
    // count of hearts.
    heartsChanged_();
    filled ? showHeartsReceived() : showList();
}

void MailLayer::showHeartsReceived() {
    // The list comes first, since changeLayer() closes any open box and would take the message
    // with it.
    changeLayer(hearts);
    createGeneralOkInfoBox(textOf("charge_heart_inven", {{"@@@", mailbox_.receivedHeartCount}}));
}

// --- Gifts

// The building's circle turns while an item is under way.
items::Delivery MailLayer::delivery() const {
    // The callback does nothing when called. It is there to own the hold, which ends when the last
    // copy of the callback is gone.
    return {.ended = [turning = building()->hold(Wait::turning)] {}};
}

void MailLayer::receiveGift(const InterActionData& mail) {
    // Card packs and random boxes go to screens of their own; anything else is taken in here, and
    // the list is redrawn if that succeeds.
    if (const CardPack* pack = packIn(mail))
        openPack(mail, *pack);
    else if (mail.type == giftRandomBox)
        giveWayTo(screen::RandomBoxes{});
    else if (mailbox_.getItemReceive(mail.uuid, delivery()))
        changeLayer(gifts);
}

void MailLayer::receiveAllGifts() {
    // Asks the server once more, so that gifts which came since the layer opened are taken too.
    ServerSenderManager::sharedManager()->getInteractionFromServer(*this, [this] {
        mailbox_.setInteractionItems();
        const std::optional<int> taken = mailbox_.getAllItemsReceive(delivery());
        // No value ends it without a message. A value of 0 gives one notice, any other number the
        // notice that the gifts were received.
        if (!taken) return;
        changeLayer(gifts);
        createGeneralOkInfoBox(*taken ? "mailbox_receive_all" : "mail_notice4");
    });
}

void MailLayer::openPack(const InterActionData& mail, const CardPack& pack) {
    // Without room for the cards the pack isn't opened, and a notice over the building replaces
    // this layer.
    if (!pack.fits()) {
        InfoBox::over(*building()).SetUI_Card_Over();
        return close(modeKept);
    }
    // The mail may have left the cache since its row was drawn; then there is nothing to open.
    if (!interactions::cached(mail.uuid)) return;
    // The shop shows itself when it deals the cards.
    if (Node* shop = giveWayTo(screen::Shop{.page = ShopPageId::cards, .freePack = {mail.uuid}}))
        shop->setVisible(false);
}

// --- Boxes

void MailLayer::openBox(const DialogText& text, Tapped yes) {
    // The old box has to go first: its closed callback clears box_ and switches the list on, which
    // would undo the lines below if it came later.
    closeInfoBox();
    list_->setTouchEnabled(false);
    box_ = put(make<ConfirmBox>(text, std::move(yes), nullptr, part), {.z = 100});
    box_->closed = [this] {
        box_ = nullptr;
        list_->setTouchEnabled(true);
    };
}

void MailLayer::closeInfoBox() {
    // box_ isn't cleared here but by the closed callback set in openBox().
    if (box_) box_->close(modeKept);
}

void MailLayer::ask(const char* tag, Tapped yes) {
    openBox({.text = tag}, [yes = std::move(yes)] {
        sounds::play(sounds::confirm);
        yes();
    });
}

void MailLayer::infoBox_heartSlotFull() { openBox({.text = "heart_inven_lack", .question = false}); }

// The message may be a tag or a finished text, as the callers pass both.
void MailLayer::createGeneralOkInfoBox(const std::string& message) {
    openBox({.text = message, .question = false});
}
