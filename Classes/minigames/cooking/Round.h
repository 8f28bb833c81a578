#pragma once

// One round of a cooking game without its pictures: the clock, the four seats, orders, judging and skills.

#include "Classes/minigames/cooking/Customer.h"
#include "Classes/minigames/cooking/Recipes.h"

namespace cooking {

struct Seat {
    enum { empty, arriving, waiting, leaving } state = empty;
    Customer customer;
    Order ordered{}, laid{};
    bool showsOrder = false;
    std::optional<int64_t> since; // the second from which the customer's wait counts
};

enum class Mark { perfect, good, bad };
enum class Verdict { open, wrong, served, servedBySkill };

// Where a round is played. It is told what happens, and ends what takes time with `PersonMove` and `vacate`.
class Stage {
public:
    virtual ~Stage() = default;
    virtual void arrived(int /*seat*/) {}
    virtual void ordered(int /*seat*/, bool /*again*/) {}
    virtual void orderHidden(int /*seat*/) {}
    virtual void selected() {}
    virtual void marked(int /*seat*/, Mark) {}
    // `around` is for the others that the skill reaches.
    virtual void skillActs(int /*seat*/, Skill, bool /*around*/) {}
    virtual void paid(bool /*timeWon*/) {}
    virtual void judged(int /*seat*/, Verdict) {}
    virtual void achieved(int /*questCondition*/) {}
    // A self-serving kitchen gives up the finished food that this seat has ordered, if it has any.
    virtual bool giveFinished(int /*seat*/) { return false; }
};

class Round {
public:
    Round(const Rules& game, const Card* tycoon, int pulling, Stage& stage);

    const Rules& rules;
    const Recipes recipes;
    std::array<Seat, seatCount> seats;
    int current = 0; // the seat that is cooked for

    // --- How it stands
    float elapsed = firstSecond;
    int money = 0, combo = 0, bestCombo = 0, customersServed = 0;
    Order sold{};
    bool score5 = false, score10 = false;
    float speed = 1; // what the kitchen's times are multiplied by
    int charges = 0; // faults that will be forgiven
    bool inLesson = false;
    int waitingCount() const;
    bool waits(int seat) const { return seats[seat].state == Seat::waiting; }

    // --- The clock
    void tick(float dt);
    bool running() const { return elapsed < lastSecond; }
    bool over() const { return rules.endsAtSixty ? !running() : elapsed > lastSecond; }
    // Customers don't count a pause as waiting.
    void pause() { pausedAt_ = second(); }
    void resume();

    // --- Customers
    std::optional<int> firstFreeSeat() const;
    void seat(int at, Customer customer);
    void PersonMove(int at); // the new customer orders
    void vacate(int at) { seats[at].state = Seat::empty; }
    void beginLesson();
    // The player's choice. False for a seat without an open order.
    bool choose(int at);

    // --- Serving
    void lay(int item) { ++seats[current].laid[item]; }
    // Judges what lies at the current seat; after a verdict the next customer is the current one.
    Verdict orderCheck();
    // The same whatever lies there.
    void serveCurrent();
    // In a self-serving kitchen; a charge lets one food pass for another.
    bool accepts(int at, int item) const { return waits(at) && (charges > 0 || seats[at].ordered[item] > 0); }
    void serveItem(int at, int item);

private:
    static int64_t second();
    void letIn();
    Order nextOrder();
    void takeOrder(int at, const Order& order);
    void select(int at);
    void selectNext();
    int faults(const Seat& seat) const;
    void spoil(int at);
    void serve(int at, Verdict verdict);
    void pay(const Seat& seat);
    void dismiss(int at, Verdict verdict);
    void mark(int at, Mark mark);
    void setCombo(int count);
    void winTime();
    void delayArrival() { nextArrival_ = elapsed + float(gap_) / 10; }

    void SkillCheck(int at);
    void once(int at, Skill skill, bool& used);
    void serveAll(int carrier);
    void reorderAll();

    Stage& stage_;
    const int pulling_, difficulty_, regulars_;
    int regularsDrawn_ = 0;
    int nextSeat_ = 0;
    int gap_; // tenths of a second
    float nextArrival_ = 0;
    int orderNumber_ = 0;
    int easyOrders_ = 0; // that are still to come
    bool fast_ = false;
    bool charged_ = false; // the dish is being judged with a charge in hand
    int64_t pausedAt_ = 0;
};

} // namespace cooking
