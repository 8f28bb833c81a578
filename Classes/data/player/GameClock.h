#pragma once

#include "Classes/data/Singleton.h"

#include <memory>
#include <string_view>

// Keeps `StoreVal::CurrentTime` in step with the server, and runs on by itself while that can't be reached.
// In place of the time the server may answer with an order: above all to end, because the account has signed
// in elsewhere, which it tells by the session.
class GameClock : public Singleton<GameClock> {
public:
    // Another building is loaded, and waits for an answer of its own.
    void begin();
    bool timeReceived();

    // The building's tick moves it on. It asks the server every two minutes, and when a screen wants it to;
    // when half a minute has passed in vain, the error box comes.
    void tick(float dt);
    void load_current_time(bool withSession);
    void load_current_time_session() { load_current_time(true); }
    // The player was away, and may have gone on elsewhere: no change goes out before the server knows the
    // session.
    void returned();
    // What is being played is played to its end before that box comes.
    [[nodiscard]] std::shared_ptr<void> holdBox();

    // A new session, which ends the one before.
    void makeSession();
    // The figures that the server may tune: how fast hearts grow, and two factors of cards.
    static void send_getDefaultValue();

private:
    void answered(int question, std::string_view answer);
    void failed(int question);
    void askAgain(float seconds);
    void showErrorWhenLate() const;

    float sync_time = 0; // since the last question or answer
    bool timeReceived_ = false;
    // The questions are numbered: only the answer to the newest one sets the clock.
    int asked_ = 0, answered_ = 0;
    bool withSession_ = false;
    double unansweredSince_ = 0;
    int failures_ = 0; // one after the other
    std::weak_ptr<void> boxHeld_;
    // Until the new session is known, the old one would pass for a second sign-in.
    std::weak_ptr<void> makingSession_;
    bool sessionDue_ = false; // once the server has told the time
};

inline GameClock& gameClock() { return *GameClock::shared(); }
