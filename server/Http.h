#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace server {

struct Reply {
    int status = 200;
    std::string body;
    std::string delay; // seconds of game time, or "never"; empty for none
};

// An HTTP server on a free loopback port. With one worker it answers one request after another, in the order
// in which they came.
class HttpServer {
public:
    // Gets what stands behind the address, as it came, and the body of a POST; called on the server's own
    // thread.
    using Answer = std::function<Reply(std::string_view target, const std::string& body)>;

    explicit HttpServer(Answer answer, size_t workers = 1);
    ~HttpServer();
    int port() const;

private:
    struct Work;
    std::unique_ptr<Work> work_;
};

} // namespace server
