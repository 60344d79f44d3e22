/*
 * Checks when advert placements are offered and what they give, from the lives popup to the advert
 * on the way to the map. Most tests use PlacementStage, which registers its placements manager,
 * unlocks enough levels and configures Test.Good. They report losses, level starts or map entries
 * as events, move stage.clock and then read availability, coins or reserved rewards. With
 * Test.Slow an advert stays open until the test ends it, which leaves room for something to change
 * meanwhile. A newly built MainAdvertisementPlacementsManager stands for the game after a restart.
 */
#include <gmock/gmock.h>

#include "ads/view/AdsButton.h"
#include "ads/view/AdvertServices.h"
#include "ads/view/LevelInfoAdverts.h"
#include "analytics/AdvertEvents.h"
#include "economy/Events.h"
#include "economy/LevelSessionProfiler.h"
#include "tests/ads/view/AdvertStage.h"

namespace {

using std::chrono::days;
using std::chrono::hours;
using testing::ElementsAre;

struct PlacementStage : AdvertStage {
    explicit PlacementStage(Show show = Show::Nothing) : AdvertStage(show) {
        ServiceLocator::Register(adverts);
        (*player)->profiler.SetLastUnlockedLevel(20);  // from this level on all placements are offered
        UseNetworks({"Test.Good"});
    }
    // Only reports the loss; the life count itself is set separately through lifeManager.
    void LoseLife(int left) { events.Propagate(LifeConsumedEvent(left)); }
    // Returns whether the advert was offered. An offered one is also played at once, so a call can
    // use up a play of the day.
    bool WatchForLives() {
        if (!adverts.IsAvailable<LifePopupAdPlacement>()) return false;
        adverts.Play<LifePopupAdPlacement>({}, {}, {});
        return true;
    }

    MainAdvertisementPlacementsManager adverts;
};

TEST(PlacementsTest, AdvertForLivesRequiresThreeLossesAndHasADailyLimit) {
    PlacementStage stage;
    (*stage.player)->lifeManager.SetLife(0);
    // This loss leaves one life and does not count. The two after it leave none, which makes two
    // of the three losses needed.
    stage.LoseLife(1);
    for (int times = 0; times < 2; ++times) stage.LoseLife(0);
    EXPECT_FALSE(stage.WatchForLives());
    stage.LoseLife(0);
    EXPECT_TRUE(stage.WatchForLives());
    EXPECT_EQ((*stage.player)->profiler.LifeCount(), 3);
    EXPECT_THAT(TestNetwork<Networks::Good>::asked, ElementsAre("lives")) << "life popup uses its own advert zone";

    // Starts at 1 for the advert above. Of the four further tries two succeed, which makes 3, the
    // placement's limit for a day. The dailyMaxPlaysCount of 2 in UseNetworks does not stop the
    // third under the PriorityBased policy.
    int watched = 1;
    const auto lose = [&] {
        (*stage.player)->lifeManager.SetLife(0);
        for (int times = 0; times < 3; ++times) stage.LoseLife(0);
    };
    for (int more = 0; more < 4; ++more) {
        lose();
        watched += stage.WatchForLives();
    }
    EXPECT_EQ(watched, 3);
    stage.clock.Pass(days(1));
    (*stage.player)->lifeManager.SetLife(0);
    EXPECT_TRUE(stage.WatchForLives()) << "advert for lives is available again the next day";
}

TEST(PlacementsTest, OffersNoAdvertWithoutANetwork) {
    PlacementStage stage;
    // The forced mode overrides a placement's own conditions, here the missing losses, but not the
    // lack of a usable network.
    BrisquelAdvertisementPlacement::FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE = true;
    EXPECT_TRUE(stage.adverts.IsAvailable<LifePopupAdPlacement>());
    stage.UseNetworks({"A.Network.OfPhones"});
    EXPECT_FALSE(stage.adverts.IsAvailable<LifePopupAdPlacement>());
    // The flag is static and would otherwise stay on for tests that follow in the same process.
    BrisquelAdvertisementPlacement::FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE = false;
}

TEST(PlacementsTest, PayingPlayersHaveTheirOwnPlacementLimits) {
    PlacementStage stage;
    // The limit of 0 is given for paying players alone, so the offer ends only when purchaseCount
    // becomes 1.
    stage.UseNetworks({"Test.Good"}, R"("advertisementPlacementsConfig": {
        "payingUsersAdPlacementConfigs": {"mainMenuConfig": {"maxPlaysInDay": 0}}})");
    EXPECT_TRUE(stage.adverts.IsAvailable<MainMenuAdPlacement>());
    stage.store.SetInt("purchaseCount", 1);
    EXPECT_FALSE(stage.adverts.IsAvailable<MainMenuAdPlacement>());
}

