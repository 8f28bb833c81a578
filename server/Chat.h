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
    // These three first take in all that clients have done so far, so that a run is repeatable.
    std::vector<std::string> lines();
    void forgetLines();
    // To all clients, as it stands. False when there is none.
    bool tell(std::string_view text);

private:
    void run();
    void catchUp();
    void watch(int socket);
    bool receive(int client);
    void say(int speaker, std::string_view line);

    int listener_ = -1;
    int watched_ = -1; // the listener and the clients, for the thread to wait on
    int port_ = 0;
    std::mutex mutex_; // around the clients and the lines
    std::vector<int> clients_;
    std::vector<std::string> lines_;
    std::thread thread_;
};

} // namespace server
