/*
 * Plays the joker event through its buttons and checks coins, gifts, prices and what survives a
 * killed game. Event builds the server's JSON with chosen chances of meeting the joker, and
 * JokerStage starts a game with it on a given store. Most tests then go through Play, OpenABox and
 * Leave, and compare Coins or Things before and after. Building a second stage on the same store,
 * or on a copy of it, stands for a restart. The last test leaves the buttons aside and calculates
 * whether a play costs more than it brings.
 */
#include <cstring>
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/joker/JokerEventController.h"
#include "liveops/events/joker/Popup_JokerIntro.h"
#include "liveops/events/joker/Popup_JokerLoseWarning.h"
#include "liveops/events/joker/Popup_JokerMain.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

using namespace Joker;
using enum EventLifeTimeStage;
using testing::ElementsAre;

// EvenLadder is built with this many steps, and Event gives a chance for each of them unless told
// otherwise.
constexpr int JokerSteps = 12;
// Must equal the count of finalReward in the text that Event returns.
constexpr int GrandPrize = 3000;

// An event with these chances of meeting the joker, in the first play and in later ones.
std::string Event(float first, float later, int steps = JokerSteps) {
    // Lists one pair of chances per step, with a comma before each pair but the first. A smaller
    // number of steps gives data that is too short for the ladder.
    std::string chances;
    for (int i = 0; i < steps; ++i)
        chances += fmt::format(R"({}{{"firstTimePossibilityChance": {}, "noneFirstTimePossibilityChance": {}}})",
                               i ? ", " : "", first, later);
    return R"({"id": "12", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "configVersion": 1, "clientEventType": "Zoror3.LiveOps.Joker.Data.JokerEventMetaData",
        "eventRootType": "Zoror3.LiveOps.Joker.Game.JokerEventRoot", "playCosts": [100, 200], "tryCosts": [50, 80],
        "finalReward": {"reward": "CoinReward", "count": 3000}, "possibilityConfigs": [)" +
           chances + "]}";
}

// A ladder on which each gift is a single coin, key or hammer.
std::string EvenLadder() {
    // Every gift is worth exactly one thing, so a test can foretell how far Things rises without
    // knowing what a box holds.
    const std::string step = R"({"rewards": [{"reward": "CoinReward", "count": 1}, {"reward": "KeyReward", "count": 1},
        {"reward": "HammerPowerUpReward", "count": 1}]})";
    std::string all = step;
    // Starts at 1 because the text already holds the first step.
    for (int i = 1; i < JokerSteps; ++i) all += ", " + step;
    return R"({"$type": "JokerStagesConfigurer", "stagesConfigs": [{"stepConfigs": [)" + all + "]}]}";
}

// A player on the map who has seen the introduction.
struct JokerStage : SeasonPassStage {
    // With pictures the stage uses the game's own ladder, otherwise the even one. The ladder is
    // registered before the event arrives, because the event's chances are checked against the
    // number of steps. Tutorial 124 is marked as shown so that it does not start during a play.
    // The introduction opens only if this store has not seen it, hence the check before closing
    // it.
    explicit JokerStage(KeyValueStore& owned, const std::string& event = Event(0, 0), Show show = Show::Nothing,
                        EventLifeTimeStage stage = Activated)
        : SeasonPassStage(owned, show) {
        assets.texts["configurations/EvenLadder"] = EvenLadder();
        ladder = Load<AuthoredConfiguration>(show == Show::Pictures ? "configurations/JokerStages"
                                                                    : "configurations/EvenLadder");
        ladder->RegisterSelf(configurations);
        ServiceLocator::Find<TutorialManager>().SetTutorialState(124, 1);
        Answer(stage, event);
        OpenMainMenu();
        Run(1);
        if (const auto intro = manager->GetPopup<Popup_JokerIntro>()) intro->Close();
        Run(0.5f);
    }

