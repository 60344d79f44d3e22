/*
 * Plays the wheel of prizes from the main menu's button to the claimed reward. SpinnerStage sets
 * up a player for whom the first spin is free, and a turn then leads from the free wheel to one
 * for an advert, if there is one, and on to one for coins. TestAdverts takes the place of the
 * advert service, so a test decides whether an advert is there, is watched, is skipped or stays
 * open. Many tests use a wheel that gives just 50 coins, which lets the balance show how often a
 * price was paid and a prize granted. Waiting times are tested by moving the device's clock and
 * the server's time apart.
 */
#include <gmock/gmock.h>

#include "ads/AdvertisementPlacementsManager.h"
#include "economy/view/luckyspinner/LuckySpinnerMainMenuManager.h"
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "economy/view/shop/Popup_Shop.h"
#include "shell/data/DataManager.h"
#include "tests/economy/view/shop/MenuStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using std::chrono::hours;

// Adverts that the player watches or skips, as the test decides.
class TestAdverts : public AdvertisementPlacementsManager {
  public:
    // The placement below holds a reference to this flag, so a change takes effect at once.
    bool isAvailable = false;
    bool isWatched = true;
    // Takes precedence over isWatched: a silent advert reports neither success nor failure, and
    // the test has to call end itself.
    bool isSilent = false;
    int played = 0;
    // Overwritten by the next advert, so a test that needs two open adverts must copy the first
    // delegate.
    Delegate<> end;  // ends the last advert

  protected:
    struct Spinner : LuckySpinnerAdvertisementPlacement {
        explicit Spinner(const bool& isThere) : isThere(isThere) {}
        bool IsAvailable() const override { return isThere; }
        const bool& isThere;
    };
    Ptr<AdvertisementPlacement> FindPlacement(const Type& type) const override {
        // Placements of other kinds are reported as missing, which also makes the cast in
        // PlayPlacement valid.
        return type == TypeOf<LuckySpinnerAdvertisementPlacement>() ? Ptr<AdvertisementPlacement>(spinner) : nullptr;
    }
    void PlayPlacement(AdvertisementPlacement&, std::shared_ptr<const Argument> argument, Delegate<> onSuccess,
                       Delegate<> onFailure) override {
        ++played;
        // Stored before the outcome is decided, so it is there for silent and skipped adverts as
        // well. When an advert is watched, the wheel gets its spin before onSuccess is called.
        end = static_cast<const LuckySpinnerAdvertisementPlacementArgument&>(*argument).useSpinner;
        if (isSilent) return;
        if (!isWatched) return onFailure();
        end();
        onSuccess();
    }

  private:
    // Mutable, because the const FindPlacement hands out a pointer through which the placement can
    // be changed.
    mutable Spinner spinner{isAvailable};
};

