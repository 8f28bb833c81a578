#pragma once

// How the data rooms reach the rooms above them: those set these functions. What nobody has set does nothing.

#include <functional>
#include <string>

struct Hooks {
    // The error box: a number of `DebugBox::ErrorType` and the text.
    std::function<void(int kind, const std::string& text)> showError = [](int, const std::string&) {};
    // A quest condition has gone up by a value, or has reached it.
    std::function<void(int condition, int value, bool add)> updateQuest = [](int, int, bool) {};

    // --- Asked only while the building is shown
    std::function<bool(const std::string& bytes)> writeChat = [](const std::string&) { return false; };
    // Into the chat; a preview also shows by itself for a while.
    std::function<void(const std::string& line, bool preview)> showChatLine = [](const std::string&, bool) {};
};

Hooks& hooks();
