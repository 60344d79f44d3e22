#include <gmock/gmock.h>

#include "liveops/events/dogtraining/DogTrainingEventController.h"
#include "liveops/events/dogtraining/DogTrainingPopups.h"
#include "liveops/events/dogtraining/lobby/State_DogTrainingLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/analytics/HeardFacts.h"
#include "tests/support/liveops/AsServed.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace {

using namespace DogTraining;
using enum EventLifeTimeStage;
using testing::ElementsAre;

constexpr const char* Id = "DogTraining_DogTraining_r1_";

// A player who opens the menu while the dog school is open.
struct SchoolStage : SeasonPassStage {
    explicit SchoolStage(KeyValueStore& owned, Show show = Show::Nothing,
                         const std::string& data = AsServed("DogTraining"))
        : SeasonPassStage(owned, show) {
        Answer(Activated, data);
        OpenMainMenu();
        Run(1);
    }
    Ptr<DogTrainingEventController> School() { return liveOps.Find<DogTrainingEventController>(); }
    void EnterLobby() {
        if (manager->GetPopup<Popup_DogTrainingIntro>())
            Tap("introPlayButton");
        else
            Tap("dogTrainingButton");
        Run(2.5f);
        ASSERT_TRUE(As<State_DogTrainingLobby>(manager->CurrentState()));
    }
    int Coins() { return (*player)->profiler.CoinCount(); }
};

// A player in the middle of the campaign who has seen the lobby's tutorial.
MemoryStore Player() {
    MemoryStore store;
    store.SetInt("LastUnlockedLevel", 30);
    store.SetInt(TutorialManager::TutorialShowedString(140), 1);
    return store;
}

MemoryStore With(std::initializer_list<std::pair<const char*, int>> values) {
    MemoryStore store = Player();
    for (const auto& [key, value] : values) store.SetInt(Id + std::string(key), value);
    return store;
}

TEST(DogTrainingTest, ChestInTheLobbyShowsItsRewards) {
    for (const std::string language : {"en", "fa"}) {
        MemoryStore store = Player();
        store.SetInt(TutorialManager::TutorialShowedString(140), 0);
        SchoolStage stage(store, Stage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        stage.OpenMainMenu();
        ASSERT_TRUE(stage.School());
        stage.School()->IsIntroShown().Set(false);
        stage.OpenMainMenu();
        stage.Run(1);
        ASSERT_TRUE(stage.manager->GetPopup<Popup_DogTrainingIntro>());
        stage.SavePicture("dog-training-intro-" + language);
        stage.EnterLobby();
        stage.Run(1);
        stage.SavePicture("dog-training-tutorial-" + language);
        stage.manager->ClosePopup(true);
        stage.Tap("prizesButton");
        stage.Run(1);
        stage.SavePicture("dog-training-final-" + language);
        stage.Tap("closeButton");
        stage.Run(1);
        const DogTrainingStagesHandler& stages = stage.School()->Stages();
        stages.Stages()[0].winsCount.Set(2);
        stages.Stages()[1].winsCount.Set(1);
        stage.OpenMainMenu();
        stage.EnterLobby();
        stage.SavePicture("dog-training-passed-" + language);
        stage.Tap("confirmButton");
        stage.TakeRewards();
        stage.Run(2);
        stage.SavePicture("dog-training-lobby-" + language);
        const auto course = Scenes::FindNode("course")->FindAll<DogTrainingLobbyStagePresenter>();
        EXPECT_EQ(course.front()->GetNode().Position().x < 0, language == "en")
            << "course begins on the side where people begin to read";
        course.back()->OnChestClick();
        stage.Run(1);
        EXPECT_TRUE(stage.manager->GetPopup<Popup_RewardBubble>());
        stage.SavePicture("dog-training-chest-" + language);
        stage.manager->ClosePopup(true);
        As<State_DogTrainingLobby>(stage.manager->CurrentState())->GoToActiveStage();
        stage.Run(0.55f);
        stage.SavePicture("dog-training-leap-" + language);
    }
}

TEST(DogTrainingTest, PassedStageIsRewardedOnceIfTheGameIsKilled) {
    const MemoryStore owned = With({{"0_Wins_Count", 2}, {"Is_Intro_Shown", 1}});
    int givenTimes = 0;
    for (int writes = 0; writes < 8; ++writes) {
        DyingStore dying(owned, writes);
        int coins = 0;
        {
            SchoolStage stage(dying);
            coins = stage.Coins();
            stage.EnterLobby();
            stage.Tap("confirmButton");
            EXPECT_EQ(stage.Coins(), coins + 150);
        }
        SchoolStage stage(dying.disk);
        const bool isGiven = stage.Coins() == coins + 150;
        givenTimes += isGiven;
        EXPECT_TRUE(isGiven || stage.Coins() == coins) << "game killed at write " << writes;
        EXPECT_EQ(stage.School()->Stages().IsRewardWaiting(), !isGiven);
    }
    EXPECT_GT(givenTimes, 0);
    EXPECT_LT(givenTimes, 8);
}

// The player has passed two stages. In newer data, the first one needs another win.
TEST(DogTrainingTest, PassedStageStaysPassedWhenNewDataNeedsMoreWins) {
    MemoryStore store =
        With({{"0_Wins_Count", 2}, {"0_Is_Reward_Claimed", 1}, {"1_Wins_Count", 3}, {"1_Is_Reward_Claimed", 1}});
    Json data = Json::parse(AsServed("DogTraining"));
    data["stagesConfigs"][0]["neededWinsCount"] = 3;
    SchoolStage stage(store, Stage::Show::Nothing, data.dump());
    EXPECT_EQ(stage.School()->Stages().ActiveIndex(), 2);
}

TEST(DogTrainingTest, OpenLobbyTellsThePlayerWhenTheEventEnds) {
    MemoryStore store = With({{"Is_Intro_Shown", 1}});
    SchoolStage stage(store);
    stage.EnterLobby();
    EXPECT_TRUE(Scenes::FindNode("levelInfoButton")->IsActive());
    stage.clock.Pass(std::chrono::days(30));
    stage.Run(1.1f);
    EXPECT_FALSE(Scenes::FindNode("levelInfoButton")->IsActive());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    stage.clock.Pass(-std::chrono::days(30));
    stage.Run(1.1f);
    EXPECT_TRUE(Scenes::FindNode("levelInfoButton")->IsActive()) << "event goes on once the clock is right";
}

TEST(DogTrainingTest, SendsEachAnalyticsEventOnce) {
    std::vector<std::string> heard;
    MemoryStore store = With({{"0_Wins_Count", 2}, {"0_Is_Reward_Claimed", 1}, {"Is_Intro_Shown", 1}});
    SchoolStage stage(store);
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<HeardFacts>(heard, "DogTraining"));
    AnalyticsManager::SetInitialized({stage.shop, [] { return true; }});
    for (int visits = 0; visits < 3; ++visits) {
        stage.OpenMainMenu();
        stage.EnterLobby();
    }
    EXPECT_THAT(heard, ElementsAre("DogTraining:EventStart", "DogTraining:StagePassed:0"));
}

