/*
 * Puts the newest chat news on one strip and makes it small enough to fit. show() lets compose()
 * build the line, then cuts and scales what came out. chatLabel is rewritten in place, while the
 * other pieces are made anew and bear a tag by which they are found again. News of a connection or
 * of trouble does not bring the strip into view.
 */
#include "Classes/building/hud/ChatStrip.h"

#include "Classes/building/hud/ChatPieces.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/actions/Action.h"
#include "engine/system/Utf8.h"

#include <algorithm>
#include <functional>

using namespace engine;
using namespace chatPieces;

static constexpr int pieceTag = 1;
static constexpr float margin = 15;

// To the most letters that fit with dots behind them: the window has the rest.
static void shorten(Label& label, const std::function<bool()>& fits) {
    if (fits()) return;
    // A copy, since setText() replaces the label's own text while the letters still point into
    // this one.
    const std::string text(label.text());
    const auto endsWith = [&](std::string_view last) {
        label.setText(text.substr(0, last.data() + last.size() - text.data()) + "...");
        return fits();
    };
    const auto letters = characters(text);
    // A longer start never fits where a shorter one did not, so a binary search finds the first
    // letter that is too much.
    const auto over = std::ranges::partition_point(letters, endsWith);
    // The search may end on another trial, so the last start that fit is set once more.
    over == letters.begin() ? label.setText("") : void(endsWith(over[-1]));
}

ChatStrip::ChatStrip() : Sprite(pictures().file("UI/Dialog/Chatting/Chat_Frame_1.png")) {
    setVisible(false);
    line_ = put(make<Node>(), {.at = {0, size().h / 2 + 3}});
    chatLabel = line_->put(label(""), {.at = {margin, 0}, .anchor = byLeft, .z = 1});
}

// A line that is too long gets smaller, as long as it can be read.
void ChatStrip::show(const Chat::News& news) {
    constexpr float smallest = 0.6f;
    compose(news);
    // With room 600, most is 1000: a piece ending at 800 gives scale 0.75, and one ending at 1500
    // is cut to 1000 at most and gives about 0.6.
    const float room = size().w - 10, most = room / smallest;
    float end = room;
    for (const auto& piece : line_->children()) {
        const auto right = [&] { return piece->position().x + piece->size().w; };
        if (auto* text = dynamic_cast<Label*>(piece.get())) shorten(*text, [&] { return right() <= most; });
        end = std::max(end, std::min(right(), most));
    }
    line_->setScale(room / end);
}

void ChatStrip::compose(const Chat::News& news) {
    using enum Chat::News::Kind;
    line_->removeAllTagged(pieceTag);
    if (news.kind == Trouble) return setLabel(news.text, yellow, margin);
    if (news.kind == Connected) return;

    // Otherwise the hiding that an earlier line has begun would cut this one short.
    stopActions();
    setVisible(true);
    run(act::sequence({act::delay(4), act::hide()}));
    if (news.kind == Line) showLine(ChatLine::parse(news.text));
    if (news.kind == Sent) setLabel(news.text, white, margin);
    if (news.kind == Channel) {
        const Vec2 behind = chatLabel->position() + Vec2{chatLabel->size().w, 0};
        line_->put(label(news.text + "채널로 변경되었습니다."),
                   {.at = behind, .anchor = Vec2{0, 1}, .z = 1, .tag = pieceTag});
    }
}

void ChatStrip::showLine(const ChatLine& line) {
    if (line.kind != ChatLine::Said) {
        setLabel(line.text, yellow, margin);
        addPieces(segments(line, red), margin);
        return;
    }
    // The icon is placed first, because the name starts where it ends, or at the margin without
    // one.
    setLabel(line.sender, colorOfSender(line), addPieces({icon(line)}, margin));
    const float nameWidth = chatLabel->size().w;
    Label* message = label(line.text);
    message->setAlign(Align::Left, VAlign::Middle);
    // A very long name would make this negative.
    const float room = std::max(size().w - 50 - nameWidth, 1.0f);
    message->setWrapWidth(room);
    if (message->lineCount() > 1) { // two smaller ones stay inside the frame
        message->setFont(message->font(), 18);
        message->setLineHeight(19);
        message->setBox({room, 42});
        shorten(*message, [message] { return message->lineCount() <= 2; });
    }
    addPieces({label(" : "), message}, chatLabel->position().x + nameWidth);
}

void ChatStrip::setLabel(const std::string& text, Color color, float x) {
    chatLabel->setText(text);
    chatLabel->setTextColor(color);
    chatLabel->setX(x);
}

float ChatStrip::addPieces(const std::vector<Node*>& pieces, float x) {
    return lineUp(*line_, pieces,
                  {.at = {x, chatLabel->position().y}, .anchor = byLeft, .z = 1, .tag = pieceTag});
}