// A player who has just unlocked the wheel.
struct SpinnerStage : MenuStage {
    // The order matters: the configurations and services have to be in place before the spinner's
    // manager is built, and that before the menu opens and asks it for a button. Tutorial 27 is
    // marked as shown so that it does not interrupt the tests, and level 9 is the first one with
    // the wheel.
    explicit SpinnerStage(Show show = Show::Nothing) : MenuStage(show) {
        for (const char* name : {"LuckySpinnerRewards", "LuckySpinnerMainMenuManager"}) {
            configured.push_back(Load<AuthoredConfiguration>(std::string("configurations/") + name));
            configured.back()->RegisterSelf(configurations);
        }
        for (Service* service : std::initializer_list<Service*>{&data, &adverts}) ServiceLocator::Register(*service);
        Root().AddChild("tutorials").AddScript<TutorialManager>().SetTutorialShowed(27);
        (*player)->profiler.SetLastUnlockedLevel(9);
        time.RefreshTimeSyncWithServer(time.GetCurrentServerUnixTime());
        spinner.emplace();
        OpenMenu();
    }
    // From now on, each wheel gives 50 coins.
    void UseCoinWheel() {
        configured.push_back(Load<AuthoredConfiguration>("../tests/economy/view/assets/CoinWheel"));
        configured.back()->RegisterSelf(configurations);
    }
    // Stops the wheel and claims the prize, with more taps than needed.
    void Spin() {
        // The first tap starts the stop; the other two must not pay or play anything more. Twelve
        // seconds are enough for the wheel to come to rest.
        for (int taps = 0; taps < 3; ++taps) Tap("stopText");
        Run(12);
        // A failed assertion leaves only this method, and the calling test goes on.
        ASSERT_TRUE(Scenes::FindNode("claimRewardButton"));
        Tap("claimRewardButton");
        Run(1);
        TakeRewards();
        Run(0.5f);
    }
    // Uses the free spin and starts the advert for another one, which has not ended yet.
    void BeginAdvert() {
        adverts.isAvailable = adverts.isSilent = true;
        Tap("luckySpinnerButton");
        Run(0.5f);
        Spin();
        Tap("confirmButton");
        Run(0.5f);
        Tap("stopText");
    }
    bool HasWheel() { return bool(manager->GetPopup<Popup_LuckySpinner>()); }
    // The sign is a node that belongs to one kind of wheel: "film" for an advert, "coinCostText"
    // for coins. A free wheel has neither.
    bool HasWheelFor(std::string_view sign) { return HasWheel() && Scenes::FindNode(sign); }
    // The node must exist; for one that may be missing, FindNode has to be checked first.
    bool IsShown(std::string_view name) { return Scenes::FindNode(name)->IsActiveInTree(); }

    DataManager data;
    TestAdverts adverts;
    std::optional<LuckySpinnerMainMenuManager> spinner;
};

}  // namespace

TEST(LuckySpinnerTest, FreeSpinIsFollowedByAnAdvertSpinAndACoinSpin) {
    SpinnerStage stage;
    stage.adverts.isAvailable = true;
    EXPECT_TRUE(stage.IsShown("readyBanner"));
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    EXPECT_FALSE(stage.HasWheelFor("film"));
    stage.Spin();
    EXPECT_FALSE(stage.IsShown("readyBanner"));
    // The wait begins with its full 24 hours, which are 1440 minutes.
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::GetRemainingTime() / std::chrono::minutes(1), 24 * 60);

    ASSERT_TRUE(stage.HasWheelFor("film"));
    stage.Tap("confirmButton");  // closes the explanation
    stage.Run(0.5f);
    stage.adverts.isWatched = false;
    stage.Tap("stopText");
    EXPECT_TRUE(stage.IsShown("closeButton")) << "wheel does not stop for a skipped advert";
    stage.adverts.isWatched = true;
    stage.Spin();
    // One skipped and one watched advert. The extra taps in Spin have not started a third.
    EXPECT_EQ(stage.adverts.played, 2);

    ASSERT_TRUE(stage.HasWheelFor("coinCostText"));
    EXPECT_EQ(stage.recorded.Count<TimeBasedLuckSpinnerRewardClaimedEvent>(), 1)
        << "event of the free spin is sent whether or not the player pays for more";
    // The turn for coins is the last in the row, so its claim closes the wheel instead of offering
    // another.
    stage.Spin();
    EXPECT_FALSE(stage.HasWheel());
    EXPECT_EQ(stage.recorded.Count<TimeBasedLuckSpinnerRewardClaimedEvent>(), 1);
}

