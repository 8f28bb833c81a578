#pragma once

// A manager's records in the order in which they came, found by their key.

#include <algorithm>
#include <vector>

// The first of any list that fits, or whose member has this value; null without one.
auto* firstWhere(auto&& list, auto fits) {
    const auto found = std::ranges::find_if(list, fits);
    return found == std::end(list) ? nullptr : &*found;
}
auto* firstWith(auto& list, auto member, const auto& value) {
    return firstWhere(list, [&](const auto& record) { return record.*member == value; });
}

// Which of several records with the same key a change is meant for.
enum class Same { First, Last, All };

// `RecordList<ItemData, &ItemData::uuid, Same::Last>`. Pointers into it are good until it next changes.
template<class Record, auto key, Same replaced, Same removed = replaced>
struct RecordList : std::vector<Record> {
    // The first one, or none.
    Record* find(const auto& wanted) { return firstWith(*this, key, wanted); }

    // These two tell whether there was one.
    bool replace(const Record& record) {
        const auto found = places(record.*key, replaced);
        for (size_t at : found) (*this)[at] = record;
        return !found.empty();
    }
    bool remove(const auto& wanted) {
        const auto found = places(wanted, removed);
        for (size_t gone = 0; gone < found.size(); ++gone) this->erase(this->begin() + (found[gone] - gone));
        return !found.empty();
    }

private:
    std::vector<size_t> places(const auto& wanted, Same which) const {
        std::vector<size_t> found;
        for (size_t at = 0; at < this->size(); ++at)
            if ((*this)[at].*key == wanted) found.push_back(at);
        if (which == Same::All || found.empty()) return found;
        return {which == Same::First ? found.front() : found.back()};
    }
};
