#pragma once

class Customer;

enum class Complaint {
    // On the way to the counter
    nothingToBuy,
    queueFull,
    noWay,
    queueFullOnArrival,
    nothingOnArrival,
    // On the way to a chair
    nothingToEat,
    noChairs,
    chairsTaken,
    // The player has moved the furniture
    chairGone,
    cashierGone,
};

// The customer gives up all that it meant to do, says why, and leaves. An angry one takes longer, and can be
// called back.
void complain(Customer& customer, Complaint why);
