/*
 * Writes the files of an installed and signed-in game, unless the version file shows that they are
 * there.
 */
#include "desktop/Phone.h"

#include "engine/system/Files.h"

using namespace engine;

namespace desktop {

void makePhoneOf(const std::string& player) {
    constexpr int archives = 11;
    constexpr const char* versionFile = "resource_version.dat";
    if (files().exists(files().writable() + versionFile)) return;

    std::string versions;
    for (int archive = 1; archive <= archives; ++archive) {
        files().write("zzzzz" + std::to_string(archive) + ".end", "");
        versions += "resource" + std::to_string(archive) + ".zip\n1\n";
    }
    files().write("preId.txt", player);
    files().write("login.txt", "loading");
    // Written last, as it is the mark of a finished folder: a run that stops earlier leaves the
    // next one to start again.
    files().write(versionFile, versions + "#end");
}

} // namespace desktop
