#pragma once

#include "Classes/Menu/friends/FriendParts.h"
#include "Classes/data/rules/Profile.h"

namespace engine {
class TextBox;
}

// The player's profile: portrait, counters, a few words and the last four visitors. It shows nothing until
// the server has told who these are.
class ProfileLayer : public TapPopup {
protected:
    void onEnter() override;

private:
    void setUI();
    void addCounters();
    void addText();
    void addVisitor(int slot, const std::string& userId);
    void createUI_gender_age();
    void openSettings();

    void setProfileLable(const std::string& text, engine::Color ink);
    void showStoredText();
    void setEditing(bool editing);
    void commitText();

    engine::Node* genderAndAge_ = nullptr;
    engine::Label *text_ = nullptr, *editCaption_ = nullptr;
    engine::TextBox* editBox_ = nullptr;
    Control cross_;
};
