#pragma once

// The long tables of the servers, which are text files under resources/.

#include "server/Server.h"

namespace server {

// A line for each row; its words may stand in double quotes. A line that begins with # is a comment.
using List = std::vector<std::vector<std::string>>;

// A file, or all files of a folder one after another. Each is read once. Throws when it isn't there.
const List& list(const std::string& name);

// A file whose first line names its columns.
const std::vector<Record>& records(const std::string& name);

// The column with the texts for the phone, "kr" or "en". Not each request names its language.
std::string language(const Call& call);

} // namespace server
