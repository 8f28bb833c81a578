/*
 * Turns one mail record into a row of the mailbox: icon and amount, the mark for news, and two
 * texts saying where the mail is from and how long it stays. mailRow draws the icon by the mail's
 * type and takes its texts from wordsOf, which starts from a friend's wording and lets the table
 * of occasions replace it. The wording depends on both the mail's message and its type, as one
 * occasion can read differently for hearts and for gifts. Nothing is kept between calls, so a row
 * shows the record as it was when the row was made.
 */
#include "Classes/Menu/mail/MailRow.h"

#include "Classes/Menu/parts/RewardIcon.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

namespace {

// The time left is shown as counted, replaced by the text for no limit, or, for gifts only, left
// out.
enum class Time { counts, unlimited, untold };

// A mail's message may name its occasion. Without a text for its tab, it reads as a friend's.
struct Occasion {
    // Compared whole with the mail's message; a mail that matches no entry keeps the friend's
    // sentence.
    std::string_view message;
    std::string_view heartText, giftText;
    std::string_view source = {}; // fills the text in
    Time time = Time::counts;
};

// clang-format off
constexpr Occasion occasions[] = {
    {occasion::quest,         "mail_send_message3",   "mail_send_message3", "ui_quest"},
    {occasion::attendance,    "mail_send_message3",   "mail_send_message3", "attendance_title"},
    {occasion::coupon,        "mail_send_message3",   "mail_send_message3", "coupon_title"},
    {occasion::randomBox,     "mail_send_message3",   "mail_send_message3", "random_randombox"},
    {occasion::boxedTanning,  "",                     "mail_send_message3", "random_randombox"},
    {occasion::playsOfDay,    "",                     "mail_send_message3", "gamestart_accum"},
    {occasion::newcomers,     "citizen_arrived",      "citizen_arrived"},
    {occasion::wreath,        "",                     "event_wreath"},
    {occasion::christmas,     "",                     "event_chrismas"},
    {occasion::weekEnded,     "",                     "weekly_reward"},
    {occasion::cleanup,       "",                     "event_cleanup"},
    {occasion::bought,        "mail_purchased_item",  "",                     "", Time::unlimited},
    {occasion::alreadyOwned,  "",                     "already_bought2",      "", Time::untold},
    {occasion::sentAgain,     "",                     "mail_again"},
    {occasion::notBought,     "",                     "purchase_refund"},
    {occasion::gacha,         "mail_purchased_gacha", "mail_purchased_gacha", "", Time::unlimited},
};
// clang-format on

std::string timeText(int64_t seconds) {
    // A part that is zero or negative vanishes together with the space after it, so no "0 hours"
    // appears.
    const auto part = [](const char* tag, int64_t count, const char* after) {
        return count > 0 ? textOf(tag, {{"@@@", count}}) + after : "";
    };
    // Each remainder feeds the next smaller unit, and odd seconds are dropped: 93784 seconds are 1
    // day, 2 hours (7384 / 3600) and 3 minutes (184 / 60). Less than a minute gives an empty
    // string, for which mailRow leaves out the plate behind the time.
    return part("mail_day", seconds / 86400, " ") + part("mail_hour", seconds % 86400 / 3600, " ") +
           part("mail_minute", seconds % 3600 / 60, "");
}

// The amount of a mail is in its flag, whatever its type.
Label* amountOf(const InterActionData& mail, float size, float rim) {
    return styledLabel("x" + std::to_string(mail.flag),
                       {.size = size, .color = white, .outline = brownInk, .outlineWidth = rim});
}

// The amount is put on the icon and not on the row, so its place is counted from the icon and
// moves with it.
void addHearts(Node& row, const InterActionData& mail) {
    row.put(sprite("UI/MainUI/Profile_Photo.png"), {.at = {0, 20}});
    row.put(sprite("UI/MainUI/Friend_List_2.png"), {.at = {0, 20}});
    row.put(rewardIcon(Reward::ofMail(mail)), {.at = {50, -10}})
        ->put(amountOf(mail, 30, 3), {.at = {45, 20}, .anchor = byLeft, .z = 1});
}

// A gift without an icon gets no amount either, but mailRow still adds its texts, so the row is
// never dropped.
void addGift(Node& row, const InterActionData& mail) {
    Node* icon = rewardIcon(Reward::ofMail(mail), {.picture = mail.type == giftRandomBox ? 1 : 0.8f});
    if (!icon) return;
    row.put(icon, {.at = {10, 20}});
    // An item's amount hangs on the row itself, unlike the kinds below, whose amount hangs on
    // their icon. A gift of yet another kind shows no number.
    if (mail.type == giftItem)
        row.put(amountOf(mail, 32, 4), {.at = {100, -10}, .anchor = byRight, .z = 1, .scale = 0.8f});
    for (const int counted : {giftGold, giftDiamonds, giftIngredients, giftExperience})
        if (mail.type == counted)
            icon->put(amountOf(mail, 32, 4), {.at = {160, 20}, .anchor = byRight, .z = 1});
}

} // namespace

