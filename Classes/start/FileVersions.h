#pragma once

// Which versions of the archives the device has, in "resource_version.dat": a line with the name of each and
// one with its version, then "#end".

#include <string>
#include <string_view>
#include <vector>

struct fileVersion {
    std::string name;
    int version = 0;
    bool needsUpdate = false;
};

class FileVersions {
public:
    static constexpr const char* fileName = "resource_version.dat";
    static constexpr const char* end = "#end";

    explicit FileVersions(std::string_view file);
    // Of archives that were never counted.
    static FileVersions unknown(int archives);

    // Takes over what the server has, and marks what has changed.
    void merge(std::string_view serverAnswer);
    const std::vector<fileVersion>& all() const { return all_; }
    // The device has it now in the server's version.
    void installed(std::string_view name);
    // Without those that are due: the next start asks for them again.
    std::string file() const;

private:
    FileVersions() = default;
    std::vector<fileVersion> all_;
};
