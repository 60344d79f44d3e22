#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/Delegate.h"
#include "runtime/scene/Routine.h"

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebRequest {
    std::string url;  // http or https, nothing else
    std::string method = "GET";
    WebHeaders headers = {};
    std::string body = {};
    float timeout = 30;  // seconds for the whole exchange; 0: as long as something arrives now and then
    int redirectLimit = 10;
    std::filesystem::path saveTo = {};  // takes the answer's body, once all of it has come with a good status
};

enum class WebFailure { None, Offline, TimedOut, UnknownHost, NotSaved, Other };

struct WebAnswer {
    WebFailure failure = WebFailure::None;
    std::string reason;  // of the failure, for people
    int status = 0;      // 0 when no answer came
    WebHeaders headers;
    std::string body;

    // The exchange succeeded and the server says so, too.
    bool IsGood() const { return failure == WebFailure::None && status >= 200 && status < 300; }
    // No server sends the game one. Where guests have to log in first, as in a hotel, the network does, for all
    // servers.
    bool IsPage() const;
    std::string_view Header(std::string_view name) const;  // capitals do not matter; empty without one
};

// A request under way, for whoever wants to watch or stop it. Letting go of this does not stop it. A routine waits so:
//
//     const WebExchange asked = web.Send({.url = server + "/time"});
//     co_await asked.Answered();
//     if (asked.Answer().IsGood()) …
class WebExchange {
  public:
    WebExchange() = default;
    bool IsRunning() const;
    float Progress() const;  // of the answer's body, 0 to 1; 0 while its size is unknown
    void Cancel();           // no answer comes
    Until Answered() const;
    const WebAnswer& Answer() const;  // a failure when it was cancelled or is still under way

  private:
    friend class Web;
    struct State;
    explicit WebExchange(std::shared_ptr<State> state) : state(std::move(state)) {}
    std::shared_ptr<State> state;
};

// Sends requests and brings their answers during Poll, which is called once a frame; nothing else happens in between.
// Each request is answered exactly once, always after Send has returned, and goes its way even when whoever waits for
// the answer is gone.
//
//     Connection polling = runtime.DeviceStep.Connect(web, &Web::Poll);
class Web : public virtual Living {
  public:
    Web();
    ~Web() override;
    Web(const Web&) = delete;
    Web& operator=(const Web&) = delete;

    WebExchange Send(WebRequest request, Delegate<const WebAnswer&> onAnswer = {});
    void Poll();

  private:
    using State = WebExchange::State;

    void* multi;
    std::vector<std::shared_ptr<State>> running;
    std::vector<std::shared_ptr<State>> finished;
    std::chrono::steady_clock::time_point lastPoll = std::chrono::steady_clock::now();
};
