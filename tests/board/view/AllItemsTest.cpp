#include <gtest/gtest.h>

#include "board/model/building/GameBoardCreator.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// A board that nobody plays, as in a level editor.
struct StillBoard : IGameplayController {
    explicit StillBoard(GameBoard& board) { gameBoard = board; }
    void Update(float) override {}
};

}  // namespace

// build/pictures/items-*.png: whatever levels may place, each on a square of its own.
TEST(AllItemsTest, LeavesASheetOfThem) {
    constexpr int columns = 24, rows = 18;
    ExpectError("LemonadeEnter is not supported");
    std::size_t next = 0;
    for (int page = 1, count = 1; std::cmp_less(next, count); ++page) {
        PlayedLevel game(Stage::Show::Pictures);
        const auto& items = game.level.items.All();
        count = static_cast<int>(items.size());
        BoardConfig config;
        config.boardWidth = columns;
        for (int place = 0; place < columns * rows; ++place) {
            CellConfig& cell = config.cells.emplace_back();
            cell.cItemsArr = {*game.level.items.Find("Ground")};
            if (place % 2 || place / columns % 2 || next == items.size()) continue;
            const BaseItemConfig& item = *items[next++];
            (IsCellLayer(item.GetItemType()) ? cell.cItemsArr : cell.itemsArr).push_back(item);
        }
        StillBoard still(GameBoardCreator(config).Create());
        const Ptr<BoardPresenterNew> board = game.Open<BoardPresenterNew>("Moldes/board/Board");
        board->GetNode().SetScale(0.54f);
        board->Setup(still);
        game.Step(2);
        game.SavePicture("items-" + std::to_string(page));
    }
}
