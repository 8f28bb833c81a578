/*
 * Answers with the time in whole seconds, fractions cut off.
 */
#include "server/Server.h"

namespace server {

static const Answers time{Kind::Game, "get_time_stamp",
                          [](Call& call) { return std::to_string(static_cast<long long>(call.now)); }};

} // namespace server
