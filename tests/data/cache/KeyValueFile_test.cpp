/*
 * Changes a KeyValueFile, opens it again and compares what has come back, also after damage, kills
 * and a limit on file size. The fixture holds one store at a time, while the names of failed calls
 * gather in a list that outlives it. What counts as written is decided by frames of the loop, so
 * the tests run frames wherever the state of the file matters.
 */
#include "tests/data/EarlierVersion.h"
#include "tests/data/Game.h"

#include "Classes/data/cache/KeyValueFile.h"
#include "engine/system/Files.h"

#include <csignal>
#include <sys/resource.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct StoreTest : GameTest {
    std::vector<std::string> errors;
    std::optional<KeyValueFile> store;

    void open(const std::string& file = "test.tch") {
        store.reset();
        store.emplace(file, [this](const std::string& call, const std::string&) { errors.push_back(call); });
    }
};

// Changes whole tables, one a frame, until it is killed. Tells when all are there.
[[noreturn]] void writeTables(int generation, int ready) {
    // _exit leaves the child without running the destructors and exit handlers inherited through
    // fork, and the parent then sees an exit where it expects a signal.
    KeyValueFile store("killed.tch", [](auto&, auto&) { _exit(1); });
    for (;; ++generation) {
        for (const char* prefix : {"a_", "b_", "c_"}) {
            // Generations 4, 9, 14 and so on clear the tables. In the others a value is i % 60
            // letters and then the generation, so in generation 12 key 61 holds "x12" and key 0
            // only "12".
            if (generation % 5 == 4)
                store.removeAll(prefix);
            else
                for (int i = 0; i < 200; ++i)
                    store.put(prefix + std::to_string(i),
                              std::string(i % 60, 'x') + std::to_string(generation));
            loop().frame();
        }
        if (write(ready, "", 1) != 1) _exit(1);
    }
}

} // namespace

