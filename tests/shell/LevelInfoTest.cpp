#include "board/engine/DoubleRainbowManager.h"
#include "economy/BoostersManager.h"
#include "tests/support/shell/FollowHand.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/DoubleRainbowLevelInfoHook.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

struct LevelInfoTest : PlayedGame {
    // Opens a level's info as if there were twenty levels, all like the first one.
    void OpenLevel(int index) {
        LevelManager& levels = ServiceLocator::Find<LevelManager>();
        ResourceBoardConfigAsset first;
        first.resourcePath = "levels/level1";
        levels.SetLevels(std::vector(20, first));
        levels.SetLastPublishedLevelIndex(20);
        Profile().SetLastUnlockedLevel(index);
        if (!IsInMenu()) game->Tap("closeButton");
        OpenLevelInfo();
    }
    BoostersManager& Boosters() { return ServiceLocator::Find<BoostersManager>(); }
};

TEST_F(LevelInfoTest, InfiniteBoosterShowsItsRemainingTime) {
    Boosters().AddInfiniteBooster(Booster::Rainbow, 600);
    OpenLevel(19);
    game->Run(1.5f);
    game->SavePicture("level-info-infinite-booster");
    const Node& rainbow = *Scenes::FindNode("rainbowSelector");
    EXPECT_TRUE(rainbow.FindNode("infinityTimerParentObject")->IsActiveInTree());
    EXPECT_EQ(rainbow.FindNode("boosterCountFrameImage")->Get<Image>()->SpritePath(), "ui/count-infinite");

    // A late payment brings more boosters while the popup is open.
    const auto shown = [](std::string_view selector, std::string_view text) {
        return Scenes::FindNode(selector)->FindNode(text)->Get<Text>()->GetText();
    };
    Boosters().AddInfiniteBooster(Booster::DoubleBomb, 600);
    Boosters().AddBooster(Booster::TntRainbow, 5);
    game->Run(0.5f);
    EXPECT_EQ(shown("doubleBombSelector", "infinityTimerText"), "10:00");
    EXPECT_EQ(shown("tntRainbowSelector", "boosterCountText"), "8");

    game->clock.Pass(std::chrono::minutes(10));
    game->Run(1);
    EXPECT_EQ(shown("doubleBombSelector", "infinityTimerText"), "00:00");
    Boosters().AddInfiniteBooster(Booster::DoubleBomb, 300);
    game->Run(1.5f);
    EXPECT_EQ(shown("doubleBombSelector", "infinityTimerText"), "05:00");
}

TEST_F(LevelInfoTest, TapOnAnInfiniteBoosterEndsItsTutorial) {
    Boosters().AddInfiniteBooster(Booster::DoubleBomb, 600);
    OpenLevel(11);
    game->Tap("closeButton");
    game->Run(1);
    store.SetInt(TutorialManager::TutorialShowedString(28), 0);
    game->Tap("mapPlayButton");
    game->Run(0.05f);
    game->Tap("doubleBombSelector");
    game->Run(1);
    ASSERT_TRUE(IsOpen<Popup_Tutorial>()) << "tap before the tutorial opens does not replace it";
    game->Tap("doubleBombSelector");
    EXPECT_FALSE(IsOpen<Popup_Tutorial>());
}

// The tutorial comes only with this level, which the player may win at once.
TEST_F(LevelInfoTest, NobodyTapsPastTheTutorialOnABooster) {
    OpenLevel(15);
    game->Tap("closeButton");
    game->Run(1);
    store.SetInt(TutorialManager::TutorialShowedString(29), 0);
    game->Tap("mapPlayButton");
    game->Run(0.05f);
    game->Tap("playButton");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 1));
    game->Run(0.15f);
    DragOnScreen(*game, Scenes::FindNode("playButton")->WorldPosition(), {});
    game->Run(1);
    game->Tap("dialogue");
    game->Run(1);
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>() && IsOpen<Popup_Tutorial>());
    game->Tap("playButton");
    EXPECT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
}

