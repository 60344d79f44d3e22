/*
 * Builds small levels in which one region takes a fixed shape, then checks which border piece the
 * view has at each corner point of the grid. RegionLevel turns the shape into a board config,
 * plays it and keeps the border handler found under the region's name, which the tests then ask
 * about single points. The second test changes the board during play and follows the outline
 * through its fade.
 */
#include <gtest/gtest.h>

#include "board/view/BorderPresentationHandler.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

// A region whose outline needs every kind of border piece.
constexpr std::string_view shape = "XXX.X.. X.X..X. XXX.X.. .......";

struct Region {
    std::string_view name;
    std::string_view floor;
    std::string_view tile;
};

struct RegionLevel : PlayedLevel {
    RegionLevel(const Region& region, Show show = Show::Nothing) : PlayedLevel(show) {
        const bool isBoard = region.name == "board";
        DrawnLevel config(level.items, "....... ....... ....... .......");
        std::size_t place = 0;
        for (char letter : shape) {
            if (letter == ' ') continue;
            CellConfig& cell = config.cells[place++];
            // The index has already moved on, so skipped squares still count. For the board, the
            // dots become blocks and the X squares stay as they are; for other regions the X
            // squares receive the region's items.
            if ((letter == 'X') == isBoard) continue;
            if (region.name == "blanket")  // a blanket without ropes would be removed at once
                config.blanketBoardSpecificConfigs.emplace_back(int(place) - 1).RopeConfigs = {
                    {BlanketRopeDirection::Up, 1}};
            cell.cItemsArr = {Item(isBoard ? "Block" : region.floor)};
            if (isBoard || region.tile.empty()) cell.itemsArr.clear();
            if (!region.tile.empty()) cell.itemsArr.push_back(Item(region.tile));
        }
        // A goal this high keeps the level from being won while its border is examined.
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
        Play(static_cast<const BoardConfig&>(config));
        border = this->level.board->GetNode().FindNode(region.name)->Get<BorderPresentationHandler>();
    }
    ItemReference Item(std::string_view id) const { return *level.items.Find(id); }

    Ptr<BorderPresentationHandler> border;
};

// Each name must match the name of the border's node, because the handler is looked up by it. The
// honey test picks its entry by index 3.
constexpr Region regions[] = {
    {"board", "", ""},
    {"cat-path", "CatPath", ""},
    {"river", "River", ""},
    {"honey", "Ground", "Honey"},
    {"sand", "Ground", "Sand1"},
    {"hardened-honey", "Ground", "HardenedHoney"},
    {"blanket", "Ground", "Blanket"},
};

}  // namespace

TEST(BorderPresentationHandlerTest, DrawsTheFullOutlineOfEachRegion) {
    // Pieces sit on corner points, so 7 by 4 squares need 8 by 5 entries. Point 5, 1 touches the
    // region to its north-west and south-east alone, hence cross-nwse.
    const std::string_view expected[5][8] = {
        {"outer-nw", "side-n", "side-n", "outer-ne", "outer-nw", "outer-ne", "", ""},
        {"side-w", "inner-se", "inner-sw", "side-e", "outer-sw", "cross-nwse", "outer-ne", ""},
        {"side-w", "inner-ne", "inner-nw", "side-e", "outer-nw", "cross-nesw", "outer-se", ""},
        {"outer-sw", "side-s", "side-s", "outer-se", "outer-sw", "outer-se", "", ""},
        {"", "", "", "", "", "", "", ""}};
    for (const Region& region : regions) {
        RegionLevel level(region, Stage::Show::Pictures);
        level.SavePicture("border-" + std::string(region.name));
        for (int y = 0; y < 5; ++y)
            for (int x = 0; x < 8; ++x)
                EXPECT_EQ(level.border->PieceAt({x, y}), expected[y][x])
                    << region.name << " border at " << x << ", " << y;
    }
}

TEST(BorderPresentationHandlerTest, OutlineAdaptsAfterHoneyIsRemoved) {
    RegionLevel level(regions[3]);
    level.At({5, 1}).CurrentTileStack()->Pop();
    level.Step();
    // With square 5, 1 gone, point 5, 1 touches just the square to its north-west, so the crossing
    // becomes an outer corner.
    EXPECT_EQ(level.border->PieceAt({5, 1}), "outer-se");
    EXPECT_EQ(level.border->PieceAt({6, 1}), "");
    EXPECT_EQ(level.border->PieceAt({3, 1}), "side-e");
    const auto isFading = [&level] {
        return std::ranges::any_of(level.border->GetNode().FindAll<Image>(),
                                   [](const Ref<Image>& edge) { return edge->Alpha() > 0 && edge->Alpha() < 1; });
    };
    level.Step(2);
    EXPECT_TRUE(isFading());
    level.Run(0.3f);
    EXPECT_FALSE(isFading());
}
