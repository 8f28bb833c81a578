/*
 * Relays text between TCP clients on five loopback ports, one for each channel, and keeps what
 * they have said. A thread wakes when a socket has news or after 100 ms; it and the public calls
 * that need fresh state go through catchUp, which lets new clients in, reads from each one and
 * drops those that have gone. All this happens under mutex_. The listeners are opened before the
 * thread starts and closed after it is joined, so they are read without the lock.
 */
#include "server/Chat.h"

#include "server/Lists.h"

#include <algorithm>
#include <cerrno>
#include <random>
#include <stdexcept>

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace server {

using namespace std::chrono_literals;

// A client's messages have no end; each begins with this.
static constexpr std::string_view head = ")W#2";

// Callers hold mutex_, so a slow client must not block here. MSG_NOSIGNAL turns a closed
// connection into an error instead of a SIGPIPE that would end the program.
static void write(int socket, std::string_view text) {
    send(socket, text.data(), text.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
}

// The game reads a channel's number from its port, 8001 being the first. So that several programs can have
// those ports at once, each takes a loopback address of its own.
ChatServer::ChatServer() {
    // Process 1000 gets 127.4.232: 1 + 1000 / 256 is 4, and 1000 % 256 is 232. The second number
    // is 1 to 250, so it is never that of the fallback 127.0.0.1.
    const std::string net =
        "127." + std::to_string(1 + getpid() / 256 % 250) + "." + std::to_string(getpid() % 256);
    bool opened = false;
    for (int last = 1; last <= 20 && !opened; ++last) opened = open(net + "." + std::to_string(last), 8001);
    // On the fallback the ports are whatever the system gives, so only port() tells which channel
    // is where.
    if (!opened && !open("127.0.0.1", 0))
        throw std::runtime_error("The chat server gets no port on 127.0.0.1");
    thread_ = std::thread([this] { run(); });
}

ChatServer::~ChatServer() {
    // On Linux this makes poll report POLLHUP for the first listener, which run takes as its
    // signal to return. The descriptor must stay open until the join, as the thread still polls
    // it.
    shutdown(listeners_[0], SHUT_RDWR); // ends the thread
    thread_.join();
    for (const int listener : listeners_) close(listener);
    for (const Client& client : clients_) close(client.socket);
}

// From port 0 on, any free ones will do.
bool ChatServer::open(const std::string& host, int firstPort) {
    for (int channel = 0; channel < channels; ++channel) {
        // Stored before anything can fail, so that the clean-up below closes this one too.
        const int listener =
            listeners_.emplace_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
        const int on = 1;
        setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        // Set on the listener because accepted sockets inherit it on Linux.
        setsockopt(listener, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on); // two texts are two reads
        sockaddr_in address{.sin_family = AF_INET,
                            .sin_port = htons(uint16_t(firstPort ? firstPort + channel : 0))};
        inet_pton(AF_INET, host.c_str(), &address.sin_addr);
        socklen_t size = sizeof address;
        const auto place = reinterpret_cast<sockaddr*>(&address);
        // getsockname writes the real port back into address, which matters when port 0 was asked
        // for.
        if (bind(listener, place, size) != 0 || listen(listener, SOMAXCONN) != 0 ||
            getsockname(listener, place, &size) != 0) {
            // Leaves the list empty, so that the next try again has channel 0 at index 0.
            for (const int each : std::exchange(listeners_, {})) close(each);
            return false;
        }
        ports_[size_t(channel)] = ntohs(address.sin_port);
    }
    host_ = host;
    return true;
}

void ChatServer::letNeighboursTalk() {
    std::lock_guard lock(mutex_);
    // The pointers stay valid because records keeps its tables for the whole run.
    for (const Record& line : records("server/chatter.txt")) smallTalk_.push_back(&line);
    std::ranges::shuffle(smallTalk_, std::random_device());
}

void ChatServer::speak(std::string language) {
    std::lock_guard lock(mutex_);
    language_ = std::move(language);
}

bool ChatServer::say(std::string_view text) {
    std::lock_guard lock(mutex_);
    // First lets in who has connected but is not yet accepted, so he gets the text and counts for
    // the result.
    catchUp();
    for (const Client& client : clients_) write(client.socket, text);
    return !clients_.empty();
}

std::vector<std::string> ChatServer::lines() {
    std::lock_guard lock(mutex_);
    catchUp();
    return lines_;
}

void ChatServer::forget() {
    std::lock_guard lock(mutex_);
    // What has arrived but is unread is read first, or it would turn up in the next lines().
    catchUp();
    lines_.clear();
}

void ChatServer::run() {
    while (true) {
        std::vector<pollfd> sockets;
        // The listeners come first, so sockets[0] below is the one that the destructor shuts down.
        for (const int listener : listeners_) sockets.push_back({listener, POLLIN, 0});
        {
            std::lock_guard lock(mutex_);
            catchUp();
            chatter();
            for (const Client& client : clients_) sockets.push_back({client.socket, POLLIN, 0});
        }
        // Waits without the lock, so that other threads can get in.
        poll(sockets.data(), sockets.size(), 100); // a script's thread may let a client in meanwhile
        if (sockets[0].revents & POLLHUP) return;
    }
}

void ChatServer::letIn() {
    for (int channel = 0; channel < channels; ++channel)
        for (int client;
             (client = accept4(listeners_[size_t(channel)], nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
            // The listeners don't block, so accept4 fails once nobody is waiting and the loop goes
            // on to the next channel.
            clients_.push_back({client, channel});
            // Each newcomer puts off the small talk for everybody.
            nextTalk_ = Clock::now() + 8s;
        }
}

// A script doesn't wait for the thread, so that what it sees never depends on the machine's pace.
void ChatServer::catchUp() {
    letIn();
    // Goes over a copy, since both the erasure below and letIn within receive change clients_.
    for (const Client& client : std::vector(clients_)) {
        if (receive(client)) continue;
        close(client.socket);
        std::erase_if(clients_, [&](const Client& each) { return each.socket == client.socket; });
    }
}

// False when the client has gone.
bool ChatServer::receive(const Client& client) {
    char buffer[4096];
    const ssize_t size = recv(client.socket, buffer, sizeof buffer, MSG_DONTWAIT);
    // Zero bytes mean that the client has closed; EAGAIN only means that he has said nothing new.
    if (size <= 0) return size < 0 && errno == EAGAIN;
    letIn(); // nobody misses what is said after he has come
    for (std::string_view text(buffer, size_t(size)); !text.empty();) {
        if (text.starts_with(head)) text.remove_prefix(head.size());
        // ")W#2hello)W#2bye" gives "hello" and then "bye"; two heads in a row give an empty piece,
        // which is skipped.
        const auto line = text.substr(0, text.find(head));
        text.remove_prefix(line.size());
        if (line.empty()) continue;
        lines_.emplace_back(line);
        for (const Client& other : clients_)
            if (other.channel == client.channel && other.socket != client.socket) write(other.socket, line);
    }
    return true;
}

void ChatServer::chatter() {
    if (smallTalk_.empty() || clients_.empty() || Clock::now() < nextTalk_) return;
    // Goes round the shuffled list, starting over after its last line.
    const Record& said = *smallTalk_[talked_++ % smallTalk_.size()];
    const std::string line = said.at("user_id") + ":" + said.at(language_);
    for (const Client& client : clients_) write(client.socket, line);
    // The next one comes in 25 to 74 seconds.
    nextTalk_ = Clock::now() + 25s + std::random_device()() % 50 * 1s;
}

} // namespace server
