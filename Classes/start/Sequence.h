#pragma once

// The first steps of the start: the player's language, where the servers are, and the texts in that language.
// Each waits for the answer to the one before.

#include "Classes/start/StartView.h"

#include <string>

class StartSequence {
public:
    StartSequence(engine::Node& layer, StartView& view) : layer_(layer), view_(view) {}

    void begin();
    // Counts how long the pre-login server takes, and asks again.
    void tick(float dt);
    // The game is open, and the texts are there.
    bool ready() const { return step_ == Step::TextsReady; }
    // Where the content server keeps what belongs to this version of the game.
    const std::string& contentFolder() const { return contentFolder_; }

private:
    enum class Step { AskingLanguage, LanguageKnown, AskingServers, ServersKnown, TextsReady };

    void getLanguage(const std::string& answer, bool chosen);
    void preLogin();
    void retryPreLogin();
    void prelogin_info(const std::string& answer);
    void check_Folder_Version();
    void check_UIText_Version();
    void loadUIText();
    std::function<void()> unlessPlayed(void (StartSequence::*next)());

    engine::Node& layer_;
    StartView& view_;
    Step step_ = Step::AskingLanguage;
    float preLoginWaited_ = 0;
    int preLoginTries_ = 1;
    std::string contentFolder_;
};
