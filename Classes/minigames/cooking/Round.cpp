/*
 * Runs a round as a state machine of four seats: empty, arriving, waiting, leaving. tick lets
 * customers in, PersonMove gives them an order, and orderCheck, serveItem or a skill closes it
 * through serve or spoil, which both end in dismiss. The Stage hears of each step and must call
 * PersonMove and vacate when its movements are done, or seats stay blocked. Arrivals follow the
 * round's clock, which skills and faults shift, while a customer's patience is measured in device
 * seconds.
 */
#include "Classes/minigames/cooking/Round.h"

#include "Classes/data/records/FloorDataManager.h"
#include "Classes/minigames/cooking/QuestReports.h"
#include "engine/system/Device.h"

#include <algorithm>

using engine::dice;

namespace cooking {

static int after(int seat) { return (seat + 1) % seatCount; }

Round::Round(const Rules& game, const Card* tycoon, int pulling, Stage& stage)
    : rules(game), recipes(game, tycoon), stage_(stage), pulling_(pulling), difficulty_(dice().below(6)),
      regulars_(regularCount()), gap_(game.firstGap) {
    // FloorDataManager holds the combo too, and could still have the count of an earlier round.
    setCombo(0);
}

int64_t Round::second() { return int64_t(engine::deviceClock().now()); }

int Round::waitingCount() const { return int(std::ranges::count(seats, Seat::waiting, &Seat::state)); }

// --- The clock

void Round::tick(float dt) {
    elapsed += dt;
    if (over() || elapsed <= nextArrival_) return;
    // Won time can push the clock below zero: four wins at second 16 leave -4, which is looked up
    // as 0.
    const int seconds = std::max(int(elapsed), 0);
    if (waitingCount() < FloorDataManager::get_number_of_vozazi_people_by_time_and_pulling(seconds, pulling_))
        letIn();
}

void Round::resume() {
    for (Seat& seat : seats)
        if (seat.since) *seat.since += second() - std::max(pausedAt_, *seat.since);
}

// Arrivals move with the clock.
void Round::winTime() {
    elapsed -= secondsWon;
    nextArrival_ -= secondsWon;
}

// --- Customers

std::optional<int> Round::firstFreeSeat() const {
    for (int at = 0; at < seatCount; ++at)
        if (seats[at].state == Seat::empty) return at;
    return {};
}

// A regular's turn is used up also when there is no seat for him.
void Round::letIn() {
    constexpr int mostRegulars = 10;
    const bool regular = dice().below(101) <= regulars_ && regularsDrawn_ < mostRegulars;
    regularsDrawn_ += regular;
    const auto customer = regular ? drawRegular(rules) : drawPasserBy();
    // With all seats taken this falls back to seat 0, which the next test finds occupied. Where
    // seats go in turn, an occupied next seat keeps everybody out even if others are free. The
    // arrival time is then unchanged, so the next tick tries again with a new draw.
    const int at = rules.selfServing ? firstFreeSeat().value_or(0) : nextSeat_;
    if (!customer || seats[at].state != Seat::empty) return;
    if (rules.gapFromArrival) delayArrival();
    seat(at, *customer);
}

void Round::seat(int at, Customer customer) {
    seats[at].state = Seat::arriving;
    seats[at].customer = std::move(customer);
    stage_.arrived(at);
}

void Round::PersonMove(int at) {
    if (seats[at].state != Seat::arriving) return;
    // The turn moves on only here, so while the customer walks in, his seat stays the next one and
    // nobody else follows. A friend doesn't use up a turn.
    if (seats[at].customer.kind != Customer::aFriend) nextSeat_ = after(at);
    takeOrder(at, nextOrder());
    orderNumber_ += rules.tableGoesOnWith.order;
}

void Round::beginLesson() {
    inLesson = true;
    for (int at = 0; at < seatCount; ++at) {
        const auto customer = lessonCustomer(rules, at);
        if (!customer) continue;
        seat(at, *customer);
        // The seat waits at once, without walking in. A PersonMove for it is then ignored, as the
        // seat is no longer arriving.
        takeOrder(at, rules.lesson.orders[at]);
        orderNumber_ += rules.lesson.movesTable;
    }
    nextSeat_ = rules.lesson.nextSeat;
}

Order Round::nextOrder() {
    const int pattern = rules.pattern(recipes.count());
    const bool easy = easyOrders_ > 0;
    // Takes off one only while easy orders are left, so the count never falls below zero.
    easyOrders_ -= easy;
    return easy || pattern < 0 ? recipes.easyOrder() : recipes.order(pattern, difficulty_, orderNumber_);
}

void Round::takeOrder(int at, const Order& order) {
    Seat& seat = seats[at];
    seat.state = Seat::waiting;
    seat.ordered = order;
    seat.showsOrder = true;
    // Where the player chooses, the wait starts in select() instead, when the seat is first cooked
    // for. A customer who is the only one waiting is selected right away.
    if (rules.selfServing)
        seat.since = second();
    else if (waitingCount() == 1)
        select(at);
    stage_.ordered(at, false);
}

bool Round::choose(int at) {
    if (!waits(at)) return false;
    if (rules.tapMovesTurn) nextSeat_ = at;
    select(at);
    return true;
}

void Round::select(int at) {
    current = at;
    if (waits(at) && (rules.choosingRestartsWait || !seats[at].since)) seats[at].since = second();
    stage_.selected();
}

void Round::selectNext() {
    // From seat 2 the search goes 3, 0, 1 and then 2 itself. If nobody waits, the selection still
    // moves on by one.
    for (int step = 1; step <= seatCount; ++step)
        if (const int at = (current + step) % seatCount; waits(at)) return select(at);
    select(after(current));
}

// --- Judging

// Too many of an item; all that is wrong with the drink or side dish is one.
int Round::faults(const Seat& seat) const {
    // With counted 3, an order of two of item 0 and a dish of one item 0, two of item 1 and one
    // each of items 3 and 4 has two faults: one for item 1, one for both extras. What is missing
    // is no fault; orderCheck leaves such a dish open.
    int count = 0;
    bool wrongExtra = false;
    for (int item = 0; item < rules.items; ++item) {
        if (seat.laid[item] <= seat.ordered[item]) continue;
        if (item < rules.counted)
            ++count;
        else
            wrongExtra = true;
    }
    return count + wrongExtra;
}

Verdict Round::orderCheck() {
    if (!waits(current)) return Verdict::open;
    const int wrong = faults(seats[current]);
    if (!wrong && seats[current].laid != seats[current].ordered) return Verdict::open;

    // Noted before the charges are spent, because serve passes it on to customerReports.
    charged_ = charges > 0;
    if (wrong && !charged_) {
        spoil(current);
        selectNext();
        return Verdict::wrong;
    }
    // Without faults nothing is spent. Three faults on one charge leave -2 if each one costs, and
    // later charges must first make up for that.
    for (int spent = rules.chargeForEachFault ? wrong : std::min(wrong, 1); spent > 0; --spent) {
        --charges;
        stage_.skillActs(current, skillSuccess, false);
    }
    serveCurrent();
    return Verdict::served;
}

void Round::serveCurrent() {
    if (!waits(current)) return;
    serve(current, Verdict::served);
    selectNext();
}

// It is paid for as what it is.
void Round::serveItem(int at, int item) {
    Order& order = seats[at].ordered;
    // accepts() let the food through either as ordered or on a charge, so an item that was not
    // ordered costs one.
    charges -= order[item] == 0;
    order = {};
    order[item] = 1;
    serve(at, Verdict::served);
}

void Round::spoil(int at) {
    // Unlike won time this leaves the next arrival where it was, so the next customer comes sooner
    // as well.
    elapsed += rules.secondsLost;
    setCombo(0);
    mark(at, Mark::bad);
    dismiss(at, Verdict::wrong);
}

void Round::serve(int at, Verdict verdict) {
    Seat& seat = seats[at];
    // Set before any skill acts: serveAll and reorderAll must pass over this seat, and
    // waitingCount must not include it.
    seat.state = Seat::leaving;
    const bool byHand = verdict == Verdict::served;
    const bool timed = seat.since && (!inLesson || rules.lesson.timed);
    if (!byHand)
        mark(at, Mark::perfect);
    else if (!seat.customer.skill)
        mark(at, timed && second() - *seat.since < rules.perfectSeconds ? Mark::perfect : Mark::good);

    if (inLesson && rules.lesson.pay != Rules::Lesson::order)
        seat.ordered = seat.laid = {rules.lesson.pay == Rules::Lesson::firstItem};
    // Only customers served by hand use their skill; those whom serveAll serves don't, so one
    // skillAuto can't set off another.
    if (byHand && rules.skillBeforePay) SkillCheck(at);
    pay(seat);
    for (const int condition : customerReports(rules, recipes, seat, charged_)) stage_.achieved(condition);
    dismiss(at, verdict);
    // dismiss clears the order but keeps the customer, whose skill is still needed here.
    if (byHand && !rules.skillBeforePay) SkillCheck(at);
}

void Round::pay(const Seat& seat) {
    const int generosity = seat.customer.kind == Customer::aFriend ? 3 : 1;
    for (int item = 0; item < rules.items; ++item)
        sold[item] += (rules.countsLaid ? seat.laid : seat.ordered)[item];
    ++customersServed;
    // Raised before the bonus and the time are worked out, so both count this serving. With
    // timeEvery 5 the fifth and the tenth in a row win time.
    setCombo(combo + 1);
    money += recipes.price(seat.ordered) * rules.payFactor * generosity;
    money += rules.comboBonus(combo, recipes.count());

    const bool timeWon = combo % rules.timeEvery == 0;
    if (timeWon) winTime();
    // Uses the gap as it was before this serving shortens it: a gap of 30 sets the next arrival 3
    // seconds ahead, and the one after that gets 29.
    if (!rules.gapFromArrival) delayArrival();
    gap_ = std::max(gap_ - 1, rules.leastGap);
    stage_.paid(timeWon);
}

// The order is closed: nobody is judged or paid twice.
void Round::dismiss(int at, Verdict verdict) {
    Seat& seat = seats[at];
    const bool freeAtOnce = rules.selfServing || (verdict == Verdict::servedBySkill && rules.autoPaysOrder);
    // A seat that is not freed here stays leaving until the stage calls vacate.
    seat.state = freeAtOnce ? Seat::empty : Seat::leaving;
    seat.ordered = seat.laid = {};
    seat.showsOrder = false;
    seat.since.reset();
    orderNumber_ += rules.tableGoesOnWith.verdict;
    stage_.judged(at, verdict);
}

void Round::mark(int at, Mark mark) {
    stage_.marked(at, mark);
    if (const int condition = perfectReport(rules); condition && mark == Mark::perfect)
        stage_.achieved(condition);
}

void Round::setCombo(int count) {
    combo = count;
    bestCombo = std::max(bestCombo, combo);
    FloorDataManager::set_combo_count(combo);
}

// --- Skills

void Round::SkillCheck(int at) {
    const Customer& customer = seats[at].customer;
    if (customer.kind == Customer::regular || customer.skill)
        for (const int condition : regularReports(rules)) stage_.achieved(condition);

    switch (customer.skill) {
    case skillTime:
        stage_.skillActs(at, skillTime, false);
        return winTime();
    case skillScore5:
        return once(at, skillScore5, score5);
    case skillScore10:
        return once(at, skillScore10, score10);
    case skillFast:
        once(at, skillFast, fast_);
        speed = 0.5f;
        return;
    case skillAuto:
        stage_.skillActs(at, skillAuto, false);
        return serveAll(at);
    case skillMenu:
        // Does nothing while easy orders from an earlier skillMenu are still to come.
        if (easyOrders_ > 0) return;
        stage_.skillActs(at, skillMenu, false);
        return reorderAll();
    case skillSuccess:
        ++charges;
    }
}

void Round::once(int at, Skill skill, bool& used) {
    // The first use in a round takes effect; later ones earn a perfect mark instead, as serve
    // gives none to customers with a skill.
    if (std::exchange(used, true))
        mark(at, Mark::perfect);
    else
        stage_.skillActs(at, skill, false);
}

void Round::serveAll(int carrier) {
    current = after(carrier);
    for (int at = 0; at < seatCount; ++at) {
        Seat& seat = seats[at];
        if (!waits(at) || !seat.showsOrder) continue;
        // Also of those for whom a self-serving kitchen has nothing yet.
        seat.showsOrder = false;
        seat.since.reset();
        stage_.orderHidden(at);
        stage_.skillActs(at, skillAuto, true);
        // Whoever gets nothing goes on waiting with a hidden order, so later skills pass him by,
        // and without a start time he can earn no more than a good mark by hand.
        if (rules.selfServing && !stage_.giveFinished(at)) continue;
        // pay goes by the order, so this makes it pay for what lies there.
        if (!rules.selfServing && !rules.autoPaysOrder) seat.ordered = seat.laid;
        charged_ = charges > 0;
        serve(at, Verdict::servedBySkill);
        // Moves on once for each customer served, whichever seat that was: from carrier 1, two
        // servings lead to seat 0.
        current = after(current);
    }
}

// The easy orders are five with those who wait; a self-serving kitchen counts the carrier among them.
void Round::reorderAll() {
    // With two still waiting, three easy orders follow, or two in a self-serving kitchen. Those
    // who wait get theirs below and don't use these up.
    easyOrders_ = std::max(5 - waitingCount() - rules.selfServing, 1);
    for (int at = 0; at < seatCount; ++at) {
        if (!waits(at) || !seats[at].showsOrder) continue;
        seats[at].ordered = recipes.easyOrder();
        seats[at].laid = {}; // nothing of it may be asked for any more
        orderNumber_ += rules.tableGoesOnWith.reorder;
        if (rules.reorderMovesTurn) nextSeat_ = after(nextSeat_);
        stage_.ordered(at, true);
    }
}

} // namespace cooking
