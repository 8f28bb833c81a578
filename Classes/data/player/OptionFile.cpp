/*
 * Carries the player's settings between StoreVal and "option.txt". option_txt_check() has stored()
 * read or write the file, reads the resulting text line by line into an OptionData and applies it.
 * get_option_txt() goes the other way, so both must keep the same order of lines.
 */
#include "Classes/data/player/OptionFile.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Tables.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

// Returns the text that counts from now on. An empty `text` only asks for what the file holds, and
// a text equal to the file's is not written again.
static std::string stored(const std::string& text) {
    const std::string path = files().writable() + "option.txt";
    const auto before = files().read(path);
    if (!before || before->empty()) { // as a loss of power may leave it
        const std::string first =
            text.empty() ? "100\n100\n1\n1\n1\n1\n" + StoreVal::shared()->device_language + "\n" : text;
        files().write(path, first);
        return first;
    }
    if (text.empty()) return *before;
    // When writing fails, the old content is returned, so the settings applied still match the
    // file.
    if (text != *before) return files().write(path, text) ? text : *before;
    log("옵션의 변경이없다.");
    return text;
}

std::string get_option_txt() {
    const StoreVal& store = *StoreVal::shared();
    LineWriter lines;
    lines.add(store.bgSound).add(store.effectSound);
    for (const bool on :
         {store.cookAlarm, store.ingredientAlarm, store.heartRecievedAlarm, store.heartMaxAlarm})
        lines.add(int{on});
    return lines.add(store.device_language).take();
}

void option_txt_check(const std::string& text) {
    const std::string content = stored(text);
    LineReader lines(content);
    OptionData options;
    [&](auto&... values) {
        (readLine(lines.next().value_or(""), values), ...);
    }(options.bgSound, options.effectSound, options.cookAlarm, options.ingredientAlarm,
      options.heartRecievedAlarm, options.heartMaxAlarm, options.language);
    // Otherwise "language.dat" knows it: this file may hold that of a start in which the country was unknown.
    const std::string& known = StoreVal::shared()->device_language;
    // True only for a call without text. The repeated call below passes one, so it can't repeat
    // itself again.
    const bool outdated = text.empty() && options.language != known;
    // The two differ when the file was only read or the new text couldn't be written; the known
    // language then stays in force.
    if (text != content) options.language = known;
    options.apply();
    if (outdated) option_txt_check(get_option_txt());
}