TEST(LuckySpinnerTest, WhoTapsOnDoesNotPayForAnotherTurn) {
    SpinnerStage stage;
    stage.UseCoinWheel();
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    const int coins = stage.Coins();
    stage.Tap("stopText");
    const auto tapOn = [&stage] {
        stage.Run(0.35f);
        // A drag over no distance is a tap. It hits whatever lies at the place of the last tap, as
        // the finger of an impatient player would.
        stage.Drag(Input::Position(), {}, 1);
    };
    // At most 60 taps of 0.35 seconds, about 21 seconds, so that the test fails rather than hangs
    // if the wheel for coins does not come.
    for (int taps = 0; taps < 60 && !stage.HasWheelFor("coinCostText"); ++taps) tapOn();
    ASSERT_TRUE(stage.HasWheelFor("coinCostText"));
    for (int taps = 0; taps < 10; ++taps) tapOn();
    // Ten more taps on the new wheel have bought nothing: the balance has grown by the free prize
    // alone.
    EXPECT_EQ(stage.Coins(), coins + 50);
    EXPECT_TRUE(stage.HasWheel());
    stage.Tap("stopText");
    // The intended tap does pay: two prizes of 50 less the price of 300.
    EXPECT_EQ(stage.Coins(), coins + 100 - 300);
}

TEST(LuckySpinnerTest, AdvertSpinIsOfferedOnceMoreAfterARestart) {
    SpinnerStage stage;
    stage.BeginAdvert();
    // The first round only opens the advert wheel and plays nothing, yet the second round offers
    // coins. Opening it after the restart is enough to use up the repeated offer.
    for (const char* sign : {"film", "coinCostText"}) {
        stage.manager->ClosePopup(true);
        stage.spinner.emplace();
        stage.OpenMenu();
        stage.Tap("luckySpinnerButton");
        stage.Run(0.5f);
        EXPECT_TRUE(stage.HasWheelFor(sign))
            << "advert spin is offered once more after a restart, then only a coin spin";
        if (stage.manager->GetPopup<Popup_ConfirmBox>()) stage.Tap("confirmButton");
        stage.Run(0.5f);
    }
}

TEST(LuckySpinnerTest, WatchedAdvertGivesItsPrizeEvenIfReportedLate) {
    SpinnerStage stage;
    stage.BeginAdvert();
    // The player leaves the wheel that started the advert and opens a new one, so the late report
    // must not depend on the first popup.
    stage.manager->GetPopup<Popup_LuckySpinner>()->Back();
    stage.Tap("luckySpinnerButton");
    stage.adverts.end();
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}

TEST(LuckySpinnerTest, SecondAdvertForOneWheelGivesItsOwnPrize) {
    SpinnerStage stage;
    stage.UseCoinWheel();
    stage.BeginAdvert();
    const int coins = stage.Coins();
    // Copied, because the second advert overwrites the field.
    const Delegate<> endFirst = stage.adverts.end;
    stage.Tap("stopText");
    endFirst();
    EXPECT_EQ(stage.Coins(), coins + 50);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ClaimReward>())
        << "prize of the first advert is shown once the wheel has stopped";
    stage.adverts.end();
    // The first report has started the wheel, and the second comes while it turns. Each pays its
    // 50 coins at once.
    EXPECT_EQ(stage.Coins(), coins + 100);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
}

// The game may end before the player has claimed his prize.
TEST(LuckySpinnerTest, PrizeIsGrantedOnceAndBeforeTheWheelStops) {
    SpinnerStage stage;
    stage.UseCoinWheel();
    stage.clock.Pass(hours(1));
    TimeBasedLuckySpinnerHandler::SetRemainingTime(100);
    (*stage.player)->profiler.ChangeCoin(300 - stage.Coins(), "test");
    // The balance is now exactly the price of 300, and a free turn is not ready. One turn leaves 0
    // and its prize makes 50; a turn that was not paid for or a prize granted twice would show in
    // the balance.
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    const std::string before = stage.TextOf("amountText");
    for (int taps = 0; taps < 3; ++taps) stage.Tap("stopText");
    // The prize is credited with the tap and not with the claim, so it survives if the game is
    // closed while the wheel still turns.
    EXPECT_EQ(stage.Coins(), 50);
    EXPECT_EQ(stage.TextOf("amountText"), "0") << "coin counter shows that the price is paid, but not the prize yet";
    stage.manager->CurrentPopup()->Back();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.HasWheel()) << "wheel cannot be left while it is stopping";
    stage.Run(12);
    Popup_LuckySpinner& wheel = *stage.manager->GetPopup<Popup_LuckySpinner>();
    // The claim only shows what was credited before, so repeating it must leave the 50 coins as
    // they are.
    for (int taps = 0; taps < 2; ++taps) wheel.OnClaimClick();
    stage.Run(1);
    stage.TakeRewards();
    EXPECT_EQ(stage.Coins(), 50);
}

