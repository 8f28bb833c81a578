#include "server/Chat.h"

#include <algorithm>
#include <cerrno>
#include <stdexcept>

#include <netinet/in.h>
#include <sys/epoll.h>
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
    watched_ = epoll_create1(EPOLL_CLOEXEC);
    watch(listener_);
    thread_ = std::thread([this] { run(); });
}

ChatServer::~ChatServer() {
    shutdown(listener_, SHUT_RDWR); // ends the thread
    thread_.join();
    close(watched_);
    close(listener_);
    for (const int client : clients_) close(client);
}

std::vector<std::string> ChatServer::lines() {
    std::lock_guard lock(mutex_);
    catchUp();
    return lines_;
}

void ChatServer::forgetLines() {
    std::lock_guard lock(mutex_);
    catchUp();
    lines_.clear();
}

bool ChatServer::tell(std::string_view text) {
    std::lock_guard lock(mutex_);
    catchUp();
    for (const int client : clients_) send(client, text.data(), text.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
    return !clients_.empty();
}

void ChatServer::watch(int socket) {
    epoll_event wanted{EPOLLIN, {.fd = socket}};
    epoll_ctl(watched_, EPOLL_CTL_ADD, socket, &wanted);
}

void ChatServer::run() {
    while (true) {
        epoll_event event{};
        epoll_wait(watched_, &event, 1, -1);
        if ((event.events & EPOLLHUP) && event.data.fd == listener_) return;
        std::lock_guard lock(mutex_);
        catchUp();
    }
}

void ChatServer::catchUp() {
    // First, so that nobody misses what is said after he has come.
    for (int client; (client = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        clients_.push_back(client);
        watch(client);
    }
    for (const int client : std::vector(clients_)) {
        if (receive(client)) continue;
        close(client);
        std::erase(clients_, client);
    }
}

// False when the client has gone.
bool ChatServer::receive(int client) {
    char buffer[4096];
    std::string got;
    ssize_t size = 0;
    while ((size = recv(client, buffer, sizeof buffer, MSG_DONTWAIT)) > 0) got.append(buffer, size_t(size));
    const bool stays = size < 0 && errno == EAGAIN;
    for (std::string_view text = got; !text.empty();) {
        if (text.starts_with(head)) text.remove_prefix(head.size());
        const auto line = text.substr(0, text.find(head));
        text.remove_prefix(line.size());
        if (!line.empty()) say(client, line);
    }
    return stays;
}

void ChatServer::say(int speaker, std::string_view line) {
    lines_.emplace_back(line);
    for (const int client : clients_)
        if (client != speaker) send(client, line.data(), line.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

} // namespace server
