#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/colororder/MasterMindEventController.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"

namespace {

using namespace ColorOrder;

// Rewards that other events add to the same won level.
struct OtherIncome : Living {
    OtherIncome() {
        for (const char* kind : {"SeasonPassBadgeReward", "HerbariumGoalReward", "ChickenClickerWheatReward"})
            rewards.push_back(SelectableReward(kind, 12).GetReward());
    }
    void OnWinSetUp(const PopupWinSetupEvent& setUp) {
        for (const auto& reward : rewards) setUp.winPopup.CreateRewardPresentationAtBottom(*reward, 0);
    }

    RewardList rewards;
    Hears<PopupWinSetupEvent> winSetUp{*this, &OtherIncome::OnWinSetUp};
};

struct LevelSupplyTest : PlayedGame {
    LevelSupplyTest() {
        auto data = std::make_unique<MasterMindMetaData>();
        data->id = "9";
        data->eventRootType = "Zoror3.LiveOps.MasterMind.Game.MasterMindEventRoot";
        data->stage = EventLifeTimeStage::Activated;
        data->endTime = UtcNow().UnixSeconds() + 86400;
        data->levels = {{.pins = 4, .reward = {}}};
        static_cast<SupplyByDifficulty&>(data->pinRewards) = {.normal = 1, .hard = 2, .veryHard = 3, .challenge = 5};
        store.SetInt("MasterMindEventRoot9__MiniGameIntro", 1);
        auto dig = std::make_unique<TreasureDig::GnomeTreasureEventMetaData>();
        dig->id = "8";
        dig->eventRootType = "Zoror3.LiveOps.GnomeTreasure.Game.GnomeTreasureEventRoot";
        dig->stage = EventLifeTimeStage::Activated;
        dig->endTime = data->endTime;
        dig->stepsRewards.resize(6);
        static_cast<SupplyByDifficulty&>(dig->attainablePickaxeByDifficultyData) = {.hard = 3, .challenge = 9};
        store.SetInt("GnomeTreasureEventRoot8__MiniGameIntro", 1);
        BrisquelLiveOpsManager& liveOps = ServiceLocator::Find<BrisquelLiveOpsManager>();
        liveOps.Follow(std::move(data), {});
        liveOps.Follow(std::move(dig), {});
        liveOps.Settle();
    }
    int Pins() { return Running<MasterMindEventController>()->puzzle.Stored().pins; }
    int Pickaxes() { return Running<TreasureDig::GnomeTreasureEventController>()->dig.Stored().PickaxeCount; }
    void WinLevel() {
        StartLevel();
        ForceWin();
    }
};

// A challenge level counts as a challenge from its first move on, and is still paid as one after the win.
TEST_F(LevelSupplyTest, WonLevelsBringPinsAndPickaxesByTheirDifficulty) {
    const OtherIncome others;  // the win popup must have room for all of them
    ASSERT_TRUE(Running<MasterMindEventController>());
    BoardConfig& level = *ServiceLocator::Find<LevelManager>().GetLevelConfig(Profile().LastUnlockedLevel());
    level.levelConfig.difficultyLevel = DifficultyLevel::Hard;
    for (const auto& [challengeMoves, pins, pickaxes] : {std::tuple(30, 5, 9), std::tuple(0, 7, 12)}) {
        level.challengeLevelConfig.challengeMoveCount = challengeMoves;
        Profile().SetLastUnlockedLevel(0);
        WinLevel();
        EXPECT_EQ(Pins(), pins);
        EXPECT_EQ(Pickaxes(), pickaxes);
        game->Run(1.5f);
        game->SavePicture("puzzles-supply-won");
        const auto shown =
            game->Screens().GetPopup<Popup_Win>()->TryFindBottomRewardPresentation(MasterMindPinReward());
        ASSERT_TRUE(shown);
        EXPECT_EQ(shown->PresentingReward().count, challengeMoves > 0 ? 5 : 2);
        const Rect panel = game->Screens().GetPopup<Popup_Win>()->GetNode().FindNode("panel")->LocalRect();
        for (const Ref<BaseRewardPresentation>& each :
             game->Screens().GetPopup<Popup_Win>()->GetNode().FindAll<BaseRewardPresentation>()) {
            const Vector3 place = each->GetNode().Position();
            EXPECT_LT(std::abs(place.x), panel.width / 2 - 40) << "each reward lies on the win panel";
            EXPECT_NEAR(place.y, shown->GetNode().Position().y, 1) << "all rewards lie in one row";
        }
        game->Screens().GetPopup<Popup_Win>()->OnExitClick();
    }
}

TEST_F(LevelSupplyTest, AClockThatRunsAheadCostsNeitherPinsNorPickaxes) {
    ServiceLocator::Find<LevelManager>().GetLevelConfig(Profile().LastUnlockedLevel())->levelConfig.difficultyLevel =
        DifficultyLevel::Hard;
    StartLevel();
    game->clock.Pass(std::chrono::days(2));
    ForceWin();
    EXPECT_EQ(Pins(), 2);
    EXPECT_EQ(Pickaxes(), 3);
}

}  // namespace
