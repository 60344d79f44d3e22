#include <gtest/gtest.h>
#include <map>

#include "board/model/Tile.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/ViewOf.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/Rewards.h"
#include "tests/support/shell/FollowHand.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_Win.h"
#include "ui/mainmenu/Popup_MainMenu.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

// A new player who does what the tutorials show.
struct FirstLevelTest : testing::Test {
    template <class T>
    Ptr<T> Popup() {
        return game->Screens().GetPopup<T>();
    }
    Ptr<CampaignGameplayState> Level() { return As<CampaignGameplayState>(game->Screens().CurrentState()); }

    void Start(Stage::Show show, int levelIndex = 0) {
        OpenLevelInfo(show, levelIndex);
        Play();
    }
    void OpenLevelInfo(Stage::Show show, int levelIndex) {
        for (const int ofTheMenu : {0, 27, 74, 94}) store.SetInt(TutorialManager::TutorialShowedString(ofTheMenu), 1);
        game = std::make_unique<GameStage>(store);
        ServiceLocator::Find<GameProfiler>().SetLastUnlockedLevel(levelIndex);
        ServiceLocator::Find<GameProfiler>().SetStarCount(0);  // with stars, the game would lead him to the town
        game.reset();
        game = std::make_unique<GameStage>(store, show);
        ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_MainMenu>()); }, 3));
        game->Run(0.5f);
        game->Tap("mapPlayButton");
        game->Run(1);  // "Play" waits until he has seen the tutorial on a new booster
    }
    void Play() {
        game->Tap("playButton");
        ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
    }

    // The piece whose movement shows the hint.
    Ptr<const CellStack> HintedSquare() {
        for (const CellStack& square : Level()->Controller().GetGameBoard().leftToRightTopDownCellStackArray)
            if (square.HasTileStack() && ClipOf(square).starts_with("Hint")) return square;
        return nullptr;
    }
    static std::string ClipOf(const CellStack& square) {
        return ViewOf(*square.CurrentTileStack()).Get<Rig>()->PlayingClip();
    }
    // Drags the piece in the direction of the hint, or taps it.
    bool FollowHint() {
        const Ptr<const CellStack> square = HintedSquare();
        if (!square) return false;
        static const std::map<std::string, Vector3> ways = {{"HintUp", {0, 56, 0}},
                                                            {"HintDown", {0, -56, 0}},
                                                            {"HintLeft", {-56, 0, 0}},
                                                            {"HintRight", {56, 0, 0}},
                                                            {"HintTap", {}}};
        const Vector3 way = ways.at(ClipOf(*square));
        DragOnScreen(*game, ViewOf(*square).WorldPosition(), way);
        if (way == Vector3()) DragOnScreen(*game, ViewOf(*square).WorldPosition(), way);  // the second tap sets it off
        return true;
    }

    MemoryStore store;
    std::unique_ptr<GameStage> game;
};

}  // namespace

TEST_F(FirstLevelTest, FollowingTutorialsAndHintsWinsTheLevel) {
    Start(Stage::Show::Nothing);
    int tutorials = 0;
    const bool isWon = game->RunUntil(
        [&] {
            if (Popup<Popup_WinCeleberation>()) return true;
            if (Popup<Popup_Tutorial>()) {
                game->Run(0.5f);
                FollowHand(*game);
                ++tutorials;
                game->Run(1);
            } else if (FollowHint()) {
                game->Run(0.5f);
            }
            return false;
        },
        600);
    EXPECT_TRUE(isWon);
    EXPECT_EQ(tutorials, 2);
}

TEST_F(FirstLevelTest, HintDisappearsWithItsTutorial) {
    Start(Stage::Show::Nothing);
    ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 5));
    ASSERT_TRUE(game->RunUntil([this] { return bool(HintedSquare()); }, 6));
    EXPECT_EQ(HintedSquare()->Position(), IntVector2(5, 3));
    Popup<Popup_Tutorial>()->Close();
    EXPECT_FALSE(HintedSquare());
    ASSERT_TRUE(game->RunUntil([this] { return bool(HintedSquare()); }, 6));
    EXPECT_NE(HintedSquare()->Position(), IntVector2(5, 3)) << "game shows a hint of its own after the tutorial";
}

