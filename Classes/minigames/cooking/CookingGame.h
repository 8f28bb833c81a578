#pragma once

// The frame of the four cooking games: count-in, clock, customers, pause, result and the ways out. A kitchen
// adds its work area and says how an order is drawn.

#include "Classes/data/player/GameClock.h"
#include "Classes/minigames/cooking/Dialogs.h"
#include "Classes/minigames/cooking/Shows.h"
#include "Classes/minigames/cooking/TimeTable.h"
#include "Classes/ui/Screens.h"

class GameFloor;
class Person;

namespace cooking {

struct Setup {
    int kind = doughnutShop, floor = 0, pulling = 0;
    std::string tycoonUuid;
    // A tutorial leads through it: fixed customers, no clock and no touches until it is finished, and never a
    // pause.
    bool guided = false;
};

// Where the four games look or answer differently.
struct GameStyle {
    const char* name;
    const char* backdrop;             // in the names of its two halves
    std::vector<const char*> atlases; // beside those of all games
    TimeTable::Style clock = {};
    const char* signFrames = "2341";                                 // of READY, START and TIME OVER
    enum { noCircle, stillCircle, turningCircle } circle = noCircle; // until play begins
    float markY = 225;
    ComboPlaces combo = {.units = {75, 370}, .word = {205, 395}, .digits = 2};
    bool scalesBubbles = false;  // with the figures
    bool quietCustomers = false; // only regulars are heard
    bool hastensTimeWon = false; // its show, for fast hands
    bool lessonMusic = false;
    bool backWhileLocked = false;
    bool quitEndsMusicAtOnce = false; // with the question
    ResultBoard::Style board = {};
};

class CookingGame : public UpperLayer, protected Stage {
public:
    const Round& round() const { return round_; }

    // False when it is paused already, over, or guided.
    bool pauseGame();
    void Button_continue();
    void retry_Start();

    // The lesson turns into an ordinary round, which keeps what was earned.
    virtual void finishTutorialAndStartGame();

protected:
    CookingGame(const Setup& setup, const GameStyle& style);

    void onEnter() override;
    void onExit() override;
    void closing() override;
    void backPressed() override;

    // --- What a kitchen adds
    // A finger comes down while there is time.
    virtual void press(engine::Vec2 at) = 0;
    virtual void drawOrder(engine::Node& bubble, int seat, bool again) = 0;
    virtual void timeUp() {}

    // --- What it can use
    static float seatX(int seat) { return 345 + 275 * float(seat); }
    engine::Node& counter() const { return *counter_; }
    // None once the customer has been judged.
    engine::Sprite* bubble(int seat) const { return bubbles_[seat]; }
    Person& figure(int seat) const { return *figures_[seat]; }
    static engine::Label* countLabel(int count);
    // The kitchen takes no touches for a while, or until a customer has left.
    void lockFor(float seconds);
    void lockUntilExit() { lockedUntilExit_ = true; }
    void setTutorialNextPage();

    void arrived(int seat) override;
    void ordered(int seat, bool again) override;
    void orderHidden(int seat) override;
    void selected() override;
    void marked(int seat, Mark mark) override;
    void skillActs(int seat, Skill skill, bool around) override;
    void paid(bool timeWon) override;
    void judged(int seat, Verdict verdict) override;
    void achieved(int condition) override;

    Round round_;

private:
    void buildFrame();
    void countIn();
    void goAction();
    void startClock();
    void tick(float dt);
    void TimeOver();
    bool playable() const;
    void pressed(engine::Touch& touch);
    void ask(const char* question, std::function<void()> yes);
    void askRetry();
    void askQuit();
    void leaveResult();
    void leaveFor(const Destination& place);

    std::shared_ptr<void> boxHeld_ = gameClock().holdBox(); // until the result has been seen
    const Setup setup_;
    const GameStyle& style_;
    enum { counting, counted, lesson, playing, over } phase_ = counting;
    bool lockedUntilExit_ = false;

    engine::Ref<engine::Sprite> counter_, stopButton_, caution_, circle_;
    engine::Ref<TimeTable> clock_;
    engine::Ref<engine::Label> money_;
    engine::Ref<PauseMenu> pauseMenu_; // while it is paused
    // Of who came last to each seat; the one before may still be leaving. The layer holds them until then.
    std::array<Person*, seatCount> figures_{};
    std::array<engine::Ref<engine::Sprite>, seatCount> bubbles_;
};

// The game of a kind of shop; none for a storey that is no shop.
CookingGame* makeGame(const Setup& setup);
CookingGame* makeGame(const GameFloor& storey, bool guided);

} // namespace cooking
