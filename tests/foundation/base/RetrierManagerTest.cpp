#include <gmock/gmock.h>
#include <numeric>
#include <vector>

#include "foundation/base/RetrierManager.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct RetrierTest : testing::Test, virtual Living {
    struct Sent {
        int step;
        Delegate<const int&> succeed;
        Delegate<> fail;
    };

    std::unique_ptr<RetrierManager> Manager(int maxRetries = 8) {
        auto manager = std::make_unique<RetrierManager>("Event_Main");
        const auto send = [this](const RetriableArgs& args, auto succeed, auto fail) {
            sent.push_back({args.Get("step", 0), succeed, fail});
            if (answersAtOnce) succeed(1);
        };
        const auto build = [this, maxRetries, send](RetrierManager& owner) -> Ptr<RetrierRunner> {
            auto& runner = owner.CreateRunner<int>({*this, send});
            runner.HandleFailure(std::make_unique<DelayedFailureHandler>(maxRetries));
            return runner;
        };
        manager->SetBuilder("Purchase", {*this, build});
        return manager;
    }
    void Purchase(RetrierManager& manager, int step) {
        RetrierRunner& runner = manager.CreateRunner("Purchase");
        runner.args.Put("step", step);
        runner.onCancel.Add({*this, [this] { ++canceled; }});
        runner.Save();
        runner.Run();
    }
    std::vector<int> SentSteps() const {
        std::vector<int> steps;
        for (const Sent& request : sent) steps.push_back(request.step);
        return steps;
    }
    std::string Stored() const { return services.store.GetString("Event_Main"); }

    TestServices services;
    std::vector<Sent> sent;
    bool answersAtOnce = false;
    int canceled = 0;
};

TEST_F(RetrierTest, RetriesWithGrowingDelaysAndThenGivesUp) {
    auto manager = Manager(8);
    Purchase(*manager, 1);
    for (float delay : {1, 2, 4, 8, 16, 32, 32, 32}) {
        const std::size_t before = sent.size();
        sent.back().fail();
        sent.back().fail();
        services.scheduler.AdvanceTime(delay - 0.5f);
        EXPECT_EQ(sent.size(), before);
        services.scheduler.AdvanceTime(0.5f);
        EXPECT_EQ(sent.size(), before + 1);
    }
    EXPECT_EQ(canceled, 0);
    const Sent last = sent.back();
    last.fail();
    last.fail();
    EXPECT_EQ(canceled, 1);
    EXPECT_EQ(Stored(), R"({"runners":[]})");
    last.succeed(1);
    services.scheduler.AdvanceTime(100);
    EXPECT_EQ(sent.size(), 9u);
}

TEST_F(RetrierTest, FirstFailureCancelsWithoutAFailureHandler) {
    RetrierManager manager("Event_Main");
    Delegate<> fail;
    auto& runner = manager.CreateRunner<int>({*this, [&fail](const auto&, auto, auto onFailure) { fail = onFailure; }});
    runner.onCancel.Add({*this, [this] { ++canceled; }});
    runner.Save();
    EXPECT_EQ(Stored(), R"({"runners":[]})") << "runner without a name is not stored";
    runner.Run();
    fail();
    EXPECT_EQ(canceled, 1);
}

TEST_F(RetrierTest, UnansweredRequestsAreSentAgainAfterARestart) {
    auto manager = Manager();
    Purchase(*manager, 1);
    Purchase(*manager, 2);
    Purchase(*manager, 3);
    sent[1].succeed(5);
    EXPECT_THAT(Stored(), testing::MatchesRegex(
                              R"(\{"runners":\[\{"id":"[-0-9a-f]{36}","key":"Purchase","args":\{"step":1\}\},.*\]\})"));
    manager->Load();
    EXPECT_THAT(SentSteps(), ElementsAre(1, 2, 3)) << "requests that still run are not sent again";

    sent.clear();
    manager = Manager();
    manager->Load();
    EXPECT_THAT(SentSteps(), ElementsAre(1, 3));
}

TEST_F(RetrierTest, LoadingKeepsRequestsThatItCannotRead) {
    const std::string unknown = R"({"id":"b","key":"Retired","args":{"step":2}})";
    services.store.SetString("Event_Main", R"({"runners":[{"id":"a","key":"Purchase","args":{"step":1}},)" + unknown +
                                               R"(,{"id":"c","key":"Purchase","args":{"step":3}}]})");
    auto manager = Manager();
    answersAtOnce = true;
    ExpectError("cannot be made again");
    manager->Load();
    EXPECT_THAT(SentSteps(), ElementsAre(1, 3));
    EXPECT_EQ(Stored(), R"({"runners":[)" + unknown + "]}");

    services.store.SetString("Event_Main", "{broken");
    ExpectError("cannot be read");
    manager->Load();
    Purchase(*manager, 4);
    EXPECT_EQ(services.store.GetString("Event_Main_Unread"), "{broken");
}

}  // namespace

namespace {

// A stand-in for a client of the game's server.
struct WebClient : virtual Living {
    struct RequestWrapper {
        RequestWrapper& RunInBackground() { return Note("background"); }
        RequestWrapper& AllowMultipleRequest() { return Note("multiple"); }
        void Send() { answer(std::accumulate(notes.begin(), notes.end(), body)); }
        RequestWrapper& Note(std::string text) {
            notes.push_back(" " + std::move(text));
            return *this;
        }
        std::string body;
        Delegate<const std::string&> answer;
        std::vector<std::string> notes;
    };
    template <class T>
    RequestWrapper CreateRequest(std::string body, Delegate<const T&> onSuccess, Delegate<>) {
        return {std::move(body), std::move(onSuccess), {}};
    }
};

}  // namespace

TEST_F(RetrierTest, WebRunnersSendInTheBackgroundAndInParallel) {
    RetrierManager manager("Event_Web");
    WebClient client;
    auto& runner = manager.CreateWebRunner<std::string>(
        client, [](const RetriableArgs& args) { return args.Get<std::string>("ticket"); });
    std::string answer;
    runner.args.Put("ticket", std::string("gold"));
    runner.onSuccess.Add({*this, [&answer](const std::string& body) { answer = body; }});
    runner.Run();
    EXPECT_EQ(answer, "gold background multiple");
}
