/*
 * Checks the small animations of single pieces: sparks, warnings, counters, filling jars, opening
 * flowers and the way pieces leave. The fixture plays a small board, hides the beads of a square
 * and puts the piece under test on top with a view of its own. Tests change the model first and
 * then play the effect on the view, or let the destruction handler do so. A shared counter tells
 * whether completion came at once or after the animation.
 */
#include <gtest/gtest.h>

#include "board/engine/CreationController.h"
#include "board/engine/DestructionSystem.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/Vase.h"
#include "board/view/CellPresenter.h"
#include "board/view/GameplayFeedback.h"
#include "board/view/IGoalTargetGathering.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct LivelyPiecesTest : testing::Test, Living {
    LivelyPiecesTest() {
        game.PlayExactly("BRGYR RGBRB");
        // The doubled size affects world positions, but not the scale that a piece's own node
        // reports.
        game.level.board->GetNode().SetScale(2);
    }
    TilePresenter& Put(Tile& tile, IntVector2 square) {
        TileStack& home = *game.At(square).CurrentTileStack();
        // The views below are hidden before the tile is pushed, while the stack holds nothing but
        // the old tiles.
        for (Tile& below : home.Stack()) PresenterOf(below)->GetNode().SetActive(false);
        home.Push(tile);
        game.level.board->CreateTilePresenterFor(tile, home);
        return *PresenterOf(tile);
    }
    static std::string PictureOf(const TilePresenter& view) { return view.GetNode().Get<Image>()->SpritePath(); }
    static Node& NumberOn(const TilePresenter& view) { return *view.GetNode().FindNode("numberText"); }

    PlayedLevel game{Stage::Show::Pictures};
    TileFactory& tiles = game.level.factories.tiles;
    int completed = 0;
    Delegate<> onCompleted{*this, [this] { ++completed; }};
};

}  // namespace

TEST_F(LivelyPiecesTest, FuseSparkMovesWhileItsPieceStaysStill) {
    Tile* const special[] = {&tiles.CreateBombTile(), &tiles.CreateDynamiteTile(), &tiles.CreateTNTBarrelTile(),
                             &tiles.CreateRocketTile(), &tiles.CreateRainbowTile()};
    for (int x = 0; x < 5; ++x) Put(*special[x], {x, 0});
    game.Run(0.6f);
    game.SavePicture("fuses-1");
    const Node& spark = *PresenterOf(*special[0])->GetNode().FindNode("spark");
    const Vector3 before = spark.WorldPosition();
    game.Run(0.5f);
    game.SavePicture("fuses-2");
    // The spark is measured in world space, which also catches movement that comes from a parent
    // node.
    EXPECT_GT((spark.WorldPosition() - before).Length(), 1);
    // The scale must be exactly 1, so a pulse of the whole bomb would fail here.
    EXPECT_EQ(PresenterOf(*special[0])->GetNode().Scale().x, 1) << "bomb itself does not change its size";
}

TEST_F(LivelyPiecesTest, ExplodingBarrelShowsABriefFeedbackEffect) {
    Tile& barrel = tiles.CreateTNTBarrelTile();
    Put(barrel, {1, 0});
    // The whole tree is searched, because the effect need not be placed under the board.
    const auto shown = [this] { return game.Root().FindAll<GeneralGameplayFeedBack>().size(); };
    game.level.controller->GetPresentationHandler<DefaultDestructionPresentationHandler>()->Destroy(barrel,
                                                                                                    onCompleted);
    EXPECT_EQ(shown(), 1u);
    EXPECT_TRUE(game.RunUntil([&] { return shown() == 0; }, 5));
}

