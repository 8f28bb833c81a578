#pragma once

#include <string>
#include <string_view>

// What a request does to the servers. This alone decides when it goes out, and whether it does so again.
enum class Effect {
    Asks,      // only reads
    AsksOwn,   // reads what the game then holds of the player, so the changes before it come first
    SignsIn,   // likewise, and all changes come first
    AsksClock, // the answer may end the session, so changes wait for it
    Tells,     // what nobody misses, or what the caller sends again himself: beside the line, without a box
    States,    // an absolute value, or that something is there or gone: out again until it is answered
    Reports,   // likewise the player's own figures: the newest count
    Adds,      // a relative amount: out again only when the server has surely not carried it out
    Draws,     // by luck, or for real money: never again by itself
};

struct Operation {
    std::string_view name;
    Effect effect = Effect::Asks;
    // Changes to different records of one table may go side by side; this argument names the record. A
    // question about a table doesn't wait for changes to others.
    std::string_view table{}, record{};
    std::string_view with{}; // holds only for requests with this argument
    // An empty answer means that there is nothing yet. A server that fails may answer nothing, too, so this
    // is believed when it is said twice.
    bool mayBeEmpty = false;

    bool changes() const { return effect >= Effect::States; }
};

// By the request's text, as "update_floor?user_id=7&floor_num=2".
const Operation& operationOf(std::string_view request);
// The record that it is about; of a report the names of its figures.
std::string recordOf(const Operation& operation, std::string_view request);
// The report, with the values of a newer one for the figures that both tell.
std::string withFiguresOf(const std::string& report, const std::string& newer);