    // Null if the event was rejected or has ended. State dereferences it, so it may be called only
    // while the event runs.
    Ptr<JokerEventController> Running() { return liveOps.Find<JokerEventController>(); }
    JokerPlay State() { return Running()->State(); }
    bool IsOpen() { return bool(manager->GetPopup<Popup_JokerMain>()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    // Coins, keys and hammers added together. On the even ladder each gift adds 1, and the grand
    // prize adds 3000.
    int Things() {
        const GameProfiler& owned = (*player)->profiler;
        return owned.CoinCount() + owned.KeyCount() + owned.GetPowerupCount(PowerUp::Hammer);
    }
    void Enter() {
        Tap("jokerButton");
        Run(1);
        // A failed assertion leaves only this method, so Play would still go on with its taps.
        ASSERT_TRUE(IsOpen());
    }
    void Play() {
        Enter();
        // The second tap comes before the game has run on, and must neither pay again nor start
        // another play.
        for (int taps = 0; taps < 2; ++taps) Tap("playButton");
        Run(2);
    }
    // Taps two boxes at once, and then waits to see what was inside.
    void OpenABox(float seconds = 5) {
        for (const char* box : {"box2", "box3"}) Tap(box);
        Run(seconds);
    }
    // The warning does not come up in every state, for example not after the grand prize, so
    // "reject" is tapped only if it is there.
    void Leave() {
        Tap("closeButton");
        Run(0.5f);
        if (manager->GetPopup<Popup_JokerLoseWarning>()) Tap("reject");
        Run(0.5f);
    }

    std::unique_ptr<AuthoredConfiguration> ladder;
};

TEST(JokerTest, GrandPrizeIsWonAfterGiftsOnAllSteps) {
    for (const char* language : {"en", "fa"}) {
        std::vector<std::string> heard, places;
        // Registered before the stage is built, so that what the event reports while it starts can
        // be heard as well.
        AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "Joker"));
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        JokerStage stage(store, Event(0, 0), Stage::Show::Pictures);
        AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
        const auto save = [&](const std::string& name) {
            stage.SavePicture(fmt::format("joker-{}-{}", name, language));
        };
        stage.Enter();
        EXPECT_EQ(stage.manager->CurrentPopup()->ReportedAs().port, ResourcePort("Joker", "Popup"));
        save("invitation");
        stage.Tap("playButton");
        stage.Run(2);
        save("boxes");
        // Long enough for the gift to show in the picture. The run of 4 after it lets the next
        // boxes appear.
        stage.OpenABox(1.4f);
        save("found");
        stage.Run(4);
        // One box is open already and this loop opens ten more, so the active index becomes 11,
        // the last step.
        for (int step = 1; step < JokerSteps - 1; ++step) stage.OpenABox();
        EXPECT_EQ(stage.Running()->Stages().ActiveStepIndex(), JokerSteps - 1);
        EXPECT_EQ(stage.Coins(), 1000) << "found coins are not given before the play is over";
        save("last-step");
        // Notes which place is current whenever the coin count changes. A change outside any place
        // adds an empty text, and the check on places would then fail.
        const auto note = [&places](int, int) {
            const Ptr<const ResourcePort> place = ResourcePlace::Current();
            places.push_back(place ? place->itemType + ":" + place->itemId : "");
        };
        (*stage.player)->profiler.OnCoinCountChange.Add({*stage.manager, note});
        stage.OpenABox(6);
        save("grand-prize");
        const int coins = stage.Coins();
        // The game's own ladder holds different gifts, so the exact number of coins found on the
        // way is not known here.
        EXPECT_GE(coins, 1000 + GrandPrize);
        EXPECT_THAT(places, testing::Each("Joker:Reward"));
        // The window must close by itself after the win, without a tap.
        stage.RunUntil([&] { return !stage.IsOpen(); }, 5);
        stage.TakeRewards();
        EXPECT_EQ(stage.Coins(), coins) << "grand prize is given once";
        // The order counts, and so does the number of entries: a repeated report would fail here.
        EXPECT_THAT(heard, ElementsAre("Joker:MainEvents:Activation:CurrentStep_0:EncounteredJokersCount_0",
                                       "Joker:MainEvents:PopupOpened:CurrentStep_0:EncounteredJokersCount_0",
                                       "Joker:MainEvents:Played:CurrentStep_0:EncounteredJokersCount_0",
                                       "Joker:PlayedCountsNonValue:1", "Joker:PlayedCountsValue",
                                       "Joker:MainEvents:GrandPrizeWon:CurrentStep_11:EncounteredJokersCount_0"));
    }
}

