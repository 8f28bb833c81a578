/*
 * Holds the reward steps of each event and mails those the player has reached. The event's counter
 * at progress is the count; the counters after it, one for each step, note which rewards have been
 * mailed. all_updateEventSet compares the two, sends what is due and reports the result.
 */
#include "Classes/Menu/events/EventRewards.h"

#include "engine/system/Log.h"

#include <algorithm>

const EventRewards& EventRewards::of(const SeasonalEvent& event) {
    const auto item = [](const char* tag) { return Reward{giftItem, 1, tag}; };
    // In the order of the event kinds, which index it. Thresholds must rise within an event,
    // because reached gives a number of steps that callers use as the end of a range.
    static const EventRewards byKind[] = {
        {occasion::wreath,
         {{1000, {giftGold, 30000}},
          {3000, item("event_candy_1")},
          {6000, {giftPremiumDyeing}},
          {10000, {giftGold, 100000}},
          {14000, {giftPremiumCard}},
          {20000, item("event_candy_2")}}},
        {occasion::christmas,
         {{333, item("event_christmas_1")},
          {777, item("event_wall_christmas001")},
          {1225, item("event_wall_christmas002")},
          {2016, item("event_christmas_4")},
          {3535, item("event_christmas_5")}}},
        {occasion::cleanup,
         {{100, {giftExperience, 10000}},
          {500, {giftGold, 40000}},
          {1000, {giftDiamonds, 20}},
          {1800, {giftExperience, 100000}},
          {3000, {giftGold, 80000}},
          {4500, {giftDiamonds, 50}}}},
    };
    return byKind[event.kind];
}

int EventRewards::reached(int count) const {
    // A threshold counts once it is met exactly: 1225 at Christmas gives 3.
    return int(std::ranges::count_if(steps, [=](const Step& step) { return count >= step.threshold; }));
}

bool all_updateEventSet(const SeasonalEvent& event, std::shared_ptr<void> waiting) {
    const EventRewards& rewards = EventRewards::of(event);
    // The callback does nothing but hold the pointer, which keeps it alive while requests are
    // unanswered.
    const RequestOptions awaited{.done = [waiting](const std::string&) {}};
    std::vector<std::string> mailed;
    for (int step = 0; step < rewards.reached(event.counter(event.progress)); ++step) {
        // If progress is counter 10, step 0 is noted in 11 and step 2 in 13.
        const int given = event.progress + 1 + step;
        if (event.counter(given) != 0) continue;
        const InterActionData mail = rewards.steps[step].reward.asMail(rewards.occasion);
        interactions::send(mail, Keep::OnSuccess, awaited);
        // Noted at once, without waiting for the answer, so that another call doesn't mail the
        // same reward again.
        event.setCounter(given, 1);
        mailed.push_back(mail.uuid);
    }
    engine::log("updateEventSet!!!");
    // What the server doesn't note is due again.
    const auto takeBack = [mailed] {
        for (const std::string& uuid : mailed) interactions::drop(uuid, {});
    };
    event.reportRewards({.done = awaited.done, .refused = takeBack});
    return !mailed.empty();
}
