/*
 * Keeps the running event's counters in step between StoreVal, where the game reads them, and the
 * server. load() asks for them and its answer marks the kind as loaded, which lets report() send;
 * until then add() also notes each amount apart, to be put on top of the server's numbers. That
 * state is shared by all kinds, so one event at a time counts as loaded.
 */
#include "Classes/data/rules/SeasonalEvents.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/rules/Seasons.h"

// By kind.
static constexpr struct {
    int (StoreVal::*get)(int) const;
    void (StoreVal::*set)(int, int);
} counters[] = {
    {&StoreVal::get_current_event, &StoreVal::set_current_event},
    {&StoreVal::get_chrismas_event, &StoreVal::set_chrismas_event},
    {&StoreVal::get_clear_event, &StoreVal::set_clear_event},
};

namespace {
struct Known : Singleton<Known> {
    std::optional<SeasonalEvent::Kind> kind;
    std::array<int, 7> gathered{}; // until then
    // Held by the answer's callback alone once load() has returned, so an expired one means that
    // no answer is awaited any more.
    std::weak_ptr<void> asking;
};
} // namespace

// Both ends are included. With Christmas, where progress is 1, report() sends counters 0 and 1 and
// reportRewards() sends 1 to 6.
static Query update(const SeasonalEvent& event, int first, int last) {
    Query query = Query(std::string(event.updating)).user();
    for (int i = first; i <= last; ++i) query.add(event.keys[i], event.counter(i));
    return query;
}

const Season& season() {
    const int state = StoreVal::shared()->eventState;
    return seasons[state >= 0 && state < int(std::size(seasons)) ? state : 0];
}

bool SeasonalEvent::running() const { return season().event == kind; }

int SeasonalEvent::counter(int index) const { return (StoreVal::shared()->*counters[kind].get)(index); }

void SeasonalEvent::setCounter(int index, int value) const {
    (StoreVal::shared()->*counters[kind].set)(index, value);
}

// With 3 gathered before the answer and 10 on the server, the counter ends at 13, as load() adds
// the two.
void SeasonalEvent::add(int amount, int index) const {
    setCounter(index, counter(index) + amount);
    if (!loaded()) Known::shared()->gathered[index] += amount;
}

void SeasonalEvent::load(std::function<void()> done, std::function<void()> failed) const {
    const auto asking = std::make_shared<char>();
    // Forgotten first, so that report() sends nothing from here until the answer is read.
    Known::shared()->kind.reset();
    Known::shared()->asking = asking;
    const auto read = [event = *this, asking, done = std::move(done)](const std::string& body) {
        if (Known::shared()->asking.lock() != asking) return; // they have been asked for anew
        LineReader lines(body);
        // Taken and emptied in one step: an amount left behind would be added a second time by the
        // next load.
        const auto gathered = std::exchange(Known::shared()->gathered, {});
        for (int i = 0; i < int(event.keys.size()); ++i)
            event.setCounter(i, toNumber(lines.next().value_or("")) + gathered[i]);
        // Has to precede report(), which otherwise finds the counters not loaded and, with this
        // request still held, sends nothing.
        Known::shared()->kind = event.kind;
        if (gathered != decltype(gathered){}) event.report();
        if (done) done();
    };
    // The initialisers run in order, so dispensable looks at failed before it is moved away.
    Query(std::string(loading))
        .user()
        .send({.ofBuilding = true,
               .refusal = Refusal::NoCatalogue,
               .done = read,
               .dispensable = !failed,
               .failed = std::move(failed)});
}

bool SeasonalEvent::loaded() const { return Known::shared()->kind == kind; }

// While an answer is awaited nothing needs to be done, for it reports by itself if something was
// gathered meanwhile.
void SeasonalEvent::report(std::function<void()> refused) const {
    if (loaded()) return update(*this, 0, progress).send({.refused = std::move(refused)});
    if (Known::shared()->asking.expired()) load();
}

void SeasonalEvent::reportRewards(RequestOptions options) const {
    update(*this, progress, int(keys.size()) - 1).send(std::move(options));
}

void SeasonalEvent::plus() const { Query(std::string(adding)).user().send(); }

// State 0 is the first season, so scenery, pay picture and titles go back to the ordinary ones as
// well.
void SeasonalEvent::close(bool buttonShown) const {
    if (kind != Wreath || buttonShown) StoreVal::shared()->eventState = 0;
}

const SeasonalEvent* runningEvent() { return season().event ? &seasonalEvent(*season().event) : nullptr; }

// Looks through all the events, not just the running one, and finds the command anywhere in the
// text.
const SeasonalEvent* eventClosedBy(std::string_view chatText) {
    for (const SeasonalEvent& event : seasonalEvents)
        if (chatText.find(event.closeCommand) != chatText.npos) return &event;
    return nullptr;
}
