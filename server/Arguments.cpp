/*
 * Takes a query apart into pairs of name and value, in their order, and checks the names against a
 * list of permitted forms. It also turns bytes into percent codes and back; the constructor
 * decodes names and values that are joined by an equals sign.
 */
#include "server/Server.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>

namespace server {

std::string escape(std::string_view text, std::string_view also) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string result;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        // Bytes from 0x80 up pass unchanged. The percent sign does too unless also contains it, so
        // a text that is to survive unescape needs it there. A space becomes %20.
        if (byte > ' ' && byte != 0x7f && also.find(c) == std::string_view::npos)
            result += c;
        else
            result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return result;
}

std::string unescape(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const char* digits = text.data() + i + 1;
        unsigned byte = 0;
        // Both digits must be there: %41 gives A, while %4 at the end or %zz stays as it is.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            result += static_cast<char>(byte);
            i += 2;
        } else {
            result += text[i];
        }
    }
    return result;
}

Arguments::Arguments(std::string_view query) : query_(query) {
    // Without an equals sign the whole query is one nameless value, left undecoded, so "a&b" isn't
    // split.
    if (query.find('=') == std::string_view::npos) {
        if (!query.empty()) all_.emplace_back("", query);
        return;
    }
    for (size_t from = 0; from < query.size();) {
        // With no further & the length is larger than the rest, and substr stops at the end.
        const auto piece = query.substr(from, query.find('&', from) - from);
        from += piece.size() + 1;
        // Only the first equals sign divides: a=b=c gives the value b=c.
        const auto equals = piece.find('=');
        if (equals != std::string_view::npos)
            all_.emplace_back(unescape(piece.substr(0, equals)), unescape(piece.substr(equals + 1)));
        else if (!piece.empty())
            all_.emplace_back("", piece);
    }
}

const std::string& Arguments::operator[](std::string_view name) const {
    static const std::string none;
    // Of several arguments with one name the first counts.
    const auto found =
        std::find_if(all_.begin(), all_.end(), [&](const auto& each) { return each.first == name; });
    return found == all_.end() ? none : found->second;
}

bool Arguments::has(std::string_view name) const {
    return std::any_of(all_.begin(), all_.end(), [&](const auto& each) { return each.first == name; });
}

long long Arguments::number(std::string_view name) const {
    // Missing or without leading digits gives 0, and 12ab gives 12. Too large a number ends at the
    // type's limit.
    return std::strtoll((*this)[name].c_str(), nullptr, 10);
}

// A form is a plain name, * for anything, _ for a nameless argument, or has a # for one or more
// digits.
static bool fits(std::string_view name, std::string_view form) {
    const size_t mark = form.find('#');
    if (mark == form.npos) return form == "*" || form == (name.empty() ? "_" : name);
    // For the form item#x and the name item12x, mark is 4 and end is 6, leaving x to compare. A
    // name shorter than mark fails at end > mark.
    const size_t end = std::min(name.find_first_not_of("0123456789", mark), name.size());
    return end > mark && name.starts_with(form.substr(0, mark)) && name.substr(end) == form.substr(mark + 1);
}

bool isAmong(std::string_view name, std::string_view names) {
    for (size_t from = 0; from < names.size();) {
        const auto form = names.substr(from, names.find(' ', from) - from);
        if (fits(name, form)) return true;
        from += form.size() + 1;
    }
    return false;
}

void allowOnly(const Arguments& arguments, std::string_view names) {
    for (const auto& [name, value] : arguments.all())
        if (!isAmong(name, names)) throw Refused{name.empty() ? value : name};
}

} // namespace server
