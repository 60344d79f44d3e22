#pragma once

#include <functional>
#include <string>
#include <vector>

// A web server in the test's own process: it takes and answers requests while it is polled.
class LoopbackServer {
  public:
    LoopbackServer();
    ~LoopbackServer();
    LoopbackServer(const LoopbackServer&) = delete;

    std::string Url(const std::string& path) const;
    void Poll();

    std::vector<std::string> requests;  // whole, as they came
    // The whole answer to a request; an empty one never comes.
    std::function<std::string(const std::string& request)> answer;

  private:
    struct Visitor {
        int socket;
        std::string received = {};
    };
    int listening;
    int port = 0;
    std::vector<Visitor> visitors;
};
