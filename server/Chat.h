#pragma once

#include "server/Server.h"

#include <array>
#include <chrono>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace server {

// The chat server. Each channel is a port: whatever one client says there, all others get.
class ChatServer {
public:
    static constexpr int channels = 5;

    ChatServer();
    ~ChatServer();
    const std::string& host() const { return host_; }
    int port(int channel) const { return ports_[size_t(channel)]; }

    // From now on one of them says something now and then.
    void letNeighboursTalk();
    void speak(std::string language); // "kr" or "en"
    // To everybody in every channel. False when there is nobody.
    bool say(std::string_view text);
    // What the clients have said.
    std::vector<std::string> lines();
    void forget();

private:
    using Clock = std::chrono::steady_clock;
    struct Client {
        int socket, channel;
    };

    bool open(const std::string& host, int firstPort);
    void run();
    void letIn();
    void catchUp();
    bool receive(const Client& client);
    void chatter();

    std::string host_;
    std::array<int, channels> ports_{};
    std::vector<int> listeners_; // by channel
    std::mutex mutex_;           // around all that follows
    std::vector<Client> clients_;
    std::vector<std::string> lines_;
    std::string language_ = "kr";
    std::vector<const Record*> smallTalk_;
    size_t talked_ = 0;
    Clock::time_point nextTalk_;
    std::thread thread_;
};

} // namespace server
