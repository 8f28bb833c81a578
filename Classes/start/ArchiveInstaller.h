#pragma once

#include <string>
#include <string_view>

enum class Installed {
    Whole,
    Damaged, // or too large
    NotStored,
};

// Unpacks a downloaded zip archive into the writable folder, where it is kept under its name meanwhile.
// Entries that would lead out of that folder are left out, and so are files whose own folder is neither there
// nor in the archive. Unless all of it can be unpacked, nothing is changed.
Installed installArchive(const std::string& name, std::string_view bytes);
