/*
 * Makes a non-blocking TCP connection and passes raw bytes over it. connect starts an attempt on a
 * second socket, and outcome, called repeatedly with the time passed, moves it into socket_ once
 * it is up, which closes the old connection. Until then reading and writing go on over the old
 * one. A failure at the very start is kept in failedAtOnce_ for the next call of outcome.
 */
#include "Classes/data/net/ChatConnection.h"

#include "engine/Engine.h"

#include <cerrno>

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

ChatConnection::Socket::~Socket() {
    if (descriptor_ >= 0) close(descriptor_);
}

void ChatConnection::connect(const std::string& address, int port) {
    attempt_ = {};
    waited_ = 0;
    failedAtOnce_ = begin(address, port);
}

std::optional<ChatConnection::Outcome> ChatConnection::begin(const std::string& address, int port) {
    Socket made(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    if (!made) return Outcome::NoSocket;
    if (address.empty()) return Outcome::NoAddress;
    sockaddr_in peer{.sin_family = AF_INET, .sin_port = htons(uint16_t(port))};
    if (inet_pton(AF_INET, address.c_str(), &peer.sin_addr) != 1) return Outcome::BadAddress;

    const int on = 1; // messages have no end mark, so none may wait for the next
    setsockopt(*made, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    // On a non-blocking socket EINPROGRESS is the usual answer: the attempt goes on, and outcome
    // polls for its end.
    if (::connect(*made, reinterpret_cast<sockaddr*>(&peer), sizeof peer) != 0 && errno != EINPROGRESS)
        return Outcome::Refused;
    attempt_ = std::move(made);
    return {};
}

std::optional<ChatConnection::Outcome> ChatConnection::outcome(float dt) {
    constexpr int patience = 10;
    if (!attempt_) return std::exchange(failedAtOnce_, {});
    pollfd ended{*attempt_, POLLOUT, 0};
    const bool inStep = engine::Engine::settings().headless;
    const bool over = poll(&ended, 1, inStep ? patience * 1000 : 0) > 0;
    waited_ += dt;
    if (!over && !inStep && waited_ < patience) return {};

    // Emptying attempt_ before the result is judged makes the outcome be told only once; a failed
    // socket closes on return.
    Socket made = std::move(attempt_);
    if (!over || ended.revents & (POLLERR | POLLHUP)) return Outcome::Refused;
    socket_ = std::move(made);
    return Outcome::Connected;
}

bool ChatConnection::closedByServer() {
    char byte;
    // recv gives 0 only when the server has closed and all its bytes are read; with nothing
    // waiting it gives -1. Peeking leaves the byte for read().
    if (!socket_ || recv(*socket_, &byte, 1, MSG_PEEK) != 0) return false;
    socket_ = {};
    return true;
}

bool ChatConnection::write(std::string_view bytes) {
    return socket_ && send(*socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL) == ssize_t(bytes.size());
}

std::string ChatConnection::read() {
    char buffer[longestRead];
    const ssize_t size = socket_ ? recv(*socket_, buffer, sizeof buffer, 0) : 0;
    return size > 0 ? std::string(buffer, size_t(size)) : std::string();
}