TEST_F(LivelyPiecesTest, DestroyedPieceWithoutGoalShrinksAway) {
    Tile* const pieces[] = {&tiles.CreateFishStatueTile(1), &tiles.CreateJamJarTile(), &tiles.CreateSandWithGemTile(1)};
    for (int x = 0; x < 3; ++x) {
        const Node& view = Put(*pieces[x], {x, 0}).GetNode();
        game.Run(0.5f);
        pieces[x]->ForceDestroy();
        game.level.controller->GetPresentationHandler<DefaultDestructionPresentationHandler>()->Destroy(*pieces[x],
                                                                                                        onCompleted);
        float size = 1;
        // Each earlier piece has added 1 to the counter, so it equals x until this piece has
        // finished. For the second piece the loop runs while it is 1. The size is read before each
        // step, which leaves the last one seen before completion.
        for (; completed == x; game.Step()) size = view.Scale().x;
        EXPECT_LT(size, 0.5f) << typeid(*pieces[x]).name();
    }
    Cell& artifact = game.level.factories.cells.CreateMainArtifactCell(Direction::Right, 1);
    game.At({3, 1}).Push(artifact);
    game.level.board->CreateCellPresenterFor(artifact, game.At({3, 1}));
    game.Run(0.5f);
    // Cells leave through a call without a callback, so the size is checked after a fixed time.
    PresentationDestructionUtility::Destroy(artifact);
    game.Run(0.2f);
    EXPECT_LT(artifact.GetComponent<CellPresenter>()->GetNode().Scale().x, 0.5f);
}

TEST_F(LivelyPiecesTest, ChargedRocketBoxBurstsAtItsSwollenSize) {
    Tile& box = tiles.CreateRocketBoxTile(TileColor::Blue);
    TilePresenter& view = Put(box, {0, 0});
    view.Play("charge");
    game.Run(0.5f);
    box.ForceDestroy();
    view.PlayHitEffect(onCompleted);
    // No time has passed since the hit, so the box must still have the size it reached while
    // charging and not snap back to 1 before it bursts.
    EXPECT_GT(view.GetNode().Scale().x, 1.1f);
}

TEST_F(LivelyPiecesTest, GasCylinderWarnsOnce) {
    GasCylinder& cylinder = *As<GasCylinder>(tiles.CreateGasCylinder(TileColor::Blue, 5));
    const TilePresenter& view = Put(cylinder, {0, 0});
    game.Run(0.5f);
    std::vector<int> warnings;
    // The cylinder starts at 5, so the loop sees 4, 3, 2 and 1. The half second after each step
    // lets a warning end before the next number is checked.
    for (int countdown = 4; countdown > 0; --countdown) {
        cylinder.DecrementCountdown();
        if (view.GetRig()->PlayingClip() == "warn") warnings.push_back(countdown);
        // The text is read without stepping the game, so it has to follow the countdown at once.
        EXPECT_EQ(NumberOn(view).Get<Text>()->GetText(), std::to_string(countdown));
        game.Run(0.5f);
    }
    // The warning belongs to the number 3 alone and is not repeated at 2 or 1.
    EXPECT_EQ(warnings, std::vector{3});
    // Warnings must leave no trace: the size is back to normal and the number is still shown.
    EXPECT_EQ(view.GetNode().Scale(), Vector3(1, 1, 1));
    EXPECT_TRUE(NumberOn(view).IsActive());
    cylinder.ForceDestroy();
    PresenterOf(cylinder)->PlayHitEffect(onCompleted);
    EXPECT_FALSE(NumberOn(view).IsActive());
}

TEST_F(LivelyPiecesTest, CountersUseTheDigitsOfThePlayersLanguage) {
    // The language is set before the ball is created, as its number is written when the view is
    // set up.
    ServiceLocator::Find<LocalizationService>().SetCurrentLanguageCode("fa");
    const TilePresenter& ball = Put(tiles.CreateEightBall(TileColor::Red, 3, TileColor::Blue), {0, 0});
    EXPECT_EQ(NumberOn(ball).Get<Text>()->GetText(), "۳");
}