TEST(LuckySpinnerTest, WheelForCoinsBecomesFreeOnceAFreeTurnIsReady) {
    SpinnerStage stage;
    stage.UseCoinWheel();
    TimeBasedLuckySpinnerHandler::SetRemainingTime(100);
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.HasWheelFor("coinCostText"));
    const int coins = stage.Coins();
    // The free turn becomes ready while the wheel for coins is open.
    stage.clock.Pass(hours(8));
    // This tap does not spin: it exchanges the wheel for a free one, so the player is not charged
    // for a turn he could have had for nothing.
    stage.Tap("stopText");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.HasWheel());
    EXPECT_FALSE(stage.HasWheelFor("coinCostText"));
    stage.Spin();
    EXPECT_EQ(stage.Coins(), coins + 50);
    EXPECT_FALSE(stage.IsShown("readyBanner"));
    // The turn counts as a free spin in full: it sends the event and starts a new wait.
    EXPECT_EQ(stage.recorded.Count<TimeBasedLuckSpinnerRewardClaimedEvent>(), 1);
}

TEST(LuckySpinnerTest, TooFewCoinsLeadToTheShop) {
    SpinnerStage stage;
    TimeBasedLuckySpinnerHandler::SetRemainingTime(100);
    (*stage.player)->profiler.ChangeCoin(299 - stage.Coins(), "test");
    // 299 coins are one short of the price.
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    stage.Tap("stopText");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    stage.Tap("confirmButton");
    stage.Run(0.5f);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_Shop>());
    EXPECT_EQ(stage.Coins(), 299);
    (*stage.player)->profiler.ChangeCoin(1000, "test");
    // The wheel lies beneath the shop while the balance changes, and it must show the new amount
    // when the shop closes.
    stage.events.Propagate(UpdateGUIEvent());
    stage.manager->GetPopup<Popup_Shop>()->Back();
    stage.Run(0.5f);
    // The search starts at the wheel's own node, since amountText is a name that other counters
    // use too.
    const Node& wheel = stage.manager->GetPopup<Popup_LuckySpinner>()->GetNode();
    EXPECT_EQ(wheel.FindNode("amountText")->Get<Text>()->GetText(), "1299");
}

TEST(LuckySpinnerTest, TimeUntilTheNextLifeGoesOnAboveTheWheel) {
    SpinnerStage stage;
    GameProfiler& profiler = (*stage.player)->profiler;
    // A life has to be missing, or no countdown would run.
    profiler.ConsumeLifeCount();
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    stage.Tap("stopText");
    const std::string before = stage.TextOf("addLifeCounterText");
    // The wheel is stopping at this point, which holds back the display of prizes but must not
    // hold back the countdown.
    stage.clock.Pass(std::chrono::minutes(1));
    profiler.Update();
    EXPECT_NE(stage.TextOf("addLifeCounterText"), before);
}

