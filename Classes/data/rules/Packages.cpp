/*
 * Keeps a list on disk of the packages that the store has reported as paid, and asks the server
 * for each until it is settled. A store event adds an entry and saves it before any request goes
 * out. `purchase_package` then sends it, and its callbacks count answers and refusals on the entry
 * with the same uuid. After a sign-in, `askForKept` drops the settled entries and sends the
 * player's others again. `Book` is the shared state: `kept` is saved after each change, while
 * `granted` and `statusOf` last only as long as the process.
 */
#include "Classes/data/rules/Packages.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/platform/Platform.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

namespace packages {
namespace {

struct Paid {
    std::string buyer; // empty when nobody had signed in: whoever plays next
    PackageKind kind;
    int package;
    std::string uuid = {}; // from the first request on; the server grants each once
    int answers = 0, refusals = 0;
    std::weak_ptr<bool> underWay = {}; // true for the first request

    // An entry without a buyer belongs to whoever is signed in now; its first request then writes
    // that player's id into it for good.
    bool isOwn() const { return buyer.empty() || buyer == StoreVal::shared()->kakaoId; }
};

// The file has five lines for each, the last with both counts.
struct Book : Singleton<Book> {
    static constexpr std::string_view file = "pending_packages.txt";

    // A file that can't be read counts as an empty one, so the list starts with no entries.
    Book() {
        const std::string text = files().read(files().writable() + std::string(file)).value_or("");
        const auto lines = splitLines(text);
        // An incomplete group at the end is left out. The fifth line, such as "2 1", gives 2
        // answers and 1 refusal. If it has no space, `std::min` turns `npos` into the line's
        // length, so that `substr` yields an empty text instead of throwing.
        for (size_t i = 0; i + 5 <= lines.size(); i += 5)
            kept.push_back(
                {std::string(lines[i]), PackageKind(toNumber(lines[i + 1]) != 0), toNumber(lines[i + 2]),
                 std::string(lines[i + 3]), toNumber(lines[i + 4]),
                 toNumber(lines[i + 4].substr(std::min(lines[i + 4].find(' '), lines[i + 4].size())))});
    }

    // Writes the whole list anew, in the order in which the constructor reads it; the two must
    // change together. `underWay` is left out, so after a restart no entry counts as under way.
    void save() const {
        LineWriter text;
        for (const Paid& paid : kept)
            text.add(paid.buyer)
                .add(int(paid.kind))
                .add(paid.package)
                .add(paid.uuid)
                .add(std::to_string(paid.answers) + " " + std::to_string(paid.refusals));
        files().write(file, text.take());
    }

