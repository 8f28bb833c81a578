#pragma once

#include "Classes/data/Singleton.h"

#include <optional>
#include <string_view>

// Keeps `StoreVal::CurrentTime` in step with the server. In place of the time the server may answer with an
// order: above all to end, because the account has signed in elsewhere, which it tells by the session.
class GameClock : public Singleton<GameClock> {
public:
    // Another building is loaded, and waits for an answer of its own.
    void begin() { timeReceived_ = false, sync_time = 0, ordered_ = {}; }
    // Asks again when an order has come in its place.
    bool timeReceived();

    // The building's tick moves it on. It asks the server every two minutes, and when a screen wants it to.
    void tick(float dt);
    void load_current_time(bool withSession);
    void load_current_time_session() { load_current_time(true); }

    // A new session, which ends the one before.
    void makeSession();
    // The figures that the server may tune: how fast hearts grow, and two factors of cards.
    static void send_getDefaultValue();

private:
    void answered(std::string_view answer);

    float sync_time = 0; // since the last question or answer
    bool timeReceived_ = false;
    std::optional<double> ordered_; // when, by the device's clock
    // Until the new session is known, the old one would pass for a second sign-in.
    std::weak_ptr<void> makingSession_;
};

inline GameClock& gameClock() { return *GameClock::shared(); }
