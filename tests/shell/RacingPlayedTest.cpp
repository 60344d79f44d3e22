/*
 * Plays a race event through the whole game's screens, from the invitation to the closing of the
 * event, once with a local server and once without. Start builds a game on the kept store, so a
 * second call acts as a restart, and isOnline decides beforehand where the race comes from.
 * PlayFromTheInvitationToTheEnd drives the other helpers in a fixed order: win a level, look at
 * the lobby, restart, win again, claim. Pass moves the clocks of game and server together, so
 * opponents gain wins and the event runs out without real waiting.
 */
#include <gmock/gmock.h>

#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/events/racing/Popup_RacingFinishEvent.h"
#include "liveops/events/racing/Popup_RacingStartNewStage.h"
#include "liveops/events/racing/RacingEventController.h"
#include "liveops/events/racing/State_RacingLobby.h"
#include "map/story/Popup_DialogueBox.h"
#include "runtime/interface/Text.h"
#include "tests/support/liveops/AsServed.h"
#include "tests/support/server/LocalEvents.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace Racing {
namespace {

using namespace std::chrono_literals;
using testing::MatchesRegex;

// One stage of two wins. Some opponents win once after half an hour.
constexpr std::string_view OneStage = R"({
    "racingStages": [{"neededWinsCount": 2, "rewards": [
        {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 100}]}},
        {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 50}]}},
        {"freeRewardBundle": {"rewards": [{"reward": "CoinReward", "count": 20}]}}]}],
    "stageBotConfigs": [{"botConfigs": [{"planNumberMin": 1, "planNumberMax": 2}, {"planNumberMin": 1, "planNumberMax": 2},
        {"planNumberMin": 1, "planNumberMax": 1}, {"planNumberMin": 2, "planNumberMax": 2}]}],
    "racingBotPlanConfigs": [
        {"planNumber": 1, "type": 0, "data": [{"passedTimeMinutes": 30, "winsFactorBasedOnTime": 1}]},
        {"planNumber": 2, "type": 0, "data": [{"passedTimeMinutes": 30, "winsFactorBasedOnTime": 0}]}]})";