TEST(JokerTest, OnlyThePickedBoxPlaysItsSound) {
    MemoryStore store;
    JokerStage stage(store);
    stage.Play();
    // Looks while the sound still plays. Two boxes were tapped, but only one may be heard.
    stage.OpenABox(0.1f);
    const auto sounds = Scenes::FindNode("jokerBoxHolders")->FindAll<SoundSource>();
    EXPECT_EQ(std::ranges::count_if(sounds, [](const auto& sound) { return sound->IsPlaying(); }), 1);
}

TEST(JokerTest, JokerTakesAllRewardsUnlessThePlayerPays) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        JokerStage stage(store, Event(1, 1), Stage::Show::Pictures);
        const auto save = [&](const std::string& name) {
            stage.SavePicture(fmt::format("joker-{}-{}", name, language));
        };
        // The first play and its first second chance are free. After that each one costs more, until the last price is
        // reached.
        const std::vector<std::vector<int>> prices{{0, 0, 50, 80, 80}, {100, 50}, {200}, {200}};
        int coins = 1000;
        for (const std::vector<int>& play : prices) {
            stage.Enter();
            if (play.front() == 100) save("invitation-paid");
            for (int taps = 0; taps < 2; ++taps) stage.Tap("playButton");
            stage.Run(2);
            EXPECT_EQ(stage.Coins(), coins -= play.front());
            for (std::size_t chance = 1; chance < play.size(); ++chance) {
                // With a chance of 1 the joker comes up in the first box of every step.
                stage.OpenABox(4);
                ASSERT_EQ(stage.State(), JokerPlay::JokerRevealed);
                if (chance == 2) save("joker");
                for (int taps = 0; taps < 2; ++taps) stage.Tap("tryAgainButton");
                EXPECT_EQ(stage.Coins(), coins -= play[chance]);
                stage.Run(2);
                if (chance == 2) save("second-chance");
                stage.OpenABox();  // the joker is in none of the boxes now
                // Each second chance carries the player one step further, so the index equals the
                // number of chances used.
                ASSERT_EQ(stage.Running()->Stages().ActiveStepIndex(), int(chance));
            }
            // The joker is met once more, and this time the player gives up through the warning.
            // No window with rewards may follow and no coins may change.
            stage.OpenABox(4);
            stage.Tap("closeButton");
            stage.Run(2);
            save("all-is-lost");
            stage.Tap("reject");
            stage.Run(1);
            EXPECT_FALSE(stage.manager->GetPopup<Popup_JokerLoseWarning>());
            EXPECT_FALSE(stage.IsOpen());
            EXPECT_FALSE(stage.manager->GetPopup<Popup_ClaimReward>());
            EXPECT_EQ(stage.Coins(), coins);
        }
    }
}

TEST(JokerTest, PlayerKeepsFoundRewardsWhenHeLeaves) {
    MemoryStore store;
    JokerStage stage(store, Event(0, 0), Stage::Show::Pictures);
    stage.Enter();
    stage.manager->CurrentPopup()->Back();
    stage.Run(1);
    EXPECT_FALSE(stage.IsOpen()) << "popup closes without a warning before the first box";
    stage.Play();
    for (int boxes = 0; boxes < 4; ++boxes) stage.OpenABox();
    // Opens the warning, and "continue" leads back to the same play with its gifts.
    stage.Tap("claimButton");
    stage.Run(2);
    stage.SavePicture("joker-warning-en");
    EXPECT_EQ(Scenes::FindNode("prizeAmountText")->Get<Text>()->GetText(), "3000");
    stage.Tap("continue");
    stage.Run(1);
    ASSERT_EQ(stage.State(), JokerPlay::Picking);
    // The event lasts 600000 seconds, just under a week, so 30 days pass its end from any moment
    // within it.
    stage.clock.Pass(std::chrono::days(30));  // the event ends, but he can finish his play
    stage.Answer(Finished, Event(0, 0));
    stage.Run(1);
    stage.OpenABox();
    stage.Leave();
    stage.TakeRewards();
    stage.Run(1);
    // The event stays until the play is over and its rewards are taken. The server is then told
    // once, with the event's id and repetition joined together.
    EXPECT_FALSE(stage.Running());
    EXPECT_THAT(stage.server.heard, ElementsAre("claimed 12_r1"));
}