TEST(PlacementsTest, SkippedAdvertGivesNothingAndDoesNotCount) {
    PlacementStage stage;
    stage.UseNetworks({"Test.Skipped"});
    const int coins = stage.Coins();
    int failures = 0;
    stage.adverts.Play<MainMenuAdPlacement>({}, {}, {stage.shops, [&failures] { ++failures; }});
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(stage.Coins(), coins);
    EXPECT_TRUE(stage.adverts.IsAvailable<MainMenuAdPlacement>());
}

TEST(PlacementsTest, ButtonPaysCoinsAndThenWaitsTwoHours) {
    PlacementStage stage;
    const int coins = stage.Coins();
    Template::Find("Moldes/ads/AdsButton")->Place(stage.Root());
    const auto press = [&] {
        stage.Tap("adsButton");
        stage.Run(0.5f);
    };
    stage.Step();
    EXPECT_TRUE(Scenes::FindNode("visualForIsReady")->IsActive());
    press();
    EXPECT_EQ(stage.Coins(), coins + 300);
    stage.TakeRewards();
    stage.Run(2);
    EXPECT_FALSE(Scenes::FindNode("visualForIsReady")->IsActive());
    EXPECT_EQ(stage.TextOf("detailedTimerText"), "02:00:00");

    struct Case {
        int passedMinutes;
        std::string message;
    };
    // After 30 minutes 90 remain, which the message rounds up to 2 hours. Another 60 leave 30, now
    // given in minutes, and the last 30 complete the two hours, so the button pays again.
    for (const auto& [passedMinutes, message] :
         {Case{30, Localized("Message/MainMenuAd/HoursLeftToAvailability", 2)},
          Case{60, Localized("Message/MainMenuAd/MinutesLeftToAvailability", 30)}}) {
        stage.clock.Pass(std::chrono::minutes(passedMinutes));
        press();
        EXPECT_EQ(stage.TextOf("messageText"), message);
        stage.Tap("confirmButton");
        stage.Run(0.5f);
    }
    stage.clock.Pass(std::chrono::minutes(30));
    press();
    EXPECT_EQ(stage.Coins(), coins + 600);
}

TEST(PlacementsTest, ButtonAsksForConfirmationIfConfigured) {
    PlacementStage stage;
    const int coins = stage.Coins();
    EXPECT_TRUE(
        FromJson(R"({"asksFirst": true})", *Template::Find("Moldes/ads/AdsButton")->Place<AdsButton>(stage.Root())));
    // Cancelling comes first, because a paid advert would start the button's waiting time and the
    // second round could not ask.
    for (const auto& [answer, won] : {std::pair("cancelButton", 0), std::pair("confirmButton", 300)}) {
        stage.Tap("adsButton");
        stage.Run(0.5f);
        EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/Advertisement/AskToWatchVideo"));
        EXPECT_EQ(stage.Coins(), coins);
        stage.Tap(answer);
        stage.Run(0.5f);
        EXPECT_EQ(stage.Coins(), coins + won);
    }
}

