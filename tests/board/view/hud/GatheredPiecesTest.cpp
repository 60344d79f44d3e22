/*
 * Gathers one piece of each listed kind into a goal counter and looks at its view twice: shortly
 * after the start, when it must still be there at a scale above 0.6, and later, when it must be
 * gone. The piece is pushed onto a running level and its ports are called directly, in the order
 * its kind needs.
 */
#include <gtest/gtest.h>

#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "tests/board/view/hud/HudStage.h"

// Pieces that a goal asks for must be visible on the way to their counter.
TEST(GatheredPiecesTest, StayVisibleOnTheWayToTheirCounter) {
    const struct {
        const char* kind;
        Tile& (*make)(TileFactory& factory);
    } cases[] = {
        {"Tiles.Rabbit", [](TileFactory& factory) -> Tile& { return factory.CreateRabbitTile(); }},
        {"Tiles.Mole", [](TileFactory& factory) -> Tile& { return factory.CreateMoleTile(); }},
        {"Tiles.JamJar", [](TileFactory& factory) -> Tile& { return factory.CreateJamJarTile(); }},
        {"Tiles.FishStatue", [](TileFactory& factory) -> Tile& { return factory.CreateFishStatueTile(1); }},
        {"Tiles.SandWithGem", [](TileFactory& factory) -> Tile& { return factory.CreateSandWithGemTile(1); }},
        {"Tiles.EightBall", [](TileFactory& factory) -> Tile& { return factory.CreateEightBall(TileColor::Red, 1); }},
        {"Tiles.Butterfly", [](TileFactory& factory) -> Tile& { return factory.CreateButterflyTile(TileColor::Red); }},
        {"Tiles.Buoyant", [](TileFactory& factory) -> Tile& { return factory.CreateBuoyantTile(TileColor::Red); }},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.kind);
        HudStage stage;
        // A goal must ask for the kind, and 2 leaves it open after the one piece gathered here.
        stage.level.levelConfig.goals = {HudStage::Goal(each.kind, 2)};
        stage.Play();
        Tile& piece = each.make(stage.factories.tiles);
        TileStack& home = *stage.At({2, 2}).CurrentTileStack();
        home.Push(piece);
        stage.board->CreateTilePresenterFor(piece, home);
        stage.Run(0.3f);
        // Destroys the piece in the model first; the port then takes over the view that is left.
        const auto gather = [&] {
            piece.ForceDestroy();
            Scenes::Find<GoalTargetGatheringPresentationHandler>()->GatherOnDestruction(piece, {});
        };
        // A mole is first reported as captured and then gathered like the others, through the else
        // branch below.
        if (const auto mole = As<Mole>(piece))
            Scenes::Find<MolePresentationHandler>()->HandleMoleCaptured(*mole, stage.At({2, 2}));
        // A rabbit is gathered only from the callback of its own destruction port, which may come
        // later than this call.
        if (const auto rabbit = As<Rabbit>(piece))
            Scenes::Find<RabbitDestructionPresentaionHandler>()->Destroy(
                *rabbit, {*stage.hud, [&gather](Rabbit&) { gather(); }});
        else
            gather();
        stage.Run(0.3f);
        ASSERT_TRUE(PresenterOf(piece));
        EXPECT_GT(PresenterOf(piece)->GetNode().Scale().x, 0.6f);
        if (As<Butterfly>(piece)) EXPECT_EQ(PresenterOf(piece)->GetRig()->PlayingClip(), "fly");
        if (As<EightBall>(piece))
            EXPECT_EQ(PresenterOf(piece)->GetNode().Get<Image>()->SpritePath(), "board/eight-ball");
        stage.Run(1.5f);
        EXPECT_FALSE(PresenterOf(piece));
    }
}
