#pragma once

// The chairs of a shop, and who sits on them.

#include <vector>

class Customer;
class VozaziFloor;
struct ItemData;

// At a table, and nobody sits there. Good until the records change.
std::vector<ItemData*> freeChairs(VozaziFloor& shop);

// The customer wants to sit: it walks to a free chair, or says why it can't.
void chairCheck(Customer& customer);
// It has got to the chair that it chose; another may have been quicker.
void afterSitAction(Customer& customer);
// The coins show only while there is food in the shop.
void getTip(Customer& customer);
// Whether it sat there or only meant to.
void releaseChair(Customer& customer);

// A shop that has food and chairs is not empty when the player comes.
void login_chair_sit_person(VozaziFloor& shop);
