// What the game itself says in the chat, and the sign that a player can buy there.

#include "Classes/StoreVal.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Chat.h"
#include "Classes/data/rules/Gacha.h"
#include "engine/system/Device.h"

using namespace engine;

void StoreVal::setChatIconDateInfo(const std::string& date, int days) {
    chatIcon.date = readTime(date);
    chatIcon.days = days;
    std::tm start = chatIcon.date;
    const double elapsed = deviceClock().now() - static_cast<double>(timegm(&start));
    chatIcon.available = !chatIcon.tag.empty() && elapsed < double(days) * secondsPerDay;
}

// Only cards of the two highest grades are worth it.
static std::string cardText(const StoreVal& store, const std::string& tag, int grade, std::string_view card) {
    const char* rank = grade % 10 == vipGrade ? "_vip" : grade % 10 == royalGrade ? "_royal" : nullptr;
    if (!rank) return {};
    return textOf(tag + rank, {{"@@@", store.kakaoId}, {"$$$", card}});
}

void StoreVal::chatting_alarm_card_pick(int grade, std::string_view cardName) {
    chatting_alarm_send(cardText(*this, "card_chatting_pick", grade, cardName));
}

void StoreVal::chatting_alarm_card_advancement(int grade, std::string_view cardName) {
    chatting_alarm_send(cardText(*this, "card_chatting_adv", grade, cardName));
}

void StoreVal::chatting_alarm_gacha_pick(std::string_view prizeName, int rarity) {
    std::string text = textOf("gacha_chatting_rare", {{"@@@", kakaoId}});
    // The signs at the end colour the word in the chat.
    if (rarity == gacha::rare) text = filterUIText(text, "###", textOf("gacha_rare") + "^P^");
    if (rarity == gacha::limited) text = filterUIText(text, "###", textOf("limited") + "^R^");
    chatting_alarm_send(filterUIText(text, "$$$", prizeName));
}

void StoreVal::chatting_alarm_send(const std::string& text) {
    if (inBuilding() && !text.empty()) chat().announce(text);
}
