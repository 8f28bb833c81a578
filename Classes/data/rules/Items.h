#pragma once

// What the player owns, changed on the server, in memory and in the cache in one call. Records are taken by
// value: the lists that they come from change meanwhile.

#include "Classes/data/net/Request.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/rules/Price.h"

#include <initializer_list>

namespace items {

// What a request tells of an item after its uuid, in the order in which it is listed.
enum Field { user, tag, num, stage, posx, posy, flip, wish_list, cur_val, max_val, comp_time };
using Fields = std::initializer_list<Field>;
inline constexpr Fields allFields = {user, tag,       num,     stage,   posx,     posy,
                                     flip, wish_list, cur_val, max_val, comp_time};

// Owed. The item joins its list when the server has it, before `options.done`.
void insert(ItemData item, Fields fields = allFields, RequestOptions options = {});
// The whole record is kept at once, also when it has moved between a floor and the inventory:
//   items::update(stand, {items::cur_val, items::comp_time});
void update(ItemData item, Fields fields, RequestOptions options = {});
// False, with the error box, when the cache is out of step and has no such item.
bool remove(ItemData item, RequestOptions options = {});

bool isClothing(std::string_view tag); // sets too

// One copy of a catalogue's item into the inventory, as a gift. If the server refuses it for good, it comes
// by mail; so does the price of clothes that the player has already. False for an unknown tag, and nothing is
// sent.
struct Delivery {
    bool setsAreClothes = true;
    std::function<void()> ended{}; // after the answer, good or bad: it may hold a spinner's token
};
bool deliver(std::string_view tag, Delivery how = {});
// Gives a price back by mail; unless told otherwise, for what could not be bought.
void refund(Price price, std::string occasion = occasion::notBought);

} // namespace items

// Marks a card as at work on a floor, in a guest's place or as a courier, or as free again.
void setCardUsed(std::string uuid, bool used, RequestOptions options = {.guard = true});
