#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

// A web server in the test's own process. It accepts and answers requests only while it is polled.
class LoopbackServer {
  public:
    explicit LoopbackServer(int port = 0);  // 0: any free port
    ~LoopbackServer();
    LoopbackServer(const LoopbackServer&) = delete;

    std::string Url(const std::string& path) const;
    void Poll();

    std::vector<std::string> requests;  // the complete text of each
    // Returns the complete answer to a request. If it is empty, the client is left waiting.
    std::function<std::string(const std::string& request)> answer;
    // Answers the request with this index in `requests`, whose client is still waiting.
    void AnswerLate(std::size_t request, const std::string& text);

    bool keepsConnections = false;  // open for further requests
    void HangUp();                  // on all clients
    void HangUpOn(std::size_t request);

  private:
    struct Visitor {
        int socket;
        std::string received = {};
        std::size_t request = 0;  // its index in `requests`, once it has arrived completely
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
