#include "server/Http.h"

#include <httplib.h>

namespace server {

struct HttpServer::Work {
    httplib::Server server;
    std::thread thread;
    int port = 0;
};

HttpServer::HttpServer(Answer answer, size_t workers) : work_(std::make_unique<Work>()) {
    httplib::Server& server = work_->server;
    const auto handle = [answer = std::move(answer)](const httplib::Request& request,
                                                     httplib::Response& response) {
        const Reply reply = answer(request.target, request.body);
        response.status = reply.status;
        response.set_content(reply.body, "text/plain; charset=utf-8");
        if (!reply.delay.empty()) response.set_header("X-Delay", reply.delay);
    };
    server.Get(".*", handle).Post(".*", handle);

    // A worker must never wait for a client that holds on to its connection, so each connection is closed
    // after its answer.
    server.new_task_queue = [workers] { return new httplib::ThreadPool(workers); };
    server.set_keep_alive_max_count(1).set_keep_alive_timeout(1).set_tcp_nodelay(true);

    int listener = -1;
    server.set_socket_options([&](int socket) { listener = socket; });
    work_->port = server.bind_to_any_port("127.0.0.1");
    if (work_->port <= 0) throw std::runtime_error("The servers get no port on 127.0.0.1");
    listen(listener, SOMAXCONN); // the library's own queue of 5 makes a burst of requests wait for a second
    work_->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) // a stop before that would be lost
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

HttpServer::~HttpServer() {
    work_->server.stop();
    work_->thread.join();
}

int HttpServer::port() const { return work_->port; }

} // namespace server
