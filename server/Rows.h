#pragma once

// How the servers write a table, a value a line, and how a request changes a record.

#include "server/Server.h"

namespace server {

// The values of these names, which stand apart by blanks. What the record lacks is 0, and so is "-", a line
// that nobody reads.
std::string row(const Record& record, std::string_view columns);

long long number(const Record& record, std::string_view name);

// The words of a figure such as "1 102 2"; "3-5" stands for 3, 4 and 5.
std::vector<std::string> words(const std::string& text);

// Each value that the request names is the record's from now on, under the same name; or it is added to the
// one that is there. The names that say whose record it is are left out.
void put(Record& record, const Arguments& arguments);
void add(Record& record, const Arguments& arguments);

// Whole operations: those two on the player's figures, and one that keeps nothing.
std::string putFigures(Call& call);
std::string addFigures(Call& call);
std::string done(Call& call);

// A new record that holds its uuid. None when the table has had one of that uuid, even if it is gone: the
// game sends what it is owed again when it misses the answer.
Record* takeOnce(Player& player, const std::string& table, const std::string& uuid);
// Of a record that the servers make by themselves.
Record& newRecord(World& world, Player& player, const std::string& table, Record values);

// The operations on a table whose records have a uuid. All but the insertion name the record by it alone,
// whoever owns it, and fail when there is none.
Operation insertInto(std::string table);
Operation updateIn(std::string table);
Operation deleteFrom(std::string table);

} // namespace server
