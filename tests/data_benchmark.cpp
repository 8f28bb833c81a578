// What the cache costs: filling and rebuilding a table of 5,000 pieces of furniture, against the same bytes
// through plain Tokyo Cabinet calls, one for each record.

#include "Classes/data/cache/Tables.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/system/Files.h"

#include <benchmark/benchmark.h>
#include <tchdb.h>

using namespace engine;

static constexpr size_t records = 5000;
static constexpr const char* file = "benchmark.tch";

// Builds one answer with 19 fields for each record, in the order that tables::furniture is to
// parse them. The number in the second field runs from 100000 to 134993, so it keeps its six
// digits and no two records share it.
static std::string furniture() {
    LineWriter answer;
    for (size_t i = 0; i < records; ++i) {
        const int n = int(i);
        answer.add("").add("20160510134520" + std::to_string(100000 + 7 * n)).add("");
        answer.add("normal_floor_chair0" + std::to_string(10 + n % 90))
            .add(2)
            .add(1 + n % 50)
            .add(n % 9)
            .add(n % 7);
        answer.add(n % 2)
            .add(0)
            .add(0)
            .add("0")
            .add(0)
            .add("Furniture/chair_atlas")
            .add(4)
            .add(1)
            .add(n % 40);
        answer.add(12).add("나무 의자");
    }
    return answer.take();
}

static void throughTheTable(benchmark::State& state) {
    const Engine engine;
    const std::string answer = furniture();
    for (auto _ : state) {
        // Each round begins without the file, so that records are added and not written over those
        // of the round before.
        files().remove(file);
        std::vector<ItemData> items;
        const auto add = [&](ItemData item) { items.push_back(std::move(item)); };
        {
            // The block ends the life of the store before the same file is opened again below. The
            // frame runs inside it, while the store is still there.
            KeyValueFile store(file, {});
            loadTable(tables::furniture, store, answer, add);
            loop().frame();
        }
        // Both calls share the callback add, so the list is emptied between them; the count below
        // is then of the rebuilt records alone.
        items.clear();
        rebuildTable(tables::furniture, KeyValueFile(file, {}), add);
        if (items.size() != records) state.SkipWithError("records are missing");
    }
}
BENCHMARK(throughTheTable)->Unit(benchmark::kMillisecond);

static void throughPlainCalls(benchmark::State& state) {
    const Engine engine;
    std::vector<std::pair<std::string, std::string>> pairs;
    // The keys and values are made once, before the timed loop, with the key and cached text of
    // the table itself. Parsing is thus no part of this measure.
    tables::furniture.parse(furniture(), [&](const ItemData& item, auto row) {
        pairs.emplace_back(tables::furniture.key(item), tables::furniture.cached(row));
    });
    const std::string path = files().writable() + file;
    const auto open = [&] {
        TCHDB* database = tchdbnew();
        tchdbopen(database, path.c_str(), HDBOWRITER | HDBOCREAT | HDBOLCKNB);
        return database;
    };
    for (auto _ : state) {
        files().remove(file);
        TCHDB* database = open();
        for (const auto& [key, value] : pairs) tchdbput2(database, key.c_str(), value.c_str());
        // tchdbdel also closes a database that is still open, so the second half reads from a file
        // opened anew.
        tchdbdel(database);

        database = open();
        size_t found = 0;
        tchdbiterinit(database);
        // Tokyo Cabinet hands out each key and value as allocated memory that the caller frees; a
        // null key ends the walk.
        while (char* key = tchdbiternext2(database)) {
            char* value = tchdbget2(database, key);
            found += value != nullptr;
            std::free(value);
            std::free(key);
        }
        tchdbdel(database);
        if (found != records) state.SkipWithError("records are missing");
    }
}
BENCHMARK(throughPlainCalls)->Unit(benchmark::kMillisecond);
