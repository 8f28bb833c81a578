/*
 * Shows the end of the chat and follows it while the window is open. The constructor builds the
 * line area, the edit box and the channel list on the panel, which has to exist first.
 * followChat(), called there and then by a timer, compares the chat with shownLines and rebuilds
 * all rows when they differ. Writing and changing the channel go to chat(), and the window learns
 * of the outcome on a later turn of followChat().
 */
#include "Classes/building/hud/ChattingLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/ChatPieces.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Chat.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/TextBox.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr float areaHeight = 480, rowPitch = 27;
constexpr const char *greenButton = "UI/Dialog/Button_Green_2_1.png",
                     *pressedGreenButton = "UI/Dialog/Button_Green_2_2.png";

// By a channel's state; before the server has told it, there is none.
constexpr struct {
    // The state's number is the index: 0 and 4 look alike, and so do 1 and 2.
    const char* tag;
    Color tint;
} loads[] = {
    {"chat_channel_full", {255, 127, 0}}, {"chat_channel_idle", {0, 255, 0}},
    {"chat_channel_idle", {0, 255, 0}},   {"chat_channel_busy", {166, 166, 166}},
    {"chat_channel_full", {255, 127, 0}},
};

// From 1 up; 0 while the player's port is not among them.
int currentChannel() {
    const auto& [channels, port] = StoreVal::shared()->chatServer;
    const auto found = std::ranges::find(channels, port, &StoreVal::ChatChannel::port);
    // A port of -1 stands for none, even if a channel has it. The third channel's port gives 3.
    return port == -1 || found == channels.end() ? 0 : int(found - channels.begin()) + 1;
}

} // namespace

ChattingLayer::ChattingLayer() : shownPort_(StoreVal::shared()->chatServer.port) {
    panel = put(sprite("UI/Dialog/Chatting/Chat_BG_1.png"), {.at = screenMiddle, .z = 1});
    ServerSenderManager::shared()->getChatSrvStatus(); // for the next time that it opens

    const Vec2 corner{panel->size().w - 60, panel->size().h - 54};
    controls.add(captionedButton(*panel, "UI/Dialog/Button_End_", nullptr, {.at = corner, .z = 2},
                                 [this] { close(modeBuilding); }));
    addLineArea();
    addEditBox();
    initChannelList();
    // Last, since it fills the container that addLineArea() made. The window then has its lines
    // before the timer's first turn.
    followChat();
}

void ChattingLayer::onEnter() {
    UpperLayer::onEnter();
    schedule("follow", 1 / 30.0f, [this](float) { followChat(); });
}

void ChattingLayer::backPressed() {
    if (!building()->gate().tutorialStep) close();
}

void ChattingLayer::addLineArea() {
    auto* view =
        make<ScrollView>(Size{panel->size().w - 60, areaHeight}, nullptr, ScrollView::Axis::Vertical);
    view->setBounces(false);
    lineContainer = panel->put(view, {.at = {30, 117}, .z = 1})->content();
}

void ChattingLayer::addEditBox() {
    auto* box = make<TextBox>(Size{1034, 62}, NineSlice::file("UI/Dialog/Chatting/Chat_Frame_2.png"));
    box->setFont(StoreVal::shared()->selected_font_A, 24);
    box->setTextColor(black);
    box->setLimit(100);
    box->setCalls({.returned = [](TextBox& typed) {
        // A text that was not accepted stays in the box for another try.
        if (chat().say(std::string(typed.text()))) typed.setText("");
    }});
    panel->put(box, {.at = {panel->size().w / 2 + 80, 70}, .z = 2});
}

// --- Channels

void ChattingLayer::initChannelList() {
    channelList = panel->put(make<Node>(), {.at = {}, .z = 2});
    channelList->setVisible(false);

    auto* button = sprite(greenButton);
    panel->put(button, {.at = {button->size().w / 2 + 40, 70}, .z = 2});
    // Without a known channel the button has a general text; followChat() sets a number when the
    // port changes to a listed one.
    const std::string text =
        currentChannel() ? textOf("chat_channel_btn", {{"@@@", shownPort_ % 8000}}) : textOf("chat_change");
    channelButtonLabel =
        button->put(styledLabel(text, {.size = 26, .color = white, .outline = greenInk, .outlineWidth = 3}),
                    {.at = middleOf(*button), .z = 1});
    controls.add({.picture = button,
                  .normal = greenButton,
                  .pressed = pressedGreenButton,
                  .tapped = [this] { channelList->setVisible(!channelList->visible()); },
                  .acts = Acts::onRelease});
    for (int index = 0; index < int(StoreVal::shared()->chatServer.channels.size()); ++index)
        addChannelRow(index);
}

