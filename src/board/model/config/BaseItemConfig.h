#pragma once

#include <string>

#include "board/model/config/ItemType.h"
#include "kit/Ptr.h"

class BoardConfig;
class BoardProblems;
class CellAttachmentFactory;
class CellFactory;
class CellStack;
class Fields;
class Tile;
class TileFactory;

// The square that is being built, and what it is built with.
struct BuildingSite {
    const BoardConfig& boardConfig;
    int cellIndex;
    CellFactory& cellFactory;
    TileFactory& tileFactory;
    CellAttachmentFactory& cellAttachmentFactory;
    BoardProblems& problems;
};

// One thing that levels place on squares, such as a red bead, two layers of ice or a wall. All squares that name it
// share it. Each file in assets/board/items holds one. An item belongs either to the floor or to the tiles, and reports
// a problem if it is used for the other.
class BaseItemConfig {
  public:
    virtual ~BaseItemConfig() = default;

    virtual ItemType GetItemType() const = 0;
    virtual void Describe(Fields& field) {}

    virtual void AddToFloor(CellStack& cellStack, const BuildingSite& site) const;
    virtual Ptr<Tile> CreateTile(const BuildingSite& site) const;  // null if it is no tile

    std::string id;  // the name of its file, by which levels call it
};