TEST_F(FirstLevelTest, ThirdLevelsTutorialLeadsToARocket) {
    Start(Stage::Show::Nothing, 2);
    for (int step = 1; step <= 2; ++step) {
        ASSERT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10)) << step;
        game->Run(0.4f);
        FollowHint();
        game->Run(1);
    }
    int rockets = 0;
    for (const CellStack& square : Level()->Controller().GetGameBoard().leftToRightTopDownCellStackArray)
        if (square.HasTileStack() && !square.CurrentTileStack()->IsDepleted())
            rockets += bool(As<Rocket>(square.CurrentTileStack()->Top()));
    EXPECT_EQ(rockets, 1);
}

// Another move makes the rocket elsewhere, and the next tutorial would point at two ordinary beads.
TEST_F(FirstLevelTest, TutorialWaitsForTheMoveThatItAsksFor) {
    Start(Stage::Show::Nothing, 1);
    ASSERT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10));
    game->Run(0.4f);
    DragOnScreen(*game, ViewOf(*HintedSquare()).WorldPosition(), {0, 56, 0});
    game->Run(2);
    EXPECT_FALSE(Tutorials().IsTutorialShowed(16));
    ASSERT_TRUE(game->RunUntil([this] { return bool(HintedSquare()); }, 10));
    FollowHint();
    EXPECT_TRUE(game->RunUntil([] { return Tutorials().IsTutorialShowed(16); }, 5));
}

// In one of these frames the swap ends just as the game looks whether the move is still possible.
TEST_F(FirstLevelTest, NextTutorialComesWheneverTheMoveIsMade) {
    for (int frames = 13; frames <= 17; ++frames) {
        store.DeleteAll();
        Start(Stage::Show::Nothing, 1);
        ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 5));
        game->Step(frames);
        FollowHand(*game);
        EXPECT_TRUE(game->RunUntil([] { return Tutorials().IsTutorialShowed(16); }, 3)) << frames;
        game.reset();
    }
}

// If the tutorial belonged to the reward, it would close with it.
TEST_F(FirstLevelTest, TutorialFollowsARewardThatOpensDuringTheMove) {
    Start(Stage::Show::Nothing, 1);
    ASSERT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10));
    game->Run(0.4f);
    FollowHint();
    Rewards::Show(CoinReward(5));  // as after a late payment
    game->Run(4);
    EXPECT_TRUE(Popup<Popup_Tutorial>());
}

// The tutorial asks for a swap with the rocket. Once that is gone, two beads may still be swapped there.
TEST_F(FirstLevelTest, TappingTheRocketAlsoLeadsToTheNextTutorial) {
    Start(Stage::Show::Nothing, 1);
    ASSERT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10));
    game->Run(0.4f);
    FollowHint();
    game->Run(1);
    ASSERT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10));
    const Vector3 rocket = ViewOf(*HintedSquare()).WorldPosition();
    for (int tap = 0; tap < 2; ++tap) DragOnScreen(*game, rocket, {});
    EXPECT_TRUE(game->RunUntil([] { return Tutorials().IsTutorialShowed(17); }, 0.5f)) << "words about the blast";
}

// In one of these frames the player sets the dynamite off just before the tutorial about it opens.
TEST_F(FirstLevelTest, ImpatientTapsAlsoLeadToTheNextTutorial) {
    for (int frames = 22; frames <= 24; ++frames) {
        store.DeleteAll();
        Start(Stage::Show::Nothing, 3);
        ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 5));
        game->Run(0.3f);
        FollowHand(*game);
        ASSERT_TRUE(game->RunUntil([this] { return !Popup<Popup_Tutorial>(); }, 2));
        game->Step(frames);
        const Vector3 dynamite =
            ViewOf(*Level()->Controller().GetGameBoard().GetCellStackBoard()(2, 4)).WorldPosition();
        for (int tap = 0; tap < 2; ++tap) DragOnScreen(*game, dynamite, {});
        game->Run(0.5f);
        if (Popup<Popup_Tutorial>()) FollowHand(*game);
        EXPECT_TRUE(game->RunUntil([] { return Tutorials().IsTutorialShowed(14); }, 3)) << frames;
        game.reset();
    }
}

// Otherwise the move would be lost, and the tutorial would ask for a swap that is no longer possible.
TEST_F(FirstLevelTest, PowerUpCanBeUsedDuringItsTutorial) {
    Start(Stage::Show::Nothing, 33);
    ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 5));
    game->Tap("hand");
    const GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
    const int hands = profile.GetPowerupCount(PowerUp::Hand);
    const CellStackBoard& squares = Level()->Controller().GetGameBoard().GetCellStackBoard();
    DragOnScreen(*game, ViewOf(*squares(4, 4)).WorldPosition(), {56, 0, 0});
    game->Run(1);
    EXPECT_EQ(profile.GetPowerupCount(PowerUp::Hand), hands - 1);
    EXPECT_FALSE(Popup<Popup_Tutorial>());
}

