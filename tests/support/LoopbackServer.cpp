#include "tests/support/LoopbackServer.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <netinet/in.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

LoopbackServer::LoopbackServer() : listening(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    if (bind(listening, any, size) || listen(listening, 16) || getsockname(listening, any, &size))
        throw std::runtime_error("No loopback server");
    port = ntohs(address.sin_port);
}

LoopbackServer::~LoopbackServer() {
    for (const Visitor& visitor : visitors) close(visitor.socket);
    close(listening);
}

std::string LoopbackServer::Url(const std::string& path) const {
    return fmt::format("http://127.0.0.1:{}{}", port, path);
}

void LoopbackServer::Poll() {
    for (int visitor; (visitor = accept4(listening, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;)
        visitors.push_back({visitor});
    std::erase_if(visitors, [this](Visitor& visitor) {
        char data[4096];
        for (ssize_t size; (size = recv(visitor.socket, data, sizeof data, 0)) > 0;)
            visitor.received.append(data, std::size_t(size));
        const std::size_t end = visitor.received.find("\r\n\r\n");
        if (end == std::string::npos) return false;
        std::size_t length = 0;
        if (const auto place = visitor.received.find("Content-Length: "); place != std::string::npos)
            length = std::stoul(visitor.received.substr(place + 16));
        if (visitor.received.size() < end + 4 + length) return false;

        requests.push_back(std::exchange(visitor.received, {}));
        const std::string text = answer(requests.back());
        if (text.empty()) return false;
        send(visitor.socket, text.data(), text.size(), MSG_NOSIGNAL);
        close(visitor.socket);
        return true;
    });
}
