#include <gmock/gmock.h>

#include "analytics/LevelEvents.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/view/hud/RainbowGeneratorPresenter.h"
#include "economy/view/dailyreward/Popup_DailyReward.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

using JourneyOffer::JourneyOfferEventController;
using SeasonPass::SeasonPassEventController;

// A player who has won some levels and has no server.
struct LiveEventsTest : PlayedGame {
    LiveEventsTest() {
        game.reset();
        store.SetInt("LastUnlockedLevel", 7);
        store.SetInt("SeasonPass_SeasonPass_2025-03-01_Is_Intro_Shown", 1);  // skips a long story
        Start();
    }
    void Start() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Pictures, Delegate<>(), Calendar::WithEvents);
    }
    // Goes to the menu and closes every introduction that opens there.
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

TEST_F(LiveEventsTest, WonLevelStaysCountedAfterARestart) {
    ASSERT_TRUE(Journey()) << "journey offer runs before the first menu opens";
    Season()->MarkGoldenTicketAsPurchased();
    ComeToTheMenu();
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    StartLevel();
    const Ptr<RainbowGeneratorPresenter> meter = Level()->GetNode().Find<RainbowGeneratorPresenter>();
    EXPECT_TRUE(meter->GetNode().FindNode("ticket")) << "season's own rainbow meter replaces the usual one";
    for (int times = 0; times < 2; ++times)
        Season()->ticket.GoToGoldenTicketIsPurchasedMode();  // happens when a payment comes late
    game->Run(0.1f);
    EXPECT_EQ(Level()->GetNode().FindAll<RainbowGeneratorPresenter>().size(), 1u);
    EXPECT_EQ(Level()->Controller().GetSystem<RainbowGenerationSystem>()->GetBonusTilesTypes().size(), 1u);
    ForceWin();
    EXPECT_EQ(Journey()->Stored().wins.Get(), 1);
    EXPECT_EQ(Season()->badges.EarnedBadgesCount(), 3);
    Start();
    EXPECT_EQ(Journey()->Stored().wins.Get(), 1);
    EXPECT_EQ(Season()->badges.EarnedBadgesCount(), 3);
    EXPECT_EQ(Profile().LifeCount(), 8) << "golden ticket gives eight lives";
}

TEST_F(LiveEventsTest, NextWeeksEventStartsWithoutARestart) {
    ComeToTheMenu();
    Profile().SetLastUnlockedLevel(10);
    game->clock.Pass(std::chrono::weeks(1));
    Popup_ConfirmBox::Tell("Good morning");
    game->Run(0.5f);
    game->Screens().CurrentPopup()->Close();
    game->Run(0.5f);
    EXPECT_TRUE(ServiceLocator::Find<BrisquelLiveOpsManager>().Find<SwampQuest::SwampQuestEventController>());
}

TEST_F(LiveEventsTest, DailyRewardOpensAfterADayInTheBackground) {
    store.SetString("DailyReward_LastLoginDate", game->clock.now.ToText());
    game->assets.texts.clear();
    ComeToTheMenu();
    game->GetRuntime().SetFocused(false);
    game->clock.Pass(std::chrono::days(1));
    game->GetRuntime().SetFocused(true);
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_DailyReward>(); }, 2));
}

// Records how players answer warnings.
struct WarningReports : IAnalyticsProvider {
    explicit WarningReports(std::vector<std::string>& notes) : notes(notes) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        const auto warning = As<AnalyticsData_Warning>(event);
        if (!warning) return;
        notes.push_back(warning->Placement);
        for (const auto& [name, value] : event.AnalyticParam())
            if (name.starts_with("Warning")) notes.back() += " " + ToText(value);
    }
    std::vector<std::string>& notes;
};

TEST_F(LiveEventsTest, GivingUpALevelWarnsOfLosingSeasonBadges) {
    ServiceLocator::Find<LevelManager>().GetLevelConfig(7)->levelConfig.maxMove = 1;
    std::vector<std::string> answers;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<WarningReports>(answers));
    ComeToTheMenu();
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    EXPECT_TRUE(Scenes::FindNode("LevelInfoBadge"));
    StartLevel();
    EXPECT_TRUE(Scenes::FindNode("LevelHudBadge"));
    const auto giveUpAnd = [this](std::string_view button) {
        ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
        game->Run(0.5f);
        game->Tap("exitButton");
        game->Run(0.5f);
        EXPECT_TRUE(Scenes::FindNode("stakeText"));
        game->SavePicture("season-badges-at-stake");
        game->Tap(button);
        game->Run(1);
    };
    giveUpAnd("resumeButton");
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->Tap("cancelButton");
    game->Run(0.5f);
    game->SavePicture("season-badges-at-stake-leaving");
    game->Tap("confirmButton");
    giveUpAnd("exitButton");
    EXPECT_THAT(answers, testing::ElementsAre("GameOver SeasonPass CoinResume", "ExitLevel SeasonPass True",
                                              "GameOver SeasonPass Exit"));
}

TEST_F(LiveEventsTest, StoryWaitsWhileAPopupIsOpenInTheSeasonsLobby) {
    for (const std::string& known :
         {TutorialManager::TutorialShowedString(110), std::string("SeasonPassIS_SEASON_PASS_TUTORIAL_RESETED")})
        store.SetInt(known, 1);
    ComeToTheMenu();
    Season()->MarkGoldenTicketAsPurchased();
    Season()->badges.IncreaseEarnedBadgesCount(70);
    Season()->stored.lastShownBadges.Set(69);  // so that the lobby has little left to show
    Season()->lobby.OpenLobby();
    game->Run(1);
    game->Tap("infoButton");
    game->Run(5);
    EXPECT_TRUE(IsOpen<SeasonPass::Popup_SeasonPassInfo>());
    ServiceLocator::Find<BrisquelLiveOpsManager>().Debug_SetStage(Season()->data, EventLifeTimeStage::Finished);
    game->Run(0.5f);
    game->Tap("confirmAndGetRewardsButton");
    game->Run(5);
    ASSERT_TRUE(IsOpen<Popup_ClaimReward>()) << "season pays its last rewards after its end";
    game->Tap("closeConfirmationButton");
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_DialogueBox>(); }, 5));
}

TEST_F(LiveEventsTest, GoldenTicketBannersDisappearAfterThePurchase) {
    ComeToTheMenu();
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("levelInfo", {});
    game->Run(0.5f);
    const auto banners = [] { return Scenes::Root().FindAll<SeasonPass::SeasonPassGoldenTicketBanner>().size(); };
    EXPECT_EQ(banners(), 2u);
    Season()->MarkGoldenTicketAsPurchased();
    game->Run(0.1f);
    EXPECT_EQ(banners(), 0u);
}

}  // namespace
