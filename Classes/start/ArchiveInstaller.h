#pragma once

#include <string>
#include <string_view>

// Unpacks a downloaded zip archive into the writable folder, where it is kept under its name meanwhile.
// Entries that would lead out of that folder are left out, and so are files whose own folder is neither there
// nor in the archive. False when the archive is damaged or too large, or could not be stored whole.
bool installArchive(const std::string& name, std::string_view bytes);
