/*
 * Finds and reads files through a list of search folders, and changes them only in the writable
 * folder. Reading goes through find(), where the first folder with the file wins. Writing,
 * appending, removing and making folders all start with place(), which turns a name into a full
 * path or refuses it with an empty text. Failures of the file system in those changes pass through
 * worked(), which logs them and gives the result.
 */
#include "engine/system/Files.h"

#include "engine/system/Log.h"

#include <cerrno>
#include <system_error>

namespace engine {

namespace fs = std::filesystem;

static bool worked(const char* deed, const std::string& path, const std::error_code& error) {
    if (error) log("Can't %s %s: %s", deed, path.c_str(), error.message().c_str());
    return !error;
}

static std::error_code lastError() { return {errno, std::generic_category()}; }

static std::string newTemporaryFolder() {
    // mkdtemp writes the real name over the X's, in the string itself.
    std::string folder = (fs::temp_directory_path() / "velonix-XXXXXX").string();
    worked("make the folder", folder, mkdtemp(folder.data()) ? std::error_code() : lastError());
    return folder;
}

Files::Files(std::string writable, std::vector<std::string> searchPaths)
    : searchPaths_(std::move(searchPaths)), temporary_(writable.empty()) {
    std::error_code error;
    const fs::path folder = temporary_ ? newTemporaryFolder() : std::move(writable);
    // Joining an empty name adds the closing separator, on which place() relies: "/data/app/" is
    // no beginning of "/data/app2/x".
    writable_ = (fs::absolute(folder) / "").lexically_normal().string();
    fs::create_directories(writable_, error);
    worked("make the folder", writable_, error);
    // It goes to the end unless listed already, so the folders given to the constructor are
    // searched before it.
    addSearchPath(writable_);
}

Files::~Files() {
    std::error_code none;
    if (temporary_) fs::remove_all(writable_, none);
}

void Files::addSearchPath(std::string folder, bool first) {
    // Compared as plain text: "res" and "res/" count as two folders.
    const auto known = std::ranges::find(searchPaths_, folder);
    if (known != searchPaths_.end()) {
        if (!first) return;
        searchPaths_.erase(known);
    }
    searchPaths_.insert(first ? searchPaths_.begin() : searchPaths_.end(), std::move(folder));
}

std::string Files::find(std::string_view name) const {
    std::error_code none;
    // A full path skips the search folders. Folders are no hit, only regular files.
    if (name.starts_with('/')) return fs::is_regular_file(name, none) ? std::string(name) : std::string();
    for (const auto& folder : searchPaths_)
        if (const fs::path path = fs::path(folder) / name; fs::is_regular_file(path, none))
            return path.string();
    return {};
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = find(name);
    // Opened at its end, so that tellg() gives the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (path.empty() || !file) return std::nullopt;
    std::string bytes(static_cast<size_t>(file.tellg()), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Cuts off the zeros left over if fewer bytes came than the size promised.
    bytes.resize(static_cast<size_t>(file.gcount()));
    return bytes;
}

// Where a file is written, or an empty text for a name that leads out of the writable folder. Names come from
// archives and servers too, and are often added to the folder's path before they arrive here.
std::string Files::place(std::string_view name) const {
    // Joining a full path replaces the folder, so such names work too. Normalising resolves the
    // dots before the comparison: with "/data/" as the folder, "a/../b" becomes "/data/b", but
    // "../x" becomes "/x" and is refused. The size test refuses the folder itself.
    std::string path = (fs::path(writable_) / name).lexically_normal().string();
    if (path.starts_with(writable_) && path.size() > writable_.size()) return path;
    log("Refused to write to %s", path.c_str());
    return {};
}

static bool put(const std::string& path, std::string_view bytes, std::ios::openmode mode) {
    std::ofstream file(path, std::ios::binary | mode);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Closing flushes the last bytes, so an error there still shows in the state tested next.
    file.close();
    return worked("write", path, file ? std::error_code() : lastError());
}

bool Files::write(std::string_view name, std::string_view bytes) const {
    const std::string path = place(name), fresh = path + ".part";
    if (path.empty()) return false;
    std::error_code error;
    if (put(fresh, bytes, std::ios::trunc)) {
        // The new bytes stand complete in a file beside the old one before the rename puts them in
        // its place; a failure up to here leaves the old file untouched.
        fs::rename(fresh, path, error);
        if (worked("write", path, error)) return true;
    }
    fs::remove(fresh, error);
    return false;
}

bool Files::append(std::string_view name, std::string_view bytes) const {
    const std::string path = place(name);
    return !path.empty() && put(path, bytes, std::ios::app);
}

bool Files::remove(std::string_view name) const {
    const std::string path = place(name);
    std::error_code error;
    fs::remove(path, error);
    // A refused name leaves no error behind, so the empty path has to be tested as well.
    return !path.empty() && worked("remove", path, error);
}

bool Files::makeFolder(std::string_view name) const {
    const std::string path = place(name);
    std::error_code error;
    fs::create_directories(path, error);
    return !path.empty() && worked("make the folder", path, error);
}

} // namespace engine
