#pragma once

// What the start-up screen shows, from the splash to the title.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/TextBox.h"

#include <array>
#include <functional>
#include <string>

class StartView {
public:
    explicit StartView(engine::Node& layer);

    // The logo comes and goes, and leaves the title.
    void showSplash(std::function<void()> over);
    // What goes on, at the bottom. Without a text it stays as it was.
    void setStatus(const char* text);

    // --- While something is downloaded, in place of the title
    void showDownload();
    void setProgress(const std::string& text);
    void startBar();
    void endDownload();

    // --- The title, when all is there
    void createUI();
    // The id that is about to sign in.
    std::string player() const { return std::string(idEditBox_->text()); }
    void setPlayer(const std::string& id) { idEditBox_->setText(id); }
    // Why it did not. The words go after a while.
    void alert(const std::string& text, std::function<void()> gone);
    // The circle while an answer is awaited, and while the building loads.
    void showWaiting(bool waits);
    void showEntering();
    // Account creation has lines of its own.
    void removeLines();

private:
    void setLoadingUI();
    void moveProgress();

    engine::Node& layer_;
    engine::Label *statusLabel_, *progressLabel_ = nullptr;
    engine::Ref<engine::Label> alertLabel_;
    engine::Ref<engine::TextBox> idEditBox_;
    engine::Sprite *loadingBackground_ = nullptr, *titlePicture_ = nullptr, *loadingIndicator_ = nullptr;
    std::array<engine::Sprite*, 2> loadingBars_{};
};