TEST(LuckySpinnerTest, CounterOfLivesHidesNothingButThePrize) {
    SpinnerStage stage;
    // A wheel with a single prize, kept in memory under an asset's name, so the drawn reward is
    // certain.
    stage.assets.texts["LifeWheel"] = R"({"$type": "LuckySpinnerRewardHandleConfigurer",
        "spinnerRewards": [{"reward": {"reward": "InfiniteLifeReward", "count": 900}}]})";
    stage.configured.push_back(Load<AuthoredConfiguration>("LifeWheel"));
    stage.configured.back()->RegisterSelf(stage.configurations);
    GameProfiler& profiler = (*stage.player)->profiler;
    profiler.SetLifeCount(3);
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    const auto lives = [] { return Scenes::FindNode("lives")->FindNode("amountText")->Get<Text>()->GetText(); };
    stage.clock.Pass(std::chrono::minutes(30));
    profiler.Update();
    // Half an hour brings back one life: 3 becomes 4.
    EXPECT_EQ(lives(), "4") << "life that comes back is shown at once";
    stage.Tap("stopText");
    // The prize is already granted by now, so this update would give it away if the counter simply
    // showed the profile.
    profiler.Update();
    EXPECT_EQ(lives(), "4");
    EXPECT_FALSE(stage.IsShown("infiniteLifeImage")) << "prize is a surprise until the wheel has stopped";
}

TEST(LuckySpinnerTest, NextFreeSpinRequiresTheServersTime) {
    SpinnerStage stage;
    stage.time.MarkTimeNotSyncedWithServer();
    EXPECT_TRUE(stage.IsShown("readyBanner")) << "first spin does not need the server's time";
    // Setting a remaining time, even 0, ends the special case of the very first spin. From here a
    // ready turn needs a synced time.
    TimeBasedLuckySpinnerHandler::SetRemainingTime(0);
    stage.time.MarkTimeNotSyncedWithServer();
    EXPECT_FALSE(stage.IsShown("readyBanner"));
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    EXPECT_EQ(stage.TextOf("messageText"), Localized("Message/LuckySpinner/SpinnerRequirInternet"));
    stage.Tap("confirmButton");
    stage.time.RefreshTimeSyncWithServer(stage.time.GetCurrentServerUnixTime());
    // The banner returns without the menu being opened again.
    EXPECT_TRUE(stage.IsShown("readyBanner"));

    const std::int64_t now = NowTimeUnix();
    stage.data.SaveServerTimeForKey("MainMenu_LuckySpinner");
    stage.clock.Pass(-hours(30 * 24));
    // The saved start now lies 30 days ahead of the clock. Plain subtraction would give a wait of
    // 31 days, so the result is limited to 24 hours.
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::GetRemainingTime(), hours(24));
    stage.time.RefreshTimeSyncWithServer(now);
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::GetRemainingTime(), hours(24))
        << "setting the clock back does not shorten the wait once the server has told the time again";

    stage.time.RefreshTimeSyncWithServer(NowTimeUnix());
    stage.time.MarkTimeNotSyncedWithServer();  // from here on, only the device tells the time
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::GetRemainingTime(), hours(24))
        << "setting the clock back does not shorten the wait";
    // After the full wait the turn is ready although the clock still stands about 29 days before
    // the time saved at first. The start of the wait must therefore have moved back with the
    // clock.
    stage.clock.Pass(hours(24));
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::GetRemainingTime(), hours(0))
        << "setting the clock back does not prolong the wait";
}

TEST(LuckySpinnerTest, TutorialIsShownWhenTheWheelIsUnlocked) {
    SpinnerStage stage;
    (*stage.player)->profiler.SetLastUnlockedLevel(8);
    stage.OpenMenu();
    EXPECT_FALSE(Scenes::FindNode("luckySpinnerButton"));
    TutorialManager& tutorials = ServiceLocator::Find<TutorialManager>();
    // Takes back the mark from the constructor, so that the tutorial is due when level 9 is
    // reached.
    tutorials.SetTutorialState(27, 0);
    (*stage.player)->profiler.SetLastUnlockedLevel(9);
    stage.OpenMenu();
    stage.Run(1);
    EXPECT_TRUE(tutorials.IsTutorialShowed(27));
    stage.Tap("luckySpinnerButton");
    stage.Run(0.5f);
    EXPECT_TRUE(stage.HasWheel());
}