    // Adding or erasing moves the entries, so a callback that runs later must find its entry by
    // uuid and not keep a reference.
    std::vector<Paid> kept;
    // A copy, because the entry itself may have been settled and erased before the player is told.
    std::optional<Paid> granted;
    std::string statusOf; // the player whose monthly package is known
};

Book& book() { return *Book::shared(); }

// The type has the number for both kinds, the tag for start-up packages alone: start-up 1 gives
// "start_up_package1" and "start_up_package1_end", monthly 2 gives "monthly_package2" and
// "monthly_package_end".
void logStage(PackageKind kind, int number, const char* stage) {
    const bool startUp = kind == PackageKind::StartUp;
    const std::string name = startUp ? "start_up_package" : "monthly_package";
    const std::string type = name + std::to_string(number);
    insert_user_buying({.type = type, .tag = (startUp ? type : name) + stage});
}

Query queryFor(const Paid& paid) {
    Query query = paid.kind == PackageKind::StartUp
                      ? Query("purchase_package_startup?").add("package_id", paid.package).user()
                      : Query("purchase_package_monthly?&").user().add("package_id", paid.package);
    return query.add("client_uuid", paid.uuid);
}

// Only the first failure shows the error box: it restarts the game, which would ask and fail for ever.
void purchase_package(Paid& paid) {
    // The missing uuid is what marks a first request, so this has to be read before the uuid is
    // made below.
    const auto first = std::make_shared<bool>(paid.uuid.empty());
    // The entry holds a weak pointer, and the `failed` callback has the lasting share. The request
    // therefore counts as under way until its callbacks are released, however it ends.
    paid.underWay = first;
    if (*first) {
        paid.buyer = StoreVal::shared()->kakaoId;
        paid.uuid = StoreVal::shared()->get_client_uuid();
        // On file before it is sent: after a restart in between, the same uuid is asked for again
        // and not a new one.
        book().save();
        logStage(paid.kind, paid.package, "_end");
    }
    const auto count = [uuid = paid.uuid](int Paid::*event) {
        // Adds 1 to the entry with this uuid and 0 to the others; if it has been erased meanwhile,
        // nothing is counted.
        for (Paid& one : book().kept) one.*event += one.uuid == uuid;
        book().save();
    };
    queryFor(paid).send({.refusal = Refusal::FirstLine,
                         .done =
                             [paid, count](const std::string&) {
                                 count(&Paid::answers);
                                 book().granted = paid;
                             },
                         .failed =
                             [first, showError = networkErrorOfThisGame()] {
                                 if (*first) showError();
                             },
                         .refused = [count] { count(&Paid::refusals); }});
}

// The marks are one character for each package, counted from 1: with "01" package 2 is marked and
// 1 is not. A number outside the text has no mark.
bool isMarked(int package) {
    const std::string& marks = StoreVal::shared()->ms_startUp_package;
    return package >= 1 && package <= std::ssize(marks) && marks[package - 1] == '1';
}

// Any answer is thanked for, but only the next sign-in shows what it was worth. Each one restarts the game,
// so there must be an end.
bool isSettled(const Paid& paid) {
    constexpr int mostAnswers = 3;
    const StoreVal& player = *StoreVal::shared();
    const bool arrived = paid.kind == PackageKind::StartUp ? isMarked(paid.package)
                                                           : player.me_MonthlyPackageType == paid.package &&
                                                                 player.d_dayMonthlyPackage >= 1;
    // One answer is enough when the sign-in shows the package; otherwise the third one ends it.
    // Without an answer nothing is settled, even if the mark is there, and another player's entry
    // stays on file until that player is back.
    return paid.isOwn() && paid.answers >= (arrived ? 1 : mostAnswers);
}

void reported(PackageKind kind, int package) {
    if (kind == PackageKind::StartUp && package != 1 && package != 2) return;
    book().kept.push_back({StoreVal::shared()->kakaoId, kind, package});
    book().save();
    // If the record isn't loaded yet, the entry just waits in the list, and `askForKept` sends it.
    if (playerRecord::isLoaded()) purchase_package(book().kept.back());
}

} // namespace

bool isPaid(PackageKind kind, int package) {
    constexpr int mostRefusals = 3;
    // One matching entry is enough: if the same package was paid for twice and one entry has three
    // refusals, the other still makes this true.
    return std::ranges::any_of(book().kept, [&](const Paid& paid) {
        return paid.isOwn() && paid.kind == kind && paid.package == package && paid.refusals < mostRefusals;
    });
}

void readStatus(std::string_view answer) {
    const auto lines = splitLines(answer);
    // It tells nothing: a package may be running.
    if (lines.size() < 2 || answer.find("Fail") != answer.npos) return;
    // The first line is skipped, the second has the days left and the third the type, which
    // becomes 0 if it is missing. After a failure none of this is reached, so the old values and
    // the old `statusOf` stay.
    StoreVal& player = *StoreVal::shared();
    player.d_dayMonthlyPackage = toNumber(lines[1]);
    player.me_MonthlyPackageType = lines.size() > 2 ? toNumber(lines[2]) : 0;
    book().statusOf = player.kakaoId;
}

// Bound to the id, so a change of player makes the status unknown again without any reset.
bool isStatusKnown() { return book().statusOf == StoreVal::shared()->kakaoId; }

bool check_already_buy(int package) {
    if (package <= std::ssize(StoreVal::shared()->ms_startUp_package))
        return isMarked(package) || isPaid(PackageKind::StartUp, package);
    log("패키지 구매 에러");
    return true;
}

void buy(PackageKind kind, int package) {
    const bool startUp = kind == PackageKind::StartUp;
    // What comes of it is not known here: a payment is reported later by an event that
    // `listenToStore` observes.
    callActivity(startUp ? "buy_start_up_package" : "buy_monthly_package", {package});
    // The server's log counts the monthly ones from 0 here, and by the store's number at the end.
    logStage(kind, startUp ? package : package - firstMonthlyPackage, "_start");
}

void listenToStore() {
    for (const auto& [name, kind] :
         {std::pair{"getpackage", PackageKind::StartUp}, {"getmonthlypackage", PackageKind::Monthly}})
        events().observe(nullptr, name, [name, kind](const std::any& package) {
            log("%s", name);
            // The event has to carry exactly an `int`; `any_cast` throws for any other type.
            reported(kind, std::any_cast<int>(package));
        });
}

void askForKept() {
    if (!playerRecord::isLoaded()) return;
    // Settled ones go first, or they would be asked for once more, and this needs the marks and
    // days of the sign-in just read.
    if (std::erase_if(book().kept, isSettled)) book().save();
    // An entry whose request is still running is passed over, so that the same one isn't sent
    // twice at a time.
    for (Paid& paid : book().kept)
        if (paid.isOwn() && paid.underWay.expired()) purchase_package(paid);
}

// Repeated requests hold false in `underWay` and don't count, so old entries keep nobody waiting.
bool waiting() {
    return std::ranges::any_of(book().kept, [](const Paid& paid) {
        const auto first = paid.underWay.lock();
        return first && *first;
    });
}

std::optional<PackageKind> granted() {
    const auto& paid = book().granted;
    return paid && paid->buyer == StoreVal::shared()->kakaoId ? std::optional(paid->kind) : std::nullopt;
}

void told() { book().granted.reset(); }

} // namespace packages
