#include "server/Server.h"

namespace server {

static const Answers status{Kind::PreLogin, "report_chatsrv_status", [](Call& call) {
                                return "###chatsrv_status\n" + std::to_string(call.chatPort) + "\nGood 35\n";
                            }};

} // namespace server