// Later steps override earlier ones: first the friend's sentence and the counted time, then the
// message of a mail from an advertisement, and last the occasion. Mail from the operators leaves
// before all that, so its message is shown word for word even if it equals an occasion's.
MailWords wordsOf(const InterActionData& mail) {
    if (mail.from_id == sender::operators) return {mail.message, textOf("mail_no_limit")};
    const bool hearts = mail.type == interactionHearts;
    const char* fromFriend = hearts ? "mail_send_message1" : "mail_send_message2";
    MailWords words{textOf(fromFriend, {{"@@@", friendship::nameOf(mail.from_id)}}),
                    timeText(interactions::mailSecondsLeft(mail))};
    // The sender's id is compared with a displayed text here, so changing that text also changes
    // which mails match.
    if (mail.from_id == textOf("ad_watch_title")) words.sender = mail.message;
    for (const Occasion& occasion : occasions) {
        if (occasion.message != mail.message) continue;
        // A missing text leaves the sentence from above in place: a gift with the Christmas
        // message reads as the event's, but hearts with the same message still read as a friend's.
        const std::string_view text = hearts ? occasion.heartText : occasion.giftText;
        if (!text.empty())
            words.sender =
                occasion.source.empty() ? textOf(text) : textOf(text, {{"@@@", textOf(occasion.source)}});
        if (occasion.time == Time::unlimited) words.timeLeft = textOf("mail_no_limit");
        // Hearts with this occasion keep their counted time; only a gift loses it.
        if (occasion.time == Time::untold && !hearts) words.timeLeft.clear();
    }
    return words;
}

Node* mailRow(const InterActionData& mail) {
    auto* row = make<Node>();
    if (mail.type == interactionHearts)
        addHearts(*row, mail);
    else
        addGift(*row, mail);
    // Mailbox lists a copy made before the record is marked as seen, so the mark shows on the
    // first listing.
    if (!mail.seen) row->put(sprite("UI/MainUI/Info_New.png"), {.at = {-20, 50}, .z = 1});
    row->put(sprite("UI/Dialog/Mail/Mail_list_Line.png"), {.at = {415, -45}});

    const auto [sender, timeLeft] = wordsOf(mail);
    if (!timeLeft.empty()) row->put(sprite("UI/Dialog/Mail/Mail_State.png"), {.at = {650, 20}});
    row->put(styledLabel(timeLeft, {.size = 24, .color = white, .outline = brownInk, .outlineWidth = 2}),
             {.at = {650, 20}});
    // The sender's text starts at 100 and wraps at 440, which ends it at 540, short of the time
    // around 650.
    row->put(styledLabel(sender, {.size = 24, .color = brownInk, .wrap = 440}),
             {.at = {100, 20}, .anchor = byLeft});
    return row;
}
