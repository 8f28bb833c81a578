/*
 * Makes the labels and icons of a chat line and sets them side by side.
 */
#include "Classes/building/hud/ChatPieces.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/widgets/Style.h"

#include <algorithm>

using namespace engine;

namespace chatPieces {

// A break would lay the text over the lines below, where it could pass for another's.
Label* label(const std::string& text, Color color) {
    std::string oneLine = text;
    std::ranges::replace(oneLine, '\n', ' ');
    return styledLabel(oneLine, {.size = 24, .color = color});
}

Color colorOfSender(const ChatLine& line) { return line.sender == StoreVal::shared()->kakaoId ? red : white; }

Sprite* icon(const ChatLine& line) { return line.icon.empty() ? nullptr : Sprite::file(line.icon); }

std::vector<Node*> segments(const ChatLine& line, Color markedRed) {
    // The mark of a segment is the index, so it has to be from 0 to 4.
    const Color byMark[] = {{254, 242, 225}, yellow, {135, 229, 255}, markedRed, {212, 136, 255}};
    std::vector<Node*> labels;
    for (const auto& [text, mark] : line.segments) labels.push_back(label(text, byMark[mark]));
    return labels;
}

float lineUp(Node& parent, const std::vector<Node*>& pieces, Placing first) {
    // A missing icon takes no room. From x 15, pieces 40 and 100 wide stand at 15 and 55, and the
    // result is 155.
    for (Node* piece : pieces)
        if (piece) first.at.x += parent.put(piece, first)->size().w;
    return first.at.x;
}

} // namespace chatPieces