TEST(JokerTest, WarningShowsACoinOnlyIfTheGrandPrizeIsCoins) {
    for (const char* prize : {"CoinReward", "KeyReward"}) {
        std::string event = Event(0, 0);
        // The final reward holds the only "CoinReward" in the event, so nothing else changes.
        event.replace(event.find("CoinReward"), std::strlen("CoinReward"), prize);
        MemoryStore store;
        JokerStage stage(store, event);
        stage.Play();
        stage.Tap("claimButton");
        const Node& warning = stage.manager->GetPopup<Popup_JokerLoseWarning>()->GetNode();
        // One side must be a std::string, since two plain character pointers would be compared by
        // address.
        EXPECT_EQ(warning.FindNode("coin")->IsActive(), prize == std::string("CoinReward"));
    }
}

// However the window is closed, the player must get everything that he has found, exactly once.
TEST(JokerTest, FoundRewardsAreGivenWhenThePopupIsClosed) {
    // With 3 steps the code closes the window, with 4 the player leaves through the warning, and
    // with 12 he has won the grand prize.
    for (const int steps : {3, 4, JokerSteps}) {
        MemoryStore store;
        JokerStage stage(store);
        const int things = stage.Things();
        stage.Play();
        for (int boxes = 1; boxes < steps; ++boxes) stage.OpenABox();
        // The window is closed soon after this last tap, while the box is still being shown. Its
        // gift must count all the same.
        stage.OpenABox(0.2f);
        const bool isWon = stage.State() == JokerPlay::GrandPrizeWon;
        EXPECT_EQ(isWon, steps == JokerSteps);
        // Found gifts stay out of the player's account during the play. Only the win pays at once,
        // here 12 + 3000 things.
        EXPECT_EQ(stage.Things(), things + (isWon ? steps + GrandPrize : 0));
        const bool leavesHimself = steps > 3;
        if (leavesHimself)
            stage.Leave();  // through the warning, unless he has won
        else
            stage.manager->ClosePopup(true);
        stage.Run(0.2f);
        EXPECT_FALSE(stage.IsOpen());
        EXPECT_EQ(bool(stage.manager->GetPopup<Popup_ClaimReward>()), leavesHimself)
            << "rewards are shown only if the player leaves by himself";
        EXPECT_EQ(stage.Things(), things + steps + (isWon ? GrandPrize : 0));
        EXPECT_EQ(stage.State(), JokerPlay::Over);
    }
}

// Paying for a play and counting it are one write, and the grand prize comes together with everything that was found.
// If the game is killed before that, the player gets what he had found, even if the event is over when he returns.
TEST(JokerTest, RewardsAreGivenOnceIfTheGameIsKilled) {
    MemoryStore owned;
    int things = 0;
    {
        JokerStage stage(owned);
        things = stage.Things();
        stage.Play();
        // Uses up the free play, so that the play below costs 100 coins. No box was opened, so
        // nothing was won.
        stage.Leave();
    }
    struct Case {
        int writes;  // after those of the game's start
        int brought, plays;
    };
    // Building a stage on a store that has been played on writes 3 times before the play. If the
    // start writes more or less, this number must follow, or all cases shift.
    constexpr int writesOfStart = 3, all = JokerSteps + GrandPrize;
    // The first write pays and counts the play, and each of the next 11 saves one more gift. The
    // 13th brings the last gift and the grand prize, so things change by 12 + 3000 - 100 = 2912. A
    // 14th write must not change that any more.
    for (const auto& [later, brought, plays] :
         {Case{0, 0, 1}, Case{1, -100, 2}, Case{2, 1 - 100, 2}, Case{JokerSteps, JokerSteps - 1 - 100, 2},
          Case{JokerSteps + 1, all - 100, 2}, Case{JokerSteps + 2, all - 100, 2}}) {
        const int writes = writesOfStart + later;
        DyingStore dying(owned, writes);
        {
            JokerStage stage(dying);
            stage.Play();
            for (int boxes = 0; boxes < JokerSteps; ++boxes) stage.OpenABox();
            EXPECT_EQ(stage.State(), JokerPlay::GrandPrizeWon);
        }
        // True for -99 and -89, the cases where gifts were saved but not yet handed over. Only
        // these return to an event that is over.
        const bool isLeft = brought > -100 && brought < 0;
        // The second start uses the same disk and must find nothing left to give, so the things
        // stay equal and no reward window opens.
        for (const bool isFirstStart : {true, false}) {
            JokerStage stage(dying.disk, Event(0, 0), Stage::Show::Nothing, isLeft ? Finished : Activated);
            EXPECT_EQ(stage.Things(), things + brought) << "game killed at write " << writes;
            EXPECT_EQ(bool(stage.manager->GetPopup<Popup_ClaimReward>()), isLeft && isFirstStart);
            EXPECT_EQ(dying.disk.GetInt("Joker_12_r1_Joker_Played_Count"), plays) << "game killed at write " << writes;
        }
    }
}

