#pragma once

// One server table: how its records look in an answer, in memory and in the cache. A row of columns drives
// parsing, caching, rebuilding and writing back, so that the four can't drift apart.

#include "Classes/data/Lines.h"
#include "Classes/data/cache/KeyValueFile.h"

#include <algorithm>
#include <array>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// A number that the game adds up or multiplies is kept within bounds, whatever an answer says: beyond all
// that is meant, and far from running over.
template<class Record> struct Small {
    int Record::*member;
    int most = 10'000;
};

template<class Record> struct Column {
    int line; // within the record of an answer, the first being 1
    std::function<void(Record&, std::string_view)> read;
    std::function<void(const Record&, LineWriter&)> write;

    // `field` is a member or a function that gives a reference to one.
    template<class Field>
    Column(int answerLine, Field field)
        : line(answerLine),
          read([=](Record& record, std::string_view text) { readLine(text, std::invoke(field, record)); }),
          write([=](const Record& record, LineWriter& value) { value.add(std::invoke(field, record)); }) {}
    Column(int answerLine, Small<Record> small) : Column(answerLine, small.member) {
        read = [=](Record& record, std::string_view text) {
            record.*small.member = std::clamp(toNumber(text), -small.most, small.most);
        };
    }
    // A line that the cache carries along, and that memory has no use for.
    explicit Column(int answerLine) : line(answerLine) {}
};

// Entry `index` of an array member: `entry(&RankingData::scores, 3)`.
template<class Array, class Owner> auto entry(Array Owner::*member, size_t index) {
    return [=](auto& record) -> auto& { return (record.*member)[index]; };
}

// The columns of lines that follow each other: `from<Card>(2, &Card::uuid, carried, &Card::attributeSlots)`.
// An array has a line for each entry.
enum Unused { carried, unread }; // with or without the line in the cache
template<class Record> struct ColumnList {
    int line;
    std::vector<Column<Record>> columns{};

    template<class Field> void add(Field field) { columns.emplace_back(line++, field); }
    template<class Value, size_t size, class Owner> void add(std::array<Value, size> Owner::*member) {
        for (size_t i = 0; i < size; ++i) add(entry(member, i));
    }
    void add(Unused use) {
        if (use == carried) columns.emplace_back(line);
        ++line;
    }
};
template<class Record, class... Fields> std::vector<Column<Record>> from(int line, Fields... fields) {
    ColumnList<Record> list{line};
    (list.add(fields), ...);
    return std::move(list.columns);
}

template<class Record> struct Table {
    using Row = std::span<const std::string_view>;

    std::string_view prefix;             // of its keys in the cache
    int head = 0;                        // lines of an answer before the first record
    int lines = 0;                       // of a record in an answer
    std::vector<Column<Record>> columns; // in the order of the lines of a cached value
    std::function<std::string(const Record&)> id;
    // A cached value that is too short goes on with empty lines; otherwise it is no record.
    bool padded = false;

    std::string key(const Record& record) const { return std::string(prefix) + id(record); }

    // Every whole record of an answer, with its lines as they came. A last one that is cut short is dropped.
    template<class Each> void parse(std::string_view answer, Each each) const {
        rows(answer, [&](Row row) {
            Record record;
            fill(record, row);
            each(record, row);
        });
    }
    template<class Each> void rows(std::string_view answer, Each each) const {
        std::vector<std::string_view> row;
        LineReader reader(answer);
        for (int skipped = 0; skipped < head; ++skipped) reader.next();
        while (const auto line = reader.next()) {
            row.push_back(*line);
            if (int(row.size()) < lines) continue;
            each(Row(row));
            row.clear();
        }
    }
    void fill(Record& record, Row row) const {
        for (const auto& column : columns)
            if (column.read) column.read(record, row[column.line - 1]);
    }
    // The cached value of a record as the server sent it.
    std::string cached(Row row) const {
        LineWriter value(row.back().end() - row.front().begin() + 1);
        for (const auto& column : columns) value.add(row[column.line - 1]);
        return value.take();
    }

    // The cached value of a record as memory has it. Lines that are only carried come from the value before.
    std::string encode(const Record& record, std::string_view before = {}) const {
        LineReader old(before);
        LineWriter value;
        for (const auto& column : columns) {
            const auto carriedLine = old.next();
            if (column.write)
                column.write(record, value);
            else
                value.add(carriedLine.value_or(""));
        }
        return value.take();
    }
    // False when the value is no whole record.
    bool decode(std::string_view value, Record& record) const {
        if (padded) value = value.substr(0, value.rfind('\n') + 1); // without a line that was cut
        LineReader reader(value);
        for (const auto& column : columns) {
            const auto line = reader.next();
            if (!line && !padded) return false;
            if (column.read) column.read(record, line.value_or(""));
        }
        return true;
    }
};

// --- A table's records between the store and a manager's list, which `add` stands for

template<class Record, class Add>
void loadTable(const Table<Record>& table, KeyValueFile& store, std::string_view answer, Add add) {
    table.parse(answer, [&](Record& record, auto row) {
        store.put(table.key(record), table.cached(row));
        add(std::move(record));
    });
}

template<class Record, class Add>
void rebuildTable(const Table<Record>& table, const KeyValueFile& store, Add add) {
    store.each(table.prefix, [&](auto, const std::string& value) {
        Record record;
        if (table.decode(value, record)) add(std::move(record));
    });
}

// One record as memory has it now.
template<class Record>
void storeRecord(const Table<Record>& table, KeyValueFile& store, const Record& record) {
    std::string key = table.key(record);
    const std::string* before = store.get(key);
    store.put(key, table.encode(record, before ? *before : std::string_view()));
}
