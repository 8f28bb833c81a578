/*
 * Reads a writable file whole and joins its lines; carriage returns stay.
 */
#include "Classes/start/Traces.h"

#include "engine/system/Files.h"

using namespace engine;

std::optional<std::string> savedText(const std::string& file) {
    auto text = files().read(files().writable() + file);
    if (text) std::erase(*text, '\n');
    return text;
}
