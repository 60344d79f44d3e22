#pragma once

#include "foundation/base/ComponentSystem.h"

class CellStack;

// Where a destroyed tile or attachment was, for systems that handle it after it has left the board.
class TileDestructionExtraInfo : public Component {
  public:
    explicit TileDestructionExtraInfo(Ptr<CellStack> parent = nullptr) : parent(parent) {}

    Ptr<CellStack> parent;
};

class AttachmentDestructionExtraInfo : public Component {
  public:
    explicit AttachmentDestructionExtraInfo(Ptr<CellStack> owner = nullptr) : owner(owner) {}

    Ptr<CellStack> owner;
};
