/*
 * Tells a phone, before it logs in, the port of each chat channel and a fixed text about its load.
 */
#include "server/Chat.h"
#include "server/Server.h"

namespace server {

// Each channel's port, and how crowded it is.
static std::string channels(Call& call) {
    // Keep one text for each channel: a missing one would be a null pointer.
    static constexpr const char* loads[ChatServer::channels] = {"Good 35", "Busy 142", "Idle 6", "Idle 2",
                                                                "Full 200"};
    std::string answer = "###chatsrv_status\n";
    for (int channel = 0; channel < ChatServer::channels; ++channel)
        answer += std::to_string(call.chat.port(channel)) + "\n" + loads[channel] + "\n";
    return answer;
}

static const Answers answers{Kind::PreLogin, {{"report_chatsrv_status? country", channels}}};

} // namespace server
