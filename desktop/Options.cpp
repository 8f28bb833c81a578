#include "desktop/Options.h"

#include <charconv>

namespace desktop {

static const char* const usage =
    "velonix [--headless] [--home DIR] [--seed N] [--lang kr|en] [--play FILE] [--requests FILE]";

[[noreturn]] static void refuse(const std::string& why) { throw WrongOption(why + "; usage: " + usage); }

static uint64_t readSeed(const std::string& text) {
    uint64_t seed = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seed);
    if (error != std::errc{} || end != text.data() + text.size())
        refuse("--seed wants a number, not " + text);
    return seed;
}

Options readOptions(const std::vector<std::string>& words) {
    Options options;
    const std::map<std::string_view, std::function<void(const std::string&)>> withValue{
        {"--home", [&](auto& value) { options.home = value; }},
        {"--seed", [&](auto& value) { options.seed = readSeed(value); }},
        {"--lang",
         [&](auto& value) {
             if (value != "kr" && value != "en") refuse("--lang wants kr or en, not " + value);
             options.country = value;
         }},
        {"--play", [&](auto& value) { options.play = value; }},
        {"--requests", [&](auto& value) { options.requests = value; }},
    };
    for (size_t i = 0; i < words.size(); ++i) {
        if (words[i] == "--headless") {
            options.headless = true;
            continue;
        }
        auto option = withValue.find(words[i]);
        if (option == withValue.end()) refuse("unknown option " + words[i]);
        if (++i == words.size() || words[i].empty()) refuse(words[i - 1] + " wants a value");
        option->second(words[i]);
    }
    // Nobody could ever end it.
    if (options.headless && options.play.empty()) refuse("--headless wants a script to --play");
    return options;
}

} // namespace desktop
