#pragma once

// The collecting events, of which the server runs one at most. Each has seven counters: what the player has
// gathered, then a 1 for each reward that was given.

#include <array>
#include <functional>
#include <string_view>

struct RequestOptions;

struct SeasonalEvent {
    enum Kind { Wreath, Christmas, NewYear } kind;
    std::string_view loading, updating, adding; // the server's operations
    std::array<std::string_view, 7> keys;       // and its names of the counters
    int progress;                               // the counter that rewards go by; theirs follow it
    std::string_view closeCommand;              // in the chat
    std::string_view button, caption;           // pictures on the display; not each has a caption
    float buttonY;
    std::string_view rewardsButton = {}; // where the first opens a shop

    // The display shows the button, with counter 0, for as long as this holds.
    bool running() const;

    int counter(int index = 0) const;
    void setCounter(int index, int value) const;
    void add(int amount, int index = 0) const;

    // All seven from the server. `done` is dropped with the building. A failure is silent unless told
    // otherwise.
    void load(std::function<void()> done = {}, std::function<void()> failed = {}) const;
    bool loaded() const; // since they were last asked for
    // What was gathered. Until the counters have come it waits for them, or it would overwrite the server's.
    void report(std::function<void()> refused = {}) const;
    void reportRewards(RequestOptions options) const; // the progress, and which were given

    // Until the next start. The wreath event goes on unless its button is in sight.
    void close(bool buttonShown) const;

    // --- For callers outside this project: the game itself uses none of these
    void plus() const; // the server counts one up by itself
};

inline constexpr SeasonalEvent seasonalEvents[] = {
    {.kind = SeasonalEvent::Wreath,
     .loading = "get_current_event_data?",
     .updating = "update_current_event_data?",
     .adding = "plus_current_event_data?",
     .keys = {"materials", "reward1", "reward2", "reward3", "reward4", "reward5", "reward6"},
     .progress = 0,
     .closeCommand = "#close_event_wreath#",
     .button = "UI/MainUI/event_whiteDay_Button.png",
     .caption = "UI/MainUI/Font_Event",
     .buttonY = 390},
    {.kind = SeasonalEvent::Christmas,
     .loading = "get_event_christmas?",
     .updating = "update_event_christmas?",
     .adding = "plus_event_christmas?",
     .keys = {"purchased", "collected", "reward1", "reward2", "reward3", "reward4", "reward5"},
     .progress = 1,
     .closeCommand = "#close_event_christmas#",
     .button = "UI/Dialog/Event/Chrismas/event_christmas_Button_1.png",
     .caption = "",
     .buttonY = 315,
     .rewardsButton = "UI/Dialog/Event/Chrismas/event_christmas_Button_2.png"},
    {.kind = SeasonalEvent::NewYear,
     .loading = "get_event_cleanup?",
     .updating = "update_event_cleanup?",
     .adding = "plus_event_cleanup?",
     .keys = {"cleaning", "reward1", "reward2", "reward3", "reward4", "reward5", "reward6"},
     .progress = 0,
     .closeCommand = "#close_event_newyear#",
     .button = "UI/Dialog/Event/NewYear/event_new_Point_1.png",
     .caption = "",
     .buttonY = 425},
};

constexpr const SeasonalEvent& seasonalEvent(SeasonalEvent::Kind kind) { return seasonalEvents[kind]; }
// Null without one.
const SeasonalEvent* runningEvent();
const SeasonalEvent* eventClosedBy(std::string_view chatText);
