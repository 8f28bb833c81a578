/*
 * Turns the command line into Options and finds the user's language and data folder in the
 * environment. One table drives both the parser and the help text, so a new row shows up in both.
 * readOptions() lets each row's function check and store its value, then checks what holds between
 * options and fills in the country. Wrong input leaves through refuse() as WrongOption.
 */
#include "desktop/Options.h"

#include <charconv>

namespace desktop {

namespace {

[[noreturn]] void refuse(const std::string& why) { throw WrongOption(why + "; --help lists the options"); }

void readSeed(Options& options, const std::string& text) {
    uint64_t seed = 0;
    // The whole text must be the number: "12x" stops at the x and is refused, and so are "-1", an
    // empty text and a number beyond 64 bits.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seed);
    if (error != std::errc{} || end != text.data() + text.size())
        refuse("--seed wants a number, not " + text);
    options.seed = seed;
}

void readLanguage(Options& options, const std::string& text) {
    if (text != "kr" && text != "en") refuse("--lang wants kr or en, not " + text);
    options.country = text;
}

void readPlayer(Options& options, const std::string& text) {
    if (text != "settled" && text != "veteran") refuse("--player wants settled or veteran, not " + text);
    options.player = text;
}

struct Option {
    std::string_view name, value; // no value for a switch
    const char* does;
    void (*read)(Options&, const std::string& value);
};
constexpr Option all[] = {
    {"--home", "DIR", "keeps the game and its log in this folder, not in the user's data folder",
     [](Options& options, const std::string& value) { options.home = value; }},
    {"--lang", "kr|en", "the language of the first start, in place of the user's", readLanguage},
    {"--player", "NAME", "a new home begins as a ready-made player: settled or veteran", readPlayer},
    {"--seed", "N", "the same luck each time", readSeed},
    {"--play", "FILE", "plays a script and ends with it; tests/play/ has some",
     [](Options& options, const std::string& value) { options.play = value; }},
    {"--headless", "", "no window, no waiting; needs a script",
     [](Options& options, const std::string&) { options.headless = true; }},
    {"--requests", "FILE", "writes a line for each request that the servers got",
     [](Options& options, const std::string& value) { options.requests = value; }},
    {"--help", "", "shows this", [](Options& options, const std::string&) { options.help = true; }},
};

std::string variable(const char* name) { return std::getenv(name) ? std::getenv(name) : ""; }

std::string usersCountry() {
    // The first variable that isn't empty decides, even when it isn't Korean. "ko_KR.UTF-8" is cut
    // to "ko" and gives kr; "C" gives en.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const std::string locale = variable(name); !locale.empty())
            return locale.substr(0, locale.find_first_of("_.@")) == "ko" ? "kr" : "en";
    return "en";
}

} // namespace

Options readOptions(const std::vector<std::string>& words) {
    // Empty instead of the default "kr", to tell later whether --lang was given.
    Options options{.country = ""};
    for (size_t i = 0; i < words.size(); ++i) {
        const auto* option = std::ranges::find(all, words[i] == "-h" ? "--help" : words[i], &Option::name);
        if (option == std::end(all)) refuse("unknown option " + words[i]);
        // Moves i on to the value, so that the loop doesn't take it for an option. For a switch i
        // stays, and its function ignores the word it gets.
        if (!option->value.empty() && (++i == words.size() || words[i].empty()))
            refuse(words[i - 1] + " wants a value");
        option->read(options, words[i]);
    }
    // Nobody could ever end it.
    if (options.headless && options.play.empty() && !options.help)
        refuse("--headless wants a script to --play");
    // A run with a script takes the fixed default, so that it doesn't depend on the locale of
    // whoever starts it.
    if (options.country.empty()) options.country = options.live() ? usersCountry() : Options{}.country;
    return options;
}

std::string help() {
    std::string text = "Plays Velonix, with stand-ins for its servers and for the phone.\n\n"
                       "usage: velonix [OPTION ...]\n\n";
    for (const Option& option : all) {
        std::string form = "  " + std::string(option.name) + " " + std::string(option.value);
        // Pads the column, but would also cut a longer form. The longest now, "--requests FILE"
        // with its indent, has 17 characters.
        form.resize(20, ' ');
        text += form + option.does + "\n";
    }
    return text +
           "\nThe mouse is a finger. The wheel scrolls, and with Ctrl it zooms. Escape is the back key.\n";
}

std::string usualHome(const Options& options) {
    std::string data = variable("XDG_DATA_HOME");
    // A relative path counts as none, like an unset variable, and the folder under HOME is used.
    if (!data.starts_with('/')) {
        if (variable("HOME").empty())
            throw std::runtime_error("there is no data folder; name one with --home");
        data = variable("HOME") + "/.local/share";
    }
    return std::filesystem::path(data) / "velonix" / (options.player.empty() ? "own" : options.player);
}

} // namespace desktop
