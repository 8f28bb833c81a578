/*
 * Maps the lines of the server's answers to members of records and to cached values, with one
 * constant table for each kind of record. `loadTable` cuts an answer into groups of `lines`, fills
 * a record from each and stores the chosen lines under prefix and id; `rebuildTable` later reads
 * such a value back by the position of its columns. Moving or inserting a column therefore changes
 * how values already cached are read, and no column may lie beyond `lines`, since `fill` indexes
 * the row without a check. The tables are built during static initialisation, so other static
 * initialisers can't count on them.
 */
#include "Classes/data/cache/Tables.h"

#include "Classes/StoreVal.h"

// The id doesn't come from the record but from `StoreVal`, at the moment when a key is made.
// `kakaoId` must be set before such a record is stored, or it ends up under another key.
static std::string player(const auto&) { return StoreVal::shared()->kakaoId; }

// --- One record a player

static auto tag(int slot) {
    // The slot is captured by value, because the column keeps this function as long as the table
    // lives. `auto&` lets it serve both the reading of a record and the writing of a const one.
    return [=](auto& user) -> auto& { return user.avatar[slot].tag; };
}
static auto plist(int slot) {
    return [=](auto& user) -> auto& { return user.avatar[slot].plist; };
}

const Table<UserData> tables::users{
    .prefix = "user_key_",
    .lines = 46,
    .columns = from<UserData>(
        1, carried, &UserData::kakaoId, &UserData::nickname, carried, &UserData::TotalMoney, &UserData::Cash,
        Small{&UserData::ticket}, &UserData::gender, Small{&UserData::Level}, &UserData::NowExp,
        &UserData::regen_ticket, &UserData::LastLoginTime, &UserData::login_count, &UserData::visitor_count,
        &UserData::profile_gender, &UserData::profile_year_month_day, &UserData::profile_name,
        &UserData::profile_info, Small{&UserData::heart_open}, &UserData::patron_time, &UserData::anna_grade,
        &UserData::anna_time, &UserData::ethan_grade, &UserData::ethan_time, &UserData::mi_beauty_ticket,
        &UserData::ms_startUp_package, &UserData::Halloween_Event, &UserData::Ranking_Complete, tag(slotHair),
        plist(slotHair), &UserData::skin_index, &UserData::hair_color_index, tag(slotTop), plist(slotTop),
        tag(slotBottoms), plist(slotBottoms), tag(slotShoes), plist(slotShoes), tag(slotFace),
        plist(slotFace), &UserData::mt_firstLoginTime, carried, carried),
    .id = [](const UserData& user) { return user.kakaoId; },
    .padded = true,
};

static auto stock(eIngredientType type) { return entry(&Ingredient::counts, type); }

const Table<Ingredient> tables::ingredients{
    .prefix = "ingredient_key_",
    .lines = 19,
    .columns = from<Ingredient>(3, stock(eIngredientBread), stock(eIngredientEgg), stock(eIngredientSeafood),
                                stock(eIngredientRice), stock(eIngredientCoffee), stock(eIngredientVegetable),
                                stock(eIngredientMeat), stock(eIngredientFruit), stock(eIngredientSauce),
                                stock(eIngredientDairy), &Ingredient::cardSlots),
    .id = player<Ingredient>,
    .padded = true,
};

const Table<NewAlarms> tables::alarms{
    .prefix = "new_alarm_key_",
    .lines = 14,
    .columns = from<NewAlarms>(3, &NewAlarms::values),
    .id = player<NewAlarms>,
    .padded = true,
};

// Not padded, so a cached value of six lines is refused as a whole and `rebuildTable` adds nothing
// for it.
const Table<OptionData> tables::options{
    .prefix = "option_key_",
    .lines = 7,
    .columns = from<OptionData>(1, &OptionData::bgSound, &OptionData::effectSound, &OptionData::cookAlarm,
                                &OptionData::ingredientAlarm, &OptionData::heartRecievedAlarm,
                                &OptionData::heartMaxAlarm, &OptionData::language),
    .id = player<OptionData>,
};

OptionData OptionData::current() {
    const StoreVal& state = *StoreVal::shared();
    // The values go by position and must keep the order in which `OptionData` declares its
    // members. Two of the four alarm flags could be swapped here without an error from the
    // compiler.
    return {state.bgSound,         state.effectSound,        state.cookAlarm,
            state.ingredientAlarm, state.heartRecievedAlarm, state.heartMaxAlarm,
            state.device_language};
}

// The alarms and the language go through setters, which run even when a value hasn't changed.
void OptionData::apply() const {
    StoreVal& state = *StoreVal::shared();
    state.bgSound = bgSound;
    state.effectSound = effectSound;
    state.setAlertCook(cookAlarm);
    state.setAlertIngredient(ingredientAlarm);
    state.setAlertHeartRecieved(heartRecievedAlarm);
    state.setAlertHeartMax(heartMaxAlarm);
    state.setDeviceLanguage(language);
}

// --- Of a building

const Table<Card> tables::cards{
    .prefix = "card_key_",
    .lines = 41,
    .columns = from<Card>(2, &Card::uuid, Small{&Card::pullingBonus}, Small{&Card::spendingBonus},
                          Small{&Card::strengthenNum}, &Card::strengthenExp, &Card::used, &Card::cardId,
                          &Card::name, &Card::gender, &Card::hair, &Card::top, &Card::bottoms, &Card::shoes,
                          &Card::face, &Card::skinColor, &Card::hairColor, &Card::grade,
                          Small{&Card::pulling}, Small{&Card::spending}, &Card::titleAttribute,
                          &Card::titleAttribute2, &Card::attributeSlots, &Card::skillId, &Card::reserved1,
                          &Card::reserved2, &Card::reservedValues, &Card::isCardOfMonth),
    .id = [](const Card& card) { return card.uuid; },
    .padded = true,
};

