#pragma once

#include <string>

// The tutorial that is running, for the screens that it leads through. It calls their ordinary operations
// from above; a screen that was opened as `guided` tells it here what only the screen knows.
class Guide {
public:
    virtual ~Guide() = default;
    // The step that is shown has been done.
    virtual void advance() = 0;
    // The talk panel with an interface text, and its end.
    virtual void say(const std::string& textTag) = 0;
    virtual void hush() = 0;
};
