#pragma once

#include "Classes/ui/UpperLayer.h"

#include <span>

namespace engine {
class Label;
class TextBox;
} // namespace engine

// The chat window: the last fifty lines, a box to write in, and the channels.
class ChattingLayer : public UpperLayer {
public:
    ChattingLayer();

protected:
    void onEnter() override;
    void backPressed() override;

private:
    void addLineArea();
    void addEditBox();
    void initChannelList();
    void addChannelRow(int index);

    void followChat();
    void updateChattingLabel(std::span<const std::string> lines);
    int addRow(Node& rows, const std::string& text, float top);

    engine::Sprite* panel;
    engine::Node *lineContainer = nullptr, *channelList = nullptr;
    engine::Label* channelButtonLabel = nullptr;
    std::vector<std::string> shownLines;
    int shownPort_;
};
