/*
 * Stands in for the Java side: it answers the game's calls and sends it notifications. The
 * constructor copies the table's first values into values_ and registers handlers; set() changes a
 * value and reports it at once if its row has a report. Purchases wait in a queue until pass() has
 * moved the device's own time to their due time. The handlers hold this object's address, so it
 * must outlive their use.
 */
#include "desktop/Device.h"

#include "Classes/data/rules/Session.h"
#include "Classes/platform/JavaEvents.h"
#include "Classes/start/Words.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"
#include "engine/system/VideoAds.h"

using namespace engine;

namespace desktop {

namespace {

// The next time that the game writes it, there is no room.
void refuseFile(const std::string& name) {
    // Opening the .part name follows the link to /dev/full, where a write fails with ENOSPC.
    // Throws when that name is already taken.
    std::filesystem::create_symlink("/dev/full", files().writable() + name + ".part");
}

// What the device reports when the game asks, or at once when the row has a report.
struct Value {
    const char* first;
    void (*report)(const std::string&) = nullptr;
};
const std::map<std::string, Value> all{
    {"google_id", {"empty"}},
    {"google_report", {"", [](auto& id) { reportFromJava("getgmail", id); }}},
    {"device_type", {"Desktop"}},
    {"os_version", {"1"}},
    {"registration_id", {"desktop"}},
    {"facebook_id", {"", [](auto& id) { reportFromJava("setFacebookId", id); }}},
    {"friend_list", {"", [](auto& ids) { reportFromJava("setFriendList", ids); }}},
    {"invited_friend", {"", [](auto& id) { reportFromJava("inviteFacebookFriend", id); }}},
    {"no_room_for", {"", refuseFile}},
    {"videos", {"", [](auto& count) { videoAds().setStock(std::atoi(count.c_str())); }}},
};

} // namespace

Device::Device() {
    for (const auto& [name, value] : all) values_[name] = value.first;

    auto& java = engine::java().table();
    const std::pair<const char*, const char*> asked[] = {
        {"getDeviceType", "device_type"},
        {"getDeviceOSVersion", "os_version"},
        {"getDeviceRegistrationId", "registration_id"},
        {"getDeviceInfo", "device_type"},
    };
    // Looked up at the call and not here, so a later set() shows in the next answer.
    for (auto [method, name] : asked) java.answer(method, [this, name](auto&) { return values_[name]; });
    java.answer("returnGoogleId", [this](auto&) {
        reportFromJava("getgmail", values_["google_id"]);
        return JavaValue{};
    });

    // On a phone these cover the game; here a player reads that they would.
    const std::pair<const char*, Words> covers[] = {
        {"leaderboardButtonClicked",
         {"휴대폰에서는 여기서 구글 순위표가 열려요.", "On a phone, Google's leaderboards open here."}},
        {"achievementButtonClicked",
         {"휴대폰에서는 여기서 구글 업적이 열려요.", "On a phone, Google's achievements open here."}},
        {"shareMessage",
         {"휴대폰에서는 여기서 공유할 앱을 골라요.", "On a phone, you choose an app to share with here."}},
    };
    for (auto [method, words] : covers) {
        java.answer(method, [words](auto&) {
            session().enqueue_alert_message(words.orEnglish());
            return JavaValue{};
        });
    }

    setAdReady(true);

    // The store reports a purchase a second later, and of a cancelled one nothing.
    const std::pair<const char*, const char*> sold[] = {
        {"buyCash", "getcash"},
        {"buy_start_up_package", "getpackage"},
        {"buy_monthly_package", "getmonthlypackage"},
    };
    for (auto [method, notification] : sold) {
        // storePays_ counts at the moment of buying, so a later change leaves queued purchases
        // alone. The first argument must hold an int32_t, or std::get throws.
        java.answer(method, [this, notification](const JavaValues& arguments) {
            if (storePays_)
                purchases_.push_back({notification, std::get<int32_t>(arguments.at(0)), time_ + 1});
            return JavaValue{};
        });
    }
}

void Device::setAdReady(bool ready) { videoAds().setStock(ready ? std::numeric_limits<int>::max() : 0); }

void Device::pass(double seconds) {
    time_ += seconds;
    // Each due time is one second after its purchase, so the queue is in order and looking at the
    // front is enough. A purchase made at 5.0 stays at 5.9 and goes out at 6.0.
    for (; !purchases_.empty() && purchases_.front().due <= time_; purchases_.pop_front())
        reportPurchase(purchases_.front().notification, purchases_.front().goods);
}

bool Device::has(const std::string& name) { return all.contains(name); }

void Device::set(const std::string& name, const std::string& value) {
    values_[name] = value;
    // The new value is stored by now, so a question during the report gets it. at() throws for a
    // name that has() denies.
    if (auto report = all.at(name).report) report(value);
}

} // namespace desktop
