/*
 * Checks how an advert request travels through the configured networks and which answer it ends
 * in. Each test configures an AdvertStage, creates a handler and passes it a request from
 * Outcome::Ask, whose callbacks write the result as text into answers. The test moves game time
 * with stage.Wait and stage.Step, and uses a network's fill, end and failNative to choose the
 * moment at which that network reacts.
 */
#include <gmock/gmock.h>

#include "tests/ads/view/AdvertStage.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using testing::ElementsAre;

// Both callbacks keep a pointer to this object, so it has to stay in place for as long as a
// request can answer. Answers of several requests collect in the order in which they arrive.
struct Outcome {
    std::vector<std::string> answers;

    MainAdvertisementHandler::Request Ask(Living& owner, AdvertisementPlacementType kind) {
        return {.kind = kind,
                .onShown = {owner,
                            [this](AdShownResult result) {
                                answers.push_back(result == AdShownResult::Completed ? "watched" : "skipped");
                            }},
                .onFailed = {owner, [this](AdFailReason reason) { answers.emplace_back(NameOf(reason)); }}};
    }
};

TEST(MainAdvertisementHandlerTest, AsksNetworksInTurnUntilOneHasAnAdvert) {
    struct Case {
        std::vector<const char*> networks;
        std::string answer;
        std::string message;
    };
    // In the first case Test.Empty has nothing, Test.Silent runs into the time limit, and only
    // then does Test.Good show its advert. Two empty networks give NoAdAvailable and a silent one
    // TimeOut, while an empty list gives None. The unknown name in the last case is passed over.
    for (const auto& [networks, answer, message] :
         {Case{{"Test.Empty", "Test.Silent", "Test.Good"}, "watched", ""},
          Case{{"Test.Skipped", "Test.Good"}, "skipped", "Message/Advertisement/WatchVideoCompletely"},
          Case{{"Test.Empty", "Test.Empty"}, "NoAdAvailable", "Message/Advertisement/NoAvailableVideo"},
          Case{{"Test.Silent"}, "TimeOut", "Message/Advertisement/Timeout"},
          Case{{}, "None", "Message/Advertisement/NoAvailableVideo"},
          Case{{"A.Network.OfLater", "Test.Good"}, "watched", ""}}) {
        AdvertStage stage;
        MainAdvertisementHandler handler;
        stage.UseNetworks({networks.begin(), networks.end()});
        Outcome outcome;
        handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::Rewarded));
        stage.Wait(11);
        EXPECT_THAT(outcome.answers, ElementsAre(answer));
        const Ptr<Popup_ConfirmBox> box = stage.manager->GetPopup<Popup_ConfirmBox>();
        ASSERT_EQ(bool(box), !message.empty()) << answer;
        if (box) EXPECT_EQ(stage.TextOf("messageText"), Localized(message));
        EXPECT_FALSE(stage.manager->GetPopup<Popup_WaitBox>());
        // One session is closed per request, however many networks were asked in it.
        EXPECT_EQ(stage.recorded.Count<AdvertisementSessionCloseEvent>(), 1);
    }
}

TEST(MainAdvertisementHandlerTest, SlowNetworkMayAnswerLateAndShowALongAdvert) {
    using Slow = TestNetwork<Networks::Slow>;
    // Each wait is still within the limit of its kind. An interstitial has less time: a silent one
    // has timed out after 3 seconds in the next test, while a rewarded advert may still be filled
    // after 4.
    for (const auto& [kind, seconds] :
         {std::pair{AdvertisementPlacementType::Rewarded, 4.f}, {AdvertisementPlacementType::Interstitial, 0.8f}}) {
        AdvertStage stage;
        stage.UseNetworks({"Test.Empty", "Test.Slow", "Test.Silent"});
        MainAdvertisementHandler handler;
        Outcome outcome;
        handler.RequestAndShow(outcome.Ask(handler, kind));
        stage.Wait(seconds);
        Slow::fill();
        // Had the limit still run after the fill, Test.Silent would have been asked next and the
        // answer would be TimeOut. The empty list shows that an open advert may last longer than
        // the limit.
        stage.Wait(30);
        EXPECT_THAT(outcome.answers, ElementsAre());
        Slow::end(AdShownResult::Completed);
        EXPECT_THAT(outcome.answers, ElementsAre("watched"));
    }
}

TEST(MainAdvertisementHandlerTest, OnlyOneAdvertRunsAndNewNetworksWaitForIt) {
    AdvertStage stage;
    stage.UseNetworks({"Test.Silent"});
    MainAdvertisementHandler handler;
    Outcome first, second;
    handler.RequestAndShow(first.Ask(handler, AdvertisementPlacementType::Interstitial));
    EXPECT_FALSE(stage.manager->GetPopup<Popup_WaitBox>())
        << "advert that the player did not ask for shows no wait box";
    handler.RequestAndShow(second.Ask(handler, AdvertisementPlacementType::Rewarded));
    EXPECT_THAT(second.answers, ElementsAre("SessionIsAlreadyOpen"));
    EXPECT_TRUE(handler.IsSessionOpen());
    // The new configuration arrives while the first request is open, so Players() keeps
    // Test.Silent until that request has ended and then switches to Test.Good.
    stage.UseNetworks({"Test.Good"});
    EXPECT_EQ(handler.Players().at(0).data.playerType, "Test.Silent");
    stage.Wait(3);
    EXPECT_THAT(first.answers, ElementsAre("TimeOut"));
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>());
    EXPECT_EQ(handler.Players().at(0).data.playerType, "Test.Good");
}

