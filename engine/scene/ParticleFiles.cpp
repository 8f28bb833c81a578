/*
 * Turns each line of a list into a particle style kept under its name, and finds it again by that
 * name. addStandIns() reads two quoted strings, then looks up each further word in a table that
 * leads to the reader of the matching member. Those readers rest on the read() overloads, which
 * the member's type selects.
 */
#include "engine/scene/Particles.h"
#include "engine/system/Log.h"

#include <charconv>

namespace engine {

using Style = ParticleStyle;

static bool read(ListLine& line, float& value) {
    const auto number = line.number();
    if (number) value = *number;
    return number.has_value();
}

static bool read(ListLine& line, Spread& value) {
    if (!read(line, value.value)) return false;
    // Cleared for a value that had a spread before: "size 10~4 40" first copies 10~4 to the end,
    // and reading 40 must not keep the 4.
    value.spread = 0;
    return !line.take("~") || read(line, value.spread);
}

static bool read(ListLine& line, Size& value) {
    const auto size = line.size();
    if (size) value = *size;
    return size.has_value();
}

static bool read(ListLine& line, Color& value) {
    std::string digits = line.take("#") ? line.word() : "";
    // Six digits get full alpha: ffd966 becomes ffd966ff, that is 255, 217, 102, 255.
    if (digits.size() == 6) digits += "ff";
    uint32_t code = 0;
    const auto end = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16).ptr;
    value = {uint8_t(code >> 24), uint8_t(code >> 16), uint8_t(code >> 8), uint8_t(code)};
    return end == digits.data() + 8;
}

namespace {

using Read = bool (*)(ListLine& line, Style& style);

// The member is a template argument, so each one gets a plain function that the table can hold.
template<auto member> bool one(ListLine& line, Style& style) { return read(line, style.*member); }
// A single value stays to the end.
template<auto start, auto end> bool two(ListLine& line, Style& style) {
    if (!read(line, style.*start)) return false;
    style.*end = style.*start;
    read(line, style.*end);
    return true;
}

constexpr std::pair<std::string_view, Read> words[] = {
    {"most", one<&Style::most>},
    {"duration", one<&Style::duration>},
    {"rate", one<&Style::rate>},
    {"life", one<&Style::life>},
    {"angle", one<&Style::angle>},
    {"speed", one<&Style::speed>},
    {"size", two<&Style::startSize, &Style::endSize>},
    {"turn", two<&Style::startTurn, &Style::endTurn>},
    {"area", one<&Style::area>},
    {"fall", one<&Style::fall>},
    {"outward", one<&Style::outward>},
    {"color", two<&Style::start, &Style::end>},
};

} // namespace

void ParticleFiles::addStandIns(std::string_view text, std::string_view listName) {
    readList(text, listName, [&](ListLine& line) {
        const auto name = line.quoted(), picture = line.quoted();
        if (!name || !picture) return false;
        Style style{.picture = *picture};
        while (!line.atEnd()) {
            const auto word =
                std::ranges::find(words, line.word(), &std::pair<std::string_view, Read>::first);
            // One unknown word or unreadable value gives up the whole line, before anything is
            // added.
            if (word == std::end(words) || !word->second(line, style)) return false;
        }
        styles_.add(*name, std::move(style));
        return true;
    });
}

const ParticleStyle* ParticleFiles::find(std::string_view name) {
    const Style* style = styles_.find(name);
    // emplace() reports an insertion only the first time a name is missed.
    if (!style && missing_.emplace(name).second)
        log("There is no particle file %s.", std::string(name).c_str());
    return style;
}

} // namespace engine
