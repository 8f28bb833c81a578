#pragma once

// The queue at a shop's cashier. It stands in the cashier's row, and grows towards the middle of the floor.

class Customer;

// The customer wants to buy something: it walks to the counter, or says why it can't.
void waitingCheck(Customer& customer);
// It has got there, and orders one of the foods on display.
void afterWaitingAction(Customer& customer);
// Those behind one who has been served step into the gap.
void moveQueueUp(const Customer& served);
