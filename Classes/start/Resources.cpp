#include "Classes/start/Resources.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/platform/Addresses.h"
#include "Classes/start/ArchiveInstaller.h"
#include "Classes/start/StartNotice.h"
#include "Classes/start/Words.h"
#include "engine/Loop.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

#include <sstream>

using namespace engine;

namespace {

constexpr int archiveCount = 11;

// A file that the archive brings along: it says that all of it is there.
std::string marker(int archive) { return "zzzzz" + std::to_string(archive) + ".end"; }

bool isInstalled(int archive) { return files().exists(files().writable() + marker(archive)); }

int firstMissing() {
    int archive = 1;
    while (archive <= archiveCount && isInstalled(archive)) ++archive;
    return archive;
}

void restoreMarkers() {
    for (int archive = 1; archive <= archiveCount; ++archive)
        if (!isInstalled(archive)) files().write(marker(archive), "");
}

void writeVersions(const std::string& text) {
    if (!files().write(FileVersions::fileName, text))
        log("debug can not create file %s%s", files().writable().c_str(), FileVersions::fileName);
}

Query versionQuery() { return Query("get_resource_version?").add("version", clientVersion); }

} // namespace

void Resources::confirmLoadResource(const std::string& contentFolder, std::function<void()> done) {
    contentFolder_ = contentFolder;
    done_ = std::move(done);
    view_.setStatus("");
    http().setReadTimeout(300);
    if (const int archive = firstMissing(); archive <= archiveCount)
        askToDownload(archive);
    else
        checkResource();
}

// --- All archives from the first missing one on

void Resources::askToDownload(int firstArchive) {
    firstArchive_ = firstArchive;
    view_.showDownload();
    Query("send_log?start_resource:" + std::to_string(firstArchive)).send();
    if (firstArchive == 1) makeResourceVersion();
    StartNotice::show(
        layer_, StartNotice::download,
        {.title = Words{"리소스 업데이트", "Resource update"}.orEnglish(),
         .text =
             Words{"120MB 이상의 리소스를 다운로드 해야 합니다. WIFI환경이 아니면 모바일 데이터를 이용하게 "
                   "됩니다. 계속 하시겠습니까?",
                   "Now about to download about 120 megabytes resources. If you are not using WiFi, it "
                   "will use your mobile data. Continue?"}
                 .orEnglish(),
         .green = {Words{"계속하기", "continue"}.orEnglish(),
                   [this] {
                       view_.startBar();
                       downloadStart_ = deviceClock().now();
                       loadResource(firstArchive_);
                   }},
         .grey = {Words{"종료하기", "quit"}.orEnglish(), [] { loop().quit(); }}});
}

// The versions that are about to be downloaded. One that changes meanwhile comes again.
void Resources::makeResourceVersion() {
    versionQuery().send({.owner = &layer_, .done = [](const std::string& answer) {
                             writeVersions(answer + FileVersions::end);
                         }});
}

void Resources::loadResource(int archive) {
    const auto installed = [this, archive] {
        setProgress(archive, archiveCount);
        if (archive < archiveCount) return loadResource(archive + 1);
        logDownloadTime();
        checkResource();
    };
    const auto again = [this, archive] {
        if (archive == 1) makeResourceVersion(); // there was no room for that, either
        loadResource(archive);
    };
    fetch("resource" + std::to_string(archive) + ".zip", installed, again, showNetworkError);
}

void Resources::logDownloadTime() const {
    const double seconds = deviceClock().now() - downloadStart_;
    log("%d_Resource_Down_time:%f", firstArchive_, seconds);
    std::ostringstream entry;
    entry << "send_log?" << firstArchive_ << "_resource_download_time:" << seconds;
    Query(entry.str()).send();
}

// --- Those that have changed

void Resources::checkResource() {
    const auto answered = [this](const std::string& answer) {
        const auto file = files().read(files().writable() + FileVersions::fileName);
        if (file) restoreMarkers();
        versions_ = file ? FileVersions(*file) : FileVersions::unknown(archiveCount);
        versions_.merge(answer);
        std::vector<std::string> due;
        for (const fileVersion& one : versions_.all())
            if (one.needsUpdate) due.push_back(one.name);
        requestReUpdate(due, 0);
    };
    // All archives are there by now.
    versionQuery().send({.owner = &layer_, .done = answered, .failed = [this] { end(); }});
}

void Resources::end() {
    view_.endDownload();
    done_();
}

// Each is on file before the next one comes, so that none is downloaded twice.
void Resources::requestReUpdate(const std::vector<std::string>& due, size_t next) {
    writeVersions(versions_.file());
    if (next == due.size()) return end();
    view_.showDownload();
    view_.startBar();
    setProgress(next + 1, due.size());
    const auto installed = [this, due, next] {
        versions_.installed(due[next]);
        requestReUpdate(due, next + 1);
    };
    // The one before will do until the next start.
    const auto missing = [this, due, next] { requestReUpdate(due, next + 1); };
    fetch(
        due[next], installed, [this, due, next] { requestReUpdate(due, next); }, missing);
}

void Resources::fetch(const std::string& archive, std::function<void()> installed,
                      std::function<void()> again, std::function<void()> missing) {
    Query(contentFolder_ + "/" + archive, StoreVal::shared()->CDN_url)
        .send({.owner = &layer_,
               .download = true,
               .done =
                   [=, this](const std::string& bytes) {
                       switch (installArchive(archive, bytes)) {
                       case Installed::Whole:
                           return installed();
                       case Installed::Damaged:
                           return missing();
                       case Installed::NotStored:
                           return StartNotice::askForRoom(layer_, again);
                       }
                   },
               .failed = missing});
}

void Resources::setProgress(size_t archive, size_t archives) {
    view_.setProgress(textOf("start_download_resource") + "(" + std::to_string(archive) + "/" +
                      std::to_string(archives) + ")");
}
