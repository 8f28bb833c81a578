#pragma once

// How the data rooms reach the error box, which stands in a later room. Until that sets it, it does nothing.

#include <functional>
#include <string>

struct Hooks {
    // The error box: a number of `DebugBox::ErrorType` and the text.
    std::function<void(int kind, const std::string& text)> showError = [](int, const std::string&) {};
};

Hooks& hooks();