TEST_F(LivelyPiecesTest, EightBallHitsCompleteAtOnceExceptTheLast) {
    EightBall& ball = *As<EightBall>(tiles.CreateEightBall(TileColor::Red, 3, TileColor::Blue));
    // The ball takes the place of a piece that is already on the board, which makes its view begin
    // with the hit clip.
    game.level.controller->Shared<CreationController>().ReplaceTileInBoard(ball, game.At({0, 0}));
    TilePresenter& view = *PresenterOf(ball);
    EXPECT_EQ(view.GetRig()->PlayingClip(), "hit") << "new eight ball shows the hit on the piece it replaced";
    game.Run(0.15f);
    game.SavePicture("eight-ball-turns");
    game.Run(0.5f);
    ball.Hit(HitType::Side, {});
    view.PlayHitEffect(onCompleted);
    EXPECT_EQ(completed, 1) << "eight ball's hit completes at once unless it is the last";
    ball.Hit(HitType::Side, {});
    view.PlayHitEffect(onCompleted);
    // This hit is the last one. Its completion is held back until the ball is gathered, so the
    // counter stays at 1.
    EXPECT_EQ(completed, 1);
    As<IGoalTargetGathering>(view)->OnGoalTargetGathering();
    game.Run(0.2f);
    game.SavePicture("eight-ball-leaves");
    // By now the turning ball has to show the plain eight ball.
    EXPECT_EQ(PictureOf(view), "board/eight-ball");
    game.Run(1);
    EXPECT_EQ(completed, 2);
}

TEST_F(LivelyPiecesTest, LastVaseFlowerOpensInPlace) {
    Vase& vase = *As<Vase>(tiles.CreateVaseTile({TileColor::Red, TileColor::Blue}, Size(3, 1)));
    TilePresenter& view = Put(vase, {0, 0});
    const Ref<VaseFlowerPresenter> last = view.GetNode().FindAll<VaseFlowerPresenter>().back();
    // Using up the first flower starts the last one moving towards its place.
    As<VaseTilePresenter>(view)->AnimateFlowerConsumption(*vase.TryConsumeCurrentFlower());  // the last flower moves up
    game.Run(0.1f);
    vase.TryConsumeCurrentFlower();
    // The place is taken in the middle of that move. The flower has to open right there, and
    // neither finish the move nor jump to its end.
    const Vector3 place = last->GetNode().WorldPosition();
    view.PlayHitEffect(onCompleted);
    game.Run(0.2f);
    EXPECT_LT((last->GetNode().WorldPosition() - place).Length(), 1);
    float size = 1;
    // The loop keeps the size from the last frame before completion.
    for (; completed == 0; game.Step()) size = last->GetNode().Scale().x;
    EXPECT_LT(size, 0.3f) << "flower that no goal needs shrinks away";
}

TEST_F(LivelyPiecesTest, JamJarFillsWithTheColorOfItsHit) {
    JamJar& jar = *As<JamJar>(tiles.CreateJamJarTile());
    TilePresenter& view = Put(jar, {0, 0});
    Put(tiles.CreateHoneyTile(), {1, 0});
    const Node& jam = *view.GetNode().FindNode("jam");
    game.Run(0.5f);
    EXPECT_FALSE(jam.IsActive());
    // The jar takes the hit before its effect is played, so that the effect finds the colour to
    // fill with.
    jar.Hit(HitType::Side, {.color = TileColor::Purple});
    view.PlayHitEffect(onCompleted);
    game.Run(0.15f);
    game.SavePicture("jam-rises");
    EXPECT_TRUE(jam.IsActive());
    EXPECT_EQ(jam.Get<Image>()->SpritePath(), "board/jam-purple");
    // The jam is still rising, so completion has to wait until the jar is full.
    EXPECT_EQ(completed, 0);
    game.Run(0.5f);
    game.SavePicture("jam-full");
    EXPECT_EQ(completed, 1);

    JamJar& odd = *As<JamJar>(tiles.CreateJamJarTile());
    TilePresenter& oddView = Put(odd, {2, 0});
    // A hit without a colour has no jam picture to raise, so there is no animation to wait for and
    // the count goes from 1 to 2 within the call.
    odd.Hit(HitType::Side, {});
    oddView.PlayHitEffect(onCompleted);
    EXPECT_EQ(completed, 2) << "jam jar's hit completes at once for a colour without jam";
}
