#include "server/Zip.h"

#include <cstdint>

namespace server {

namespace {

// Numbers of a zip archive have their lowest byte first.
void put(std::string& bytes, uint64_t number, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(number >> (8 * i));
}

uint32_t checksum(std::string_view bytes) {
    uint32_t sum = ~0u;
    for (const unsigned char byte : bytes) {
        sum ^= byte;
        for (int bit = 0; bit < 8; ++bit) sum = (sum >> 1) ^ (sum & 1 ? 0xEDB88320u : 0);
    }
    return ~sum;
}

} // namespace

std::string zip(const std::vector<std::pair<std::string, std::string>>& entries) {
    std::string files, index;
    for (const auto& [name, content] : entries) {
        std::string about;
        put(about, 20, 2); // the version that it takes to unpack
        put(about, 0, 8);  // neither flags nor compression nor a date
        put(about, checksum(content), 4);
        put(about, uint32_t(content.size()), 4); // packed
        put(about, uint32_t(content.size()), 4);
        put(about, uint32_t(name.size()), 2);
        put(about, 0, 2); // nothing extra

        index += "PK\1\2";
        put(index, 20, 2);
        index += about;
        put(index, 0, 4); // no comment, the first disk
        put(index, 0, 4);
        put(index, 0, 2);
        put(index, uint32_t(files.size()), 4);
        index += name;
        files += "PK\3\4" + about + name + content;
    }
    std::string end = "PK\5\6";
    put(end, 0, 4);
    put(end, uint32_t(entries.size()), 2);
    put(end, uint32_t(entries.size()), 2);
    put(end, uint32_t(index.size()), 4);
    put(end, uint32_t(files.size()), 4);
    put(end, 0, 2);
    return files + index + end;
}

} // namespace server
