/*
 * Ends a customer's visit with a complaint. A table says for each reason which lines can be
 * spoken, how the customer behaves and what is counted, and complain carries out the row it finds.
 * A new reason therefore needs a row, not new code.
 */
#include "Classes/floors/shop/Complaints.h"

#include "Classes/avatar/Person.h"
#include "Classes/floors/shop/CustomerReports.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Seating.h"

#include <algorithm>

namespace {

using Tag = std::string_view;
constexpr Tag noFood[] = {"mumble_0", "mumble_1", "mumble_2", "mumble_3", "mumble_4",
                          "mumble_5", "mumble_6", "mumble_7", "mumble_8", "mumble_9"};
constexpr Tag longQueue[] = {"mumble_17", "mumble_11", "mumble_12", "mumble_13", "||| OTL |||"};
constexpr Tag blocked[] = {"mumble_18", "mumble_19"};
// A line listed twice fills two of the places that sayOneOf is given to choose from.
constexpr Tag noSeats[] = {"mumble_14", "mumble_14", "mumble_15", "mumble_16"};
constexpr Tag crowded[] = {"mumble_11", "mumble_11", "mumble_12", "mumble_13", "|||| OTL ||||"};
constexpr Tag unseated[] = {"mumble_45", "mumble_46", "mumble_47", "mumble_48", "mumble_49"};
constexpr Tag unqueued[] = {"mumble_40", "mumble_41", "mumble_42", "mumble_43", "mumble_44"};

// Bits, so that a row can combine them.
enum Manner { frowns = 1, gestures = 2, angry = 4 };

struct Row {
    Complaint why;
    std::span<const Tag> lines;
    int manner;
    int z = 4; // of what it says
    // Left empty, the reason itself is not reported, though anger still is.
    std::optional<Occasion> counted = {};
};
using enum Complaint;
// Each Complaint needs a row here, because complain uses the result of its search without checking
// it.
constexpr Row rows[] = {
    {nothingToBuy, noFood, frowns, 999, Occasion::noFood},
    {queueFull, longQueue, frowns | gestures},
    {noWay, blocked, frowns | gestures, 4, Occasion::noWay},
    {queueFullOnArrival, longQueue, gestures},
    {nothingOnArrival, noFood, gestures, 4, Occasion::noFood},
    {nothingToEat, noFood, gestures, 999, Occasion::noFood},
    {noChairs, noSeats, angry | frowns},
    {chairsTaken, crowded, angry | frowns | gestures, 4, Occasion::noSeat},
    {chairGone, unseated, angry | frowns},
    {cashierGone, unqueued, angry | frowns},
};

} // namespace

// For chairsTaken all three manners apply: the customer frowns, gestures, waits 5 instead of 2
// before moveOut, and is reported twice, as noSeat and as angry. With noChairs only the anger is
// reported.
void complain(Customer& customer, Complaint why) {
    const Row& row = *std::ranges::find(rows, why, &Row::why);
    const bool isAngry = row.manner & angry;
    // The chair is given up now, not when the customer has left.
    releaseChair(customer);
    customer.setStatus(isAngry ? Customer::Status::angryaction : Customer::Status::mumble);
    if (row.manner & frowns) customer.figure->negativeFaceAction2();
    const int line = customer.sayOneOf(row.lines, row.z);
    if (row.manner & gestures) customer.gesture(Customer::Mood::grumbling);
    customer.onlyAfter(Customer::Timer::leave, isAngry ? 5 : 2, moveOut);
    if (row.counted) report(*row.counted, customer, line);
    if (!isAngry) return;
    customer.showAnger();
    report(Occasion::angry, customer);
}
