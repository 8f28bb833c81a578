#pragma once

// How the servers write a table, a value a line, and how a request changes a record.

#include "server/Server.h"

namespace server {

// The names of a row's values in the order of the answer. Nobody reads the line of an empty one.
using Columns = std::vector<std::string_view>;

// What the record lacks is 0.
std::string row(const Record& record, const Columns& columns);

long long number(const Record& record, std::string_view name);

// Each value that the request names is the record's from now on, under the same name.
void put(Record& record, const Arguments& arguments);
// Adds it to the one that is there, but for the names that say whose record it is.
void add(Record& record, const Arguments& arguments);

// The operations on a table whose records have a uuid. All but the insertion name the record by it alone,
// whoever owns it, and fail when there is none.
Operation insertInto(std::string table);
Operation updateIn(std::string table);
Operation deleteFrom(std::string table);

} // namespace server
