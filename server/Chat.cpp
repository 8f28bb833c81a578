#include "server/Chat.h"

#include <algorithm>
#include <stdexcept>

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server {

// A client's messages have no end; each begins with this.
static constexpr std::string_view head = ")W#2";

ChatServer::ChatServer() : listener_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    const auto place = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener_, place, size) != 0 || listen(listener_, SOMAXCONN) != 0 ||
        getsockname(listener_, place, &size) != 0) {
        close(listener_);
        throw std::runtime_error("The chat server gets no port on 127.0.0.1");
    }
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { run(); });
}

ChatServer::~ChatServer() {
    shutdown(listener_, SHUT_RDWR); // ends the thread
    thread_.join();
    close(listener_);
    for (const int client : clients_) close(client);
}

std::vector<std::string> ChatServer::lines() const {
    std::lock_guard lock(mutex_);
    return lines_;
}

void ChatServer::run() {
    while (true) {
        std::vector<pollfd> sockets{{listener_, POLLIN, 0}};
        for (const int client : clients_) sockets.push_back({client, POLLIN, 0});
        poll(sockets.data(), sockets.size(), -1);

        if (sockets[0].revents & POLLHUP) return;
        // First, so that nobody misses what is said after he has come.
        for (int client; (client = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;)
            clients_.push_back(client);
        for (size_t i = 1; i < sockets.size(); ++i) {
            if (sockets[i].revents == 0 || receive(sockets[i].fd)) continue;
            close(sockets[i].fd);
            std::erase(clients_, sockets[i].fd);
        }
    }
}

// False when the client has gone.
bool ChatServer::receive(int client) {
    char buffer[4096];
    const ssize_t size = recv(client, buffer, sizeof buffer, MSG_DONTWAIT);
    if (size <= 0) return false;
    for (std::string_view text(buffer, size_t(size)); !text.empty();) {
        if (text.starts_with(head)) text.remove_prefix(head.size());
        const auto line = text.substr(0, text.find(head));
        text.remove_prefix(line.size());
        if (!line.empty()) say(client, line);
    }
    return true;
}

void ChatServer::say(int speaker, std::string_view line) {
    {
        std::lock_guard lock(mutex_);
        lines_.emplace_back(line);
    }
    for (const int client : clients_)
        if (client != speaker) send(client, line.data(), line.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

} // namespace server
