#include <gmock/gmock.h>

#include "board/engine/DoubleRainbowManager.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/Popup_TicketRefill.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "server/client/URLRepositoryService.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/RewardLossPopups.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_WaitBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;

// Somebody who may take part, and the neighbours' server.
struct NeighborhoodChallengeTest : PlayedGame {
    NeighborhoodChallengeTest() {
        store.SetInt("LastUnlockedLevel", 25);
        store.SetInt("IsTaskDone_12", 1);
        store.SetInt("NeighborhoodChallengeSelectedLevel", 6);
        store.SetString("CachedUserName", "Nila");
        Restart();
        server.time = NowTimeUnix();
        gameserver::Challenge& spring = server.AddChallenge({.name = "spring"});
        for (int i = 0; i < 12; ++i) {
            gameserver::Player& neighbour = server.Player("neighbour" + std::to_string(i));
            neighbour.name = i % 2 ? "Anna <b>" + std::to_string(i) : "رضا " + std::to_string(i);
            spring.scores[&neighbour] = 12000 - i * 900;
        }
    }
    void Restart() {
        polling = {};
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
        URLs urls;
        urls.QuillmarkServer = server.Url("/game");
        ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
        polling = game->GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
    }
    NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }
    template <class Screen>
    bool ComesTo() {
        return game->RunUntil(
            [this] { return bool(As<Screen>(game->Screens().CurrentState())) && !IsOpen<Popup_WaitBox>(); }, 100);
    }
    void EnterLobby() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Tap("challengeButton");
        ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
        game->Run(0.5f);
    }
    void StartChallengeLevel() {
        game->Tap("playLevelButton");
        game->Run(0.5f);
        game->Tap("playButton");
        ASSERT_TRUE(ComesTo<NeighborhoodChallengeGameplayState>());
        game->Run(1);
    }
    std::string TextOf(std::string_view name) { return Scenes::FindNode(name)->Get<Text>()->GetText(); }

    GameServer server;
    Connection polling;
};

TEST_F(NeighborhoodChallengeTest, AWonLevelCostsNothingAndCounts) {
    const auto isTheEndAnnounced = [this] {
        return std::ranges::any_of(game->device.notifications,
                                   [](const auto& each) { return each.second.title == "The contest is over"; });
    };
    EnterLobby();
    EXPECT_FALSE(isTheEndAnnounced());
    game->SavePicture("challenge-lobby");
    EXPECT_EQ(Challenge().TicketCount(), 5);
    StartChallengeLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    DevOptions::Run("Gameplay", "Force Win");
    game->Step(5);
    EXPECT_EQ(Challenge().TicketCount(), 4);
    game->Tap("cancelButton");  // too late to leave
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_NeighborhoodChallengeWin>(); }, 60));
    EXPECT_EQ(Challenge().TicketCount(), 5);
    const int& score = server.challenges.front().scores[&server.Player("advertising")];
    ASSERT_TRUE(game->RunUntil([&] { return Challenge().UserInfo().score > 0; }, 100));
    EXPECT_EQ(Challenge().UserInfo().score, score);
    game->Run(1);
    game->SavePicture("challenge-win");
    game->Tap("continueButton");
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    EXPECT_EQ(server.Asked("POST /game/player/challenge/inc-score").size(), 1u);
    EXPECT_TRUE(isTheEndAnnounced()) << "to who comes back";
}

TEST_F(NeighborhoodChallengeTest, ItsStandInTheTownLeadsThere) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    ServiceLocator::Find<MapManager>().CurrentMap()->GetCameraController().Focus({175, -54}, 8, {});
    game->Run(2);
    game->SavePicture("challenge-stand");
    game->Drag(Camera::Main()->WorldToScreen(Scenes::FindNode("contestStand")->WorldPosition()), {}, 0);
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

TEST_F(NeighborhoodChallengeTest, WhoLeavesLosesTheTicketAndWaitsForMore) {
    Challenge().Ticket().SetValue(1);
    EnterLobby();
    StartChallengeLevel();
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 60));
    game->Run(0.5f);
    game->SavePicture("challenge-game-over");
    game->Tap("exitButton");
    ASSERT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
    game->Run(0.5f);
    game->Tap("playLevelButton");
    EXPECT_TRUE(IsOpen<Popup_TicketRefill>());
    game->Run(0.5f);
    game->Screens().ClosePopup(true);
    game->clock.Pass(31min);
    game->Run(0.5f);
    EXPECT_EQ(Challenge().TicketCount(), 1);
    game->Tap("playLevelButton");
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());
}

