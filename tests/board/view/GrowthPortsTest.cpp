#include <gtest/gtest.h>

#include "board/engine/Records.h"
#include "board/model/components/Goals.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

// Where in a drawing what stands.
struct Placed {
    char letter;
    std::string_view floor;
    std::string_view tile;
};

struct GrowingLevel : PlayedLevel {
    GrowingLevel(std::string_view drawing, std::initializer_list<Placed> pieces) : PlayedLevel(Stage::Show::Pictures) {
        std::string squares(drawing);
        std::ranges::replace_if(squares, [](char letter) { return letter != ' ' && letter != '#'; }, '.');
        DrawnLevel config(level.items, squares);
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
        std::erase(squares = drawing, ' ');
        for (std::size_t i = 0; i < squares.size(); ++i)
            for (const Placed& piece : pieces) {
                if (piece.letter != squares[i]) continue;
                if (!piece.floor.empty()) config.cells[i].cItemsArr.push_back(*level.items.Find(piece.floor));
                if (!piece.tile.empty()) config.cells[i].itemsArr = {*level.items.Find(piece.tile)};
            }
        Play(static_cast<const BoardConfig&>(config));
    }
    void Hit(IntVector2 square) {
        level.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->tileStacksHitData.push_back(
            {At(square).CurrentTileStack(), GeneralHitCause, HitType::Direct});
        Step();
    }
};

}  // namespace

TEST(GrowthPortsTest, Film) {
    GrowingLevel game("....... ....... ...X... ....... .......", {{'X', "", "RocketBoxRed"}});
    game.Hit({3, 2});
    for (int i = 0; i < 10; ++i) {
        game.SavePicture("film-box-" + std::to_string(i));
        game.Step(6);
    }
}
