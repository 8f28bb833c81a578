#pragma once

// Brings what the content server has for the game into the writable folder: eleven archives at first, which
// the player is asked for, and later those that have changed.

#include "Classes/start/FileVersions.h"
#include "Classes/start/StartView.h"

#include <functional>
#include <string>

class Resources {
public:
    Resources(engine::Node& layer, StartView& view) : layer_(layer), view_(view) {}

    // `done` runs when all is there and up to date.
    void confirmLoadResource(const std::string& contentFolder, std::function<void()> done);

private:
    void askToDownload(int firstArchive);
    void makeResourceVersion();
    void loadResource(int archive);
    void logDownloadTime() const;
    void checkResource();
    void requestReUpdate(const std::vector<std::string>& due, size_t next);
    // `again` runs when there was no room for it, and the player has made some; `missing` when it can't be
    // had.
    void fetch(const std::string& archive, std::function<void()> installed, std::function<void()> again,
               std::function<void()> missing);
    void end();
    void setProgress(size_t archive, size_t archives);

    engine::Node& layer_;
    StartView& view_;
    std::function<void()> done_;
    std::string contentFolder_;
    int firstArchive_ = 0;
    double downloadStart_ = 0;
    FileVersions versions_{""};
};
