#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace server {

// The chat server: whatever one client says, all others get.
class ChatServer {
public:
    ChatServer();
    ~ChatServer();
    int port() const { return port_; }
    std::vector<std::string> lines() const;

private:
    void run();
    bool receive(int client);
    void say(int speaker, std::string_view line);

    int listener_ = -1;
    int port_ = 0;
    std::vector<int> clients_;
    mutable std::mutex mutex_; // around the lines
    std::vector<std::string> lines_;
    std::thread thread_;
};

} // namespace server
