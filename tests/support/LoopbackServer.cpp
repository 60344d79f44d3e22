#include "tests/support/LoopbackServer.h"

#include <arpa/inet.h>
#include <cerrno>
#include <cstdint>
#include <fmt/format.h>
#include <netinet/in.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

LoopbackServer::LoopbackServer(int wantedPort) : listening(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
    const int reuse = 1;
    setsockopt(listening, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(wantedPort));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* any = reinterpret_cast<sockaddr*>(&address);
    if (bind(listening, any, size) || listen(listening, 16) || getsockname(listening, any, &size))
        throw std::runtime_error("No loopback server");
    port = ntohs(address.sin_port);
}

LoopbackServer::~LoopbackServer() {
    HangUp();
    close(listening);
}

void LoopbackServer::HangUp() {
    for (const Visitor& visitor : visitors) close(visitor.socket);
    visitors.clear();
}

void LoopbackServer::HangUpOn(std::size_t request) {
    for (Visitor& visitor : visitors) visitor.isUnwanted |= visitor.asked && visitor.request == request;
}

std::string LoopbackServer::Url(const std::string& path) const {
    return fmt::format("http://127.0.0.1:{}{}", port, path);
}

void LoopbackServer::Poll() {
    for (int visitor; (visitor = accept4(listening, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;)
        visitors.push_back({visitor});
    std::erase_if(visitors, [this](Visitor& visitor) {
        Receive(visitor);
        const bool isServed = IsServed(visitor);
        if (isServed) visitor.asked = false;
        const bool ended = (isServed && !keepsConnections) || visitor.gone || visitor.isUnwanted;
        if (ended) close(visitor.socket);
        return ended;
    });
}

void LoopbackServer::AnswerLate(std::size_t request, const std::string& text) {
    for (Visitor& visitor : visitors)
        if (visitor.asked && visitor.request == request) visitor.toSend = text;
}

void LoopbackServer::Receive(Visitor& visitor) {
    char data[4096];
    ssize_t size;
    while ((size = recv(visitor.socket, data, sizeof data, 0)) > 0) visitor.received.append(data, std::size_t(size));
    visitor.gone = size == 0 || (errno != EAGAIN && errno != EINTR);
    const std::size_t end = visitor.received.find("\r\n\r\n");
    if (visitor.asked || end == std::string::npos) return;
    std::size_t length = 0;
    if (const auto place = visitor.received.find("Content-Length: "); place != std::string::npos)
        length = std::stoul(visitor.received.substr(place + 16));
    if (visitor.received.size() < end + 4 + length) return;

    visitor.asked = true;
    visitor.request = requests.size();
    requests.push_back(std::exchange(visitor.received, {}));
    visitor.toSend = answer(std::string(requests.back()));
}

bool LoopbackServer::IsServed(Visitor& visitor) {
    if (visitor.toSend.empty()) return false;
    const ssize_t size = send(visitor.socket, visitor.toSend.data(), visitor.toSend.size(), MSG_NOSIGNAL);
    if (size > 0) visitor.toSend.erase(0, std::size_t(size));
    return visitor.toSend.empty();
}
