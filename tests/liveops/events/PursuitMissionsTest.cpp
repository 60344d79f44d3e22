/*
 * Creates missions from descriptions like the server's, raises game events and checks progress,
 * completion and payment. Progress is stored under a key and the mission's id, so creating a
 * mission again with the same two stands for a restart of the game. Helpers such as Played and
 * Bought return functions that raise events when called, which lets a table list a player's
 * actions. Later tests play whole levels with a bot, check how event data is read, and tap
 * missions shown as rows in a list.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "ads/Adverts.h"
#include "board/model/config/LevelCatalogue.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/Money.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "liveops/events/pursuit/PursuitMissionView.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "map/people/PeopleServices.h"
#include "map/skins/CharacterSkinData.h"
#include "server/EventValues.h"
#include "server/client/UserProfileManager.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"
#include "tests/support/economy/TestMarket.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/ui/UiStage.h"

namespace {

using namespace MissionPursuit;
using testing::ElementsAre;

MissionMetaDataJson Described(std::string type, std::string data, std::string id = "m1") {
    return {std::move(type), std::move(id), std::move(data)};
}

std::unique_ptr<MissionViewable> Begin(std::string type, std::string data, std::string id = "m1") {
    return CreateMission(Described(std::move(type), std::move(data), std::move(id)), "7_r1_missions_0");
}

template <class Event>
auto Raised(Event event) {
    // Raises nothing yet: the event is copied into the returned function, which can be called many
    // times. Hence the second pair of parentheses where an event is raised at once.
    return [event] { ServiceLocator::Find<EventManager>().Propagate(event); };
}

std::function<void()> Bought(std::string identifier) {
    // Announces the purchase on the registered shop without any payment, so a shop has to be
    // registered by the time the function runs. Apply does nothing, and only the listeners react
    // to the package.
    return [identifier] {
        struct Package : HardCurrencyPackage {
            void Apply() override {}
        } package;
        package.identifier = package.sku = identifier;
        ServiceLocator::Find<BrisquelShopCenter>().OnPurchaseGranted.Raise(package);
    };
}

// Plays a level from the first move on, which the player wins or leaves.
std::function<void()> Played(bool isWon) {
    return [isWon] {
        // Such a level uses two boosters and makes two double rainbows, on which the numbers in
        // the table below rest. A lost level is over only with LevelGaveUpEvent, since the player
        // can still go on after LevelResult::Lose.
        Raised(
            LevelStartedWithBoosters({.hasConsumedDoubleBombBooster = true, .hasConsumedTntRainbowBooster = true}))();
        Raised(LevelStartResourceConsumingEvent())();
        for (int rainbows = 0; rainbows < 2; ++rainbows) Raised(DoubleRainbowActivatedEvent())();
        if (isWon) return Raised(LevelEndedEvent(LevelResult::Win))();
        Raised(LevelEndedEvent(LevelResult::Lose))();
        Raised(LevelGaveUpEvent())();
    };
}

// One level that is lost, continued and then won, with a rainbow on each side of the loss. As the
// player did not give up, both rainbows count.
void Continued() {
    for (const LevelResult result : {LevelResult::Lose, LevelResult::Win}) {
        Raised(DoubleRainbowActivatedEvent())();
        Raised(LevelEndedEvent(result))();
    }
}

struct TestSeason : RunningSeasonPass {
    int PassedStepsCount() const override { return passed; }
    bool IsGoldenTicketPurchased() const override { return hasTicket; }
    bool IsMini() const override { return false; }

    int passed = 0;
    bool hasTicket = false;
};

// Each step restarts the game. What the player owns is kept, and nothing else.
TEST(PursuitMissionsTest, EachMissionTypeCountsItsOwnActions) {
    const auto won = Played(true);
    const auto lost = Played(false);
    // Each progress entry is expected after the action at the same index. Rainbows count only once
    // the level is won and stop at the target: with target 3, a win gives 2, a loss adds nothing
    // and the next win gives 3, not 4. Boosters count in lost levels too. A streak falls from 2 to
    // 0 on a loss, but once it has reached its target of 3, a further loss leaves it complete.
    const struct {
        const char* type;
        const char* data;
        std::vector<std::function<void()>> done;
        std::vector<int> progress;
    } cases[] = {
        {"watch_ad",
         R"({"target": 2})",
         {Raised(OnAdvertisementShownEvent(AdShownResult::Skipped)),
          Raised(OnAdvertisementShownEvent(AdShownResult::Completed))},
         {0, 1}},
        {"use_power_up",
         R"({"target": 9, "type": 1})",
         {Raised(HandPowerUpActivatedEvent()), Raised(BroomPowerUpActivatedEvent())},
         {1, 1}},
        {"use_booster", R"({"target": 9, "type": 2})", {won, lost}, {1, 2}},
        {"use_booster", R"({"target": 9, "type": 1})", {won}, {0}},
        {"in_app_purchase", R"({"target": 9})", {Bought("a"), Bought("b")}, {1, 2}},
        {"purchase_package", R"({"identifier": "b"})", {Bought("a"), Bought("b")}, {0, 1}},
        {"match_double_rainbow", R"({"target": 3})", {won, lost, won}, {2, 2, 3}},
        {"match_double_rainbow", R"({"target": 9})", {Continued}, {2}},
        {"level_win", R"({"target": 3})", {won, won, lost, won, won}, {1, 2, 2, 3, 3}},
        {"level_win", R"({"target": 3, "streak": true})", {won, won, lost, won, won, won, lost}, {1, 2, 0, 1, 2, 3, 3}},
        {"dog_training_stage",
         R"({"stage": 1})",
         {Raised(DogTrainingStagePassedEvent(0)), Raised(DogTrainingStagePassedEvent(1))},
         {0, 1}},
    };
    for (const auto& [type, data, done, progress] : cases) {
        const TestServices services;
        TestMarket market;
        BrisquelShopCenter shop(market);
        ServiceLocator::Register(shop);
        for (std::size_t i = 0; i < done.size(); ++i) {
            // The mission lives for one action only, so the next one has to read its progress from
            // the store, which services keeps for the whole case.
            const auto mission = Begin(type, data);
            done[i]();
            EXPECT_EQ(mission->Progress(), progress[i]) << type << data << " after action " << i + 1;
            EXPECT_EQ(mission->IsCompleted(), mission->Progress() == mission->Target()) << type;
        }
    }
}

TEST(PursuitMissionsTest, KillingTheGameInALevelEndsTheStreak) {
    TestServices services;
    const char* threeInARow = R"({"target": 3, "streak": true})";
    const auto before = Begin("level_win", threeInARow);
    Played(true)();
    Raised(LevelStartResourceConsumingEvent())();
    // The win brought the streak to 1. The next level has started but not ended, and its start
    // must already be in the store, since a newly created mission has seen none of the events.
    const auto after = Begin("level_win", threeInARow);
    EXPECT_EQ(after->Progress(), 0);
}

TEST(PursuitMissionsTest, WinCountsForTheDayOnWhichItComes) {
    TestServices services;
    Raised(LevelStartResourceConsumingEvent())();
    const auto ofTheNewDay = Begin("level_win", R"({"target": 3})");
    Raised(LevelEndedEvent(LevelResult::Win))();
    EXPECT_EQ(ofTheNewDay->Progress(), 1);
}

// There is no first move in such a level.
TEST(PursuitMissionsTest, LevelWonWithHammersAloneCountsForTheStreak) {
    TestServices services;
    const auto mission = Begin("level_win", R"({"target": 9, "streak": true})");
    // Leaves out LevelStartResourceConsumingEvent, which stands for the first move. The streak
    // goes to 1 and 2 with the two wins, back to 0 with the loss and to 1 with the last win.
    const auto winWithHammers = [] {
        Raised(LevelStartedEvent({}))();
        Raised(LevelEndedEvent(LevelResult::Win))();
    };
    Played(true)();
    winWithHammers();
    EXPECT_EQ(mission->Progress(), 2);
    Played(false)();
    winWithHammers();
    EXPECT_EQ(mission->Progress(), 1);
}

// Until the restart, the missions of the previous player are still running.
TEST(PursuitMissionsTest, PurchaseCountsForTheGameRestoredDuringThePayment) {
    TestServices services;
    TestMarket market;
    Provided<BrisquelShopCenter> shop(market);
    Provided<UserProfileManager> profile;
    // Starts the mission for whoever is the current player, so the ID has to be set first. The
    // claim comes before the mission, which then reads that player's progress.
    const auto begin = [] {
        EventValues::Claim("7_r1");
        return Begin("in_app_purchase", R"({"target": 9})");
    };
    for (const auto& [player, paid] : {std::pair("Ben", 3), {"Anna", 1}}) {
        profile->SetGlobalUserID(player);
        const auto mission = begin();
        for (int payment = 0; payment < paid; ++payment) Bought("a")();
    }
    {
        // Anna is still the current player from the loop above. Her mission is running when the ID
        // changes to Ben, and the purchase then has to raise his count from 3 to 4 and leave hers
        // at 1.
        const auto ofAnna = begin();
        profile->SetGlobalUserID("Ben");
        Bought("a")();
    }
    for (const auto& [player, paid] : {std::pair("Ben", 4), {"Anna", 1}}) {
        profile->SetGlobalUserID(player);
        EXPECT_EQ(begin()->Progress(), paid) << player;
    }
}

// The season may have begun long before the missions, and may end at any time.
TEST(PursuitMissionsTest, SeasonProgressBeforeTheMissionCounts) {
    TestServices services;
    // No season is registered yet, so this mission has nothing to read and stays open. It
    // completes later through an event, whereas the missions below find their goal reached when
    // they are created.
    const auto none = Begin("season_pass_reach_step", R"({"step": 0})");
    {
        TestSeason season;
        ServiceLocator::Register(season);
        Raised(SeasonPassChangedEvent())();
        EXPECT_FALSE(none->IsCompleted()) << "season mission is not completed before a step is passed";
        // Steps are numbered from 0, so step n is reached when more than n are passed: 3 passed
        // steps complete step 2 but not step 3.
        season.passed = 3;
        season.hasTicket = true;
        EXPECT_TRUE(Begin("season_pass_reach_step", R"({"step": 2})", "m2")->IsCompleted());
        EXPECT_FALSE(Begin("season_pass_reach_step", R"({"step": 3})", "m3")->IsCompleted());
        EXPECT_TRUE(Begin("season_pass_purchase_ticket", "{}", "m4")->IsCompleted());
        Raised(SeasonPassChangedEvent())();
    }
    // The season object is gone by now, so the completion must not depend on asking it again.
    EXPECT_TRUE(none->IsCompleted());
}

TEST(PursuitMissionsTest, SeasonStepAndTicketCompleteTheirMissions) {
    MemoryStore store;
    SeasonPassStage stage(store);
    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    const auto step = Begin("season_pass_reach_step", R"({"step": 1})");
    const auto ticket = Begin("season_pass_purchase_ticket", "{}", "m2");
    EXPECT_EQ(step->Title(), "Reach step 1 of the season") << "the season's lobby shows this number on the second step";
    // The real controller has to tell the missions of its changes, as no event is raised by hand
    // here. The first 13 badges do not complete step 1, but 26 do.
    SeasonPass::SeasonPassEventController& season = *Running<SeasonPass::SeasonPassEventController>();
    for (const bool isReached : {false, true}) {
        season.IncreaseBadgeCount(13);
        EXPECT_EQ(step->IsCompleted(), isReached);
    }
    EXPECT_FALSE(ticket->IsCompleted());
    season.MarkGoldenTicketAsPurchased();
    EXPECT_TRUE(ticket->IsCompleted());
}

// If the player already owns the clothes, their mission is complete at every start of the game. It must pay only once,
// at whatever write the game is killed.
TEST(PursuitMissionsTest, MissionForOwnedClothesPaysOnce) {
    const PersistentInt badges("badges");
    for (int writes = 0; writes < 6; ++writes) {
        MemoryStore disk;
        disk.SetInt(CharacterSkinData::CollectedValue("nila-feast").To(true).key, 1);
        int paid = 0;
        for (int starts = 0; starts < 4; ++starts) {
            // Only the first start is cut short, after 0 to 5 writes. The other three get 99, so
            // that they can make good what the first left undone.
            DyingStore store(disk, starts == 0 ? writes : 99);
            TestServices services;
            ServiceLocator::Replace<KeyValueStore>(store);
            const auto mission = Begin("wardrobe_purchase", R"({"skinId": "nila-feast", "badges": 4})");
            EXPECT_TRUE(mission->IsCompleted());
            // The badges are added inside the callback, so a refused claim pays nothing. The
            // result is only printed, because the claim may succeed in the first start or in a
            // later one.
            const bool isClaimed = mission->Claim([&] { badges.Set(badges.Get() + mission->Badges()); });
            EXPECT_FALSE(mission->Claim([] { FAIL() << "mission is claimed twice"; }));
            disk = store.disk;
            paid = disk.GetInt("badges");
            // After the first start the badges may be 0 or 4, depending on the write at which the
            // game died. From the second start on they must be 4: 0 would be a lost reward and 8 a
            // double one.
            EXPECT_TRUE(starts == 0 || paid == 4)
                << "game killed after " << writes << " writes, claimed in this run: " << isClaimed;
        }
    }
}

TEST(PursuitMissionsTest, SkipsMissionsThatCannotBeCompleted) {
    TestServices services;
    TestMarket market;
    BrisquelShopCenter shop(market);
    ServiceLocator::Register(shop);
    ExpectError("The mission torn cannot be read");
    // Two of these can be played: watch_ad does without a target, and Nut is a known tile. The
    // others have a type that is not playable, a tile the game does not know, broken JSON, or no
    // clothes or package to wait for. An error is announced for the broken JSON alone.
    const MissionMetaDataGroupField group{{
        Described("watch_ad", "{}", "good"),
        Described("fly_to_the_moon", "{}", "unknown"),
        Described("neighborhood_challenge_rank", R"({"rank": 3})", "rank"),
        Described("destroyed_tile", R"({"tile": "Zoror3.Game.Gameplay.Tiles.Unicorn", "target": 5})", "unicorn"),
        Described("destroyed_tile", R"({"tile": "Zoror3.Game.Gameplay.Tiles.Nut", "target": 5})", "nut"),
        Described("level_win", "{", "torn"),
        Described("wardrobe_purchase", "{}", "no clothes"),
        Described("purchase_package", "{}", "no package"),
    }};
    std::vector<std::string> ids;
    for (const MissionMetaDataJson& mission : PlayableMissions(group)) ids.push_back(mission.id);
    EXPECT_THAT(ids, ElementsAre("good", "nut"));
    EXPECT_FALSE(CreateMission(group.json[1], "key"));
}

TEST(PursuitMissionsTest, SkipsClothesThatThisGameDoesNotHave) {
    UiStage stage;
    const auto characters = Load<AuthoredConfiguration>("configurations/CharactersManager");
    const auto clothes = Load<AuthoredConfiguration>("configurations/CharacterSkins");
    for (const auto* authored : {&characters, &clothes}) (*authored)->RegisterSelf(stage.configurations);
    const PeopleServices people;
    const MissionMetaDataGroupField group{{Described("wardrobe_purchase", R"({"skinId": "of-a-newer-game"})"),
                                           Described("wardrobe_purchase", R"({"skinId": "nila-feast"})", "feast")}};
    // Stops here if the list has another size, since front() on an empty list is undefined.
    ASSERT_EQ(PlayableMissions(group).size(), 1);
    EXPECT_EQ(PlayableMissions(group).front().id, "feast");
}

TEST(PursuitMissionsTest, MissionWithAnUnreadableRecordStartsAgain) {
    TestServices services;
    // Consists of a prefix, the key that Begin passes and the id m1. If one of these changes, the
    // torn text is no longer read and the expected error does not come.
    const char* key = "mission_pursuit_mission_7_r1_missions_0_m1";
    services.store.SetString(key, "{torn");
    ExpectError(key);
    const auto mission = Begin("watch_ad", R"({"target": 2})");
    Raised(OnAdvertisementShownEvent(AdShownResult::Completed))();
    // Reads the record that the first mission wrote over the torn one.
    EXPECT_EQ(Begin("watch_ad", R"({"target": 2})")->Progress(), 1);
}

// Only clean beads of the right colour count, and only in levels that are won. Each mission counts its own pieces.
TEST(PursuitMissionsTest, DestroyedPiecesCountOnlyInWonLevels) {
    GameServices services;
    const ItemCatalogue items;
    const auto mission = [](const char* tile, const char* color) {
        // The doubled braces are how fmt writes single ones. The target is set high so that the
        // cap on progress does not hide a difference between the missions.
        const std::string data = R"({{"tile": "Zoror3.Game.Gameplay.Tiles.{}", "color": "{}", "target": 100000}})";
        return CreateMission(
            Described("destroyed_tile", fmt::format(fmt::runtime(data), tile, color), std::string(tile) + color),
            "key");
    };
    const auto red = mission("ColoredBead", "Red");
    const auto all = mission("ColoredBead", "None");
    const auto nuts = mission("Nut", "None");
    int wins = 0;
    int losses = 0;
    for (const auto& level : MakeGameLevels(items)) {
        HeadlessGame game(*level, 1);
        const int before = all->Progress();
        Bot(level->name == "nuts" ? Bot::Manner::PlaysForGoals : Bot::Manner::TakesHints, 1).PlayToEnd(game);
        const bool isWon = game.result == LevelResult::Win;
        ++(isWon ? wins : losses);
        EXPECT_EQ(all->Progress() > before, isWon) << level->name;
    }
    // The check in the loop says little unless both outcomes occur, so at least one win and one
    // loss are required.
    EXPECT_GT(wins, 0);
    EXPECT_GT(losses, 0);
    EXPECT_GT(red->Progress(), 0);
    EXPECT_GT(all->Progress(), 3 * red->Progress());
    EXPECT_GE(nuts->Progress(), 6);
}

// Players without a server play these missions on the game's own levels.
TEST(PursuitMissionsTest, GameLevelsAdvanceLocalMissions) {
    GameServices services;
    LevelCatalogue levels;
    MissionPursuitMetaData data;
    ASSERT_TRUE(FromJson(AsServed("MissionPursuit"), data));
    std::vector<MissionMetaDataGroupField> groups{data.specialMission.missions, data.specialMission.dailyMissions};
    for (const MissionTabMetaData::Day& day : data.mission.days) groups.push_back(day.missions);
    std::vector<std::unique_ptr<MissionViewable>> missions;
    for (const MissionMetaDataGroupField& group : groups)
        for (const MissionMetaDataJson& described : group.json) {
            // Takes only the two types that are fed by what happens on the board, since the bot
            // does nothing but play levels.
            if (described.type == "destroyed_tile" || described.type == "match_double_rainbow")
                missions.push_back(CreateMission(described, "key"));
            if (described.type == "use_power_up")
                EXPECT_THAT(described.data, testing::HasSubstr(R"("type": 0)"))
                    << "local missions ask for hammers only, as other power-ups are unlocked later";
        }
    for (int level = 23; level <= 50; ++level) {
        HeadlessGame game(*levels.Load(fmt::format("levels/level{}", level)), 1);
        Bot(Bot::Manner::PlaysForGoals, 1).PlayToEnd(game);
    }
    // Without this, the loop below would also pass on an empty list.
    EXPECT_GT(missions.size(), 15u);
    for (const auto& mission : missions) EXPECT_GT(mission->Progress(), 0) << mission->Id();
}

// --- What the server says

TEST(PursuitMissionsTest, EventDataHandleNumbersOutOfRange) {
    MissionPursuitMetaData data;
    EXPECT_TRUE(FromJson(R"({"endTime": 900000, "finishTime": 86400,
        "lottery": {"segments": [{"badges": 10}, {"badges": 20}, {"badges": 30}]},
        "leaderboard": {"sections": [{"rank": 1}, {"rank": 3}, {"rank": 10}]},
        "passiveTasks": {"rialsPerDice": 100000, "rialsPerBadge": 30000},
        "game": {"diceGame": {"reRollPriceOverCount": {"values": [5, 10, 20]}}}, "mission": {"days": [{}]}})",
                         data));
    // A segment ends just below its number of badges: 9 is in segment 0, 10 in 1 and 29 in 2. From
    // 30 on, the index stays at the last segment.
    const auto segments = [&](int badges) { return data.lottery.GetSegmentIndex(badges); };
    EXPECT_THAT((std::vector{segments(0), segments(9), segments(10), segments(29), segments(30), segments(1000)}),
                ElementsAre(0, 0, 1, 2, 2, 2));
    // A section reaches up to its rank, so rank 2 falls into the one for 3 and rank 4 into the one
    // for 10. Ranks below 1 or after the last section have none, shown here as 0.
    const auto section = [&](int rank) {
        const auto found = data.leaderboard.GetSection(rank);
        return found ? found->rank : 0;
    };
    EXPECT_THAT((std::vector{section(-1), section(0), section(1), section(2), section(4), section(11)}),
                ElementsAre(0, 0, 1, 3, 10, 0));
    // The index is clamped: 7 gives the last price, 20, and an empty array gives 0.
    const ClampedArray& prices = data.game.diceGame.reRollPriceOverCount;
    EXPECT_THAT((std::vector{prices.GetValue(0), prices.GetValue(2), prices.GetValue(7), ClampedArray().GetValue(1)}),
                ElementsAre(5, 20, 20, 0));
    // Dice and badges are rounded down: 250000 / 100000 gives 2 and 250000 / 30000 gives 8.
    // Another currency gives 0, and so does data without rates.
    const Money rials(250000, "IRR");
    EXPECT_THAT(
        (std::vector{data.passiveTasks.DicesFor(rials), data.passiveTasks.BadgesFor(rials),
                     data.passiveTasks.DicesFor(Money(250000, "USD")), MissionPassiveTasksMetaData().DicesFor(rials)}),
        ElementsAre(2, 8, 0, 0));
    // The JSON above leaves these numbers out, so they come from the defaults. The end of play
    // below is endTime less finishTime: 900000 - 86400 = 813600.
    EXPECT_EQ(data.mission.missionsCount, 3);
    EXPECT_EQ(data.mission.days.at(0).rewardBadges + data.mission.days.at(0).rewardDices, 30);
    EXPECT_EQ(data.EndOfPlay(), 813600);
    EXPECT_FALSE(MissionLotteryMetaData().GetSegment(1));
}

// --- What the player sees

// Rows of missions, as a list in a lobby shows them.
struct MissionList : UiStage {
    explicit MissionList(Show show = Show::Nothing) : UiStage(show) { ServiceLocator::Register(shop); }

    // Creates a mission and opens a row for it. The row's callback refers to the mission, which
    // keeps its address when the vector grows because the vector holds only pointers.
    MissionViewable& Add(const std::string& type, const std::string& data) {
        // Clear does not reset count, so a refilled list does not pick up the stored progress of
        // missions shown before.
        const std::string id = "mission" + std::to_string(count++);
        missions.push_back(CreateMission(Described(type, data, id), "key"));
        MissionViewable& mission = *missions.back();
        PursuitMissionView& row = *Open<PursuitMissionView>("liveops/pursuit/PursuitMissionView");
        row.GetNode().SetAnchoredPosition({0, 250 - 120.f * static_cast<float>(missions.size() - 1)});
        row.Setup(mission, {*manager, [this, &mission] { mission.Claim([&] { badges += mission.Badges(); }); }});
        rows.push_back(row.GetNode());
        return mission;
    }
    void Clear() {
        // Rows go before missions, because each row's callback refers to its mission.
        for (const Ref<Node>& row : std::exchange(rows, {})) row->Destroy();
        missions.clear();
    }
    bool IsVisible(std::string_view name) { return Scenes::FindNode(name)->IsActive(); }

    TestMarket market;
    BrisquelShopCenter shop{market};
    std::vector<std::unique_ptr<MissionViewable>> missions;
    std::vector<Ref<Node>> rows;
    int count = 0;
    int badges = 0;
};

TEST(PursuitMissionsTest, MissionRowShowsProgressAndPaysOnce) {
    MissionList list;
    list.Add("watch_ad", R"({"target": 2, "badges": 3})");
    const auto text = [] { return Scenes::FindNode("progressText")->Get<TextAdapter>()->GetText(); };
    Raised(OnAdvertisementShownEvent(AdShownResult::Completed))();
    EXPECT_EQ(text(), "1/2");
    list.Tap("claimButton");
    EXPECT_EQ(list.badges, 0);
    Raised(OnAdvertisementShownEvent(AdShownResult::Completed))();
    for (int taps = 0; taps < 2; ++taps) list.Tap("claimButton");
    EXPECT_EQ(list.badges, 3);
    EXPECT_TRUE(list.IsVisible("claimed"));
    EXPECT_FALSE(list.IsVisible("claimButton"));

    list.Clear();
    // Nodes are found by name, so the row of the first mission has to be gone before the next one
    // is tapped.
    list.Run(0.3f);
    list.Add("sample", R"({"message": "Hello!"})");
    list.Tap("completeButton");
    list.Tap("claimButton");
    // The sample mission names no badges and pays 1, so 3 becomes 4.
    EXPECT_EQ(list.badges, 4);
}

TEST(PursuitMissionsTest, ServerTitleHidesNeitherThePiecesNorTheMessage) {
    MissionList list;
    // The server's title replaces the usual one for an ad. A mission for pieces keeps its own,
    // which names what to clear, and a sample puts its message below the title.
    EXPECT_EQ(list.Add("watch_ad", R"({"title": "Hello"})").Title(), "Hello");
    EXPECT_EQ(list.Add("destroyed_tile", R"({"title": "Hello", "tile": "Zoror3.Game.Gameplay.Tiles.Nut"})").Title(),
              "Clear away nuts");
    EXPECT_EQ(list.Add("sample", R"({"title": "Hello", "message": "See what is new!"})").Title(),
              "Hello\nSee what is new!");
}

TEST(PursuitMissionsTest, EachMissionTypeHasATitleAndAnIcon) {
    // The order matters: the missions are shown five at a time, and the indices in the loop pick
    // places in it. Twenty entries make four pictures for each language.
    const std::pair<const char*, const char*> kinds[] = {
        {"watch_ad", R"({"target": 3, "badges": 2})"},
        {"destroyed_tile",
         R"({"target": 400, "badges": 12, "tile": "Zoror3.Game.Gameplay.Tiles.ColoredBead", "color": 5})"},
        {"use_booster", R"({"target": 2, "type": 2})"},
        {"wardrobe_purchase", R"({"skinId": "nila-feast"})"},
        {"level_win", R"({"target": 5, "streak": true})"},
        {"use_power_up", R"({"target": 2})"},
        {"use_power_up", R"({"target": 2, "type": 1})"},
        {"use_power_up", R"({"target": 2, "type": 2})"},
        {"use_booster", R"({"target": 2})"},
        {"use_booster", R"({"target": 2, "type": 1})"},
        {"season_pass_reach_step", R"({"step": 4})"},
        {"season_pass_purchase_ticket", "{}"},
        {"purchase_package", R"({"identifier": "b"})"},
        {"match_double_rainbow", R"({"target": 2})"},
        {"level_win", R"({"target": 5})"},
        {"in_app_purchase", R"({"target": 1})"},
        {"dog_training_stage", R"({"stage": 2})"},
        {"destroyed_tile", R"({"target": 4, "tile": "Zoror3.Game.Gameplay.Tiles.SlaveTile"})"},
        {"sample", R"({"message": "See what is new!"})"},
        {"sample", R"({"message": "A title of the server's own", "title": "Hello"})"},
    };
    MissionList list(MissionList::Show::Pictures);
    for (const char* language : {"en", "fa"}) {
        list.localization.SetCurrentLanguageCode(language);
        for (std::size_t i = 0; i < std::size(kinds); ++i) {
            const MissionViewable& mission = list.Add(kinds[i].first, kinds[i].second);
            // A title that still contains this prefix is a key without a translation.
            EXPECT_EQ(mission.Title().find("MissionPursuit/"), std::string::npos) << mission.Title();
            EXPECT_TRUE(std::filesystem::exists("build/drawings/" + mission.Icon() + ".png")) << mission.Icon();
            if (i % 5 != 4) continue;
            // With the first five missions on screen, an ad and a won level give some of them
            // partial progress, such as 1 of 3 ads.
            if (i == 4) Raised(OnAdvertisementShownEvent(AdShownResult::Completed))();
            if (i == 4) Played(true)();
            // In the last group, places 3 and 4 are the two sample missions, entries 18 and 19 of
            // the table. One is left completed and the other claimed, so the picture shows both
            // states.
            if (i == 19) list.missions.at(3)->CompleteByTap();
            if (i == 19) list.missions.at(4)->CompleteByTap();
            if (i == 19) list.missions.at(4)->Claim([] {});
            list.SavePicture(fmt::format("pursuit-missions-{}-{}", i / 5, language));
            list.Clear();
            list.Step();
        }
    }
}

}  // namespace