const Table<ItemData> tables::furniture{
    .prefix = "furniture_key_",
    .lines = 19,
    .columns = from<ItemData>(
        2, &ItemData::uuid, unread, &ItemData::tag, &ItemData::num, &ItemData::stage, Small{&ItemData::posx},
        Small{&ItemData::posy}, &ItemData::flip, &ItemData::wish_list, &ItemData::cur_val, &ItemData::max_val,
        &ItemData::comp_time, &ItemData::atlas, &ItemData::category, Small{&ItemData::width},
        Small{&ItemData::attraction}, Small{&ItemData::spending}, &ItemData::nick),
    .id = [](const ItemData& item) { return item.uuid; },
};

const Table<InterActionData> tables::interactions{
    .prefix = "interaction_key_",
    .head = 1,
    .lines = 8,
    .columns = {{2, &InterActionData::uuid},
                {4, &InterActionData::from_id},
                {3, &InterActionData::user_id},
                {5, &InterActionData::type},
                {6, &InterActionData::flag},
                {7, &InterActionData::content},
                {8, &InterActionData::message}},
    .id = [](const InterActionData& record) { return record.uuid; },
};

// The server only sends the cards' uuids.
const Table<Consumer> tables::consumers{
    .prefix = "consumer_key_",
    .lines = 5,
    .columns = from<Consumer>(1, &Consumer::slotIndex, &Consumer::cardNumber, &Consumer::cardUuid,
                              &Consumer::slotNumber, &Consumer::open),
    .id = [](const Consumer& slot) { return std::to_string(slot.slotIndex); },
};

const Table<std::string> tables::floorShops{
    .prefix = "floor_shop_key_",
    .lines = 9,
    .columns = from<std::string>(
        1, carried, carried, [](auto& id) -> auto& { return id; }, carried, carried, carried, carried,
        carried, carried),
    .id = [](const std::string& id) { return id; },
};

// --- Other players

static auto worn(int slot) { return entry(&FriendData::avatar, slot); }

// Keyed by `recordKey`, not by `friendId`. Unlike a user's avatar, each slot has a single line
// here, and skin and hair colour stand between hair and top.
const Table<FriendData> tables::friends{
    .prefix = "friend_key_",
    .head = 1,
    .lines = 20,
    .columns = from<FriendData>(
        1, &FriendData::recordKey, &FriendData::heartTime, &FriendData::listMark, &FriendData::friendId,
        &FriendData::userName, &FriendData::heartCount, &FriendData::gender, &FriendData::levelText,
        &FriendData::state, &FriendData::lastLoginTime, &FriendData::profileGender, &FriendData::birthday,
        &FriendData::profileText, worn(slotHair), &FriendData::skinIndex, &FriendData::hairColorIndex,
        worn(slotTop), worn(slotBottoms), worn(slotShoes), worn(slotFace)),
    .id = [](const FriendData& user) { return user.recordKey; },
};

// A member that is a `std::array` takes as many lines as it has entries, so changing its size
// moves all columns after it.
const Table<RankingData> tables::ranking{
    .prefix = "ranking_key_",
    .lines = 36,
    .columns = from<RankingData>(2, &RankingData::rowKey, &RankingData::userName, &RankingData::scores,
                                 &RankingData::avatarTags, &RankingData::skinIndex,
                                 &RankingData::hairColorIndex, &RankingData::extraTexts),
    .id = [](const RankingData& row) { return std::to_string(row.rowKey); },
};

// --- What the game is made of

const Table<ItemData> tables::shop{
    .prefix = "shop_key_",
    .lines = 19,
    .columns = from<ItemData>(1, carried, &ItemData::tag, &ItemData::nick, &ItemData::category,
                              &ItemData::cash_price, &ItemData::gold_price, &ItemData::sell_base,
                              Small{&ItemData::attraction, 100'000}, Small{&ItemData::spending, 100'000},
                              &ItemData::level, &ItemData::theme, Small{&ItemData::width}, &ItemData::atlas,
                              carried, carried, carried, carried, &ItemData::anim, &ItemData::on_sale),
    .id = [](const ItemData& item) { return item.tag; },
};

const Table<CardAttribute> tables::cardAttributes{
    .prefix = "card_attribute_key_",
    .lines = 5,
    .columns = from<CardAttribute>(2, &CardAttribute::id, &CardAttribute::kind, &CardAttribute::title,
                                   &CardAttribute::baseValue),
    .id = [](const CardAttribute& attribute) { return std::to_string(attribute.id); },
    .padded = true,
};

// The name is the guest's nickname, not the one that the server sends here.
const Table<Card> tables::collection{
    .prefix = "collection_card_key_",
    .lines = 34,
    .columns = from<Card>(2, &Card::cardId, carried, &Card::gender, &Card::hair, &Card::top, &Card::bottoms,
                          &Card::shoes, &Card::face, &Card::skinColor, &Card::hairColor, &Card::grade,
                          Small{&Card::pulling}, Small{&Card::spending}, &Card::titleAttribute,
                          &Card::titleAttribute2, &Card::attributeSlots, &Card::skillId, &Card::reserved1,
                          &Card::reserved2, &Card::reservedValues),
    .id = [](const Card& card) { return std::to_string(card.cardId); },
};