// The player meets the joker on the second step. The game is killed then, or after the second chance.
TEST(JokerTest, SecondChanceReturnsRewardsTakenByTheJoker) {
    std::string event = Event(1, 1);
    // Changes only the first match, which is the chance of the first step in a first play. The new
    // text is also 10 characters long.
    event.replace(event.find("Chance\": 1"), 10, "Chance\": 0");
    for (const bool goesOn : {false, true}) {
        MemoryStore store, disk;
        int things = 0;
        {
            JokerStage stage(store, event);
            things = stage.Things();
            stage.Play();
            stage.OpenABox();
            stage.OpenABox();
            ASSERT_EQ(stage.State(), JokerPlay::JokerRevealed);
            if (goesOn) stage.Tap("tryAgainButton");
            // Copied while the stage still lives, so nothing that happens when it is closed gets
            // onto the disk.
            disk = store;
        }
        // The first box held one thing. It comes back only if the second chance was taken, and
        // true counts as 1 in the sum. The play and its first second chance are free, so no price
        // enters.
        EXPECT_EQ(JokerStage(disk, event).Things(), things + goesOn);
    }
}

TEST(JokerTest, UnusedSecondChanceCountsInTheNextPlay) {
    MemoryStore store;
    JokerStage stage(store, Event(1, 1));
    stage.Play();
    stage.OpenABox();
    stage.Tap("tryAgainButton");
    // The player leaves with the second chance taken but no box opened after it. The next play
    // therefore has its first step free of the joker, and he waits on the second.
    stage.Leave();
    stage.Play();
    stage.OpenABox();
    EXPECT_EQ(stage.State(), JokerPlay::Picking) << "the joker was in the first box";
    stage.OpenABox();
    EXPECT_EQ(stage.State(), JokerPlay::JokerRevealed);
}

// The player taps the event's button before the menu has handed over what he found.
TEST(JokerTest, PlayCannotBeginAfterTheEnd) {
    for (const bool isOver : {false, true}) {
        MemoryStore store;
        JokerStage stage(store);
        // Written behind the event's back, as if an earlier play had been cut off after finding 7
        // coins.
        store.SetString("Joker_12_r1_Joker_Found", R"([{"$type": "CoinReward", "count": 7}])");
        if (isOver) stage.Answer(Finished, Event(0, 0));
        stage.Run(0.5f);
        const int coins = stage.Coins();
        // The coins must be handed over in both cases, but the window may open only while the
        // event goes on.
        stage.Tap("jokerButton");
        stage.TakeRewards();
        stage.Run(2);
        EXPECT_EQ(stage.Coins(), coins + 7);
        EXPECT_EQ(stage.IsOpen(), !isOver);
        EXPECT_EQ(bool(stage.Running()), !isOver);
    }
}

TEST(JokerTest, PlayCannotBeginWithoutEnoughCoins) {
    MemoryStore store;
    JokerStage stage(store, Event(1, 1));
    // Spends the free play, so that the next one costs 100 coins, one more than the player is
    // given below.
    stage.Play();
    stage.Leave();
    (*stage.player)->profiler.SetCoinCount(99);
    stage.Play();
    // Too few coins must leave everything as it was: no play, no payment, only a box that asks the
    // player.
    EXPECT_EQ(stage.State(), JokerPlay::NotStarted);
    EXPECT_EQ(stage.Coins(), 99);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
}

TEST(JokerTest, InvalidDataIsRejected) {
    // Each pair holds a correct part of the event's text and what replaces it: first no price for
    // a play, then a negative price for a second chance.
    for (const auto& [sound, unsound] : std::map<std::string, std::string>{
             {"\"playCosts\": [100, 200]", "\"playCosts\": []"}, {"\"tryCosts\": [50, 80]", "\"tryCosts\": [-50]"}}) {
        ExpectError("cannot be played");
        std::string event = Event(0, 0);
        event.replace(event.find(sound), sound.size(), unsound);
        MemoryStore store;
        EXPECT_FALSE(JokerStage(store, event).Running());
    }
    ExpectError("field 'possibilityConfigs' has fewer chances than there are steps");
    MemoryStore store;
    // Gives 11 chances for a ladder of 12 steps.
    EXPECT_FALSE(JokerStage(store, Event(0, 0, JokerSteps - 1)).Running());
}

