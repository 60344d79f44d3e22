#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

// A web server in the test's own process: it takes and answers requests while it is polled.
class LoopbackServer {
  public:
    explicit LoopbackServer(int port = 0);  // 0: one that is free
    ~LoopbackServer();
    LoopbackServer(const LoopbackServer&) = delete;

    std::string Url(const std::string& path) const;
    void Poll();

    std::vector<std::string> requests;  // whole, as they came
    // The whole answer to a request; after an empty one the asker waits.
    std::function<std::string(const std::string& request)> answer;
    // Answers the request at this place in the list, whose asker still waits.
    void AnswerLate(std::size_t request, const std::string& text);

    bool keepsConnections = false;  // for further requests
    void HangUp();                  // on all who are connected
    void HangUpOn(std::size_t request);

  private:
    struct Visitor {
        int socket;
        std::string received = {};
        std::size_t request = 0;  // its place in the list, once all of it has come
        bool asked = false;
        bool gone = false;
        bool isUnwanted = false;
        std::string toSend = {};
    };
    void Receive(Visitor& visitor);
    bool IsServed(Visitor& visitor);

    int listening;
    int port = 0;
    std::vector<Visitor> visitors;
};