TEST_F(FirstLevelTest, TutorialComesThoughAPowerUpWasTakenBefore) {
    constexpr int Hammer = 6, EightBall = 43;  // one tutorial asks for the hammer, the other for a move
    for (const int level : {Hammer, EightBall}) {
        store.DeleteAll();
        Start(Stage::Show::Nothing, level);
        game->Run(0.7f);
        game->Tap("hammer");
        ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 2)) << level;
        game->Run(0.4f);
        level == Hammer ? game->Tap("hammer") : FollowHand(*game);
        EXPECT_TRUE(game->RunUntil([this] { return !Popup<Popup_Tutorial>(); }, 2)) << level;
        EXPECT_EQ(ServiceLocator::Find<GameProfiler>().GetPowerupCount(PowerUp::Hammer), 3) << "none is used up";
        game.reset();
    }
}

// The player may have used up his brooms in a live event. The tutorial would then let him touch nothing but the broom,
// which he would have to buy.
TEST_F(FirstLevelTest, NoTutorialAsksForAPowerUpThatIsUsedUp) {
    store.SetInt("powerupCountString1", 0);
    Start(Stage::Show::Nothing, 27);
    game->Run(3);
    EXPECT_FALSE(Popup<Popup_Tutorial>());
}

TEST_F(FirstLevelTest, TutorialHintAppearsAfterBoostersArePlaced) {
    OpenLevelInfo(Stage::Show::Nothing, 43);
    ServiceLocator::Find<BoostersManager>().AddInfiniteBooster(Booster::DoubleBomb, 60);
    Play();
    ASSERT_TRUE(game->RunUntil([this] { return bool(HintedSquare()); }, 10));
    EXPECT_EQ(HintedSquare()->Position(), IntVector2(5, 4));
}

TEST_F(FirstLevelTest, NoTutorialOpensAfterContinuingALostLevel) {
    Start(Stage::Show::Nothing);
    DevOptions::Run("Gameplay", "Force Lose");
    ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_GameOver>()); }, 10));
    game->Run(0.5f);
    game->Tap("resumeButton");
    game->Run(3);
    EXPECT_FALSE(Popup<Popup_GameOver>() || Popup<Popup_Tutorial>());
}

// The tutorial waits behind the question whether he wants to leave. It must not open while the screen darkens.
TEST_F(FirstLevelTest, WhoLeavesAtOnceSeesTheTutorialNextTime) {
    Start(Stage::Show::Nothing);
    game->Run(0.6f);
    game->Tap("leaveButton");
    game->Run(1);
    game->Tap("cancelButton");
    ASSERT_TRUE(game->RunUntil([this] { return bool(As<Popup_MainMenu>(game->Screens().CurrentPopup())); }, 3));
    game->Run(0.5f);
    game->Tap("mapPlayButton");
    game->Run(0.5f);
    Play();
    EXPECT_TRUE(game->RunUntil([this] { return Popup<Popup_Tutorial>() && HintedSquare(); }, 10));
}

TEST_F(FirstLevelTest, FollowingTheHandEndsEachTutorialStep) {
    // How many steps each level's tutorial has, by the level's index.
    const std::map<int, int> stepsOfLevels = {{0, 2}, {1, 3},  {2, 5},  {3, 3},  {4, 2},  {5, 1},
                                              {8, 1}, {10, 1}, {11, 1}, {17, 1}, {25, 1}, {43, 1}};
    for (const auto& [level, steps] : stepsOfLevels) {
        store.DeleteAll();
        Start(Stage::Show::Pictures, level);
        for (int step = 1; step <= steps; ++step) {
            ASSERT_TRUE(game->RunUntil([this] { return bool(Popup<Popup_Tutorial>()); }, 5))
                << "tutorial opens in level " << level + 1 << ", step " << step;
            game->Run(0.4f);
            game->SavePicture("tutorial-" + std::to_string(level + 1) + "-" + std::to_string(step));
            FollowHand(*game);
            EXPECT_TRUE(game->RunUntil([this] { return !Popup<Popup_Tutorial>(); }, 2))
                << "tutorial closes in level " << level + 1 << ", step " << step;
        }
        game.reset();
    }
}
