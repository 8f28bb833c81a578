/*
 * Runs a list of steps, one list for the player's own building and one for a visit, and then
 * uncovers the building. frame() starts the next step when none is open; start() runs the step's
 * parts and hands the loader a callback that lets the chain go on. waiting_ is the link between
 * them: it is set while an answer is due. If a needed table can't be had, the callback isn't
 * called and the chain stands still.
 */
#include "Classes/building/load/LoadChain.h"

#include "Classes/StoreVal.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/load/Answers.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/CardPacks.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/FunctionManager.h"
#include "engine/draw/Picture.h"

using namespace engine;

// Any of these may be missing.
struct LoadChain::Step {
    const Loader* loader = nullptr;
    int progress = 0;              // nineteenths that the start-up screen shows when it is done
    void (*first)(Site) = nullptr; // before the loader
    void (*along)(Site) = nullptr; // right behind its request
    void (*then)(Site) = nullptr;  // when its table is in place
    bool (*waitsFor)() = nullptr;  // besides the step before it
    bool sharesFrame = false;      // with the next, when it is done at once; the others spread the work
};

static bool timeReceived() { return gameClock().timeReceived(); }

// The default values are asked for at home only; the time is needed by both chains, whose next
// step waits for it.
static void askTime(Site) {
    if (session().isOwner) GameClock::send_getDefaultValue();
    gameClock().load_current_time(false);
}

static void showPicture(Site site) { site.display.loadUserPicture(); }
// Who sits where follows from the furniture and the interactions.
static void restoreGuests(Site site) { site.building.storeys().restoreGuests(); }

std::span<const LoadChain::Step> LoadChain::ownSteps() {
    using namespace loaders;
    // The callback in start() keeps a reference to its step until the answer comes, so the steps
    // must be static. Guests are put back after the interactions, before the quest titles are
    // asked for. The cards' names come before the sign-in, and the rankings are offered when all
    // tables have been dealt with.
    static constexpr Step steps[] = {
        {.first = [](Site) { ServerSenderManager::shared()->getChatSrvStatus(); }},
        {.first = askTime},
        {.loader = &versionCheck, .waitsFor = timeReceived},
        {&uiText, 1},
        {&dailyReset, 2},
        {&cardNicks, 3},
        // The last list will do when there is no new one.
        {.loader = &friends, .progress = 4, .first = [](Site) { Cabinet::shared()->get_friend_data(); }},
        {&attendance, 5},
        {&shop, 6},
        {.loader = &signIn,
         .progress = 7,
         .along = [](Site) { gameClock().makeSession(); },
         .then = [](Site site) { eventAlarms.load(site); }},
        {.loader = &monthlyPackage},
        {.loader = &collectionCards, .progress = 8, .sharesFrame = true},
        {&collectionItems, 9},
        {.progress = 10, .first = showPicture, .sharesFrame = true},
        {&ranking, 11},
        {.loader = &interactions, .progress = 12, .then = [](Site) { dropOpenedPacks(); }},
        {.loader = &questTitles, .progress = 13, .first = restoreGuests},
        {&questConditions, 14},
        {&questStories, 15},
        {&questNpcs, 16},
        {&questScripts, 17},
        {&cardAttributes, 18},
        {.first = [](Site) { offerRankings(); }, .sharesFrame = true},
    };
    return steps;
}

std::span<const LoadChain::Step> LoadChain::visitSteps() {
    using namespace loaders;
    // Here the furniture comes last, so the guests follow in its `then`, when interactions and
    // floors are in place too. No step has a progress, as the start-up screen belongs to the
    // sign-in.
    static constexpr Step steps[] = {
        {.first = askTime}, {.loader = &userInformation, .first = showPicture, .waitsFor = timeReceived},
        {&interactions},    {&cardAttributes},
        {&cards},           {&floors},
        {&consumers},       {.loader = &furniture, .then = restoreGuests},
    };
    return steps;
}

LoadChain::LoadChain(Building& building, CustomUIView& display, std::function<void()> finished)
    : site_{building, display}, finished_(std::move(finished)) {
    // The clock begins before any request, and the first step already asks for the time. The two
    // loaders get no callback, so their answers don't move the chain.
    gameClock().begin();
    Cabinet::shared()->get_ad_regentime();
    loaders::account.load(site_);
    loaders::bonusEvents.load(site_);
}

void LoadChain::frame() {
    // The list is chosen anew each frame while next_ goes on counting, so isOwner must not change
    // during loading.
    const auto steps = session().isOwner ? ownSteps() : visitSteps();
    while (!waiting_) {
        if (next_ == steps.size()) return finish();
        const Step& step = steps[next_];
        // Leaves next_ where it is, so the same step is tried again in the next frame.
        if (step.waitsFor && !step.waitsFor()) return;
        ++next_;
        start(step);
        // A step that shares its frame lets the loop go on, but only if its callback has already
        // cleared waiting_; otherwise the loop condition ends it.
        if (!step.sharesFrame) return;
    }
}

void LoadChain::start(const Step& step) {
    // Captures the chain itself, so the chain must live until the last answer has come.
    const auto done = [this, &step] {
        waiting_ = false;
        if (step.progress) showProgress(step.progress);
        if (step.then) step.then(site_);
    };
    // Must be set before the loader is called: a table from the cache calls `done` at once, and
    // setting it afterwards would leave the chain waiting for good.
    waiting_ = true;
    if (step.first) step.first(site_);
    if (step.loader)
        step.loader->load(site_, done);
    else
        done();
    // Runs when the request has been sent, not answered. With a table from the cache, `then` has
    // already run by now.
    if (step.along) step.along(site_);
}

// What lies over the building while it loads.
static Node* cover(Building& building, const char* name) {
    // A building that hangs in no scene has no cover.
    Node* scene = building.node()->parent();
    return scene ? scene->child(name) : nullptr;
}

// Step 4 shows 400 / 19 = 21%, rounded down. Without a start-up screen nothing happens.
void LoadChain::showProgress(int step) const {
    if (Node* start = cover(site_.building, "StartScene"))
        FunctionManager::setString_delay(site_.building.node(), start->child<Label>("alertLabel"),
                                         textOf("start_loading_data") + "(" +
                                             std::to_string(100 * step / 19) + "%)");
}

void LoadChain::finish() {
    // frame() would otherwise find next_ at the end again and finish once more every frame.
    waiting_ = true; // for good
    pictures().makeRoom();
    if (session().isOwner)
        site_.building.storeys().player.loadUserAvatar();
    else
        site_.building.storeys().checkFurniture();
    // Either cover may be missing; those found go only after the avatar or the furniture has been
    // seen to.
    for (const char* name : {"moveLayer", "StartScene"})
        if (Node* over = cover(site_.building, name)) over->remove();
    gameClock().load_current_time_session();
    finished_();
}
