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
    enum { no, anew, again } asked = no;
};

// The file has four lines for each.
struct Book : Singleton<Book> {
    static constexpr std::string_view file = "pending_packages.txt";

    Book() {
        const std::string text = files().read(files().writable() + std::string(file)).value_or("");
        const auto lines = splitLines(text);
        for (size_t i = 0; i + 4 <= lines.size(); i += 4)
            kept.push_back({std::string(lines[i]), PackageKind(toNumber(lines[i + 1]) != 0),
                            toNumber(lines[i + 2]), std::string(lines[i + 3])});
    }

    void save() const {
        LineWriter text;
        for (const Paid& paid : kept)
            text.add(paid.buyer).add(int(paid.kind)).add(paid.package).add(paid.uuid);
        files().write(file, text.take());
    }

    std::vector<Paid> kept;
    std::optional<Paid> granted;
};

Book& book() { return *Book::shared(); }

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
void purchase_package(const Paid& paid) {
    queryFor(paid).send({.done =
                             [paid](const std::string&) {
                                 std::erase_if(book().kept,
                                               [&](const Paid& one) { return one.uuid == paid.uuid; });
                                 book().save();
                                 book().granted = paid;
                             },
                         .failed =
                             [paid, showError = networkErrorOfThisGame()] {
                                 for (Paid& one : book().kept)
                                     if (one.uuid == paid.uuid) one.asked = Paid::no;
                                 if (paid.asked == Paid::anew) showError();
                             }});
}

void reported(PackageKind kind, int package) {
    if (kind == PackageKind::StartUp && package != 1 && package != 2) return;
    book().kept.push_back({StoreVal::shared()->kakaoId, kind, package});
    book().save();
    if (playerRecord::isLoaded()) askForKept();
}

} // namespace

bool check_already_buy(int package) {
    const std::string& marks = StoreVal::shared()->ms_startUp_package;
    if (package <= std::ssize(marks)) return marks[package - 1] == '1';
    log("패키지 구매 에러");
    return true;
}

void buy(PackageKind kind, int package) {
    const bool startUp = kind == PackageKind::StartUp;
    callActivity(startUp ? "buy_start_up_package" : "buy_monthly_package", {package});
    // The server's log counts the monthly ones from 0 here, and by the store's number at the end.
    logStage(kind, startUp ? package : package - firstMonthlyPackage, "_start");
}

void listenToStore() {
    for (const auto& [name, kind] :
         {std::pair{"getpackage", PackageKind::StartUp}, {"getmonthlypackage", PackageKind::Monthly}})
        events().observe(nullptr, name, [name, kind](const std::any& package) {
            log("%s", name);
            reported(kind, std::any_cast<int>(package));
        });
}

void askForKept() {
    StoreVal& player = *StoreVal::shared();
    for (Paid& paid : book().kept) {
        if (paid.asked || (!paid.buyer.empty() && paid.buyer != player.kakaoId)) continue;
        paid.asked = paid.uuid.empty() ? Paid::anew : Paid::again;
        if (paid.asked == Paid::anew) {
            paid.buyer = player.kakaoId;
            paid.uuid = player.get_client_uuid();
            book().save();
            logStage(paid.kind, paid.package, "_end");
        }
        purchase_package(paid);
    }
}

bool waiting() { return std::ranges::count(book().kept, Paid::anew, &Paid::asked) > 0; }

std::optional<PackageKind> granted() {
    const auto& paid = book().granted;
    return paid && paid->buyer == StoreVal::shared()->kakaoId ? std::optional(paid->kind) : std::nullopt;
}

void told() { book().granted.reset(); }

} // namespace packages