TEST_F(LevelInfoTest, InPersianTheTutorialOnABoosterStaysUntilThePlayerGoesOn) {
    ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode("fa");
    store.SetInt(TutorialManager::TutorialShowedString(28), 0);
    OpenLevel(11);
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Tutorial>(); }, 2));
    game->Run(1);
    const Node& window = *game->Screens().GetPopup<Popup_LevelInfo>()->GetNode().FindNode("panel");
    for (const float side : {-1.f, 1.f}) {
        DragOnScreen(*game, window.WorldPosition() + Vector3(side * (window.Size().x / 2 + 30), 0, 0), {});
        game->Run(1);
        EXPECT_TRUE(IsOpen<Popup_LevelInfo>() && IsOpen<Popup_Tutorial>()) << "tap beside the window";
    }
    game->Tap("closeButton");
    game->Run(1);
    EXPECT_FALSE(IsOpen<Popup_LevelInfo>() || IsOpen<Popup_Tutorial>());
}

TEST_F(LevelInfoTest, BoostersAreChosenBoughtAndSpentByTheFirstMove) {
    OpenLevel(15);
    game->Tap("doubleBombSelector");
    EXPECT_TRUE(Boosters().IsSelected(Booster::DoubleBomb));
    const Vector2 place = Input::Position();
    game->Tap("closeButton");
    game->Run(0.5f);
    game->Drag(place, {}, 1);
    Scenes::FindNode("mapPlayButton")->Get<Button>()->Click();
    game->Run(0.1f);
    game->Drag(place, {}, 1);
    EXPECT_TRUE(Boosters().IsSelected(Booster::DoubleBomb))
        << "tap right after the popup opens does not change the selection";
    game->Tap("tntRainbowSelector");  // locked until level 20
    EXPECT_TRUE(IsOpen<Popup_ConfirmBox>());
    game->Tap("confirmButton");
    game->Drag(Input::Position(), {}, 1);
    EXPECT_FALSE(Boosters().IsSelected(Booster::Rainbow)) << "second tap on a message does not reach the booster below";
    EXPECT_FALSE(Boosters().IsSelected(Booster::TntRainbow));

    Boosters().SetBoosterCount(Booster::Rainbow, 0);
    game->Run(0.5f);
    game->Tap("rainbowSelector");
    game->Drag(Input::Position() + Vector2(25, 0), {}, 1);
    EXPECT_EQ(Boosters().GetBoosterCount(Booster::Rainbow), 0)
        << "second tap does not buy boosters in the popup that has just opened";
    game->Run(0.5f);
    game->Tap("confirmButton");
    EXPECT_EQ(Profile().CoinCount(), 100);
    EXPECT_EQ(Boosters().GetBoosterCount(Booster::Rainbow), 3);
    EXPECT_FALSE(Boosters().IsSelected(Booster::Rainbow));
    game->Run(0.5f);
    game->SavePicture("level-info-boosters");

    StartLevel();
    EXPECT_EQ(Boosters().GetBoosterCount(Booster::DoubleBomb), 3);
    ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    game->SavePicture("level-with-boosters");
    const auto isSpent = [this] {
        if (IsTurn()) Move();
        return !Boosters().IsSelected(Booster::DoubleBomb);
    };
    EXPECT_TRUE(game->RunUntil(isSpent, 10));
    EXPECT_EQ(Boosters().GetBoosterCount(Booster::DoubleBomb), 2);
}

TEST_F(LevelInfoTest, ShowsWhetherDoubleRainbowsAreUnlocked) {
    DoubleRainbowManager rainbows(
        {.isEnabled = true, .minLevelToActivate = 3, .minLevelToShow = 1, .winsRequiredToUnlock = 3},
        {Profile(), &GameProfiler::LastUnlockedLevel});
    ServiceLocator::Replace(rainbows);
    for (const auto& [level, isUnlocked] : {std::pair(2, false), std::pair(3, true)}) {
        OpenLevel(level);
        const auto hook = game->Screens().CurrentPopup()->GetNode().Find<DoubleRainbowLevelInfoHookPresenter>();
        ASSERT_TRUE(hook);
        EXPECT_EQ(hook->GetNode().FindNode("unlockedView")->IsActive(), isUnlocked);
        hook->OnInfoClick();
        game->Run(0.5f);
        game->SavePicture(isUnlocked ? "double-rainbow-info" : "double-rainbow-locked");
        EXPECT_EQ(IsOpen<Popup_DoubleRainbowInfo>(), isUnlocked);
    }
}

