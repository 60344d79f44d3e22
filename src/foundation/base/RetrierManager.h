#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "foundation/base/RetrierRunner.h"
#include "kit/Question.h"
#include "kit/Ref.h"

// Makes and owns a feature's requests that must get through, and keeps the saved ones across restarts:
//
//     Ptr<RetrierRunner> Client::PurchaseRunner(RetrierManager& manager) {
//         auto& runner = manager.CreateRunner<Ticket>({*this, &Client::Purchase});
//         runner.HandleFailure(std::make_unique<DelayedFailureHandler>(8));
//         return runner;
//     }
//     retrier.SetBuilder("PurchaseTicket", {*this, &Client::PurchaseRunner});
//     retrier.Load();
//
//     RetrierRunner& purchase = retrier.CreateRunner("PurchaseTicket");
//     purchase.args.Put("step", 3);
//     purchase.Save();
//     purchase.Run();
class RetrierManager {
  public:
    // The saved requests are stored under `key`.
    explicit RetrierManager(std::string_view key) : key(key), dataString(key) {}
    RetrierManager(const RetrierManager&) = delete;

    using Builder = Question<Ptr<RetrierRunner>, RetrierManager&>;
    void SetBuilder(std::string_view name, Builder builder);
    // Throws when there is no such builder, or when its owner is gone.
    RetrierRunner& CreateRunner(std::string_view name);

    template <class TResult>
    RequestRunner<TResult>& CreateRunner(typename RequestRunner<TResult>::Request request) {
        auto runner = std::make_shared<RequestRunner<TResult>>(*this, std::move(request));
        runners.push_back(runner);
        return *runner;
    }

    // A runner that sends through a web client, beside the client's other requests and without telling the player. The
    // builder makes the client's request from the arguments.
    template <class TResponseBody, std::derived_from<Living> Client, class RequestBuilder>
    RequestRunner<TResponseBody>& CreateWebRunner(Client& webClient, RequestBuilder requestBuilder) {
        const auto send = [&webClient, requestBuilder](const RetriableArgs& args, auto onSuccess, auto onFailure) {
            const auto fail = [onFailure](const auto&...) { onFailure(); };
            webClient.template CreateRequest<TResponseBody>(requestBuilder(args), onSuccess, {webClient, fail})
                .RunInBackground()
                .AllowMultipleRequest()
                .Send();
        };
        return CreateRunner<TResponseBody>({webClient, send});
    }

    // Makes the requests that an earlier run has saved, and sends them again. Call it once all builders are set.
    void Load();

  private:
    friend class RetrierRunner;
    void Save() const;
    void Remove(const RetrierRunner& runner);
    Ptr<RetrierRunner> Restore(const Json& record);

    std::string key;
    PersistentString dataString;
    std::map<std::string, Builder, std::less<>> builders;
    std::vector<std::shared_ptr<RetrierRunner>> runners;
    std::vector<std::string> unreadRecords;  // stored ones that this version of the game cannot make
};
