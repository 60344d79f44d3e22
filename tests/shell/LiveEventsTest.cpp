#include "board/view/hud/RainbowGeneratorPresenter.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"

namespace {

using JourneyOffer::JourneyOfferEventController;
using SeasonPass::SeasonPassEventController;

// A player of some levels, who knows no server.
struct LiveEventsTest : PlayedGame {
    LiveEventsTest() {
        game.reset();
        store.SetInt("LastUnlockedLevel", 7);
        store.SetInt("SeasonPass_SeasonPass_2025-03-01_Is_Intro_Shown", 1);  // a story that would take its time
        Start();
    }
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(), Calendar::WithEvents);
    }
    // Whatever introduces itself there is closed.
    void ComeToTheMenu() {
        ASSERT_TRUE(game->RunUntil(
            [this] {
                const Ptr<GameState> popup = game->Screens().CurrentPopup();
                if (popup && !IsInMenu()) popup->Back();
                return IsInMenu();
            },
            20));
    }
    Ptr<JourneyOfferEventController> Journey() {
        return ServiceLocator::Find<BrisquelLiveOpsManager>().Find<JourneyOfferEventController>();
    }
    Ptr<SeasonPassEventController> Season() {
        return ServiceLocator::Find<BrisquelLiveOpsManager>().Find<SeasonPassEventController>();
    }
};

TEST_F(LiveEventsTest, AWonLevelIsCountedAndOutlivesARestart) {
    ASSERT_TRUE(Journey()) << "It plays before the first menu opens";
    Season()->MarkGoldenTicketAsPurchased();
    ComeToTheMenu();
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    StartLevel();
    const Ptr<RainbowGeneratorPresenter> meter = Level()->GetNode().Find<RainbowGeneratorPresenter>();
    EXPECT_TRUE(meter->GetNode().FindNode("ticket")) << "The season's own is in its place";
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil(
        [this] {
            if (const auto piggyBank = game->Screens().GetPopup<Popup_PiggyBankReward>()) piggyBank->Back();
            return IsOpen<Popup_Win>();
        },
        60));
    EXPECT_EQ(Journey()->Stored().wins.Get(), 1);
    EXPECT_EQ(Season()->badges.EarnedBadgesCount(), 3);
    Start();
    EXPECT_EQ(Journey()->Stored().wins.Get(), 1);
    EXPECT_EQ(Season()->badges.EarnedBadgesCount(), 3);
    EXPECT_EQ(Profile().LifeCount(), 8) << "which the ticket brings";
}

}  // namespace
