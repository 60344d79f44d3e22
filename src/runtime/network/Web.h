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
    std::string url;  // http or https only
    std::string method = "GET";
    WebHeaders headers = {};
    std::string body = {};
    float timeout = 30;  // seconds for the whole exchange; 0: as long as data keeps arriving
    int redirectLimit = 10;
    std::filesystem::path saveTo = {};  // the file for the answer's body, once all of it has come with a good status
};

enum class WebFailure { None, Offline, TimedOut, UnknownHost, NotSaved, Other };

struct WebAnswer {
    WebFailure failure = WebFailure::None;
    std::string reason;  // of the failure, for people
    int status = 0;      // 0 when no answer came
    WebHeaders headers;
    std::string body;

    // The exchange succeeded, and the server reports success, too.
    bool IsGood() const { return failure == WebFailure::None && status >= 200 && status < 300; }
    // Whether this is a web page. The game's servers never send one. But in a network where guests have to log in
    // first, as in a hotel, every request is answered with the login page.
    bool IsPage() const;
    std::string_view Header(std::string_view name) const;  // capitals in the name do not matter; empty without one
};

// A request under way, to watch it or to stop it. Destroying this object does not stop the request. A routine waits for
// the answer like this:
//
//     const WebExchange asked = web.Send({.url = server + "/time"});
//     co_await asked.Answered();
//     if (asked.Answer().IsGood()) …
class WebExchange {
  public:
    WebExchange() = default;
    bool IsRunning() const;
    float Progress() const;  // of the answer's body, 0 to 1; 0 while its size is unknown
    void Cancel();           // then no answer comes
    Until Answered() const;
    const WebAnswer& Answer() const;  // a failure if it was cancelled or is still under way

  private:
    friend class Web;
    struct State;
    explicit WebExchange(std::shared_ptr<State> state) : state(std::move(state)) {}
    std::shared_ptr<State> state;
};

// Sends requests and delivers their answers. All of this happens in Poll, which has to be called once a frame. Each
// request is answered exactly once, always after Send has returned. It is sent even if nobody waits for the answer any
// more.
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
