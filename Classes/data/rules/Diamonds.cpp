#include "Classes/data/rules/Diamonds.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Platform.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"

#include <iterator>
#include <set>
#include <sstream>

using namespace engine;

namespace diamonds {

namespace {

// The server takes only whole balances. So a purchase stays on file until the player's record is read again,
// and is judged by the balance in that if no report has been answered.
struct Paid {
    std::string buyer; // empty when nobody had signed in: whoever plays next
    int count = 0;
    int before = 0;           // the balance that it was added to
    std::set<int> reported{}; // the balances since; none until it is credited
    // One of those reports. Each that is under way holds it, too.
    std::shared_ptr<bool> answered = std::make_shared<bool>(false);

    bool isOwn() const { return buyer.empty() || buyer == StoreVal::shared()->kakaoId; }
    // Without an answer the balance decides. The one before the purchase may have come back by spending, but
    // what was paid for is rather there twice than never.
    bool isWithin(int balance) const {
        return *answered || (balance != before && reported.contains(balance));
    }
};

// The file has five lines for each.
struct Book : Singleton<Book> {
    static constexpr std::string_view file = "pending_diamonds.txt";

    Book() {
        const std::string text = files().read(files().writable() + std::string(file)).value_or("");
        const auto lines = splitLines(text);
        for (size_t i = 0; i + 5 <= lines.size(); i += 5) {
            std::istringstream balances{std::string(lines[i + 3])};
            kept.push_back({std::string(lines[i]),
                            toNumber(lines[i + 1]),
                            toNumber(lines[i + 2]),
                            {std::istream_iterator<int>(balances), {}},
                            std::make_shared<bool>(toNumber(lines[i + 4]) != 0)});
        }
    }

    bool save() const {
        LineWriter text;
        for (const Paid& paid : kept) {
            std::string balances;
            for (const int balance : paid.reported) balances += std::to_string(balance) + " ";
            text.add(paid.buyer).add(paid.count).add(paid.before).add(balances).add(*paid.answered);
        }
        return files().write(file, text.take());
    }

    std::vector<Paid> kept;
};

Book& book() { return *Book::shared(); }

} // namespace

static const DiamondPack* packAt(int number) {
    return number >= 1 && number <= int(std::size(diamondPacks)) ? &diamondPacks[number - 1] : nullptr;
}

static void logStage(const DiamondPack& pack, const char* stage) {
    insert_user_buying({.type = "USD_" + std::string(pack.dollars),
                        .tag = "diamonds_" + std::to_string(pack.diamonds) + stage,
                        .realMoney = true});
}

static void credit(Paid& paid) {
    StoreVal& player = *StoreVal::shared();
    paid = {player.kakaoId, paid.count, player.Cash, {saturatedSum(player.Cash, paid.count)}};
    book().save();
    player.takeCash(paid.count);
    session().recordChanged();
}

void buy(int number) {
    const DiamondPack* pack = packAt(number);
    if (!pack) return;
    session().cashPackIndex = number;
    callActivity("buyCash", {pack->diamonds});
    logStage(*pack, "_buy_start");
}

void listenToStore() {
    events().observe(nullptr, "getcash", [](const std::any& count) { getCash(std::any_cast<int>(count)); });
}

void getCash(int count) {
    book().kept.push_back({.buyer = StoreVal::shared()->kakaoId, .count = count});
    if (playerRecord::isLoaded())
        credit(book().kept.back());
    else
        book().save();
    if (const DiamondPack* pack = packAt(session().cashPackIndex)) logStage(*pack, "_buy_end_android");
}

void creditKept() {
    if (std::ranges::none_of(book().kept, &Paid::isOwn)) return;
    const int balance = StoreVal::shared()->Cash;
    bool lost = false; // one that was credited, and with it all later ones without an answer
    for (Paid& paid : std::exchange(book().kept, {})) {
        if (paid.isOwn()) {
            if (paid.isWithin(balance) && (!lost || *paid.answered)) continue;
            lost |= !paid.reported.empty();
            paid = {.buyer = paid.buyer, .count = paid.count};
        }
        book().kept.push_back(std::move(paid));
    }
    if (!book().save()) return; // a file that can't be written must not pay at every start
    for (Paid& paid : book().kept)
        if (paid.isOwn()) credit(paid);
}

std::function<void()> reporting(int balance) {
    std::vector<std::shared_ptr<bool>> told;
    bool news = false;
    for (Paid& paid : book().kept) {
        if (!paid.isOwn() || paid.reported.empty()) continue;
        news |= paid.reported.insert(balance).second;
        told.push_back(paid.answered);
    }
    if (news) book().save();

    return [told] {
        bool first = false;
        for (const auto& answered : told) first |= !std::exchange(*answered, true);
        if (first) book().save();
    };
}

} // namespace diamonds
