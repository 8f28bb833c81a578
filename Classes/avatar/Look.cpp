/*
 * Turns the records of the player, friends, rankings and guests into one common form, so that
 * figures can be dressed and compared alike. Ids are copied as they are, with no check against a
 * catalogue.
 */
#include "Classes/avatar/Look.h"

#include "Classes/data/records/Card.h"
#include "Classes/data/records/FriendData.h"
#include "Classes/data/records/RankingData.h"

Look::Look(const UserData& user)
    : gender(user.gender), skin(user.skin_index), hairColor(user.hair_color_index) {
    for (int slot = 0; slot < avatarSlots; ++slot) items[slot] = user.avatar[slot].tag;
}

// The order must be that of the slots: hair, top, bottoms, shoes, face.
Look::Look(const MyAvatar& avatar)
    : gender(avatar.gender), items{avatar.hairTag, avatar.topTag, avatar.bottomsTag, avatar.shoesTag,
                                   avatar.faceTag},
      skin(avatar.skinIndex), hairColor(avatar.hairColorIndex) {}

// Copied whole, so the record's array must already be in slot order.
Look::Look(const FriendData& user)
    : gender(user.gender), items(user.avatar), skin(user.skinIndex), hairColor(user.hairColorIndex) {}

// Here the gender is read from among the scores.
Look::Look(const RankingData& user)
    : gender(user.scores[RankingData::gender]), items(user.avatarTags), skin(user.skinIndex),
      hairColor(user.hairColorIndex) {}

Look::Look(const Card& guest)
    : gender(guest.gender), items{guest.hair, guest.top, guest.bottoms, guest.shoes, guest.face},
      skin(guest.skinColor), hairColor(guest.hairColor) {}
