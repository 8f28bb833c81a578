#pragma once

#include <string>
#include <string_view>

namespace engine {

// A file seen as memory: only what is looked at is read. Empty when it can't be opened.
class MappedFile {
public:
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;

    std::string_view bytes() const { return bytes_; }

private:
    std::string_view bytes_;
};

} // namespace engine
