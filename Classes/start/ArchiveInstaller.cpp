/*
 * Installs a zip archive in two stages, so that a damaged one leaves the installed files alone.
 * The bytes are written to a file, because the zip library opens it by path, and each entry is
 * unpacked into a separate folder. Only when the whole list has been read are the results moved
 * into place. The Archive object closes the file and clears that folder however the attempt ends.
 */
#include "Classes/start/ArchiveInstaller.h"

#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <unzip.h>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// Far above what the game has. What an archive says about its sizes is not believed.
constexpr size_t largestArchive = 1 << 30, largestEntry = 1 << 28;

// Where an archive is unpacked, until all of it is there.
constexpr const char* unpacked = "unpacked/";

// It cannot be copied, as two owners would close the same handle.
class Archive {
public:
    explicit Archive(const std::string& path) : file_(unzOpen(path.c_str())) {}
    ~Archive() {
        if (file_) unzClose(file_);
        std::error_code none;
        fs::remove_all(files().writable() + unpacked, none);
    }
    Archive(const Archive&) = delete;

    Installed install() {
        if (!file_) return Installed::Damaged;
        int entry = unzGoToFirstFile(file_);
        for (; entry == UNZ_OK; entry = unzGoToNextFile(file_))
            if (const Installed result = unpackEntry(); result != Installed::Whole) return result;
        // Any other code means that the list broke off before its end.
        if (entry != UNZ_END_OF_LIST_OF_FILE) return Installed::Damaged;
        // In the archive's order: the last one marks it as complete.
        return std::ranges::all_of(names_, moveIn) ? Installed::Whole : Installed::NotStored;
    }

private:
    Installed unpackEntry() {
        // One byte less is offered to the library, so the last stays zero and ends even a cut
        // name. A name of 255 characters fits; one of 256 is refused below.
        char name[256] = "";
        unz_file_info about{};
        if (unzGetCurrentFileInfo(file_, &about, name, sizeof name - 1, nullptr, 0, nullptr, 0) != UNZ_OK)
            return Installed::Damaged;
        // Resolving the dots first brings any way out to the front: "a/../../b" becomes "../b".
        const fs::path path = fs::path(name).lexically_normal();
        if (about.size_filename >= sizeof name || path.is_absolute() || path.string().starts_with("..")) {
            log("Refused to unpack %s", name);
            // An entry that is left out does not fail the archive.
            return Installed::Whole;
        }
        if (path == ".") return Installed::Whole; // the folder itself
        const std::string place = unpacked + path.string(), folder = path.parent_path().string();
        if (place.ends_with('/')) return keep(path, files().makeFolder(place));
        // A folder from the archive counts once it is unpacked, so its entry has to precede its
        // files.
        if (!isFolder(folder) && !isFolder(unpacked + folder)) return Installed::Whole;
        const auto bytes = read();
        if (!bytes) return Installed::Damaged;
        // Entries a, b, a leave the names b, a. Kept twice, a would fail on its second move, its
        // file being gone.
        std::erase(names_, path.string()); // of two with one name the later counts
        return keep(path, files().makeFolder(unpacked + folder) && files().write(place, *bytes));
    }

    static bool isFolder(const std::string& name) { return fs::is_directory(files().writable() + name); }

    Installed keep(const fs::path& path, bool stored) {
        names_.push_back(path.string());
        return stored ? Installed::Whole : Installed::NotStored;
    }

    static bool moveIn(const std::string& name) {
        // Folders are made and not renamed, since one that is already there may hold other files.
        if (name.ends_with('/')) return files().makeFolder(name);
        std::error_code error;
        fs::rename(files().writable() + unpacked + name, files().writable() + name, error);
        return !error;
    }

    // Nothing for a damaged entry.
    std::optional<std::string> read() {
        if (unzOpenCurrentFile(file_) != UNZ_OK) return {};
        std::string bytes;
        std::array<char, 1 << 16> part;
        int count = 0;
        // The read comes before the size check, so an entry of exactly the largest size still ends
        // with a count of 0. A longer one stops with bytes in hand, and is refused below.
        while ((count = unzReadCurrentFile(file_, part.data(), part.size())) > 0 &&
               bytes.size() < largestEntry)
            bytes.append(part.data(), size_t(count));
        size_ += bytes.size();
        const bool whole = unzCloseCurrentFile(file_) == UNZ_OK; // checks the sum of its bytes
        if (count != 0 || !whole || size_ > largestArchive) return {};
        return bytes;
    }

    unzFile file_;
    size_t size_ = 0;
    std::vector<std::string> names_; // of what is unpacked; a folder's ends in "/"
};

} // namespace

Installed installArchive(const std::string& name, std::string_view bytes) {
    const std::string path = files().writable() + name;
    log("response file : %s", path.c_str());
    log("%s size : %zu", path.c_str(), bytes.size());
    if (!files().write(name, bytes)) return Installed::NotStored;
    // The temporary is destroyed at the end of this statement, so the archive is closed before it
    // is removed.
    const Installed result = Archive(path).install();
    if (result != Installed::Whole) log("%s is not opened", path.c_str());
    files().remove(name);
    return result;
}
