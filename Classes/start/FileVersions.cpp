#include "Classes/start/FileVersions.h"

#include "Classes/data/Lines.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;

FileVersions::FileVersions(std::string_view file) {
    LineReader lines(file);
    while (const auto name = lines.next()) {
        const auto version = lines.next();
        if (*name == end || !version) break;
        all_.push_back({std::string(*name), toNumber(*version)});
    }
}

FileVersions FileVersions::unknown(int archives) {
    FileVersions versions;
    for (int n = 1; n <= archives; ++n) versions.all_.push_back({"resource" + std::to_string(n) + ".zip"});
    return versions;
}

// It becomes a part of addresses and paths.
static bool isFileName(std::string_view name) {
    return !name.empty() && name.front() != '.' && name.find('/') == name.npos;
}

void FileVersions::merge(std::string_view serverAnswer) {
    LineReader lines(serverAnswer);
    while (const auto name = lines.next()) {
        const auto version = lines.next();
        if (!version) return;
        if (!isFileName(*name)) {
            log("Refused the archive %s", std::string(*name).c_str());
            continue;
        }
        auto known = std::ranges::find(all_, *name, &fileVersion::name);
        if (known == all_.end())
            known = all_.insert(known, {std::string(*name), 0, true});
        else if (std::to_string(known->version) == *version)
            continue;
        known->version = toNumber(*version);
        known->needsUpdate = true;
    }
}

void FileVersions::installed(std::string_view name) {
    std::ranges::find(all_, name, &fileVersion::name)->needsUpdate = false;
}

std::string FileVersions::file() const {
    LineWriter lines;
    for (const fileVersion& one : all_)
        if (!one.needsUpdate) lines.add(one.name).add(one.version);
    return lines.take() + end;
}
