#include "Classes/start/ArchiveInstaller.h"

#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <unzip.h>

using namespace engine;

namespace {

// Far above what the game has. What an archive says about its sizes is not believed.
constexpr size_t largestArchive = 1 << 30, largestEntry = 1 << 28;

class Archive {
public:
    explicit Archive(const std::string& path) : file_(unzOpen(path.c_str())) {}
    ~Archive() {
        if (file_) unzClose(file_);
    }
    Archive(const Archive&) = delete;

    // False when it is damaged, or something could not be stored.
    bool unpack() {
        if (!file_) return false;
        int entry = unzGoToFirstFile(file_);
        for (; entry == UNZ_OK; entry = unzGoToNextFile(file_))
            if (!unpackEntry()) return false;
        return entry == UNZ_END_OF_LIST_OF_FILE;
    }

private:
    bool unpackEntry() {
        char name[256] = "";
        unz_file_info about{};
        if (unzGetCurrentFileInfo(file_, &about, name, sizeof name - 1, nullptr, 0, nullptr, 0) != UNZ_OK)
            return false;
        const std::filesystem::path path = std::filesystem::path(name).lexically_normal();
        if (about.size_filename >= sizeof name || path.is_absolute() || path.string().starts_with("..")) {
            log("Refused to unpack %s", name);
            return true;
        }
        if (std::string_view(name).ends_with('/')) return files().makeFolder(name);
        const auto folder = files().writable() / path.parent_path();
        if (!std::filesystem::is_directory(folder)) return true;
        const auto bytes = read();
        return bytes && files().write(name, *bytes);
    }

    // Nothing for a damaged entry.
    std::optional<std::string> read() {
        if (unzOpenCurrentFile(file_) != UNZ_OK) return {};
        std::string bytes;
        std::array<char, 1 << 16> part;
        int count = 0;
        while ((count = unzReadCurrentFile(file_, part.data(), part.size())) > 0 &&
               bytes.size() < largestEntry)
            bytes.append(part.data(), size_t(count));
        unpacked_ += bytes.size();
        const bool whole = unzCloseCurrentFile(file_) == UNZ_OK; // checks the sum of its bytes
        if (count != 0 || !whole || unpacked_ > largestArchive) return {};
        return bytes;
    }

    unzFile file_;
    size_t unpacked_ = 0;
};

} // namespace

bool installArchive(const std::string& name, std::string_view bytes) {
    const std::string path = files().writable() + name;
    log("response file : %s", path.c_str());
    log("%s size : %zu", path.c_str(), bytes.size());
    if (!files().write(name, bytes)) return false;
    const bool whole = Archive(path).unpack();
    if (!whole) log("%s is not opened", path.c_str());
    files().remove(name);
    return whole;
}
