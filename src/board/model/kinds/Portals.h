#pragma once

#include "board/model/CellAttachment.h"

// Tiles that fall into an entrance come out at its exit. If there is no exit, nothing can fall further from the
// entrance.
class PortalEntrance : public CellAttachment {
  public:
    explicit PortalEntrance(Ptr<CellStack> exitCellStack) : exitCellStack(exitCellStack) {}

    const Ptr<CellStack> exitCellStack;
};

class PortalExit : public CellAttachment {
  public:
    explicit PortalExit(CellStack& entranceCellStack) : entranceCellStack(entranceCellStack) {}

    CellStack& entranceCellStack;
};