TEST(PlacementsTest, RewardIsShownAfterTheServerHasDisabledAdverts) {
    PlacementStage stage;
    stage.UseNetworks({"Test.Slow"});
    const int coins = stage.Coins();
    Template::Find("Moldes/ads/AdsButton")->Place(stage.Root());
    stage.Tap("adsButton");
    stage.Run(0.5f);
    TestNetwork<Networks::Slow>::fill();
    // The new configuration arrives while the advert is open. The advert still pays its 300 coins,
    // and the empty list takes effect for the next request.
    stage.UseNetworks({});
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    EXPECT_EQ(stage.Coins(), coins + 300);
    EXPECT_TRUE(stage.manager->CurrentPopup());
    int failures = 0;
    stage.adverts.Play<MainMenuAdPlacement>({}, {}, {stage.shops, [&failures] { ++failures; }});
    EXPECT_EQ(failures, 1) << "new advert fails once the server has disabled adverts";
}

TEST(PlacementsTest, RewardIsShownAfterItsButtonWasRemoved) {
    PlacementStage stage;
    stage.UseNetworks({"Test.Slow"});
    Template::Find("Moldes/ads/AdsButton")->Place(stage.Root());
    stage.Tap("adsButton");
    stage.Run(0.5f);
    TestNetwork<Networks::Slow>::fill();
    // The button goes while its advert is open, so the reward popup must not depend on the
    // button's node.
    Scenes::FindNode("adsButton")->Destroy();
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    EXPECT_TRUE(stage.manager->CurrentPopup());
}

TEST(PlacementsTest, OfferReturnsAfterAFastClockIsCorrected) {
    PlacementStage stage;
    const auto watch = [&stage] { stage.adverts.Play<MainMenuAdPlacement>({}, {}, {}); };
    stage.clock.Pass(days(300));
    for (int times = 0; times < 3; ++times) watch();
    EXPECT_FALSE(stage.adverts.IsAvailable<MainMenuAdPlacement>());
    // The clock now stands one day after the start, and the three plays recorded on day 300 lie in
    // the future. They must not use up today's limit.
    stage.clock.Pass(-days(299));
    EXPECT_TRUE(stage.adverts.IsAvailable<MainMenuAdPlacement>());
}

// The advert's booster is reserved before the level starts, so that the level uses it.
TEST(PlacementsTest, ConfirmedAdvertReservesABoosterForTheLevel) {
    PlacementStage stage;
    LevelInfoAdverts levelInfo;
    LevelSessionProfiler& session = (*stage.player)->levelSession;
    const auto reserved = [&session] {
        return session.BoostersReservedRewardsHandler.GetReservedRewardTypes().size() +
               session.PowerUpsReservedRewardsHandler.GetReservedRewardTypes().size();
    };
    std::vector<std::size_t> starts;
    const auto play = [&] {
        levelInfo.TryPlayRewardedAds({stage.shops, [&] { starts.push_back(reserved()); }});
        stage.Run(0.5f);
    };
    play();
    EXPECT_THAT(starts, ElementsAre(0));
    // Before any level has begun no advert is offered, and the level starts directly. After three
    // level starts the offer is due.
    for (int level = 0; level < 3; ++level) stage.events.Propagate(LevelStartResourceConsumingEvent());
    play();
    stage.Tap("cancelButton");
    EXPECT_THAT(starts, ElementsAre(0, 0));
    play();
    stage.Tap("confirmButton");
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    EXPECT_THAT(starts, ElementsAre(0, 0, 1));
}

TEST(PlacementsTest, UnusedBoosterIsOfferedAgainAfterARestart) {
    PlacementStage stage;
    const auto begin = [&stage] { stage.events.Propagate(LevelStartResourceConsumingEvent()); };
    const auto isOffered = [](const MainAdvertisementPlacementsManager& adverts) {
        return adverts.IsAvailable<LevelInfoAdPlacement>();
    };
    // Three starts make the offer due, and Play ends it for this manager. A new manager still
    // offers the advert, until the next level start uses the booster.
    for (int level = 0; level < 3; ++level) begin();
    stage.adverts.Play<LevelInfoAdPlacement>(LevelInfoAdPlacementArgument(true, {}), {}, {});
    EXPECT_FALSE(isOffered(stage.adverts));
    EXPECT_TRUE(isOffered(MainAdvertisementPlacementsManager()))
        << "advert is offered again after a restart if its booster was not used";
    begin();
    EXPECT_FALSE(isOffered(MainAdvertisementPlacementsManager()));
}

