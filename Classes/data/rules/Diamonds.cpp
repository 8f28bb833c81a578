#include "Classes/data/rules/Diamonds.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Platform.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"

using namespace engine;

namespace diamonds {

// Two lines a purchase: the buyer, and how many. A buyer who was not known yet is whoever plays next.
static constexpr std::string_view keptFile = "pending_diamonds.txt";

static std::string readKept() {
    return files().read(files().writable() + std::string(keptFile)).value_or("");
}

static const DiamondPack* packAt(int number) {
    return number >= 1 && number <= int(std::size(diamondPacks)) ? &diamondPacks[number - 1] : nullptr;
}

static void logStage(const DiamondPack& pack, const char* stage) {
    insert_user_buying({.type = "USD_" + std::string(pack.dollars),
                        .tag = "diamonds_" + std::to_string(pack.diamonds) + stage,
                        .realMoney = true});
}

static void credit(int count) {
    StoreVal::shared()->takeCash(count);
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
    if (playerRecord::isLoaded())
        credit(count);
    else
        files().write(keptFile, readKept() + LineWriter().add(StoreVal::shared()->kakaoId).add(count).take());
    if (const DiamondPack* pack = packAt(session().cashPackIndex)) logStage(*pack, "_buy_end_android");
}

void creditKept() {
    const std::string kept = readKept();
    const auto lines = splitLines(kept);
    LineWriter others;
    std::vector<int> own;
    for (size_t i = 0; i + 1 < lines.size(); i += 2) {
        if (lines[i].empty() || lines[i] == StoreVal::shared()->kakaoId)
            own.push_back(toNumber(lines[i + 1]));
        else
            others.add(lines[i]).add(lines[i + 1]);
    }
    // Struck off first: a file that can't be written must not pay at every start.
    if (own.empty() || !files().write(keptFile, others.take())) return;
    for (int count : own) credit(count);
}

} // namespace diamonds