TEST(DogTrainingTest, RejectsInvalidStagesAndSurvivesAHugeWinCount) {
    for (const char* stages : {"[]", R"([{"levelsDifficulty": 0}])"}) {
        MemoryStore store = Player();
        Json data = Json::parse(AsServed("DogTraining"));
        data["stagesConfigs"] = Json::parse(stages);
        ExpectError("field 'stagesConfigs' has no stages");
        SchoolStage stage(store, Stage::Show::Nothing, data.dump());
        EXPECT_FALSE(stage.School()) << stages;
    }
    MemoryStore store = With({{"Is_Intro_Shown", 1}});
    Json data = Json::parse(AsServed("DogTraining"));
    data["stagesConfigs"][0]["neededWinsCount"] = 2'000'000'000;
    SchoolStage stage(store, Stage::Show::Nothing, data.dump());
    stage.EnterLobby();
}

TEST(DogTrainingTest, ReusesPassedLevelsInShuffledOrder) {
    TestServices services;
    const auto boards = [](int level, const char* id, DifficultyLevel difficulty, int count) {
        const DogTrainingLevelSelector selector(level, id);
        std::vector<std::string> paths;
        for (int i = 0; i < count; ++i) paths.push_back(selector.GetBoardAsset(difficulty, i).resourcePath);
        return paths;
    };
    using enum DifficultyLevel;
    const std::vector<std::string> normal = boards(21, "1_a", Normal, 19);
    EXPECT_EQ(std::set(normal.begin(), normal.end()).size(), 19u);
    EXPECT_EQ(boards(21, "1_a", Normal, 19), normal) << "order of levels is the same after a restart";
    EXPECT_NE(boards(21, "1_b", Normal, 19), normal);
    EXPECT_EQ(boards(21, "1_a", Normal, 20).back(), normal.front()) << "levels start over after the last one";

    const std::vector<std::string> hard = boards(21, "1_a", Hard, 3);
    EXPECT_EQ(std::set(hard.begin(), hard.begin() + 2), (std::set<std::string>{"levels/level10", "levels/level20"}));
    EXPECT_EQ(hard[2], normal[2]);
    EXPECT_THROW(DogTrainingLevelSelector(0, "1_a"), std::exception);
}

}  // namespace