TEST_F(LevelInfoTest, DoubleRainbowsUnlockWithinThePublishedLevels) {
    const DoubleRainbowManager& rainbows = ServiceLocator::Find<DoubleRainbowManager>();
    EXPECT_LT(rainbows.GetDoubleRainbowMinLevel() + rainbows.GetWinsRequiredToUnlock(),
              ServiceLocator::Find<LevelManager>().LastPublishedLevelIndex());
}

TEST_F(LevelInfoTest, StaysClosedWithoutLivesOrAfterTheLastLevel) {
    Profile().SetLifeCount(0);
    OpenLevel(3);
    EXPECT_FALSE(IsOpen<Popup_LevelInfo>());
    game->SavePicture("no-lives");
    game->Tap("closeButton");
    Profile().SetLifeCount(5);
    Profile().SetLastUnlockedLevel(20);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    EXPECT_FALSE(IsOpen<Popup_LevelInfo>());
    EXPECT_TRUE(IsOpen<Popup_ConfirmBox>());
    game->SavePicture("all-levels-won");
}

TEST_F(LevelInfoTest, HardLevelsHaveTheirOwnLabelAndFrame) {
    for (const auto& [difficulty, label, sprite] :
         {std::tuple(DifficultyLevel::Hard, "Level 5 · hard", "ui/hud-frame-hard"),
          {DifficultyLevel::VeryHard, "Level 5 · very hard", "ui/hud-frame-very-hard"}}) {
        ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.difficultyLevel = difficulty;
        OpenLevel(4);
        EXPECT_EQ(Scenes::FindNode("levelLabelText")->Get<Text>()->GetText(), label);
        game->SavePicture(std::string("level-info-") + std::string(NameOf(difficulty)));
        StartLevel();
        EXPECT_EQ(Scenes::FindNode("goalsPanel")->Get<Image>()->SpritePath(), sprite);
        game->SavePicture(std::string("level-") + std::string(NameOf(difficulty)));
        game->Tap("leaveButton");
        game->Tap("cancelButton");
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
    }
}

TEST_F(LevelInfoTest, ManyGoalsStayInTheirFrame) {
    std::vector<GoalInfo>& goals = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.goals;
    goals.resize(7, goals.front());
    OpenLevelInfo();
    const Node& frame = *Scenes::FindNode("frameImage");
    for (const auto& goal : game->Screens().CurrentPopup()->GetNode().FindAll<LevelInfoGoalContainer>())
        EXPECT_LT(std::abs(goal->GetNode().WorldPosition().x - frame.WorldPosition().x) + 30, frame.Size().x / 2);
}

TEST_F(LevelInfoTest, ManyEventBadgesFitOnTheScreen) {
    OpenLevelInfo();
    HookContainer& hooks = game->Screens().GetPopup<Popup_LevelInfo>()->GetHookContainer();
    const Node& screen = game->Screens().GetCanvas().GetNode();
    for (int count = hooks.HookCounts() + 1; count <= 6; ++count) {
        HookItem& badge = hooks.GetNode().Parent()->AddChild("badge").AddScript<HookItem>();
        badge.GetNode().SetSize({110, 130});
        badge.SetHookPriority(1000 + count);
        hooks.AddHookItem(badge);
        game->Run(0.1f);
        for (const Node& shown : hooks.GetNode().Children())
            EXPECT_LT(std::abs(shown.WorldPosition().y) + shown.Size().y * hooks.GetNode().Scale().y / 2,
                      screen.Size().y / 2)
                << count << " badges";
    }
}

TEST_F(LevelInfoTest, HooksAreSortedByPriority) {
    OpenLevelInfo();
    HookContainer& hooks = game->Screens().GetPopup<Popup_LevelInfo>()->LeftHookContainer();
    Node& elsewhere = *hooks.GetNode().Parent();
    for (int priority : {5, 1, 3}) {
        HookItem& hook = elsewhere.AddChild(std::to_string(priority)).AddScript<HookItem>();
        hook.SetHookPriority(priority);
        hooks.AddHookItem(hook);
    }
    std::string order;
    for (Node& hook : hooks.GetNode().Children()) order += hook.Name();
    EXPECT_EQ(order, "135");
    HookItem& second = elsewhere.AddChild("second").AddScript<HookItem>();
    second.SetHookPriority(3);
    EXPECT_THROW(hooks.AddHookItem(second), std::invalid_argument);
}

}  // namespace
