#pragma once

#include <gtest/gtest.h>
#include <initializer_list>
#include <string>
#include <string_view>

#include "board/model/LevelMemory.h"
#include "board/model/building/GameBoardCreator.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "tests/support/TestServices.h"

// A level that a test writes square by square, and everything that is needed to build it:
//
//     Squares(2, {"Ground Entrance | BeadRed Ice1", "Ground",
//                 "River",                          ""});
//     GameBoard& board = GameBoardCreator(level).Create();
class LevelTest : public testing::Test {
  protected:
    LevelTest() {
        for (Service* factory : std::initializer_list<Service*>{&tileFactory, &cellFactory, &cellAttachmentFactory})
            ServiceLocator::Register(*factory);
        level.name = "test";
    }

    // Each square lists the items of its floor and, after a bar, its tiles, both from the bottom up.
    void Squares(int width, std::initializer_list<std::string_view> squares) {
        level.boardWidth = width;
        level.cells.clear();
        for (std::string_view square : squares) {
            const std::size_t bar = square.find('|');
            CellConfig& cell = level.cells.emplace_back();
            cell.cItemsArr = Items(square.substr(0, bar));
            if (bar != square.npos) cell.itemsArr = Items(square.substr(bar + 1));
        }
    }
    std::vector<ItemReference> Items(std::string_view ids) const {
        std::vector<ItemReference> items;
        while ((ids = ids.substr(std::min(ids.find_first_not_of(' '), ids.size()))) != "") {
            const std::string_view id = ids.substr(0, ids.find(' '));
            items.push_back(*catalogue.Find(id));
            ids.remove_prefix(id.size());
        }
        return items;
    }

    TestServices services;
    bool isDoubleRainbowActive = false;
    MainTileFactory tileFactory{{services.clock, [this] { return isDoubleRainbowActive; }}};
    MainCellFactory cellFactory;
    MainCellAtttachmentFactory cellAttachmentFactory;
    LevelMemory memory{7};
    const ItemCatalogue& catalogue = ReadOnce();
    BoardConfig level;

  private:
    static const ItemCatalogue& ReadOnce() {
        static const ItemCatalogue catalogue;
        return catalogue;
    }
};
