#include <gtest/gtest.h>

#include "board/engine/HitApplyingSystem.h"
#include "tests/board/view/PlayedLevel.h"

TEST(PortsTest, AViewOfSeveralPortsIsFoundForEach) {
    PlayedLevel game;
    game.Play(DrawnLevel(game.level.items, "..... ..... ....."));
    const IGameplayController& controller = *game.level.controller;
    EXPECT_TRUE(controller.GetPresentationHandler<TileStackHitPresentationHandler>());
    EXPECT_TRUE(controller.GetPresentationHandler<CellStackHitPresentationHandler>());
    EXPECT_TRUE(controller.GetPresentationHandler<CellAttachmentHitPresentationHandler>());
}
