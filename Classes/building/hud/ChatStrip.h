#pragma once

#include "Classes/data/rules/Chat.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The latest line of the chat, shown for four seconds.
class ChatStrip : public engine::Sprite {
public:
    ChatStrip();

    void show(const Chat::News& news);

private:
    void compose(const Chat::News& news);
    void showLine(const ChatLine& line);
    void setLabel(const std::string& text, engine::Color color, float x);
    float addPieces(const std::vector<Node*>& pieces, float x);

    Node* line_;
    engine::Label* chatLabel; // the sender or a plain text; all else are pieces, which the next news removes
};
