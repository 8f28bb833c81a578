#pragma once

// The lists that say which pictures and scene files exist: their lines, and names with patterns among them.

#include "engine/Geometry.h"

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace engine {

// One line, read from left to right. What does not come next there gives nothing.
class ListLine {
public:
    explicit ListLine(std::string_view text);
    bool indented() const { return indented_; }
    bool atEnd() const { return rest_.empty(); }

    bool take(std::string_view text);
    std::optional<std::string> quoted(); // "a name"
    std::optional<Size> size();          // 660x390
    std::optional<float> number();
    std::string word();
    std::string rest();

private:
    void skipBlanks();

    std::string_view rest_;
    bool indented_ = false;
};

// Passes over empty lines and those that begin with #. One that `read` refuses is logged with its number.
void readList(std::string_view text, std::string_view listName, const std::function<bool(ListLine&)>& read);

// In a pattern * stands for anything within a folder, and ** for folders too.
bool matches(std::string_view pattern, std::string_view name);

// What the lists say about a name. An exact entry beats a pattern; of several that fit, the first one counts.
template<class T> class NameTable {
public:
    void add(std::string name, T value) {
        if (name.find('*') == std::string::npos)
            exact_.emplace(std::move(name), std::move(value));
        else
            patterns_.emplace_back(std::move(name), std::move(value));
        matched_.clear();
    }
    const T* exact(std::string_view name) const {
        auto entry = exact_.find(name);
        return entry == exact_.end() ? nullptr : &entry->second;
    }
    const T* find(std::string_view name) const {
        if (const T* value = exact(name)) return value;
        if (patterns_.empty()) return nullptr;
        auto [match, isNew] = matched_.try_emplace(std::string(name), nullptr);
        if (isNew) match->second = firstMatch(name);
        return match->second;
    }

private:
    const T* firstMatch(std::string_view name) const {
        for (const auto& [pattern, value] : patterns_)
            if (matches(pattern, name)) return &value;
        return nullptr;
    }

    std::map<std::string, T, std::less<>> exact_;
    std::deque<std::pair<std::string, T>> patterns_;            // a deque, as matched_ points into it
    mutable std::unordered_map<std::string, const T*> matched_; // so that each name is matched once
};

} // namespace engine
