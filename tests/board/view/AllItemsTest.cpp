/*
 * Draws the pieces of the board into pictures and checks that the bursts and sounds named in the
 * board's files exist. One picture test walks through the whole item list page by page. The other
 * arranges pieces on a Shelf and brings them into states by hits and fills. Both put the finished
 * board into a StillBoard, hand that to the presenter, let it run for a moment and then save.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

#include "board/model/building/GameBoardCreator.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/BoardDrawing.h"

namespace {

// A board without a game, as in the level editor.
struct StillBoard : IGameplayController {
    explicit StillBoard(GameBoard& board) { gameBoard = board; }
    // Does nothing, so this controller never moves the board on while the view is animated and
    // drawn.
    void Update(float) override {}
};

// Arranges pieces side by side, line by line.
class Shelf {
  public:
    // Nothing wraps or checks these limits. A line must fit into Width, and the heights given to
    // StartLine must fit into Height: the lines used below begin at rows 0, 2, 4, 5, 6 and 7, and
    // the last is 4 high, which ends at 11.
    static constexpr int Width = 21, Height = 12;

    GameBoard& board = BoardDrawing::Read(Squares());

    template <class T = Tile>
    T& Put(Tile& tile) {
        // Null for an ordinary tile, which then takes one square. It is dereferenced only for
        // squares other than the first, and only a composite tile has those.
        const auto large = As<CompositeTile>(tile);
        const IntVector2 size = large ? large->GetSize().internalSize : IntVector2{1, 1};
        const IntVector2 place = Take(size);
        // The tile itself goes to the first square and each other square gets a slave of it. A
        // tile of size 2 by 1 therefore fills its place and puts one slave to the right.
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x)
                BoardDrawing::PutTile(*board.GetCellStackBoard()[place + IntVector2{x, y}],
                                      x + y == 0 ? tile : TileFactory().CreateSlaveTile(*large));
        return *As<T>(tile);
    }
    void Put(std::initializer_list<Ptr<Cell>> layers) {
        // The first layer alone decides how much room is taken, so a composite cell has to come
        // first, and the list must not be empty. All layers are pushed onto the first square of
        // that room.
        const auto large = As<CompositeCell>(*layers.begin());
        CellStack& square = *board.GetCellStackBoard()[Take(large ? large->GetSize().internalSize : IntVector2{1, 1})];
        for (const Ptr<Cell> layer : layers) square.Push(*layer);
    }
    void StartLine(int height = 1) {
        // Steps down by the height of the line that ends, not of the one that begins. The first
        // call steps by 0 and so starts at the top row.
        next = {0, next.y + lineHeight};
        lineHeight = height;
    }

  private:
    static std::string Squares() {
        std::string squares;
        // Rows are separated by single spaces, with none before the first.
        for (int y = 0; y < Height; ++y) squares += (y ? " " : "") + std::string(Width, '.');
        return squares;
    }
    // The leading colons are needed because inside this class the plain name means this function.
    static ::TileFactory& TileFactory() { return ServiceLocator::Find<::TileFactory>(); }
    IntVector2 Take(IntVector2 size) {
        // Returns the old position and moves only to the right. Going down is left to StartLine.
        const IntVector2 place = next;
        next.x += size.x;
        return place;
    }

    IntVector2 next;
    int lineHeight = 0;
};

// Does not ask DoesAcceptHit, so the caller has to choose a hit that suits the piece. Zero times
// leaves the piece new, which the loops below use for their first picture.
void Hit(Tile& tile, int times, TileColor color = TileColor::None) {
    for (int i = 0; i < times; ++i) tile.Hit(HitType::Side, {.color = color});
}

constexpr TileColor allColors[] = {TileColor::Red,  TileColor::Green,  TileColor::Blue,
                                   TileColor::Pink, TileColor::Purple, TileColor::Yellow};

OrderedSet<TileColor> SomeColors(int count) {
    OrderedSet<TileColor> colors;
    // Takes the first colors of the list, so 2 gives red and green. The count must not exceed the
    // six entries of allColors.
    for (int i = 0; i < count; ++i) colors.insert(allColors[i]);
    return colors;
}

void FillWithCollectors(Shelf& shelf, TileFactory& tiles, LevelMemory& memory) {
    shelf.StartLine(2);
    for (int colors : {6, 4, 3, 2, 1}) shelf.Put(tiles.CreateBeachBallTile(SomeColors(colors)));
    for (int lemonades : {9, 4, 1}) shelf.Put(tiles.CreateLemonadeTrayTile(lemonades, {}));
    for (int popped : {0, 5}) shelf.Put<IceMakerMainTile>(tiles.CreateIceMakerTile()).PopIce(popped);
    shelf.StartLine(2);
    for (int hits = 0; hits < 3; ++hits) Hit(shelf.Put(tiles.CreateGrassSack()), hits);
    for (int level : {6, 4, 2}) shelf.Put(tiles.CreateRockWithGemTile(level));
    for (int filled : {0, 3}) {
        // The handlers and their goals are created in the level's memory, so they outlive this
        // function and are still there when the board is drawn.
        const auto target = [&memory](const GoalTargetType& goal) -> TableClothTargetHandler& {
            return memory.New<TableClothTargetHandler>(true, goal, 12);
        };
        auto& nuts = target(memory.New<SimpleGoalType>(TypeOf<Nut>()));
        auto& beads = target(memory.New<ColoredGoalType>(TypeOf<ColoredBead>(), TileColor::Red));
        // Only the nuts are filled, so the second cloth shows one target in progress beside one
        // that is untouched.
        nuts.IncreaseFill(filled);
        shelf.Put(tiles.CreateTableClothMainTile({2, 2}, nuts, beads));
    }
    for (const Size size : {Size(2, 1), Size(1, 2), Size(1, 1)})
        shelf.Put(tiles.CreateVaseTile({TileColor::Red, TileColor::Blue, TileColor::Green}, size));
    shelf.StartLine();
    for (int colors : {6, 4, 3, 2, 1}) shelf.Put(tiles.CreateCakeTile(SomeColors(colors)));
    shelf.Put(tiles.CreateJamJarTile());
    // The first side hit fills an empty jar with the color of the hit, which gives one filled jar
    // for each color after the empty one.
    for (TileColor color : allColors) Hit(shelf.Put(tiles.CreateJamJarTile()), 1, color);
    // Shows the cleaner empty, half full and full, measured against the 12 it is created with.
    for (int fill : {0, 6, 12})
        shelf.Put<VacuumCleaner>(tiles.CreateVacuumCleaner(TileColor::Red, 12, Direction::Right, 0)).IncreaseFill(fill);
}

void FillWithStates(Shelf& shelf, TileFactory& tiles) {
    shelf.StartLine();
    // The locks are shown first, then a closed mailbox without a lock, then open ones with fewer
    // and fewer letters.
    for (int lock : {3, 2, 1}) shelf.Put(tiles.CreateMailboxTile(lock, 3, true));
    shelf.Put(tiles.CreateMailboxTile(0, 3, false));
    for (int letters : {3, 2, 1}) shelf.Put(tiles.CreateMailboxTile(0, letters, true));
    for (int hits = 0; hits < 4; ++hits) Hit(shelf.Put(tiles.CreateGardenTile()), hits);
    for (int hits = 0; hits < 3; ++hits) Hit(shelf.Put(tiles.CreateChickenNestTile()), hits);
    shelf.Put(tiles.CreateChickTile());
    for (int moves : {15, 5, 2}) shelf.Put(tiles.CreateGasCylinder(TileColor::Blue, moves));
    for (int hits : {9, 2}) shelf.Put(tiles.CreateEightBall(TileColor::Red, hits));
    shelf.StartLine();
    const std::vector<const Type*> loads[] = {
        {&TypeOf<Bomb>()},
        {&TypeOf<Rocket>(), &TypeOf<Bomb>()},
        {&TypeOf<Honey>(), &TypeOf<Chick>(), &TypeOf<Lemonade>()},
    };
    for (const auto& load : loads) shelf.Put(tiles.CreateDuckTile(load));
    using enum BlanketRopeDirection;
    // The first blanket is held at its sides, the second at its corners, and the last has no ropes
    // left.
    const OrderedMap<BlanketRopeDirection, int> ropes[] = {
        {{Up, 1}, {Right, 2}, {Down, 3}, {Left, 1}}, {{UpLeft, 1}, {UpRight, 2}, {DownLeft, 3}, {DownRight, 1}}, {}};
    for (const auto& held : ropes) {
        shelf.Put(tiles.CreateBlanketTile(held));
        shelf.Put(tiles.CreateCatFood());
    }
    for (int level : {5, 4, 3, 2, 1}) shelf.Put(tiles.CreateFireflyJar(level));
    for (int level : {3, 2, 1}) shelf.Put(tiles.CreateLouieTile(level));
}

void FillWithFloors(Shelf& shelf, CellFactory& cells) {
    shelf.StartLine(4);
    // The same mushroom is shown under grass of falling level and, after this loop, without grass.
    for (int level : {3, 2, 1})
        shelf.Put({cells.CreateMainMushroomCell(Direction::Right, 1), cells.CreateGrassCell(level)});
    shelf.Put({cells.CreateMainMushroomCell(Direction::Right, 1)});
    shelf.Put({cells.CreateIvyRootCell()});
    for (int size : {1, 2}) {
        shelf.Put({cells.CreateMainArtifactCell(Direction::Right, size)});
        shelf.Put({cells.CreateMainArtifactWithRocketCell(Direction::Down, size)});
        shelf.Put({cells.CreateMainArtifactCell(Direction::Down, size)});
    }
}

}  // namespace

// build/pictures/pieces-*.png show everything that levels can place, each on its own square.
TEST(AllItemsTest, SavesPicturesOfAllPieces) {
    constexpr int columns = 24, rows = 18;
    ExpectError("LemonadeEnter is not supported");
    std::size_t next = 0;
    // The number of items is known only once a level is loaded inside the loop, so count starts at
    // 1 to let the first page begin. The index next lives outside the loop and carries on from
    // page to page, which relies on each new level listing the items in the same order.
    for (int page = 1, count = 1; std::cmp_less(next, count); ++page) {
        PlayedLevel game(Stage::Show::Pictures);
        const auto& items = game.level.items.All();
        count = static_cast<int>(items.size());
        BoardConfig config;
        config.boardWidth = columns;
        for (int place = 0; place < columns * rows; ++place) {
            CellConfig& cell = config.cells.emplace_back();
            cell.cItemsArr = {*game.level.items.Find("Ground")};
            // Only even columns of even rows are used, so each piece has bare ground around it and
            // a page holds 12 times 9, or 108 pieces. Place 50 is column 2 of row 2 and is used,
            // while place 26 is in row 1 and is skipped. After the last item the remaining places
            // stay bare.
            if (place % 2 || place / columns % 2 || next == items.size()) continue;
            // The index moves on only for a place that is used. A cell layer joins the ground in
            // the same list and comes after it, anything else goes into the list of items.
            const BaseItemConfig& item = *items[next++];
            (IsCellLayer(item.GetItemType()) ? cell.cItemsArr : cell.itemsArr).push_back(item);
        }
        StillBoard still(GameBoardCreator(config).Create());
        const Ptr<BoardPresenterNew> board = game.Open<BoardPresenterNew>("Moldes/board/Board");
        board->GetNode().SetScale(0.54f);
        board->Setup(still);
        game.Run(0.6f);
        game.SavePicture("pieces-" + std::to_string(page));
    }
}

// build/pictures/pieces-states.png shows the states that pieces reach only during a level.
TEST(AllItemsTest, SavesPicturesOfStates) {
    PlayedLevel game(Stage::Show::Pictures);
    Shelf shelf;
    FillWithCollectors(shelf, game.level.factories.tiles, game.level.memory);
    FillWithStates(shelf, game.level.factories.tiles);
    FillWithFloors(shelf, game.level.factories.cells);
    StillBoard still(shelf.board);
    const Ptr<BoardPresenterNew> board = game.Open<BoardPresenterNew>("Moldes/board/Board");
    board->GetNode().SetScale(0.8f);
    board->Setup(still);
    game.Run(0.6f);
    game.SavePicture("pieces-states");
}

// A piece without its burst could not be hit, and one without its sound would be silent.
TEST(AllItemsTest, AllNamedBurstsAndSoundsExist) {
    const auto read = [](const std::filesystem::path& file) {
        std::ifstream stream(file);
        return std::string(std::istreambuf_iterator<char>(stream), {});
    };
    const std::string bursts = read("assets/Moldes/board/Bursts.json");
    // The names are found as plain text, so the files need exactly one space after the colon. The
    // raw string needs its own delimiter because the pattern contains a bracket followed by a
    // quote.
    const std::regex named(R"re("(burst|sound)": "([^"]+)")re");
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/Moldes/board")) {
        if (!file.is_regular_file()) continue;
        // Must be a named variable, since the iterators below point into this text.
        const std::string molde = read(file);
        for (std::sregex_iterator found(molde.begin(), molde.end(), named), end; found != end; ++found) {
            const std::string what = (*found)[1];
            // One color stands for all: a name with the placeholder is looked up only in its red
            // form.
            const std::string name = std::regex_replace(found->str(2), std::regex("\\{color\\}"), "red");
            // A burst has to be listed in Bursts.json, while a sound is the path of its own file
            // below assets, written without the ending.
            EXPECT_TRUE(what == "burst" ? bursts.find("\"name\": \"" + name + '"') != bursts.npos
                                        : std::filesystem::exists("assets/" + name + ".json"))
                << file.path() << ": there is no " << what << " " << name;
        }
    }
}
