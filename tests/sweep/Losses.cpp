/*
 * Looks a failed case up in a table of losses that are accepted, by its name and by what went
 * wrong. Both must fit an entry, so another failure of the same case still counts as a fault.
 */
#include "tests/sweep/Losses.h"

#include <regex>

namespace sweep {

namespace {

struct Loss {
    const char *cases, *failure; // regular expressions
    std::string_view reason;
};

// The patterns rest on wording made elsewhere: "missing: " and "instead: " come from the
// comparisons of what is held, "run 2: " from `runAll`. Change it there and the entries stop
// matching. The space after "quests 2074 " keeps out longer numbers, and a closing `$` demands
// that nothing else follows.
constexpr Loss losses[] = {
    {R"(\.refused\.receive_mailbox_items)", "until request|instead: items",
     "it isn't sent again: the game deletes the mails that it has paid one by one"},
    {R"(^ranking_hearts-day2\.refused\.)", "message=친구하트 type=50; $",
     "a heart of the day before is forgotten when the board next looks at it, which may be a moment later"},
    {R"(^tutorials_later\.left\.)", "quests 2074 ",
     "an achievement that counts what the player owns is counted anew when he is at leisure"},
    {R"(-day2\.refused\.purchase_package)", "missing: packages",
     "a package that was paid for stays on file, and is asked for again at the next start"},
    {R"(\.user_login\.\d+\.odd-values)", "in the game and|diamonds that were paid for",
     "a wrong value in a whole record passes for the truth, and is written back"},
    {R"(\.get_user_id_by_code\.\d+\.(noise|cut-short))", "run 2: .*does not come to rest",
     "the answer is a bare id: a player who says yes to a garbled one has moved to an account that is none"},
    {R"(^first_day_english\.left\.DisplayListLayer)", "missing: bread",
     "a lesson that is cut short begins anew, and gives back what it took"},
    {R"(^tutorial_kill_601-day3\.left\.restart)", "missing: (fruit|vegetable)",
     "the day's gift is drawn by luck"},
    {R"(^offers_banners\.left\.EventPopupLayer)", "missing: diamonds 3400",
     "a phone's store reports at the next start what it couldn't report before; the desktop's forgets it"},
};

} // namespace

std::string_view whyUnavoidable(const std::string& name, const std::string& failure) {
    // The first entry that fits wins. `regex_search` finds a pattern anywhere, so one without `^`
    // covers many scripts: "mail_all.refused.receive_mailbox_items.1" fits the first.
    for (const Loss& loss : losses)
        if (std::regex_search(name, std::regex(loss.cases)) &&
            std::regex_search(failure, std::regex(loss.failure)))
            return loss.reason;
    return {};
}

} // namespace sweep
