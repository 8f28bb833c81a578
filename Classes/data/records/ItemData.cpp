/*
 * Cuts a tag into views of the caller's text and skips empty ones: "a__b_" gives "a" and "b".
 */
#include "Classes/data/records/ItemData.h"

std::vector<std::string_view> tagWords(std::string_view tag) {
    std::vector<std::string_view> words;
    while (!tag.empty()) {
        const size_t end = std::min(tag.find('_'), tag.size());
        if (end) words.push_back(tag.substr(0, end));
        tag.remove_prefix(std::min(end + 1, tag.size()));
    }
    return words;
}
