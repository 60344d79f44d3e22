#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>

#include "board/model/GameBoard.h"
#include "board/model/LevelMemory.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Rainbow.h"

// Boards as texts: each word is a row and each letter a square: "RPBBR BB.RG PP#RB".
//
//     R G B Y P K   beads: red, green, blue, yellow, purple, pink
//     r b d t *     rocket, bomb, dynamite, TNT barrel, rainbow
//     x c i o       box, chain, ice and rock of one layer, with nothing below
//     n l           nut, lemonade
//     .  #  ~       ground without tiles, a hole, and a hole through which tiles fall
//
// Write shows the topmost tile of each square, and ? for a tile without a letter.
namespace BoardDrawing {

struct Piece {
    char letter;
    const std::type_info& type;
    TileColor color;
    Tile& (*make)(TileFactory&);
};

template <TileColor Color>
constexpr Tile& MakeBead(TileFactory& factory) {
    return factory.CreateCleanColoredBeadTile(Color);
}

inline const Piece pieces[] = {
    {'R', typeid(ColoredBead), TileColor::Red, MakeBead<TileColor::Red>},
    {'G', typeid(ColoredBead), TileColor::Green, MakeBead<TileColor::Green>},
    {'B', typeid(ColoredBead), TileColor::Blue, MakeBead<TileColor::Blue>},
    {'Y', typeid(ColoredBead), TileColor::Yellow, MakeBead<TileColor::Yellow>},
    {'P', typeid(ColoredBead), TileColor::Purple, MakeBead<TileColor::Purple>},
    {'K', typeid(ColoredBead), TileColor::Pink, MakeBead<TileColor::Pink>},
    {'r', typeid(Rocket), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateRocketTile(); }},
    {'b', typeid(Bomb), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateBombTile(); }},
    {'d', typeid(Dynamite), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateDynamiteTile(); }},
    {'t', typeid(TNTBarrel), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateTNTBarrelTile(); }},
    {'*', typeid(Rainbow), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateRainbowTile(); }},
    {'x', typeid(Box), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateBoxTile(1); }},
    {'c', typeid(Chain), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateChainTile(1); }},
    {'i', typeid(Ice), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateIceTile(1); }},
    {'o', typeid(Rock), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateRockTile(1); }},
    {'n', typeid(Nut), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateNutTile(1); }},
    {'l', typeid(Lemonade), TileColor::None, [](TileFactory& f) -> Tile& { return f.CreateLemonadeTile(); }},
};

inline Tile& MakeTile(char letter) {
    for (const Piece& piece : pieces)
        if (piece.letter == letter) return piece.make(ServiceLocator::Find<TileFactory>());
    throw std::invalid_argument(std::string("no tile is drawn as ") + letter);
}

// Puts the tile on top of the square's other tiles, if there are any.
inline Tile& PutTile(CellStack& square, Tile& tile) {
    if (!square.HasTileStack()) {
        TileStack& tileStack = ServiceLocator::Find<TileFactory>().CreateTileStack();
        tileStack.SetPosition(square.Position());
        square.SetCurrnetTileStack(tileStack);
    }
    square.CurrentTileStack()->Push(tile);
    return tile;
}

inline CellStack& MakeSquare(IntVector2 position, char letter) {
    CellFactory& factory = ServiceLocator::Find<CellFactory>();
    CellStack& square = factory.CreateCellStack(position.x, position.y);
    const bool isHole = letter == '#' || letter == '~';
    square.Push(isHole ? factory.CreateEmptyCell(letter == '~') : factory.CreateGroundCell());
    if (!isHole && letter != '.') PutTile(square, MakeTile(letter));
    return square;
}

inline GameBoard& Read(std::string_view drawing) {
    const int width = static_cast<int>(std::min(drawing.find(' '), drawing.size()));
    const int height = static_cast<int>(drawing.size() + 1) / (width + 1);
    CellStackBoard& squares = LevelMemory::Newest().New<CellStackBoard>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) squares.Set({x, y}, MakeSquare({x, y}, drawing.at(x + y * (width + 1))));
    return LevelMemory::Newest().New<GameBoard>(squares);
}

inline char LetterOf(const CellStack& square) {
    if (!square.HasTileStack() || square.CurrentTileStack()->IsDepleted())
        return square.Top().CanContainTile() ? '.' : '#';
    const Tile& tile = square.CurrentTileStack()->Top();
    const Ptr<TileColorComponent> color = tile.componentCache.colorComponent;
    for (const Piece& piece : pieces)
        if (typeid(tile) == piece.type && (color ? color->color : TileColor::None) == piece.color) return piece.letter;
    return '?';
}

inline std::string Write(const GameBoard& board) {
    std::string drawing;
    for (const CellStack& square : board.leftToRightTopDownCellStackArray) {
        if (square.Position().x == 0 && !drawing.empty()) drawing += ' ';
        drawing += LetterOf(square);
    }
    return drawing;
}

}  // namespace BoardDrawing
