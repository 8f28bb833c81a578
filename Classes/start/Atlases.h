#pragma once

// The atlases that the building and its screens draw from. They stay loaded for the whole run.

#include <cstddef>

class Atlases {
public:
    // The next one; false when there was none left.
    bool loadNext();

private:
    size_t next_ = 0;
};
