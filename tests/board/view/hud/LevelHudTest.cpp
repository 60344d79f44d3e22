/*
 * Checks what the HUD shows for the level number, goals, moves, time and gained coins. The tests
 * set the level config before Play, then drive trackers, stop conditions and presenters directly
 * instead of playing moves. They read back texts, active nodes, clips and sounds, and let time run
 * where an effect has to arrive first.
 */
#include <gtest/gtest.h>

#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "tests/board/view/hud/HudStage.h"

TEST(LevelHudTest, ShowsLevelNumberInTheDigitsOfTheLanguage) {
    for (const char* language : {"en", "fa"}) {
        HudStage stage(HudStage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        stage.level.levelConfig.goals = {HudStage::Goal("Tiles.ColoredBead", 35, TileColor::Red),
                                         HudStage::Goal("Tiles.Ice", 8), HudStage::Goal("Tiles.Explosives.Rocket", 4)};
        // Index 11 has to appear as 12, as players count levels from one.
        stage.Play(11);
        EXPECT_EQ(stage.TextOf("levelIndexText"), std::string(language) == "fa" ? "۱۲" : "12");
        // Brings the third goal, the rockets, down to zero so that the picture also contains a
        // completed goal.
        stage.hud->Goals().GoalPresenters()[2]->Tracker().SetRemainingAmount(0);
        stage.hud->Goals().GoalPresenters()[2]->UpdateRemainingAmount();
        stage.Run(0.3f);
        stage.SavePicture(std::string("hud-") + language);
    }
}

TEST(LevelHudTest, ManyGoalsStayBelowTheirTitle) {
    HudStage stage;
    // The goals are added to the default bead goal, which makes six.
    for (const char* goal : {"Tiles.Ice", "Tiles.Honey", "Tiles.Nut", "Tiles.Box", "Tiles.Explosives.Rocket"})
        stage.level.levelConfig.goals.push_back(HudStage::Goal(goal, 1));
    stage.Play();
    stage.Run(0.3f);
    const Node& title = *Scenes::FindNode("goalsLabel");
    const Node& first = stage.hud->Goals().GoalPresenters().front()->GetNode();
    // Half the scaled height added to the position gives the goal's top edge, which may touch the
    // title's position but not rise above it.
    EXPECT_LE(first.WorldPosition().y + first.Size().y / 2 * first.WorldScale().y, title.WorldPosition().y);
}

TEST(LevelHudTest, GoalCountsAPieceWhenItArrives) {
    HudStage stage;
    stage.level.levelConfig.goals = {HudStage::Goal("Tiles.Ice", 3)};
    stage.Play();
    GoalPresenter& goal = *stage.hud->Goals().GoalPresenters().front();
    // The tile is not placed on the board; the tracker and the presenter lookup receive it
    // directly.
    const auto& ice = static_cast<Ice&>(stage.factories.tiles.CreateIceTile(1));
    const auto shown = [&] { return HudStage::TextOf(*goal.GetNode().FindNode("remainGoalText")); };
    const auto isTicked = [&] { return goal.GetNode().FindNode("tick")->IsActive(); };

    EXPECT_EQ(stage.hud->Goals().FindPresenterFor(ice), Ptr(goal));
    // After this loop the tracker is at 0 with three pieces pending, so the text still shows 0 + 3
    // = 3. Two arrivals leave 0 + 1 = 1, and the tick waits for the last one.
    for (int piece = 0; piece < 3; ++piece) {
        goal.IncreasePendingGatherings();
        goal.Tracker().TrackDestruction(ice);
    }
    EXPECT_EQ(shown(), "3") << "goal does not subtract pieces that are still on their way";
    goal.DecreasePendingGatherings();
    goal.DecreasePendingGatherings();
    EXPECT_EQ(shown(), "1");
    EXPECT_FALSE(isTicked());
    goal.DecreasePendingGatherings();
    EXPECT_EQ(shown(), "0");
    EXPECT_TRUE(isTicked());
}

TEST(LevelHudTest, CompletedGoalReopensWhenHoneyGrows) {
    HudStage stage;
    stage.level.levelConfig.goals = {HudStage::Goal("Tiles.Honey", 1)};
    stage.Play();
    GoalPresenter& goal = *stage.hud->Goals().GoalPresenters().front();
    const auto& honey = static_cast<Honey&>(stage.factories.tiles.CreateHoneyTile());
    // No gathering is pending here, so the tick appears at once. Generating a honey afterwards
    // raises the amount from 0 to 1 and takes the tick away.
    goal.Tracker().TrackDestruction(honey);
    EXPECT_TRUE(goal.GetNode().FindNode("tick")->IsActive());
    goal.Tracker().TrackGeneration(honey);
    EXPECT_FALSE(goal.GetNode().FindNode("tick")->IsActive());
    EXPECT_EQ(HudStage::TextOf(*goal.GetNode().FindNode("remainGoalText")), "1");
}

TEST(LevelHudTest, ExtraMovesAreAddedWhenTheyArrive) {
    HudStage stage;
    // Three moves are few enough for the warning clip to play from the start.
    stage.level.levelConfig.maxMove = 3;
    stage.Play();
    auto& moves = stage.hud->StoppingCondition().MovementPresenter();
    const Rig& text = *Scenes::FindNode("remainMoveText")->Get<Rig>();
    EXPECT_EQ(text.PlayingClip(), "LowMoveCount");

    // The presenter hears of the five moves before the rule receives them. It can therefore hold
    // them back: the rule has 3 + 5 = 8 while the text stays at 3 until the effect arrives.
    moves.HandleExtraMovesEffect({200, -100, 0}, 5);
    auto& rule =
        *As<MovementStopCondition>(stage.controller->GetSystem<LevelStoppingSystem>()->StopConditions().front());
    rule.AddExtraMove(5);
    EXPECT_EQ(stage.TextOf("remainMoveText"), "3");
    EXPECT_EQ(text.PlayingClip(), "Idle") << "move counter stops warning once extra moves are on their way";
    stage.Run(2);
    EXPECT_EQ(stage.TextOf("remainMoveText"), "8");
    // Lowers the number on display but leaves the rule at 8, on which the sound check below
    // depends: 8 - 3 = 5 is silent and 5 - 1 = 4 warns.
    moves.ReduceRemainingMoves(1);  // as the win sequence does
    EXPECT_EQ(stage.TextOf("remainMoveText"), "7");
    EXPECT_EQ(text.PlayingClip(), "taken") << "move counter shows that a move was taken";

    const SoundSource& warning = *Scenes::FindNode("fewMovesLeft")->Get<SoundSource>();
    rule.AddExtraMove(-3);
    EXPECT_FALSE(warning.IsPlaying());
    rule.AddExtraMove(-1);
    EXPECT_TRUE(warning.IsPlaying()) << "warning sounds when four moves are left";
}

TEST(LevelHudTest, RoundsRemainingTimeUpToWholeSeconds) {
    HudStage stage;
    stage.Play();
    // 12.2 seconds are shown as 13. After 0.2 seconds exactly 12 are left, which must not be
    // rounded up again.
    TimeStopCondition time(12.2f);
    auto& presenter = *Scenes::FindNode("timeStopConditionPresenter")->Get<TimeStopConditionPresenter>();
    // The level is limited by moves, so the test shows the time presenter itself and gives it a
    // condition of its own.
    presenter.SetVisible(true);
    presenter.Setup(time);
    EXPECT_EQ(stage.TextOf("remainingTimeText"), "13");
    time.Update(0.2f);
    stage.Step();
    EXPECT_EQ(stage.TextOf("remainingTimeText"), "12");
}

TEST(LevelHudTest, LateCoinsDoNotChangeTheFinalScore) {
    HudStage stage;
    stage.Play();
    auto& coins = *Scenes::FindNode("gainedCoinsPresentationController")->Get<GainedCoinsPresentationController>();
    coins.Setup(*stage.controller);
    int appeared = 0;
    coins.Appear({stage.events, [&appeared] { ++appeared; }});
    stage.Run(1);
    EXPECT_EQ(appeared, 1);
    // Activates final scoring directly, without playing the level to its end.
    stage.controller->GetSystem<LevelFinalScoringSystem>()->OnActivated();
    // Until UpdateCoins is called, coins are simply added up: 0 + 2 = 2.
    coins.AddCoin(2);
    EXPECT_EQ(stage.TextOf("coinsText"), "2");
    // UpdateCoins replaces the running count with the score of 50. A coin added after that must
    // leave 50 rather than make 51, both for an interim and for a final update.
    for (const bool isFinal : {false, true}) {
        coins.UpdateCoins(isFinal);
        coins.AddCoin(1);
        EXPECT_EQ(stage.TextOf("coinsText"), "50") << "late coin is already part of the score that is shown";
    }
}