TEST(JokerTest, IntroductionOpensOnceAndTutorialStarts) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        store.SetString("CurrentLanguage", language);
        JokerStage stage(store, Event(0, 0), Stage::Show::Pictures);
        // The stage has already shown and closed the introduction, so a second visit to the menu
        // must not bring it back.
        stage.OpenMainMenu();
        stage.Run(1);
        EXPECT_FALSE(stage.manager->GetPopup<Popup_JokerIntro>());
        // Event returns the same text for the same arguments, so a position found in one copy fits
        // another. Only the repetition changes, which makes it a new event for the player.
        stage.Answer(Activated, std::string(Event(0, 0)).replace(Event(0, 0).find("r1"), 2, "r2"));
        stage.OpenMainMenu();
        stage.Run(1);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_JokerIntro>()) << "introduction opens again for the next event";
        stage.SavePicture(fmt::format("joker-intro-{}", language));
        // The stage had marked the tutorial as shown, so it is set back before the play that
        // should start it.
        ServiceLocator::Find<TutorialManager>().SetTutorialState(124, 0);
        stage.Tap("playButton");
        stage.Run(1);
        // The introduction and the event's window both name their button "playButton", and the run
        // between the taps lets one give way to the other.
        stage.Tap("playButton");
        stage.Run(3);
        stage.SavePicture(fmt::format("joker-tutorial-{}", language));
        EXPECT_TRUE(ServiceLocator::Find<TutorialManager>().IsTutorialShowed(124));
    }
}

// Reads the event's data from the metaData member of the local file, as the game without a server
// stores it.
struct LocalJoker {
    void Describe(Fields& field) { field("metaData", data); }

    JokerEventMetaData data;
};

// Without a server, players may play as often as they like, and a player who always continues reaches the top each
// time. So a play must cost more coins than it brings.
TEST(LocalJokerTest, PlayCostsMoreCoinsThanItBrings) {
    MemoryStore store;
    JokerStage stage(store);
    const auto stages = Load<AuthoredConfiguration>("configurations/JokerStages");
    // The stage was built with the even ladder, so the game's own one has to be registered before
    // the steps are read.
    stages->RegisterSelf(stage.configurations);
    const JokerEventMetaData data = Load<LocalJoker>("liveops/local/Joker")->data;
    const JokerStageHandler ladder(data);
    double found = data.finalReward.count;
    std::vector<double> jokers{1};  // how likely it is to have met the joker 0, 1, 2, … times
    for (const JokerStep& step : ladder.Steps()) {
        int most = 0;
        for (const SelectableReward& reward : step.rewards)
            if (reward.reward == "CoinReward") most = std::max(most, reward.count);
        // Takes the largest coin gift of the step and spreads it over all boxes offered. With a
        // largest gift of 30 and 3 boxes, the step adds 10.
        found += most / double(JokerStageHandler::OfferSize);
        // The chance for later plays is used, since the first play is free and cannot be repeated.
        const double chance = step.chance.noneFirstTimePossibilityChance;
        jokers.push_back(0);
        // Runs downwards, so that the entry for one joker less still holds its value from the step
        // before. With a chance of 0.5 the list goes from 1 to 0.5, 0.5 and then to 0.25, 0.5,
        // 0.25, always adding up to 1.
        for (std::size_t met = jokers.size() - 1; met > 0; --met)
            jokers[met] = jokers[met] * (1 - chance) + jokers[met - 1] * chance;
        jokers[0] *= 1 - chance;
    }
    // The last price is the one that every further play costs.
    double paid = data.playCosts.back();
    double tries = 0;
    for (std::size_t met = 1; met < jokers.size(); ++met) {
        // Adds up what that many second chances cost together, repeating the last price. With
        // prices 50 and 80 the sums are 50, 130 and 210. Each sum is then weighted by how likely
        // that number of jokers is.
        tries += data.tryCosts.at(std::min(met, data.tryCosts.size()) - 1);
        paid += jokers[met] * tries;
    }
    EXPECT_LT(found, paid);
}

}  // namespace
