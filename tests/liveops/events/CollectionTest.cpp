/*
 * Plays collection events on a staged game and checks what the player gets and sees: coins, the
 * progress bar, reward popups, analytics and the calendar. Progress lives in a key-value store
 * under keys such as "Herbarium_Herbarium_r1_CollectedBeads", so a test sets its starting point by
 * writing keys before it builds CollectionStage. Winning a level turns collected items into passed
 * steps and pays their rewards at once, while the matching popup appears only after the main menu
 * is opened again. Most scenarios therefore go through Win, OpenMainMenu and LookAtNews in that
 * order. Time moves by running the stage in small steps or by shifting its clock.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/events/collection/CandyLiveOpsEventController.h"
#include "liveops/events/collection/HerbariumCandyPopups.h"
#include "liveops/events/collection/HerbariumEventController.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/RecordedEvents.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/liveops/CalendarOf.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using namespace Collection;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::Pair;

// Three steps that need 10, 20 and 30 items, 60 in total. The first one names its count
// "needingBeadCount" and the others "needingItemCount"; the tests expect both spellings to be
// read, as the bar starts at "0/10". Only the second step has a bonus for quick players.
constexpr const char* CollectionSteps = R"(
    {"needingBeadCount": 10, "rewards": [{"reward": "CoinReward", "count": 100}]},
    {"needingItemCount": 20, "rewards": [{"reward": "CoinReward", "count": 200}, {"reward": "KeyReward", "count": 1}],
     "maniaReward": {"reward": "CoinReward", "count": 7}},
    {"needingItemCount": 30, "rewards": [{"reward": "CoinReward", "count": 1000}]})";
// What one collection pays when the second step is passed in time for its bonus: 1307 coins. The
// KeyReward is no coin and stays out of the sum.
constexpr int AllCoins = 100 + 200 + 7 + 1000;

// Builds the event's JSON. Doubled braces are literal ones for fmt, while the steps are passed in
// as an argument, so their own braces need no doubling. The event lasts 600000 seconds, just under
// seven days, and a reward mania lasts 600 seconds, which is why tests pass 11 minutes to let it
// run out.
std::string Event(std::string_view name, std::string_view steps = CollectionSteps) {
    // Candy's type names don't follow one pattern: its namespace is "CandyEvent", the metadata
    // type starts with "Candy" and the root type with "CandyLiveOps". Herbarium uses its plain
    // name in all these places.
    const bool isCandy = name == "Candy";
    return fmt::format(R"({{
        "id": "{}", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.{}.Data.{}EventMetaData", "eventRootType": "Zoror3.LiveOps.{}.Game.{}EventRoot",
        "rewardManiaDurationInSecond": 600, "steps": [{}]}})",
                       name, isCandy ? "CandyEvent" : name, name, isCandy ? "CandyEvent" : name,
                       isCandy ? "CandyLiveOps" : name, steps);
}

// A stage with both collections' configurations registered and the given events already answered
// by the server, standing in the main menu. The store must outlive it, and keys that decide how an
// event starts have to be in the store before construction.
struct CollectionStage : SeasonPassStage {
    explicit CollectionStage(KeyValueStore& owned, std::vector<std::string> events = {Event("Herbarium")},
                             EventLifeTimeStage stage = Activated, Show show = Show::Nothing)
        : SeasonPassStage(owned, show) {
        // Registered before any event is answered, so that the configurations are there when an
        // event starts.
        colors->RegisterSelf(configurations);
        candies->RegisterSelf(configurations);
        for (const std::string& event : events) Answer(stage, event);
        OpenMainMenu();
    }
    // Wins a level in which the player has collected this many items.
    void Win(int items) {
        // Both counters grow, whichever collections are running, so a test needn't say which one
        // it plays. The items have to be stored before the level is won, because the win is what
        // evaluates them.
        for (const char* key : {"Herbarium_Herbarium_r1_CollectedBeads", "Candy_Candy_r1_CollectedBeads"}) {
            KeyValueStore& store = ServiceLocator::Find<KeyValueStore>();
            // Win(0) writes nothing here. It only makes the game look at the items already stored,
            // and it adds no write of its own where writes are counted.
            if (items > 0) store.SetInt(key, store.GetInt(key) + items);
        }
        LiveOpsStage::Win();
    }
    // Waits until there is nothing new to see. Returns how often rewards were handed out.
    int LookAtNews() {
        int shown = 0;
        bool wasOpen = false;
        // 250 steps of 0.1 seconds give 25 seconds of play, which leaves time for several popups
        // to come and go one after another.
        for (int steps = 0; steps < 250; ++steps) {
            const bool isOpen = bool(manager->GetPopup<Popup_ClaimReward>());
            // Counts the moments when the popup turns from closed to open, so one that stays open
            // for many steps counts once. A popup that is already open at the first step counts
            // too.
            shown += isOpen && !std::exchange(wasOpen, isOpen);
            wasOpen = isOpen;
            Run(0.1f);
        }
        return shown;
    }
    int Coins() { return (*player)->profiler.CoinCount(); }
    Ptr<HerbariumEventController> Herbarium() { return Running<HerbariumEventController>(); }
    std::string Bar() { return Scenes::FindNode("progressTextAdapter")->Get<TextAdapter>()->GetText(); }

    // Both are loaded as member initialisers, hence before the constructor body registers them.
    std::unique_ptr<AuthoredConfiguration> colors = Load<AuthoredConfiguration>("configurations/Herbarium");
    std::unique_ptr<AuthoredConfiguration> candies = Load<AuthoredConfiguration>("configurations/Candy");
};

TEST(CollectionTest, ItemsOfWonLevelsFillTheSteps) {
    MemoryStore store;
    // Without this key the introduction opens by itself in the main menu and would stand in front
    // of what the test wants to see.
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    const int coins = stage.Coins();
    EXPECT_EQ(stage.Bar(), "0/10");
    stage.Win(9);
    stage.OpenMainMenu();
    EXPECT_EQ(stage.Bar(), "9/10");
    EXPECT_EQ(stage.LookAtNews(), 0);
    stage.Win(1);
    EXPECT_EQ(stage.Coins(), coins + 100) << "reward of a full step is given at once";
    // 9 + 1 items fill the step that needs 10 exactly, so none are left over. Passing it also
    // starts the reward mania for the next step.
    EXPECT_EQ(stage.Herbarium()->StashedItemsCount(), 0);
    EXPECT_TRUE(stage.Herbarium()->HasActiveRewardMania());
    stage.OpenMainMenu();
    EXPECT_EQ(stage.LookAtNews(), 1);
    EXPECT_EQ(stage.Bar(), "0/20");
    // One minute longer than the mania, so the second step pays 200 without the bonus of 7, and
    // the total is 100 + 200.
    stage.clock.Pass(std::chrono::minutes(11));
    stage.Win(25);
    EXPECT_EQ(stage.Coins(), coins + 300) << "step that took too long brings no bonus";
    stage.place.place = PlayersPlace::Place::Elsewhere;
    stage.Win(0);
    // 25 items less the 20 of the second step leave 5 towards the third, and a win of nothing in
    // another place must not change them.
    EXPECT_EQ(stage.Herbarium()->StashedItemsCount(), 5);
}

TEST(CollectionTest, ItemsCountWhileDeviceClockIsAhead) {
    MemoryStore store;
    CollectionStage stage(store);
    const int coins = stage.Coins();
    // Far more than the event's whole length. A wrong device clock must not stop an event that the
    // server reports as activated.
    stage.clock.Pass(std::chrono::days(30));
    stage.Win(10);
    EXPECT_EQ(stage.Coins(), coins + 100);
}

TEST(CollectionTest, RewardPopupIncludesTheBonusIfStepWasQuick) {
    for (const bool isQuick : {true, false}) {
        MemoryStore store;
        store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
        CollectionStage stage(store);
        stage.Win(10);
        stage.OpenMainMenu();
        // Lets the popup of the first step come and go, so that the one found below belongs to the
        // second step.
        stage.LookAtNews();
        if (!isQuick) stage.clock.Pass(std::chrono::minutes(11));
        stage.Win(20);
        stage.OpenMainMenu();
        stage.RunUntil([&stage] { return bool(stage.manager->GetPopup<Popup_ClaimReward>()); }, 10);
        // The popup exists before its content is complete, so the rewards are read a little later.
        stage.Run(1.8f);
        int coins = 0;
        for (const auto& shown :
             stage.manager->GetPopup<Popup_ClaimReward>()->GetNode().FindAll<BaseRewardPresentation>())
            if (As<CoinReward>(shown->PresentingReward())) coins += shown->PresentingReward().count;
        // 200 + 7 if the second step came within the mania, otherwise 200. The key in the same
        // popup is skipped by the cast to CoinReward.
        EXPECT_EQ(coins, isQuick ? 207 : 200);
    }
}

TEST(CollectionTest, StepCompletesWhenNewDataNeedsFewerItems) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    const int coins = stage.Coins();
    stage.Win(9);
    std::string easier = Event("Herbarium");
    // The first match is the first step's "needingBeadCount", as the reward counts are written
    // with a small c. Old and new text are both 10 characters long, and the trailing space is
    // harmless in JSON.
    stage.Answer(Activated, easier.replace(easier.find("Count\": 10"), 10, "Count\": 8 "));
    stage.OpenMainMenu();
    // The 9 items already collected now exceed the 8 needed, so the step is paid without another
    // win and 9 - 8 = 1 item remains.
    EXPECT_EQ(stage.Coins(), coins + 100);
    EXPECT_EQ(stage.LookAtNews(), 1);
    EXPECT_EQ(stage.Herbarium()->StashedItemsCount(), 1);
}

// The player opens another popup before the bar has grown.
TEST(CollectionTest, RewardPopupWaitsWhileAnotherPopupIsOpen) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    stage.Win(10);
    stage.OpenMainMenu();
    Popup_ConfirmBox::Tell("Level 9");
    // The confirm box keeps the reward popup back for the whole 25 seconds. The news must not be
    // lost or marked as seen, since the next visit to the main menu has to show it.
    EXPECT_EQ(stage.LookAtNews(), 0);
    stage.OpenMainMenu();
    EXPECT_EQ(stage.LookAtNews(), 1);
}

// One win completes all steps of both collections, and the game may be killed at any write.
TEST(CollectionTest, RewardsAreGivenAndShownOnceIfTheGameIsKilled) {
    std::set<std::pair<int, int>> found;  // collections that had paid out, and those whose rewards were not seen
    // Each round lets one more write reach the disk than the round before. The first session plays
    // on in memory as if nothing had happened, and the second starts from what the disk held.
    for (int writes = 0; writes < 16; ++writes) {
        MemoryStore owned;
        for (const char* key : {"Herbarium_Herbarium_r1_", "Candy_Candy_r1_"})
            owned.SetInt(std::string(key) + "IntroShown", 1);
        // Starting from zero makes the balance a plain multiple of AllCoins for each collection
        // paid in full.
        owned.SetInt("CoinCount", 0);
        const std::vector<std::string> both{Event("Herbarium"), Event("Candy")};
        DyingStore dying(owned, writes);
        int shown = 0;
        {
            CollectionStage stage(dying, both);
            // 65 items cover all three steps with 5 to spare. The qualified call goes past
            // DyingStore's own SetInt, so this setup reaches memory and disk without using up any
            // of the permitted writes.
            for (const char* key : {"Herbarium_Herbarium_r1_", "Candy_Candy_r1_"})
                for (MemoryStore* store : {static_cast<MemoryStore*>(&dying), &dying.disk})
                    store->MemoryStore::SetInt(std::string(key) + "CollectedBeads", 65);
            stage.Win(0);
            stage.OpenMainMenu();
            shown = stage.LookAtNews();
            EXPECT_EQ(shown, 2);
            EXPECT_EQ(stage.Coins(), 2 * AllCoins);
            EXPECT_FALSE(Running<StepCollection>()) << "collections are over after their last steps";
        }
        // Read after the first stage is gone. A remainder would mean that a kill can leave a
        // collection partly paid, for example with 100 of its 1307 coins.
        const int before = dying.disk.GetInt("CoinCount");
        EXPECT_EQ(before % AllCoins, 0) << "game killed at write " << writes;
        int unseen = 0;
        for (const char* key : {"Herbarium_Herbarium_r1_", "Candy_Candy_r1_"})
            unseen += !dying.disk.HasKey(std::string(key) + "ShownProgress");
        found.insert({before / AllCoins, unseen});
        // The event may have ended meanwhile.
        CollectionStage stage(dying.disk, both, before == 2 * AllCoins ? Finished : Activated);
        // A collection that is not paid on disk still has its items there, so another win must pay
        // it. If both are paid, the event may even have finished, and the popups that were not
        // seen must still come.
        if (before < 2 * AllCoins) {
            stage.Win(0);
            stage.OpenMainMenu();
        }
        EXPECT_EQ(stage.LookAtNews(), unseen) << "game killed at write " << writes;
        EXPECT_EQ(stage.Coins(), 2 * AllCoins) << "game killed at write " << writes;
        EXPECT_FALSE(Running<StepCollection>()) << "game killed at write " << writes;
    }
    // Proves that the loop hit each interesting moment: nothing paid, one paid, both paid, and
    // then the popups seen one by one. No popup is seen before both are paid, as both payments
    // happen in the win. Pair(2, 0) also shows that 16 rounds are enough to reach the last write;
    // if the game comes to write more often, the loop has to grow. The set keeps its pairs sorted,
    // which ElementsAre relies on.
    EXPECT_THAT(found, ElementsAre(Pair(0, 2), Pair(1, 2), Pair(2, 0), Pair(2, 1), Pair(2, 2)));
}

TEST(CollectionTest, SendsGameAndAnalyticsEventsForEachStep) {
    MemoryStore store;
    std::vector<std::string> facts;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(facts, "Herbarium:"));
    CollectionStage stage(store);
    // Needs the stage's popup manager, so it can only follow the stage, while the provider is
    // registered before the stage to be in place when the event starts.
    AnalyticsManager::SetInitialized({*stage.manager, [] { return true; }});
    std::vector<std::string> given;
    RecordedEvents events;
    events.On<OnHerbariumCandyRewardGivingFinished>(
        [&given](const auto& step) { given.push_back(step.eventGeneralName); });
    stage.Events().Register(events);
    stage.Win(65);
    stage.Events().UnRegister(events);
    EXPECT_THAT(given, ElementsAre("Herbarium", "Herbarium", "Herbarium"));
    // A step is reported when the player enters it, counted from 0. After the third there is none
    // to enter, so the end of the event is reported instead.
    EXPECT_THAT(facts, ElementsAre("Herbarium:StepEntry:0", "Herbarium:StepEntry:1", "Herbarium:StepEntry:2",
                                   "Herbarium:EventFinished"));
}

TEST(CollectionTest, TestModeCanRepeatTheLastStep) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    const int coins = stage.Coins();
    DevOptions::Run("Herbarium", "Set Test Mode");
    // Set once, before the loop: both rounds must pass the last step, which needs 30, without new
    // items.
    DevOptions::Run("Herbarium", "Set Collected Beads", {"30"});
    for (int ends = 1; ends < 3; ++ends) {
        // Index 2 is the last of the three steps. Going back to it after it was passed must pay
        // its 1000 coins again, hence ends * 1000.
        DevOptions::Run("Herbarium", "Set Current Step Index(0-13)", {"2"});
        stage.Win(0);
        EXPECT_EQ(stage.Coins(), coins + ends * 1000);
        stage.OpenMainMenu();
        EXPECT_EQ(stage.LookAtNews(), 1);
    }
    DevOptions::Run("Herbarium", "Set Release Mode");
    EXPECT_EQ(stage.Herbarium()->PassedStepsCount(), 0) << "release mode brings back the player's own progress";
}

TEST(CollectionTest, ProgressBarOpensTheStepsInTestModeToo) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    DevOptions::Run("Herbarium", "Set Test Mode");
    Scenes::Find<EventProgressHudElement>()->OnClick();
    stage.Run(0.5f);
    EXPECT_TRUE(stage.manager->GetPopup<Popup_HerbariumCandyProgress>());
}

TEST(CollectionTest, CalendarAlternatesBetweenBothCollections) {
    std::vector<std::string> weeks;
    // Each week gets a fresh store and stage, so nothing is carried over from the week before.
    for (int week = 0; week < 4; ++week) {
        MemoryStore store;
        CollectionStage stage(store, {});
        CalendarOf assets({"Herbarium", "Candy"});
        ServiceLocator::Replace<AssetReader>(assets);
        LocalBrisquelLiveOpsServerCommunicationPort calendar;
        EventLifeTimeManager events(calendar, stage.liveOps, *stage.assetManager, {.keys = "EventsLifeTime"});
        // The clock and the unlocked level are set before Initialize, so that the calendar's
        // choice is made for that week and that player.
        stage.clock.Pass(std::chrono::weeks(week));
        (*stage.player)->profiler.SetLastUnlockedLevel(30);
        events.Initialize({});
        stage.liveOps.Settle();
        const auto running = Running<StepCollection>();
        weeks.push_back(running ? running->GeneralName() : "");
    }
    // The week in which the stage's clock starts may fall anywhere in the four-week cycle, so the
    // list is turned until Herbarium comes first. Candy, none, Herbarium, none becomes Herbarium,
    // none, Candy, none. If Herbarium never ran, nothing is turned and the expectation below
    // fails.
    std::ranges::rotate(weeks, std::ranges::find(weeks, "Herbarium"));
    EXPECT_THAT(weeks, ElementsAre("Herbarium", "", "Candy", ""));
}

TEST(CollectionTest, InvalidDataIsRejected) {
    const std::pair<const char*, const char*> unsound[] = {
        {"", "fewer steps"},
        {R"({"rewards": [{"reward": "CoinReward", "count": 1}]})", "needingItemCount below 1"},
        {R"({"needingItemCount": 5})", "has no rewards"},
    };
    for (const auto& [steps, error] : unsound) {
        MemoryStore store;
        // Announced before the stage is built, because the constructor answers the event and the
        // error is raised there.
        ExpectError(error);
        CollectionStage stage(store, {Event("Herbarium", steps)});
        EXPECT_FALSE(stage.Herbarium());
    }
    MemoryStore store;
    // Valid data with stored progress that doesn't fit it: three steps have the indices 0 to 2, so
    // a current step of 3 points past the end. The event is refused and does not run.
    store.SetInt("Herbarium_Herbarium_r1_CurrentStep", 3);
    ExpectError("fewer steps");
    CollectionStage stage(store);
    EXPECT_FALSE(stage.Herbarium());
}

TEST(CollectionTest, ProgressBarOpensTheStepsAfterTheIntroduction) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IsFirstActivation", 0);
    store.SetInt("Herbarium_Herbarium_r1_CurrentStep", 1);
    // Matches the current step, so the first step counts as already seen and no reward popup gets
    // in the way of the introduction.
    store.SetString("Herbarium_Herbarium_r1_ShownProgress", R"({"passedSteps": 1})");
    CollectionStage stage(store);
    stage.Run(1);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_HerbariumCandyIntro>()) << "introduction opens by itself";
    stage.Tap("closeButton");
    stage.Run(0.5f);
    Scenes::Find<EventProgressHudElement>()->OnClick();
    stage.Run(0.5f);
    const Ptr<Popup_HerbariumCandyProgress> popup = stage.manager->GetPopup<Popup_HerbariumCandyProgress>();
    ASSERT_TRUE(popup);
    const auto steps = popup->GetNode().FindAll<HerbariumCandyStep>();
    ASSERT_EQ(steps.size(), 3u);
    // The second step gives coins and a key, so its bubble lists 2 rewards although the step
    // itself shows a single picture. The third can't be won yet and lists none.
    const std::vector<std::size_t> told{1, 2, 0};  // the won reward, a bundle, and how to get the next one
    for (std::size_t i = 0; i < steps.size(); ++i) {
        EXPECT_EQ(steps[i]->GetNode().FindAll<BaseRewardPresentation>().size(), 1u);
        steps[i]->OnClick();
        stage.Run(0.5f);
        const Ptr<Popup_RewardBubble> bubble = stage.manager->GetPopup<Popup_RewardBubble>();
        ASSERT_TRUE(bubble);
        EXPECT_EQ(bubble->GetNode().FindAll<BaseRewardPresentation>().size(), told[i]);
        // Closed before the next click, so that the search for a bubble can't find the old one.
        bubble->Close();
        stage.Run(0.5f);
    }
}

TEST(CollectionTest, RewardManiaEndsWithTheEventAtTheLatest) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    // Leaves 5 minutes of the event. The win below starts a mania that would last 10, so it has to
    // be cut to the event's end, and both timers then read the same.
    stage.clock.Pass(stage.Herbarium()->Data().GetRemainedTime() - std::chrono::minutes(5));
    stage.Win(10);
    stage.manager
        ->OpenPopup<Popup_HerbariumCandyProgress>(*Template::Find("liveops/herbarium/Popup_HerbariumCandyProgress"))
        ->Setup(*stage.Herbarium());
    stage.Run(0.5f);
    const auto shown = [](std::string_view clock) { return Scenes::FindNode(clock)->Find<TextAdapter>()->GetText(); };
    EXPECT_EQ(shown("quickTimer"), shown("eventTimer"));
}

TEST(CollectionTest, QuickRewardIsShownAgainOnceTheClockIsRight) {
    MemoryStore store;
    store.SetInt("Herbarium_Herbarium_r1_IntroShown", 1);
    CollectionStage stage(store);
    stage.Win(10);
    stage.manager
        ->OpenPopup<Popup_HerbariumCandyProgress>(*Template::Find("liveops/herbarium/Popup_HerbariumCandyProgress"))
        ->Setup(*stage.Herbarium());
    std::string shown;
    // Now, one minute after the mania's end, and back again. The offer has to follow the clock in
    // both directions, so running out must not erase the stored end time.
    for (const int minutes : {0, 11, -11}) {
        stage.clock.Pass(std::chrono::minutes(minutes));
        stage.Run(1.1f);
        shown += Scenes::FindNode("quick")->IsActive() ? "shown " : "hidden ";
    }
    EXPECT_EQ(shown, "shown hidden shown ");
}

// Saves 16 pictures, four for each look and language, for people to judge; it has no expectations
// of its own. The events use the data as served instead of the short steps above.
TEST(CollectionPictures, SavesPictures) {
    MemoryStore store;
    for (const char* name : {"Herbarium", "Candy"}) {
        store.SetInt(fmt::format("{0}_{0}_r1_IsFirstActivation", name), 0);
        store.SetInt(fmt::format("{0}_{0}_r1_CurrentStep", name), 5);
        store.SetInt(fmt::format("{0}_{0}_r1_CollectedBeads", name), 42);
        // Equal to the stored step and items, so no reward popup appears in the pictures.
        store.SetString(fmt::format("{0}_{0}_r1_ShownProgress", name), R"({"passedSteps": 5, "items": 42})");
    }
    CollectionStage stage(store, {AsServed("Herbarium"), AsServed("Candy")}, Activated, Stage::Show::Pictures);
    for (const char* name : {"Herbarium", "Candy"})
        PersistantDateTime(fmt::format("{0}_{0}_r1_RewardManiaEndTime", name)).Set(UtcNow() + std::chrono::minutes(40));
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        for (const char* look : {"herbarium", "candy"}) {
            const auto save = [&](const char* name) {
                stage.SavePicture(fmt::format("{}-{}-{}", look, name, language));
            };
            // The popup type can't be deduced from the arguments, so callers have to name it
            // through operator().
            const auto open = [&]<class Popup>(std::string_view popup) {
                stage.OpenMainMenu();
                // The cast gives both branches a common base type, so the reference binds to the
                // running controller itself.
                const auto& event = look == std::string_view("candy")
                                        ? static_cast<const HerbariumCandyLiveOpsEventControllerBase&>(
                                              *Running<CandyLiveOpsEventController>())
                                        : *stage.Herbarium();
                // Clears whatever the main menu or the previous picture left open, and one step
                // lets that take effect before the next popup opens.
                stage.manager->ClosePopup(true);
                stage.Step();
                stage.manager->OpenPopup<Popup>(*Template::Find(fmt::format("liveops/{}/{}", look, popup)))
                    ->Setup(event);
                stage.Run(1.5f);
            };
            open.operator()<Popup_HerbariumCandyIntro>("Popup_HerbariumCandyIntro");
            save("intro");
            stage.Tap("infoButton");
            stage.Run(0.5f);
            save("info");
            open.operator()<Popup_HerbariumCandyProgress>("Popup_HerbariumCandyProgress");
            save("steps");
            // With 5 steps passed, index 5 is the current one and index 6 the first that is still
            // ahead. at() throws if the served data has fewer than seven steps.
            Scenes::Root().FindAll<HerbariumCandyStep>().at(6)->OnClick();
            stage.Run(0.5f);
            save("step");
        }
    }
}

}  // namespace