TEST(LuckySpinnerTest, SlicesAreDrawnByTheirWeight) {
    const std::vector<SpinnerReward> slices = {{{}, 1}, {{}, 0}, {{}, 1}, {{}, 2}};
    struct Case {
        double chance;
        std::size_t slice;
    };
    // The weights 1, 0, 1, 2 add up to 4, so the slices end at 0.25, 0.25, 0.5 and 1. A chance of
    // 0.25 skips the slice without weight and gives slice 2. A chance of 1 lies past the last end
    // and falls back to slice 0.
    for (const auto& [chance, slice] :
         {Case{0, 0}, Case{0.24, 0}, Case{0.25, 2}, Case{0.5, 3}, Case{0.99, 3}, Case{1, 0}})
        EXPECT_EQ(LuckySpinner::DrawReward(slices, chance), slice) << chance;
}

TEST(LuckySpinnerTest, WheelStopsWithinTheDrawnSlice) {
    SpinnerStage stage;
    stage.Tap("luckySpinnerButton");
    LuckySpinnerTargetedRotator& rotator = *Scenes::FindNode("rotator")->Get<LuckySpinnerTargetedRotator>();
    for (int slice = 0; slice < 8; ++slice) {
        bool hasStopped = false;
        // The wheel has to turn freely before it can be slowed down towards a slice.
        rotator.StartRotationFreely();
        rotator.StartSlowingDown(slice, {stage.shops, [&hasStopped] { hasStopped = true; }});
        stage.Run(12);
        ASSERT_TRUE(hasStopped);
        // Each of the eight slices spans 45 degrees. Slice 3 begins at 135, so the wheel may stop
        // between 137.2 and 177.8, which keeps the pointer 2.2 degrees off both edges.
        const float place = rotator.GetCurrentRotatedDegree() - slice * 45;
        EXPECT_GE(place, 2.2f);
        EXPECT_LE(place, 42.8f);
        const Node& prize = *Scenes::FindNode(fmt::format("slot{}", slice));
        EXPECT_GT((prize.WorldPosition() - rotator.GetNode().WorldPosition()).y, 90 * rotator.GetNode().WorldScale().y)
            << "drawn prize stands below the pointer";
    }
}

TEST(LuckySpinnerTest, KeepsTheDefaultPriceWithoutAValidServerPrice) {
    SpinnerStage stage;
    // A negative price and a missing one are treated alike. The second document replaces the
    // first, so the waiting time checked afterwards is a default too.
    for (const char* document :
         {R"({"config": {"coinBasedLuckySpinnerServerConfig": {"coinCost": -50}}})", R"({"config": {}})"}) {
        stage.serverConfig.Take(document);
        EXPECT_EQ(CoinBasedLuckySpinnerHandler::CoinCost(), 300);
    }
    EXPECT_EQ(TimeBasedLuckySpinnerHandler::WaitingDuration(), hours(24));
}

TEST(LuckySpinnerTest, SavesPictures) {
    for (const std::string language : {"en", "fa"}) {
        SpinnerStage stage(SpinnerStage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        const auto save = [&](const std::string& name, int steps) {
            for (int step = 0; step < steps; ++step) stage.GetRuntime().Step(0.1f);
            stage.SavePicture("lucky-spinner-" + name + "-" + language);
        };
        stage.OpenMenu();
        save("button", 1);
        stage.Tap("luckySpinnerButton");
        save("free", 6);
        stage.Tap("stopText");
        save("stopped", 90);
        // Closes the wheel without a claim. The free turn is used and no advert is available, so
        // the next wheel costs coins.
        stage.OpenMenu();
        stage.Tap("luckySpinnerButton");
        save("coins", 6);
        stage.manager->ClosePopup(true);
        // The stage has no advert to offer, so the menu would not lead to this wheel; its handler
        // opens it directly.
        AdsBasedLuckySpinnerHandler forAdvert;
        forAdvert.OpenSpinner({});
        save("advert", 6);
    }
}
