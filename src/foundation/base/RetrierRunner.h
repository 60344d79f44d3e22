#pragma once

#include <memory>
#include <string>

#include "foundation/base/RetriableArgs.h"
#include "kit/Signal.h"

class FailureHandler;
class RetrierManager;

// A request that is sent again after each failure, until it succeeds or its failure handler gives up. Its manager makes
// it, owns it and destroys it after that, so others hold a Ref.
class RetrierRunner : public virtual Living, public std::enable_shared_from_this<RetrierRunner> {
  public:
    explicit RetrierRunner(RetrierManager& retrier);
    ~RetrierRunner() override;

    RetriableArgs args;
    Signal<> onRun;
    Signal<> onCancel;  // it gave up

    // Without a handler, the first failure cancels the request.
    void HandleFailure(std::unique_ptr<FailureHandler> handler);
    void Run();
    void Cancel();
    // From now on the request also survives a restart of the game, if one of its manager's builders made it.
    void Save();

    const std::string& Id() const { return id; }

  protected:
    virtual void Send(Delegate<> onFailure) = 0;
    // False for an answer that comes too late to count.
    bool Succeed();

  private:
    friend class RetrierManager;
    void OnFailure(int ofAttempt);

    RetrierManager& retrier;
    std::unique_ptr<FailureHandler> failureHandler;
    std::string id;
    std::string builderName;  // this builder can make it again after a restart
    int attempt = 0;
    bool isSaved = false;
    bool hasEnded = false;
};

// A request whose success brings a TResult.
template <class TResult>
class RequestRunner : public RetrierRunner {
  public:
    // Called with the arguments and the two callbacks, for success and for failure.
    using Request = Delegate<const RetriableArgs&, Delegate<const TResult&>, Delegate<>>;

    RequestRunner(RetrierManager& retrier, Request request) : RetrierRunner(retrier), request(std::move(request)) {}

    Signal<const TResult&> onSuccess;

  protected:
    void Send(Delegate<> onFailure) override { request(args, {*this, &RequestRunner::OnAnswer}, std::move(onFailure)); }

  private:
    void OnAnswer(const TResult& result) {
        const auto kept = shared_from_this();
        if (Succeed()) onSuccess.Raise(result);
    }

    Request request;
};

// Decides what follows a failed attempt.
class FailureHandler : public virtual Living {
  public:
    virtual void OnFailure() = 0;

  protected:
    void Retry() { runner->Run(); }
    void Cancel() { runner->Cancel(); }

  private:
    friend class RetrierRunner;
    Ref<RetrierRunner> runner;
};

// Tries again after 1, 2, 4, 8, 16, 32 and then always 32 seconds of game time.
class DelayedFailureHandler : public FailureHandler {
  public:
    explicit DelayedFailureHandler(int maxRetries) : maxRetries(maxRetries) {}
    void OnFailure() override;

  private:
    void OnDelayOver();

    int counter = 0;
    int maxRetries;
};