TEST_F(NeighborhoodChallengeTest, WhoGivesUpIsWarnedOfTheDoubleRainbow) {
    store.SetInt("Is_DoubleRainbow_Active", 1);
    DoubleRainbowManager rainbows({.isEnabled = true, .winsRequiredToUnlock = 3}, {});
    ServiceLocator::Replace(rainbows);
    EnterLobby();
    StartChallengeLevel();
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 60));
    game->Run(0.5f);
    game->Tap("exitButton");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver>());
    game->SavePicture("challenge-double-rainbow-at-stake");
    game->Tap("exitButton");
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

TEST_F(NeighborhoodChallengeTest, ARankWithoutAPrizeHoldsUpNobody) {
    gameserver::Challenge& winter = server.AddChallenge({.name = "winter", .start = server.time - 2000});
    winter.end = server.time - 1000;
    winter.rankingRewards = R"([{"range": [1, 1], "rewards": [{"name": "coin", "value": 100}]}])";
    winter.scores[&server.Player("neighbour0")] = 900;
    winter.scores[&server.Player("advertising")] = 300;
    const int coins = Profile().CoinCount();
    ExpectError("Could not find reward for rank 2");
    EnterLobby();
    EXPECT_TRUE(game->RunUntil([] { return Scenes::FindNode("normalStateObjects")->IsActiveInTree(); }, 100));
    EXPECT_EQ(Scenes::FindNode("contentParent")->ChildCount(), 13u) << "the board of the next one";
    EXPECT_EQ(Profile().CoinCount(), coins);
}

TEST_F(NeighborhoodChallengeTest, AnEndedOneGivesItsPrizeOnceAndMakesRoomForTheNext) {
    gameserver::Challenge& winter = server.AddChallenge({.name = "winter", .start = server.time - 2000});
    winter.end = server.time - 1000;
    winter.scores[&server.Player("advertising")] = 300;
    const int coins = Profile().CoinCount();
    EnterLobby();
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    game->SavePicture("challenge-prize");
    game->Tap("claimRewardButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ClaimReward>(); }, 3));
    ASSERT_TRUE(game->RunUntil([this] { return !IsOpen<Popup_ClaimReward>(); }, 20));
    game->Tap("goToNextChallengeButton");
    ASSERT_TRUE(game->RunUntil([] { return Scenes::FindNode("normalStateObjects")->IsActiveInTree(); }, 100));
    EXPECT_EQ(server.Asked("POST /game/leader-board/score-with-player-data").size(), 2u);
    game->Run(1);
    game->Tap("mapButton");
    EnterLobby();
    EXPECT_EQ(Profile().CoinCount(), coins + 100);
    EXPECT_EQ(server.Asked("POST /game/player/challenge/update/claim").size(), 1u);
}

TEST_F(NeighborhoodChallengeTest, WhateverTheServerAnswersNobodyIsLockedIn) {
    const struct {
        const char* request;
        GameServer::Script answer;
        const char* error;
        const char* message;
    } cases[] = {
        {"GET /game/challenge/get-all", {.status = 500}, "ResponseCode", "Something went wrong"},
        {"GET /game/challenge/get-all", {.body = R"({"msg": "ok", "data": []})"}, nullptr, "no contest"},
        {"GET /game/player/challenge/get-all", {.body = "{}"}, "cannot be read", "Something went wrong"},
        {"POST /game/player/challenge/add",
         {.body = R"({"msg": "ok", "data": {"challengeName": "autumn"}})"},
         nullptr,
         "Something went wrong"},
    };
    ASSERT_TRUE(ComesToTheMenu());
    for (const auto& [request, answer, error, message] : cases) {
        SCOPED_TRACE(request);
        server.Next(request, answer);
        if (error) ExpectError(error);
        game->Run(0.5f);
        game->Tap("challengeButton");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_ConfirmBox>(); }, 100));
        EXPECT_FALSE(IsOpen<Popup_WaitBox>());
        EXPECT_THAT(TextOf("messageText"), HasSubstr(message));
        game->Run(0.5f);
        game->Tap("confirmButton");
        EXPECT_TRUE(IsInMenu());
    }
    game->device.isOnline = false;
    game->Run(0.5f);
    game->Tap("challengeButton");
    game->Run(0.5f);
    game->device.isOnline = true;
    game->Tap("confirmButton");  // tries again
    EXPECT_TRUE(ComesTo<State_NeighborhoodChallengeLobby>());
}

}  // namespace
