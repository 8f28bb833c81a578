#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

// The TCP connection to the chat server. Nothing here waits: a new connection is made beside the one in use,
// and takes its place when it is up.
class ChatConnection {
public:
    enum class Outcome { Connected, NoSocket, NoAddress, BadAddress, Refused };
    static constexpr size_t longestRead = 1024;

    // In place of an attempt that is under way. The address is dotted IPv4.
    void connect(const std::string& address, int port);
    // How the attempt has ended, told once; it is given up after ten seconds. A headless run waits for the
    // outcome, so that it does not depend on the machine's pace.
    std::optional<Outcome> outcome(float dt);

    bool isOpen() const { return bool(socket_); }
    // And nothing of it is left to read. Then it is closed here too.
    bool closedByServer();
    bool write(std::string_view bytes);
    std::string read(); // what has come, up to `longestRead` bytes

private:
    class Socket {
    public:
        Socket() : Socket(-1) {}
        explicit Socket(int descriptor) : descriptor_(descriptor) {}
        Socket(Socket&& other) noexcept : descriptor_(std::exchange(other.descriptor_, -1)) {}
        Socket& operator=(Socket other) noexcept { return std::swap(descriptor_, other.descriptor_), *this; }
        ~Socket();
        explicit operator bool() const { return descriptor_ >= 0; }
        int operator*() const { return descriptor_; }

    private:
        int descriptor_;
    };

    std::optional<Outcome> begin(const std::string& address, int port);

    Socket socket_, attempt_;
    std::optional<Outcome> failedAtOnce_;
    float waited_ = 0;
};
