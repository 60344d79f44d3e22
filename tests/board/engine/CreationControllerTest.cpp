/*
 * Checks how CreationController changes a 3x3 board in which each square starts with one ground
 * cell. The fixture acts as life consumer and event listener: a creation call raises events,
 * OnEvent writes them as words into eventLog, and the tests compare that text with the state of
 * the squares and with GeneratedObjectsData. Services are registered before the board and
 * controller are set up, and the destructor clears them again, so each test begins with its own
 * set.
 */
#include <gtest/gtest.h>
#include <string>

#include "board/engine/CreationController.h"
#include "board/engine/Events.h"
#include "board/engine/GameplaySystemRule.h"
#include "board/engine/Records.h"
#include "board/model/CompositeCell.h"
#include "board/model/Tile.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "foundation/base/BasicEventManager.h"

namespace {

// A cell that takes tiles, ignores hits and cannot be destroyed, so only the calls under test
// change a stack. A size above 1x1 makes it spread over several squares.
struct Ground : CompositeCell {
    explicit Ground(Size size = Size(1, 1)) : CompositeCell(size) {}
    bool CanContainTile() const override { return true; }
    void Hit() override {}
    bool IsDestroyed() const override { return false; }
    bool InteralDoesAcceptDirectHit() const override { return false; }
    bool InteralDoesAcceptSideHit() const override { return false; }
};

// Writes x and y without a separator, so "12" means x = 1, y = 2. This is unambiguous only while
// both are single digits, as on this 3x3 board.
std::string At(const CellStack& cellStack) {
    return std::to_string(cellStack.Position().x) + std::to_string(cellStack.Position().y);
}

class CreationControllerTest : public testing::Test, LifeConsumer, public EventListener {
  protected:
    CreationControllerTest() {
        ServiceLocator::Init();
        ServiceLocator::Register(events);
        ServiceLocator::Register(tileFactory);
        ServiceLocator::Register(cellFactory);
        events.Register(*this);
        for (const auto& [x, y, none] : squares.LeftToRightTopDown()) {
            squares.Set({x, y}, memory.New<CellStack>(x, y));
            squares(x, y)->Push(memory.New<Ground>());
        }
        controller.Setup(memory.New<GameBoard>(squares), *this, DifficultyLevel::Normal);
    }
    ~CreationControllerTest() override { ServiceLocator::Clear(); }
    void ConsumeLife() override {}
    void OnEvent(const GameEvent& event, Ptr<Living> sender) override {
        // The position comes from the parent of the tile stack, so the stack must already be
        // attached to its square when the event is raised.
        if (auto stack = As<TileStackGeneratedEvent>(event))
            eventLog += "stack " + At(*stack->tileStack.Parent()) + " ";
        if (auto tile = As<TileGeneratedEvent>(event)) eventLog += "tile " + At(*tile->tileStack.Parent()) + " ";
        if (auto cell = As<CellGeneratedEvent>(event)) eventLog += "cell " + At(cell->cellStack) + " ";
        if (auto cell = As<CellReorderedEvent>(event)) eventLog += "order " + At(cell->cellStack) + " ";
    }

    BasicEventManager events;
    MainTileFactory tileFactory;
    MainCellFactory cellFactory;
    LevelMemory memory;
    CellStackBoard squares{3, 3};
    // Declared after memory, which it is allocated in, and before generated, which refers into its
    // blackboard. The empty span gives it no system rules.
    GameplayController& controller = memory.New<GameplayController>(memory, std::span<const GameplaySystemRule>());
    CreationController& Creation() { return controller.Shared<CreationController>(); }
    GeneratedObjectsData& generated = *controller.FrameCenteredBlackBoard().GetComponent<GeneratedObjectsData>();
    std::string eventLog;
};

}  // namespace

TEST_F(CreationControllerTest, PlacesTilesOnTopAndReplacesThem) {
    Tile& first = memory.New<Tile>();
    Tile& second = memory.New<Tile>();
    Tile& third = memory.New<Tile>();
    CellStack& square = *squares(1, 2);
    Creation().PlaceTileInBoard(first, square);
    Creation().PlaceTileInBoard(second, square);
    // The empty square first needs a tile stack. The second tile joins that stack, so only a tile
    // event follows.
    EXPECT_EQ(eventLog, "stack 12 tile 12 tile 12 ");
    EXPECT_EQ(&square.CurrentTileStack()->Top(), &second);
    EXPECT_EQ(square.CurrentTileStack()->Position(), FloatVector2(1, 2));
    EXPECT_EQ(generated.tiles.size(), 2u);

    // Kept because CurrentTileStack() gives the new stack after the replacement. The old one must
    // be destroyed, and the replacing tile adds a stack event but neither a tile event nor a
    // record.
    TileStack& before = *square.CurrentTileStack();
    Creation().ReplaceTileInBoard(third, square);
    EXPECT_TRUE(before.IsDestroyed());
    EXPECT_EQ(&square.CurrentTileStack()->Top(), &third);
    EXPECT_EQ(eventLog, "stack 12 tile 12 tile 12 stack 12 ");
    EXPECT_EQ(generated.tiles.size(), 2u);
}

TEST_F(CreationControllerTest, PlacesACompositeCellWithItsSlaves) {
    Ground& large = memory.New<Ground>(Size(2, 2));
    Creation().PlaceCellInBoard(large, *squares(1, 1));
    // The 2x2 cell covers x and y from 1 to 2: the master at 11 and three slaves, which makes four
    // events and four records.
    EXPECT_EQ(eventLog, "cell 11 cell 12 cell 21 cell 22 ");
    EXPECT_EQ(large.Slaves().size(), 3u);
    EXPECT_EQ(&As<SlaveCell>(squares(2, 2)->Top())->Master(), &large);
    EXPECT_EQ(generated.cells.size(), 4u);
}

TEST_F(CreationControllerTest, MovesACellToTheTop) {
    CellStack& square = *squares(0, 0);
    Cell& bottom = square.Top();
    Ground& middle = memory.New<Ground>();
    Ground& top = memory.New<Ground>();
    square.Push(middle);
    square.Push(top);
    // The second call finds the cell already on top: the order stays the same, yet the event is
    // raised again. Stack() lists the layers from the top down.
    for (int times = 0; times < 2; ++times) Creation().MoveToTop(bottom);
    std::vector<Cell*> layers;
    for (Cell& cell : square.Stack()) layers.push_back(&cell);
    EXPECT_EQ(layers, (std::vector<Cell*>{&bottom, &top, &middle}));
    EXPECT_EQ(eventLog, "order 00 order 00 ");

    // Pops the cell that was just moved up. Moving a cell that is no longer in the stack must
    // throw and leave the other two in place.
    square.Pop();
    EXPECT_THROW(Creation().MoveToTop(bottom), std::logic_error);
    EXPECT_EQ(square.Stack().size(), 2u);
}