// The whole game, played by somebody who races.
struct RacingPlayedTest : PlayedGame {
    // The running game is dropped before the store changes, and Start makes the one that reads
    // them. The four players stand on the server as possible opponents, one for each of the four
    // entries in botConfigs.
    RacingPlayedTest() {
        game.reset();
        store.SetInt("LastUnlockedLevel", 7);
        for (const char* name : {"Anna", "Ben", "Cleo", "Dora"}) server.Player(std::string("other") + name).name = name;
        gameserver::AddLocalEvent(server, "BoatRace", OneStage);
    }
    // The old game is destroyed before the next one is built, so two games do not share the store
    // and the services. Without a server the new game gets its race from FollowRace, which needs
    // the services of that game.
    void Start() {
        game.reset();
        if (isOnline) store.SetString("GAME_SERVER_URLS", server.AddressList());
        game = std::make_unique<GameStage>(store, Stage::Show::Nothing, Delegate<>(server, &GameServer::Poll),
                                           Calendar::Empty, passed);
        if (!isOnline) FollowRace();
    }
    // Starts the race as the calendar of events would.
    void FollowRace() {
        // The event as served supplies the general fields. update then replaces whole top-level
        // keys, so the stages, bot configs and plans come from OneStage.
        Json data = Json::parse(AsServed("BoatRace"));
        data.update(Json::parse(OneStage));
        auto race = EventMetaDataReader::Read(data["clientEventType"].get<std::string>(), data);
        race->stage = EventLifeTimeStage::Activated;
        // Takes the place of the calendar's closing of an event: it notes the call for IsClosed
        // and reports success at once.
        const auto close = [this](const BrisquelEventMetaData&, const Delegate<bool>& onDone) {
            isClosedInCalendar = true;
            onDone(true);
        };
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(race), {server, close});
        liveOps.Settle();
    }
    // With a server, its record of the first participant counts. The check for an empty list comes
    // first, because begin() could not be read before somebody has joined.
    bool IsClosed() {
        if (!isOnline) return isClosedInCalendar;
        const auto& participants = server.events.front().participants;
        return !participants.empty() && participants.begin()->second.isClosed;
    }
    // Three times move together. The sum in passed is handed to the next GameStage: after Pass(1h)
    // the second Start begins one hour on, in step with the server.
    void Pass(std::chrono::seconds time) {
        passed += TimeSpan(time);
        game->clock.Pass(time);
        server.MoveTime(time.count());
    }
    template <class Popup>
    bool Comes(float seconds = 60) {
        return game->RunUntil(
            [this] {
                // A story dialogue may stand before the expected popup, so each check clicks it on
                // before looking.
                if (const auto story = game->Screens().GetPopup<Popup_DialogueBox>()) story->OnButtonClick();
                return IsOpen<Popup>();
            },
            seconds);
    }
    // A node can exist while it or a parent is switched off, so finding it is not enough.
    bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    std::string WhatIsOpen() {
        const Ptr<GameState> popup = game->Screens().CurrentPopup(), state = game->Screens().CurrentState();
        return (popup ? popup->GetNode().Name() : "no popup") + std::string(" over ") +
               (state ? state->GetNode().Name() : "none");
    }
    void EnterLobby() {
        ASSERT_TRUE(ComesToTheMenu(10)) << WhatIsOpen();
        game->Run(0.5f);
        game->Tap("racingButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(As<State_RacingLobby>(game->Screens().CurrentState())); }, 5));
        game->Run(4);
    }
    // The names and wins that the lobby shows, lane by lane: "You 1, Anna 0, …".
    std::string Lanes() {
        // Cards and vehicles are gathered by two searches and joined by index, which relies on
        // both following the same lane order. With fewer vehicles than cards, at() throws instead
        // of reading past the end.
        std::vector<std::string> names, steps;
        std::string lanes;
        const Node& racers = *Scenes::FindNode("racersRoot");
        for (const Ref<RacingLobbyNameCard>& card : racers.FindAll<RacingLobbyNameCard>())
            names.push_back(card->GetNode().FindNode("nameText")->Get<Text>()->GetText());
        for (const Ref<RacingLobbyVehicle>& vehicle : racers.FindAll<RacingLobbyVehicle>())
            steps.push_back(vehicle->GetNode().FindNode("stepsText")->Get<Text>()->GetText());
        for (std::size_t lane = 0; lane < names.size(); ++lane) lanes += names[lane] + " " + steps.at(lane) + ", ";
        return lanes;
    }
    // Starts in the lobby, where playButton leads to the level. The time in takes passes after a
    // move and before the win, so an event can end while its level is still being played.
    void WinLevel(std::chrono::seconds takes = 0s) {
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_LevelInfo>(); }, 5));
        game->Run(0.5f);
        StartLevel();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Move();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Pass(takes);
        ForceWin();
        game->Run(3);
        game->Tap("continueButton");
    }
    void PlayFromTheInvitationToTheEnd() {
        Start();
        // Without a server the player opens the invitation with the menu button. With one it comes
        // by itself.
        if (!isOnline) {
            ASSERT_TRUE(ComesToTheMenu(10));
            game->Run(0.5f);
            game->Tap("racingButton");
        }
        ASSERT_TRUE(Comes<Popup_RacingStartNewStage>());
        game->Run(1);
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return IsSeen("racersRoot"); }, 30));
        game->Run(1);
        // The server's players appear under their own names, while the offline opponents may have
        // any name.
        EXPECT_THAT(Lanes(), MatchesRegex(isOnline ? "You 0, Anna 0, Ben 0, Cleo 0, Dora 0, "
                                                   : "You 0, .+ 0, .+ 0, .+ 0, .+ 0, "));
        WinLevel();
        Pass(1h);
        EnterLobby();
        const std::string halfWay = Lanes();
        // The third opponent has plan 1 and the fourth plan 2, so after an hour at least one has a
        // win and at least one has none. The part ".+" may span several lanes: "You 1, Anna 0, Ben
        // 1, " matches too.
        EXPECT_THAT(halfWay, MatchesRegex("You 1, .+ 1, .*")) << "some opponents are as fast as the player";
        EXPECT_THAT(halfWay, testing::HasSubstr(" 0, ")) << "some opponents are slow";

        Start();
        EnterLobby();
        EXPECT_EQ(Lanes(), halfWay) << "lobby shows the same opponents and places after a restart";
        // This is the second win, which reaches neededWinsCount, but the event's time runs out
        // before it.
        WinLevel(std::chrono::days(8));
        EnterLobby();
        // Read after the level, so that coins from winning it stay out of the sum. The first of
        // the three rewards is 100 coins.
        const int coins = Profile().CoinCount();
        game->Tap("claimButton");
        ASSERT_TRUE(Comes<Popup_ClaimReward>(10)) << "race pays its prize although it ended during the last level";
        EXPECT_EQ(Profile().CoinCount(), coins + 100);
        ASSERT_TRUE(Comes<Popup_RacingFinishEvent>(20));
        game->Run(1);
        game->Tap("confirmButton");
        ASSERT_TRUE(ComesToTheMenu(5));
        EXPECT_TRUE(game->RunUntil([this] { return IsClosed(); }, 10));
        // A closed race leaves neither its button in the menu nor its controller in the manager.
        EXPECT_FALSE(Scenes::FindNode("racingButton"));
        EXPECT_FALSE(ServiceLocator::Find<BrisquelLiveOpsManager>().Find<RacingEventController>());
    }

    GameServer server;
    bool isOnline = false;
    bool isClosedInCalendar = false;
    TimeSpan passed{};
};

TEST_F(RacingPlayedTest, PlaysFromInvitationToEndWithAServer) {
    // Must be set before Start, which picks the source of the race by it.
    isOnline = true;
    PlayFromTheInvitationToTheEnd();
}

TEST_F(RacingPlayedTest, PlaysFromInvitationToEndWithoutAServer) { PlayFromTheInvitationToTheEnd(); }

}  // namespace
}  // namespace Racing
