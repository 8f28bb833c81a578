// Banners with their pictures, and the packages that the phone's store sells.

#include "server/Checkout.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"
#include "server/world/Seasons.h"

#include <fstream>
#include <sstream>

namespace server {

namespace {

// --- Banners. Each has a picture for either language in resources/server/banners/.

std::string pictureName(const std::string& banner, const std::string& language) {
    return banner + "_" + language + ".png";
}

// The file is read anew at each request, as raw bytes; one that cannot be opened gives an empty
// answer.
std::string picture(const std::string& name, Call&) {
    std::ostringstream bytes;
    bytes << std::ifstream(inCheckout("resources/server/banners/" + name), std::ios::binary).rdbuf();
    return bytes.str();
}

// The initializer runs for its effect: constructing an Answers registers a picture under its name,
// and seven banners in two languages make 14.
const bool registered = [] {
    for (const char* banner :
         {"halloween", "community", "share", "treasure", "diamonds", "startup", "monthly"})
        for (const char* language : {"kr", "en"}) {
            const std::string name = pictureName(banner, language);
            Answers(Kind::Content, {{name + " folder", std::bind_front(picture, name)}});
        }
    return true;
}();

// The first two lines of a banner's record.
std::string banner(const Call& call, const std::string& name) {
    return "0\n" + publicAddress(Kind::Content) + "banners/" + pictureName(name, language(call)) + "\n";
}

Operation only(std::string name) {
    return [name](Call& call) { return banner(call, name) + "null\n"; };
}

// A banner takes four lines here: the two from banner and two more that depend on its kind. That
// of the season goes first, and only while eventState gives 1.
std::string eventList(Call& call) {
    const std::string invitation =
        language(call) == "kr" ? "벨로닉스에서 같이 가게 해요!" : "Open a shop next to mine!";
    constexpr int halloween = 1;
    const std::string ofSeason =
        eventState(call) == halloween ? banner(call, "halloween") + "Event_Halloween_Card\nnull\n" : "";
    return ofSeason + banner(call, "community") + "https://community.velonix.example/\nvisit_community\n" +
           banner(call, "share") + "shareUrlvelonix.example/get\n" + invitation + "\n" +
           banner(call, "treasure") + "buyCash\nnull\n";
}

// --- Packages. What is in them comes by mail, since a running game writes its own figures over the servers'.

constexpr int itemMail = 23, goldMail = 24, diamondMail = 25;
struct Gift {
    int type, amount;
    std::string item = {};
};
// Package 1 is at index 0. newPurchase refuses a number outside this list, and subscription relies
// on that when it reads the stored one back.
const std::vector<Gift> startUpPackages[] = {
    {{diamondMail, 50}, {goldMail, 30000}, {itemMail, 1, "package_item_1"}, {itemMail, 1, "package_item_2"}},
    {{diamondMail, 200},
     {goldMail, 150000},
     {itemMail, 1, "package_item_3"},
     {itemMail, 1, "package_item_4"}},
};
constexpr int firstMonthly = 2, monthlyDays = 30;
// Counted from firstMonthly on: package 2 brings 5 a day, 3 brings 10 and 4 brings 25.
constexpr int dailyDiamonds[] = {5, 10, 25};

void mail(Call& call, const Gift& gift) {
    newRecord(call.world, call.player(), "interactions",
              {{"from_id", "GM"},
               {"type", std::to_string(gift.type)},
               {"flag", std::to_string(gift.amount)},
               {"content", gift.item.empty() ? secondsOf(call.now) : gift.item},
               {"message", language(call) == "kr" ? "패키지 선물이에요. 고맙습니다!"
                                                  : "From your package. Thank you!"}});
}

// None when this purchase has been granted before.
Record* newPurchase(Call& call, int first, size_t count) {
    // Checked before takeOnce notes the purchase, so a refused one leaves no record behind. For
    // the start-up packages first is 1 and count is 2, which admits 1 and 2.
    const long long package = call.arguments.number("package_id");
    if (package < first || package >= first + int(count)) throw Refused{};
    return takeOnce(call.player(), "packages", call.arguments["client_uuid"]);
}

// The gifts are not mailed here: the purchase keeps its package as "unsent" until subscription
// sends them. The figure "startup_package" has a mark for each package, so buying the second alone
// gives "01". A repeated purchase changes nothing and is still answered with "OK".
std::string buyStartUp(Call& call) {
    if (Record* purchase = newPurchase(call, 1, std::size(startUpPackages))) {
        (*purchase)["unsent"] = call.arguments["package_id"];
        std::string& marks = call.player().figures["startup_package"];
        marks.resize(std::size(startUpPackages), '0');
        marks[call.arguments.number("package_id") - 1] = '1';
    }
    return "OK";
}

// What the monthly package that is running brings in so many days.
void mailDiamonds(Call& call, long long days) {
    // A type below firstMonthly turns into a huge unsigned number and fails the size test, so type
    // 1 mails nothing. Type 3 and four days make one mail of 40 diamonds.
    const auto package = size_t(number(call.player().figures, "monthly_type") - firstMonthly);
    if (days > 0 && package < std::size(dailyDiamonds))
        mail(call, {diamondMail, int(days) * dailyDiamonds[package]});
}

std::string buyMonthly(Call& call) {
    if (newPurchase(call, firstMonthly, std::size(dailyDiamonds))) {
        Record& figures = call.player().figures;
        // One that still runs pays all that it owes.
        payMonthly(call);
        // Today's share is already in the mail, hence the less one: with 10 days left, nine more
        // are paid. This has to come before the new type is set, since mailDiamonds reads
        // "monthly_type".
        mailDiamonds(call, number(figures, "monthly_days") - 1);
        figures["monthly_type"] = call.arguments["package_id"];
        figures["monthly_days"] = std::to_string(monthlyDays);
        // Without a last day the next payMonthly takes nothing off the 30 and pays the new
        // package's first share, even if the old one has paid today.
        figures.erase("monthly_paid_on");
    }
    return "OK";
}

// The days that are left of a monthly package, and its type: 1 is none. A building asks this before it loads
// its mail, so the gifts go out now.
std::string subscription(Call& call) {
    Player& player = call.player();
    for (auto& [uuid, purchase] : player.tables["packages"]) {
        if (const long long package = number(purchase, "unsent"))
            for (const Gift& gift : startUpPackages[package - 1]) mail(call, gift);
        // With the mark gone, asking again does not mail the same gifts twice.
        purchase.erase("unsent");
    }
    player.figures.emplace("monthly_type", "1");
    payMonthly(call);
    return row(player.figures, "- monthly_days monthly_type");
}

const Answers answers{Kind::Game,
                      {
                          {"get_event_list2? user_id version_id level", eventList},
                          {"get_IAP_list? lang", only("diamonds")},
                          {"get_SP_list? country", only("startup")},
                          {"get_MP_list? country", only("monthly")},
                          {"visit_community? user_id", done},
                          {"purchase_package_startup? package_id user_id client_uuid", buyStartUp},
                          {"purchase_package_monthly? user_id package_id client_uuid", buyMonthly},
                          {"get_subscription_status? user_id", subscription},
                      }};

} // namespace

// Notes today and gets the last paid day in one step, so a second call on the same day changes
// nothing. The days in between come off "monthly_days", and one share is mailed if any are left:
// 29 left and three days passed give 26 and a single share, so days on which nobody asked bring
// none.
void payMonthly(Call& call) {
    Record& figures = call.player().figures;
    const std::string today = dayOf(call.now), last = std::exchange(figures["monthly_paid_on"], today);
    if (last == today) return;
    const long long passed = last.empty() ? 0 : std::stoll(today) - std::stoll(last);
    const long long left = std::max(0LL, number(figures, "monthly_days") - passed);
    figures["monthly_days"] = std::to_string(left);
    mailDiamonds(call, std::min(left, 1LL));
}

} // namespace server