TEST(PlacementsTest, LevelStartsOnceWhenItsAdvertEndsLate) {
    PlacementStage stage;
    stage.UseNetworks({"Test.Slow"});
    for (int level = 0; level < 3; ++level) stage.events.Propagate(LevelStartResourceConsumingEvent());
    LevelInfoAdverts levelInfo;
    int starts = 0;
    levelInfo.TryPlayRewardedAds({stage.shops, [&starts] { ++starts; }});
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    TestNetwork<Networks::Slow>::fill();
    stage.Run(0.5f);
    // Giving up on the open advert starts the level. When the advert then ends and its popup is
    // confirmed, the level must not start a second time.
    stage.Tap("cancelButton");
    EXPECT_EQ(starts, 1);
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    stage.Run(0.5f);
    stage.Tap("confirmButton");
    EXPECT_EQ(starts, 1);
}

TEST(PlacementsTest, AdvertBeforeALevelGivesNoLockedPowerUp) {
    PlacementStage stage;
    const LevelSessionProfiler& session = (*stage.player)->levelSession;
    const auto watch = [&stage] {
        stage.adverts.Play<LevelInfoAdPlacement>(LevelInfoAdPlacementArgument(false, {}), {}, {});
    };
    for (int times = 0; times < 10; ++times) watch();
    EXPECT_THAT(session.PowerUpsReservedRewardsHandler.GetReservedRewardTypes(),
                testing::Each(&TypeOf<HammerPowerUpReward>()));
    (*stage.player)->profiler.SetLastUnlockedLevel(0);
    watch();
    EXPECT_EQ(session.BoostersReservedRewardsHandler.GetReservedRewardTypes().size(), 1u);
}

TEST(PlacementsTest, OccasionCounterDoesNotOverflow) {
    PlacementStage stage;
    stage.store.SetInt("LevelInfo_TotalContinueLossesSoFar", std::numeric_limits<int>::max());  // developers can set it
    // The stored counter already holds the largest int. Adding 1 would be undefined behaviour, and
    // a wrapped negative value would fall below the number of starts that the offer needs.
    stage.events.Propagate(LevelStartResourceConsumingEvent());
    EXPECT_TRUE(stage.adverts.IsAvailable<LevelInfoAdPlacement>());
}

// The first map of a run and the way to it do not count.
TEST(PlacementsTest, AdvertComesOnTheWayToTheMapAfterFiveLevels) {
    AdvertStage stage;
    (*stage.player)->profiler.SetLastUnlockedLevel(20);
    AdvertServices services;
    stage.UseNetworks({"Test.Good"});
    std::vector<std::size_t> shown;
    const auto enter = [&](bool isFirst) {
        stage.events.Propagate(MapEnteredEvent(isFirst));
        shown.push_back(TestNetwork<Networks::Good>::asked.size());
    };
    // Only the first entry is marked as first. Entries two to six are the five that count, so the
    // advert appears on the sixth; then counting starts again and the seventh adds none.
    for (int times = 0; times < 7; ++times) enter(times == 0);
    EXPECT_THAT(shown, ElementsAre(0, 0, 0, 0, 0, 1, 1));
    // Nine is more than the five needed, so the refusal comes from the manager being new and not
    // from the count.
    stage.store.SetInt("LevelToMapInterstitial_TransitionsSoFar", 9);
    EXPECT_FALSE(MainAdvertisementPlacementsManager().IsAvailable<MapEnteringInterstitialAdPlacement>())
        << "no advert right after the game has started";
}

TEST(PlacementsTest, SavesPictures) {
    PlacementStage stage(PlacementStage::Show::Pictures);
    Template::Find("Moldes/ads/AdsButton")->Place(stage.Root());
    stage.SavePicture("ads-button");
    stage.adverts.GetAdvertisementHandler().RequestAndShow({.kind = AdvertisementPlacementType::NativeAd});
    for (int step = 0; step < 5; ++step) stage.GetRuntime().Step(0.1f);
    stage.SavePicture("popup-native-ad");
}

}  // namespace