void ChattingLayer::addChannelRow(int index) {
    auto* row = sprite(greenButton);
    const auto [width, height] = row->size();
    // There is place for five rows above the button: at a height of 60 the first is at 370 and the
    // fifth at 130, while the button is at 70.
    channelList->put(row, {.at = {width / 2 + 40, height * float(5 - index) + 70}});
    controls.add({.picture = row, .normal = greenButton, .pressed = pressedGreenButton, .tapped = [index] {
                      chat().moveChannel(index);
                  }});

    const auto state = size_t(StoreVal::shared()->chatServer.channels[size_t(index)].state);
    // The row has its tap by now, so a state outside the table only leaves it without tint and
    // text. A negative one is huge as size_t and ends here too.
    if (state >= std::size(loads)) return;
    row->setColor(loads[state].tint);
    Label* label =
        styledLabel(textOf("chat_channel") + std::to_string(index + 1) + "(" + textOf(loads[state].tag) + ")",
                    {.size = 26, .color = white});
    row->put(fitted(label, width - 20), {.at = middleOf(*row)});
}

// --- Lines

void ChattingLayer::followChat() {
    constexpr size_t mostLines = 50;
    const std::span<const std::string> lines = chat().lines();
    // last() must not be asked for more than there is.
    const auto latest = lines.last(std::min(lines.size(), mostLines));
    if (!std::ranges::equal(latest, shownLines)) updateChattingLabel(latest);

    const int port = StoreVal::shared()->chatServer.port;
    if (std::exchange(shownPort_, port) != port && currentChannel())
        channelButtonLabel->setText(textOf("chat_channel_btn", {{"@@@", currentChannel()}}));
}

// The container grows at its top, so a view that was left alone goes on showing the newest.
void ChattingLayer::updateChattingLabel(std::span<const std::string> lines) {
    // The lines must not be a view of shownLines, which is overwritten here.
    shownLines.assign(lines.begin(), lines.end());
    lineContainer->removeAll();
    Node& rows = *lineContainer->put(make<Node>(), {});
    int count = 0;
    // Tops go down from 0 by the rows used so far: if the second of three lines wraps to two, they
    // are at 0, -27 and -81.
    for (const std::string& line : lines) count += addRow(rows, line, -rowPitch * float(count));
    const float height = std::max(areaHeight, rowPitch * float(count));
    lineContainer->setSize({lineContainer->size().w, height});
    // Lifts all tops into the container. Fewer than 18 rows keep the height of 480, so that a
    // short chat starts at the top of the view.
    rows.setY(height);
}

// Its last piece, the long one, goes on below itself. Gives how many lines that takes.
int ChattingLayer::addRow(Node& rows, const std::string& text, float top) {
    constexpr float margin = 30, leastWidth = 200;
    using namespace chatPieces;
    const ChatLine line = ChatLine::parse(text);
    std::vector<Node*> pieces = segments(line, {255, 103, 120});
    if (line.kind == ChatLine::Plain) pieces = {label(line.text, yellow)};
    if (line.kind == ChatLine::Said) {
        pieces = {icon(line), label(line.sender, colorOfSender(line)), label(" : "), label(line.text)};
        if (pieces.front()) pieces.front()->setScale(0.9f);
    }
    lineUp(rows, pieces, {.at = {margin, top}, .anchor = Vec2{0, 1}, .z = 1});
    auto* last = pieces.empty() ? nullptr : dynamic_cast<Label*>(pieces.back());
    // A line without pieces, or one that does not end in a label, still takes a row.
    if (!last) return 1;
    last->setLineHeight(rowPitch);
    // With a container 1000 wide, a label at 250 wraps at 720; one at 900 would have 70 and gets
    // 200.
    last->setWrapWidth(std::max(lineContainer->size().w - margin - last->position().x, leastWidth));
    return last->lineCount();
}
