/*
 * Checks that presentation ports can be looked up by type, and that a swap reports its end once
 * whether or not there are pieces to move.
 */
#include <gtest/gtest.h>

#include "board/engine/HitApplyingSystem.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"
#include "tests/board/view/PlayedLevel.h"

TEST(PortsTest, HandlerOfSeveralPortsIsFoundForEachPort) {
    PlayedLevel game;
    game.Play(DrawnLevel(game.level.items, "..... ..... ....."));
    const IGameplayController& controller = *game.level.controller;
    EXPECT_TRUE(controller.GetPresentationHandler<TileStackHitPresentationHandler>());
    EXPECT_TRUE(controller.GetPresentationHandler<CellStackHitPresentationHandler>());
    EXPECT_TRUE(controller.GetPresentationHandler<CellAttachmentHitPresentationHandler>());
}

TEST(PortsTest, SwapOfEmptySquaresCompletesAtOnce) {
    PlayedLevel game;
    game.Play("... ... ...");
    ASSERT_TRUE(game.WaitForTurn());
    CellStack &one = game.At({0, 1}), &other = game.At({1, 1});
    int swaps = 0;
    const auto swap = [&] {
        Scenes::Find<SwappingPresentationHandlerImp>()->HandleSwap(one, other, {game.events, [&] { ++swaps; }});
    };
    // With one square emptied the other piece still has to travel, so the callback comes later.
    one.CurrentTileStack()->Pop();
    swap();
    EXPECT_EQ(swaps, 0);
    game.Run(0.5f);
    EXPECT_EQ(swaps, 1);

    // Now neither square has a piece, so the count must rise from 1 to 2 without a frame in
    // between.
    other.CurrentTileStack()->Pop();
    swap();
    EXPECT_EQ(swaps, 2);
}
