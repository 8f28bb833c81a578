#include "server/Server.h"

namespace server {

// Nothing is on at the moment.
static const Answers bonuses{Kind::Game, "get_event_client", [](Call&) { return ""; }};

} // namespace server