TEST_F(StoreTest, records_outlive_the_run_in_the_order_of_their_first_writing) {
    open();
    for (const char* key : {"card_b", "card_c", "shop_x", "card_a", "collection_card_b"}) store->put(key, "");
    store->put("card_c", std::string("new\n\0value", 10));
    // Removal gives up the place, so card_b comes back behind card_a, while card_c was rewritten
    // where it stood. Removing a missing key does nothing.
    store->remove("card_b");
    store->remove("card_b");
    store->put("card_b", "again");
    for (int run = 0; run < 2; ++run) {
        EXPECT_THAT(store->keys("card_"), ElementsAre("card_c", "card_a", "card_b"));
        EXPECT_EQ(*store->get("card_c"), std::string("new\n\0value", 10));
        EXPECT_FALSE(store->has("card_"));
        EXPECT_FALSE(store->any("card_d"));
        open();
    }
    store->removeAll("card_");
    open();
    EXPECT_THAT(store->keys(""), ElementsAre("shop_x", "collection_card_b"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StoreTest, texts_of_an_earlier_version_are_whole) {
    writeEarlierTable("test.tch", {{"c", "Luxury Shop"}, {"a", "7\n"}, {"d", ""}, {"b", "x"}});
    open();
    store->put("new", "1");
    for (int run = 0; run < 2; ++run) {
        EXPECT_THAT(store->keys(""), ElementsAre("c", "a", "d", "b", "new"));
        EXPECT_EQ(*store->get("c") + *store->get("a") + *store->get("d") + *store->get("b"),
                  "Luxury Shop7\nx");
        store->put("a", "7\n"); // is there already
        open();
    }
    store->put("c", "Luxury Shop, widened");
    open();
    EXPECT_EQ(*store->get("c"), "Luxury Shop, widened");
    EXPECT_EQ(store->keys("").back(), "new");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StoreTest, an_empty_file_takes_what_is_put_from_then_on) {
    open();
    store->put("same", "1");
    store->put("old", "1");
    loop().frame();
    store->startAnew();
    store->put("new", "1");
    // The value is the same as before, but the emptied file lacks it, so this put must still be
    // written. Memory keeps the old record until the next opening.
    store->put("same", "1");
    EXPECT_TRUE(store->has("old"));
    open();
    EXPECT_THAT(store->keys(""), ElementsAre("same", "new"));
}

TEST_F(StoreTest, a_file_that_has_stopped_two_starts_goes) {
    open();
    store->put("key", "1");
    for (const char* starts : {".", ".."}) {
        // Closed first, so that the next opening finds exactly these starts. One dot keeps the
        // record, two dots lose it.
        store.reset();
        files().write("test.tch.starts", starts);
        open();
        EXPECT_EQ(store->has("key"), std::string(".") == starts);
    }
}

TEST_F(StoreTest, a_file_with_pages_of_two_states_can_be_changed_if_it_loads) {
    std::mt19937 dice;
    const auto change = [&] {
        for (int i = 0; i < 200; ++i) {
            const std::string key = std::to_string(dice() % 300);
            if (dice() % 4 == 0)
                store->remove(key);
            else
                store->put(key, std::string(dice() % 200, 'x'));
            if (i % 20 == 0) loop().frame();
        }
        // Takes in changes 181 to 199, which came after the last frame inside the loop.
        loop().frame();
        return files().read("test.tch").value_or("");
    };
    open();
    for (int i = 0; i < 5; ++i) change();
    const std::string before = change(), after = change();
    int loaded = 0;
    for (int i = 0; i < 40; ++i) {
        // About half of the whole pages go back to the older state. The shorter text sets the
        // bound, so that replace stays inside both.
        std::string torn = after;
        constexpr size_t page = 4096;
        for (size_t at = 0; at + page <= std::min(before.size(), after.size()); at += page)
            if (dice() % 2) torn.replace(at, page, before, at, page);
        store.reset();
        files().write("test.tch", torn);
        open();
        const bool loads = std::exchange(errors, {}).empty();
        loaded += loads;
        change();
        store->put("new", "1");
        open();
        // A file that loads must go on taking changes. If it did not load, the run had no file,
        // and the record is gone at the next opening.
        EXPECT_EQ(store->has("new"), loads);
        EXPECT_THAT(errors, IsEmpty());
    }
    EXPECT_GT(loaded, 5);
}

TEST_F(StoreTest, a_killed_process_leaves_each_table_as_a_frame_did) {
    int found = 0;
    for (int run = 0; run < 12; ++run) {
        int ready[2];
        ASSERT_EQ(pipe(ready), 0);
        const pid_t child = fork();
        if (child == 0) writeTables(10 * run, ready[1]);
        // With this end still open, the read below would wait forever if the child ended before
        // writing its byte.
        close(ready[1]);
        char byte;
        const bool early = run % 3 == 0; // while it makes or opens the file
        // Runs 1 and 2 sleep 2919 and 838 microseconds after the first full round, so that the
        // kills fall at scattered points.
        if (early || read(ready[0], &byte, 1) == 1)
            std::this_thread::sleep_for(std::chrono::microseconds(run * 7919 % 5000));
        kill(child, SIGKILL);
        int status = 0;
        waitpid(child, &status, 0);
        close(ready[0]);
        ASSERT_TRUE(WIFSIGNALED(status));

        open("killed.tch");
        for (const char* prefix : {"a_", "b_", "c_"}) {
            const auto keys = store->keys(prefix);
            // A table may be empty after a clearing generation or before its first writing;
            // otherwise all 200 values must be of one generation.
            if (keys.empty()) continue;
            ++found;
            ASSERT_EQ(keys.size(), 200u);
            const std::string& generation = *store->get(keys[0]); // without anything before it
            for (int i = 0; i < 200; ++i)
                ASSERT_EQ(*store->get(keys[i]), std::string(i % 60, 'x') + generation);
        }
        store.reset();
        // Runs 3, 6 and 9 open what the run before has left; removing it makes the next run begin
        // a new file.
        if (early) files().remove("killed.tch");
    }
    EXPECT_GT(found, 5);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StoreTest, an_error_is_told_once_and_the_run_goes_on_without_a_file) {
    const auto useIt = [&] {
        for (int i = 0; i < 3; ++i) {
            store->put("key", std::string(3000000, char('a' + i)));
            loop().frame();
            EXPECT_EQ(store->get("key")->at(0), 'a' + i);
        }
    };
    files().write("garbage.tch", std::string(2000, 'x'));
    open("garbage.tch");
    useIt();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre("open"));
    open("garbage.tch");
    EXPECT_THAT(store->keys(""), IsEmpty());
    useIt();
    EXPECT_THAT(errors, IsEmpty());

    open("no_such_folder/test.tch");
    useIt();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre("open"));

    open("full.tch");
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Each value has 3000000 bytes, so this limit makes the writing fail. Only the soft limit
    // changes, so it can be raised again, and SIGXFSZ is ignored because by default it would end
    // the process.
    const rlimit small{2000000, before.rlim_max};
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    useIt();
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_THAT(errors, ElementsAre("put"));
    EXPECT_FALSE(files().exists("full.tch"));
}
