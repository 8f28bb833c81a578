/*
 * Raises error boxes through failing queries, the error hook or directly, presses their button and
 * looks at what follows: a new scene, an opened address or a quitting loop. The fixture connects
 * errors to the box and supplies an empty scene for restarts, so a restart shows as a scene other
 * than the one noted before. Language, link page and clock are shared state in StoreVal and are
 * set before the box that depends on them.
 */
#include "Classes/ui/widgets/DebugBox.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/ui/Restart.h"
#include "Classes/ui/UpperLayer.h"
#include "engine/system/Device.h"
#include "engine/system/Java.h"
#include "tests/ui/Screen.h"

using namespace engine;

namespace {

struct DebugBoxTest : ScreenTest {
    static constexpr Vec2 button{640, 255};
    // Noted before anything fails, to tell later whether a restart has replaced it.
    Scene* running = loop().scene();

    DebugBoxTest() {
        DebugBox::handleErrors();
        restartWith([] { return make<Scene>(); });
    }
    static DebugBox* box() { return loop().scene()->child<DebugBox>("DebugBox"); }
};

} // namespace

TEST_F(DebugBoxTest, nothing_else_goes_on_under_the_box_and_the_game_starts_anew) {
    struct Popup : UpperLayer {
        int touched = 0;
        void touchBegan(const Touch&) override { ++touched; }
    };
    // The Ref keeps the popup alive beyond the restart, so its count can still be read.
    const Ref<Popup> popup = make<Popup>();
    building->hud->add(popup);
    // Puts something into the cabinet, so that the check after the restart can tell that it was
    // emptied.
    Cabinet::shared()->set_UIText_data("###a\nb\n");
    // Input waits for an answer that comes late, and others fail meanwhile.
    servers.delay("slow", 5);
    servers.fail("broken", 2);
    Query("slow?").send({.guard = true});
    // Two failures have to end in a single box, which the count of children by name confirms.
    for (int i = 0; i < 2; ++i) Query("broken?").send();
    for (int i = 0; i < 10; ++i) loop().frame();

    ASSERT_TRUE(box());
    EXPECT_TRUE(building->frozen);
    back();
    EXPECT_TRUE(popup->parent());
    EXPECT_EQ(std::ranges::count_if(running->children(), [](auto& c) { return c->name() == "DebugBox"; }), 1);
    // Press and release must both be on the button. Sliding off it or onto it starts nothing.
    drag(button, {100, 100});
    drag({100, 100}, button);
    EXPECT_EQ(loop().scene(), running);
    tap(button);
    EXPECT_EQ(popup->touched, 0);
    EXPECT_NE(loop().scene(), running);
    EXPECT_TRUE(building->left);
    EXPECT_EQ(loop().scene()->childCount(), 0u);
    EXPECT_FALSE(Cabinet::shared()->check_Cabinet("ui_text_key_"));
    settle();
    // The guard of the slow query must not outlast the restart, or the new scene would be left
    // without input.
    EXPECT_TRUE(events().enabled());
}

TEST_F(DebugBoxTest, the_kind_tells_the_title_and_what_follows) {
    StoreVal::shared()->linkPage = "http://store";
    const struct {
        int kind;
        const char *language, *title;
        bool restarts, quits;
        // The last opened address is kept from row to row, so rows that expect none have to come
        // before the one that opens the store. An unknown kind such as 99 restarts without a
        // title, and "jp" gets the Korean title.
        const char* opened;
    } cases[] = {{DebugBox::errorNotice, "en", "", true, false, ""},
                 {DebugBox::errorCabinet, "en", "Cabinet Error", true, false, ""},
                 {DebugBox::errorCabinet, "jp", "캐비넷 에러", true, false, ""},
                 {99, "kr", "", true, false, ""},
                 {DebugBox::errorUpdate, "kr", "업데이트 체크", false, false, "http://store"},
                 {DebugBox::errorSession, "en", "Session Error", false, true, "http://store"}};
    for (const auto& c : cases) {
        StoreVal::shared()->setDeviceLanguage(c.language);
        Scene* scene = make<Scene>();
        loop().show(scene);
        hooks().showError(c.kind, "what happened");
        // The labels sit in the box's last child, title first. A kind without a title still has an
        // empty label there, so the message stays second.
        const auto labels = box()->children().back()->children();
        EXPECT_EQ(labels[0]->text(), c.title);
        EXPECT_EQ(labels[1]->text(), "what happened");
        tap(button);
        EXPECT_EQ(loop().scene() != scene, c.restarts) << c.title;
        EXPECT_EQ(loop().quitting(), c.quits) << c.title;
        EXPECT_EQ(lastOpenedAddress(), c.opened) << c.title;
    }
}

TEST_F(DebugBoxTest, an_update_opens_a_page_and_nothing_else) {
    for (const char* page :
         {"HTTPS://store/app", "market://details?id=1", "file:///sdcard/a.apk", "tel:110", ""}) {
        // Sets a known address first; if the page is refused, this one is still the last.
        openAddress("http://before");
        StoreVal::shared()->linkPage = page;
        DebugBox::show(DebugBox::errorUpdate, "new version");
        tap(button);
        const bool opens = std::string_view(page).find("://") != std::string_view::npos && page[0] != 'f';
        EXPECT_EQ(lastOpenedAddress(), opens ? page : "http://before");
    }
}

TEST_F(DebugBoxTest, a_lost_session_is_told_whatever_fails_before_and_after) {
    for (const int kind : {DebugBox::errorNetwork, DebugBox::errorSession, DebugBox::errorChat})
        DebugBox::show(kind, "what happened");
    // Quitting within the same scene is what a lost session leads to, so its box has replaced the
    // network error and withstood the chat error.
    tap(button);
    EXPECT_TRUE(loop().quitting());
    EXPECT_EQ(loop().scene(), running);
}

TEST_F(DebugBoxTest, an_entry_in_the_error_log_tells_when) {
    // This is 10801 seconds past midnight UTC, hence "3: 0: 1:" in the entry. The numbers aren't
    // padded with zeros, and each part of the date is followed by its text from the table.
    StoreVal::shared()->CurrentTime = 1464750001;
    for (const auto& [tag, text] : {std::pair{"profile_yrs", "y"}, {"profile_m", "m"}, {"profile_day", "d"}})
        StoreVal::shared()->setUIText(tag, text);
    // The message goes to Java as the first value, and the log gets what comes back, here with
    // "phone: " in front.
    java().table().answer("getDeviceInfo", [](const JavaValues& values) -> JavaValue {
        return "phone: " + std::get<std::string>(values.at(0));
    });
    // Creating the box is enough to write the entry; it needn't be shown.
    DebugBox::create(DebugBox::errorNotice, "what happened");
    EXPECT_EQ(files().read("error.txt"), "2016y 6m 1d 3: 0: 1: \n\nphone: what happened\n");
}
