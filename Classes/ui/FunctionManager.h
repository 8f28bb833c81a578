#pragma once

#include "Classes/data/Singleton.h"
#include "engine/scene/Label.h"
#include "engine/scene/TextBox.h"

#include <string>

// Small things that many screens do.
class FunctionManager : public Singleton<FunctionManager> {
public:
    // Of the letters A to Z; all others stay.
    static std::string ToLower_String(std::string text);

    // Set a text in the next frame, unless the owner has gone by then.
    static void setString_delay(engine::Node* owner, engine::Label* label, std::string text);

    // The atlases with the icons of clothes and of furniture. An icon loads the one that it needs, and the
    // last popup that closes unloads them all.
    static void addSpriteFrame_Avatar_icon();
    static void removeSpriteFrame_Avatar_icon();
    static void removeSpriteFrame_Furniture_icon();

    // --- For callers outside this project: the game itself uses none of these
    static void setString_delay(engine::Node* owner, engine::DigitLabel* label, std::string text);
    static void setText_delay(engine::Node* owner, engine::TextBox* box, std::string text);
    static void addSpriteFrame_Furniture_icon();
};
