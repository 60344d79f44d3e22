/*
 * Tests what mini games have in common: when a finished event still lets the player in, how its
 * invitation holds up the other tasks of the main menu, and how prizes are counted. A tiny puzzle,
 * SampleMiniGame, is registered like a real one and started by an answer built with Sample. Its
 * stored flag Sample_Opened decides whether anything is left to play, so it links one start of the
 * game to the next.
 */
#include <gmock/gmock.h>

#include "liveops/events/common/minigame/MiniGameEventController.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "liveops/events/common/minigame/MiniGameMove.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

using enum EventLifeTimeStage;
using testing::ElementsAre;

// The smallest possible puzzle. It has something left to play until its lobby has been opened.
class SampleMiniGame : public MiniGameEventController {
  public:
    explicit SampleMiniGame(const MiniGameMetaData& data) : data(data) {}
    static Standing StandingOf(const MiniGameMetaData& data) {
        return StandingOfMiniGame(data, !PersistentBool("Sample_Opened").Get());
    }
    const MiniGameMetaData& Data() const override { return data; }
    std::string_view Name() const override { return "Sample"; }

  private:
    bool IsLastChance() const { return data.IsOver(); }
    void OpenLobby(MenuTurn turn) {
        // Once this is stored, StandingOf finds nothing left to play. The turn ends without GoOn,
        // which keeps the later menu tasks from opening above the lobby.
        PersistentBool("Sample_Opened").Set(true);
        turn.End();
        GameManager::Instance()->CurrentPopup()->Close();
    }

    // Must stay above lastChance, which is built from it in the order of declaration.
    const MiniGameMetaData& data;
    LastChance lastChance{5,
                          "liveops/colororder/Popup_MasterMindIntro",
                          data,
                          {*this, &SampleMiniGame::IsLastChance},
                          {*this, &SampleMiniGame::OpenLobby}};
};
// The JSON in Sample must use these same two names, or no SampleMiniGame is started.
const LiveEvent<MiniGameMetaData, SampleMiniGame> sample("SampleMiniGameMetaData", "SampleMiniGameEventRoot");

// The argument goes into the JSON as it is, so it must be true or false without quotes.
std::string Sample(std::string_view hasLastChance) {
    return R"({"id": "3", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "SampleMiniGameMetaData", "eventRootType": "SampleMiniGameEventRoot", "hasLastChance": )" +
           std::string(hasLastChance) + "}";
}

// Stands at place 6, just behind the invitation at place 5, and counts how often its turn comes.
// It hands the turn on at once.
struct LaterTask : Living {
    void Show(MenuTurn turn) {
        ++shown;
        turn.GoOn();
    }
    int shown = 0;
    MenuTask task{6, {*this, [] { return true; }}, {*this, &LaterTask::Show}};
};

// Afterwards, all other messages of the menu must still come.
TEST(MiniGameTest, LaterMenuTasksWaitWhileTheLastChanceInvitationIsOpen) {
    MemoryStore store;
    const auto isInvited = [](LiveOpsStage& stage) {
        return bool(stage.manager->GetPopup<Popup_MiniGameInvitation>());
    };
    {
        LiveOpsStage stage(store);
        LaterTask later;
        stage.Answer(Activated, Sample("true"));
        stage.OpenMainMenu();
        EXPECT_FALSE(isInvited(stage));
        EXPECT_EQ(later.shown, 1) << "later menu tasks do not wait while the event runs";
    }
    // The order matters, as both starts share the store: closing leaves Sample_Opened unset, so
    // the second start invites again. Confirming sets it, and a further start would have no
    // invitation.
    for (const std::string_view answer : {"closeButton", "confirmButton"}) {
        LiveOpsStage stage(store);
        LaterTask later;
        stage.Answer(Finished, Sample("true"));
        stage.OpenMainMenu();
        ASSERT_TRUE(isInvited(stage)) << "player is invited to his last chance at each start";
        EXPECT_EQ(later.shown, 0);
        stage.Tap(answer);
        stage.Run(0.5f);
        EXPECT_FALSE(isInvited(stage));
        EXPECT_EQ(later.shown, answer == "closeButton") << "later menu tasks do not open above the lobby";
    }
}

TEST(MiniGameTest, FinishedMiniGameStaysOnlyForALastChance) {
    struct Case {
        EventLifeTimeStage stage;
        std::string_view hasLastChance;
        bool isAnythingLeft;
        bool plays;
    };
    // A running event plays even with nothing left. A finished one needs both a last chance and
    // something left, and a terminated one never plays.
    for (const Case& each : {Case{Activated, "false", false, true}, Case{Finished, "true", true, true},
                             Case{Finished, "true", false, false}, Case{Finished, "false", true, false},
                             Case{Terminated, "true", true, false}}) {
        MemoryStore store;
        // Written before the answer comes, since the flag decides whether the game starts at all.
        // It is the opposite of isAnythingLeft.
        store.SetInt("Sample_Opened", !each.isAnythingLeft);
        LiveOpsStage stage(store);
        stage.Answer(each.stage, Sample(each.hasLastChance));
        stage.OpenMainMenu();
        EXPECT_EQ(bool(stage.liveOps.Find<MiniGameEventController>()), each.plays);
    }
}

TEST(MiniGameTest, CountOfIncludesBundledRewardsAndIgnoresNegativeOnes) {
    SelectableRewardBundle bundle;
    bundle.rewards = {{"CoinReward", 3}, {"KeyReward", 1}};
    RewardList prizes;
    prizes.push_back(bundle.GetReward());
    // The bundle's 3 coins and these 4 make 7. If -5 were added too, the count would be 2.
    for (const int count : {4, -5}) prizes.push_back(std::make_unique<CoinReward>(count));
    EXPECT_EQ(CountOf<CoinReward>(prizes), 7);
}

}  // namespace