TEST(MainAdvertisementHandlerTest, AdvertReportedLateAllowsANewOneAndCountsOnce) {
    using Slow = TestNetwork<Networks::Slow>;
    AdvertStage stage;
    stage.UseNetworks({"Test.Slow"});
    MainAdvertisementHandler handler;
    Outcome left, tooSoon, next;
    handler.RequestAndShow(left.Ask(handler, AdvertisementPlacementType::Rewarded));
    Slow::fill();
    // Slow::end reports for the advert filled last, so the first advert's callback is copied
    // before the second fill.
    const Delegate<AdShownResult> endOfTheFirst = Slow::end;
    handler.RequestAndShow(tooSoon.Ask(handler, AdvertisementPlacementType::Rewarded));
    EXPECT_THAT(tooSoon.answers, ElementsAre("SessionIsAlreadyOpen"))
        << "advert that may just be opening is not replaced";
    // After these 6 seconds the handler accepts a new request although the first advert has not
    // reported its end.
    stage.Wait(6);
    handler.RequestAndShow(next.Ask(handler, AdvertisementPlacementType::Rewarded));
    Slow::fill();
    // The second report of the same advert must add nothing, so left holds one answer.
    for (int times = 0; times < 2; ++times) endOfTheFirst(AdShownResult::Completed);
    EXPECT_THAT(left.answers, ElementsAre("watched"));
    Slow::end(AdShownResult::Completed);
    EXPECT_THAT(next.answers, ElementsAre("watched"));
}

TEST(MainAdvertisementHandlerTest, NativeAdvertHasNoTimeLimit) {
    AdvertStage stage;
    stage.UseNetworks({"Test.Good"});
    MainAdvertisementHandler handler;
    Outcome outcome;
    handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::NativeAd));
    // A rewarded request would have timed out long before. A native advert stays until the player
    // closes it, which counts as watched.
    stage.Wait(60);
    EXPECT_TRUE(outcome.answers.empty());
    EXPECT_EQ(stage.TextOf("titleText"), "Buy!");
    stage.Tap("closeButton");
    EXPECT_THAT(outcome.answers, ElementsAre("watched"));

    handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::NativeAd));
    TestNetwork<Networks::Good>::failNative(AdFailReason::NoAdReady);
    stage.Step();
    EXPECT_THAT(outcome.answers, ElementsAre("watched", "NoAdReady"));
    EXPECT_FALSE(stage.manager->GetPopup<Popup_NativeAd>());
}

TEST(MainAdvertisementHandlerTest, AfterALongAdvertBreaksOffTheNextNetworkHasTimeToAnswer) {
    AdvertStage stage;
    stage.UseNetworks({"Test.Good", "Test.Slow"});
    MainAdvertisementHandler handler;
    Outcome outcome;
    handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::NativeAd));
    stage.Wait(60);
    // The limit for Test.Slow starts when it is asked, not when the request began 60 seconds
    // earlier. One second later it may therefore still fill.
    TestNetwork<Networks::Good>::failNative(AdFailReason::UnknownError);
    stage.Wait(1);
    TestNetwork<Networks::Slow>::fill();
    stage.Step();
    EXPECT_TRUE(stage.manager->GetPopup<Popup_NativeAd>());
    EXPECT_THAT(outcome.answers, ElementsAre());
}

TEST(MainAdvertisementHandlerTest, SkipsABrokenNetworkAndReportsALostConnection) {
    AdvertStage stage;
    stage.UseNetworks({"Test.Throwing", "Test.Good"});
    MainAdvertisementHandler handler;
    Outcome outcome;
    ExpectError("Request Ads Failed a broken network");
    handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::Rewarded));
    stage.device.isOnline = false;
    handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::Rewarded));
    EXPECT_THAT(outcome.answers, ElementsAre("watched", "NoConnection"));
    // Offline, no network is asked: Test.Good was asked by the first request alone.
    EXPECT_EQ(TestNetwork<Networks::Good>::asked.size(), 1);
}

TEST(MainAdvertisementHandlerTest, NetworkKeepsToItsDailyLimit) {
    AdvertStage stage;
    stage.policy = "DailyBased";
    stage.UseNetworks({"Test.Good"});
    MainAdvertisementHandler handler;
    Outcome outcome;
    const auto watch = [&] { handler.RequestAndShow(outcome.Ask(handler, AdvertisementPlacementType::Rewarded)); };
    // UseNetworks allows two plays a day, so the third request finds no network left and answers
    // None. Passing one day makes the network available again.
    for (int times = 0; times < 3; ++times) watch();
    stage.clock.Pass(std::chrono::days(1));
    watch();
    EXPECT_THAT(outcome.answers, ElementsAre("watched", "watched", "None", "watched"));
}

}  // namespace
