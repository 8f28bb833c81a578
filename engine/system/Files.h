#pragma once

// The writable folder and the search for resources.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Files {
public:
    Files(std::string writable, std::vector<std::string> searchPaths);
    ~Files();
    Files(const Files&) = delete;

    // Ends in a separator: files are named by adding to it.
    const std::string& writable() const { return writable_; }
    // Folders in which names without a leading separator are looked up, best first; the writable one is among
    // them. A missing file is not remembered: it may come with the next download.
    const std::vector<std::string>& searchPaths() const { return searchPaths_; }
    // A folder that is there already keeps its place, unless it is to be the first.
    void addSearchPath(std::string folder, bool first = false);
    // The full path, or an empty text.
    std::string find(std::string_view name) const;
    bool exists(std::string_view name) const { return !find(name).empty(); }
    std::optional<std::string> read(std::string_view name) const;

    // These work in the writable folder, also by a full path, and refuse a name that leads out of it. False
    // comes with a line in the log. After a write the file is the old one or the new one, whenever the
    // process ends.
    bool write(std::string_view name, std::string_view bytes) const;
    bool append(std::string_view name, std::string_view bytes) const;
    // True also when there was nothing to remove.
    bool remove(std::string_view name) const;
    // True also when the folder is there.
    bool makeFolder(std::string_view name) const;

private:
    std::string place(std::string_view name) const;

    std::string writable_;
    std::vector<std::string> searchPaths_;
    bool temporary_ = false;
};

Files& files();

} // namespace engine
