#include <gtest/gtest.h>

#include "board/engine/Records.h"
#include "tests/board/view/hud/HudStage.h"

// Pieces that stay, and others that were buried.
TEST(GivingPortsTest, WhatPiecesGiveIsCountedWhereItArrives) {
    const struct {
        std::string_view item;
        std::string_view goal;
        std::vector<std::size_t> covered;
        HitCause cause;
        HitType hitType;
    } cases[] = {
        {"MailboxUnlocked", "Tiles.MailboxLetter", {}, {}, HitType::Direct},
        {"RockWithGem4", "Tiles.SandWithGem", {15, 20, 21}, {}, HitType::Direct},
        {"Vase", "Tiles.VaseFlower", {15}, {.color = TileColor::Red}, HitType::Side},
        {"Grass1", "Cells.ArtifactMainCell", {}, {}, HitType::Direct},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.item);
        HudStage stage(HudStage::Show::Pictures, "...... ...... ...... ...... ......");
        stage.level.levelConfig.goals = {HudStage::Goal(each.goal, 2)};
        const BaseItemConfig& item = *stage.items.Find(each.item);
        if (IsCellLayer(item.GetItemType())) {
            for (const std::size_t place : {14, 20}) stage.level.cells[place].cItemsArr.push_back(item);
            stage.level.statues.push_back({.index = 14, .size = 1, .horizontal = false});
        } else {
            for (const std::size_t place : each.covered) stage.level.cells[place].itemsArr.clear();
            stage.level.cells[14].itemsArr = {item};
        }
        if (each.item == "Vase") {
            VaseBoardSpecificConfig& vase = stage.level.vaseBoardSpecificConfigs.emplace_back();
            vase.cellIndex = 14;
            vase.Flowers = {TileColor::Red, TileColor::Blue};
            vase.Size = {2, 1};
        }
        stage.Play();
        for (const int y : {2, 3}) {
            auto& hits = *stage.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>();
            if (each.item == "Grass1")
                hits.cellStacksHitData.push_back({stage.At({2, y}), HitType::Direct});
            else if (y == 2)
                hits.tileStacksHitData.push_back({stage.At({2, 2}).CurrentTileStack(), each.cause, each.hitType});
            stage.Step(y == 2 ? 2 : 24);
        }
        stage.SavePicture("given-" + std::string(each.item));
        EXPECT_EQ(stage.hud->Goals().GoalPresenters().front()->RemainingAmount(), 2) << "it is still on its way";
        stage.Run(2);
        EXPECT_EQ(stage.hud->Goals().GoalPresenters().front()->RemainingAmount(), 1);
    }
}
