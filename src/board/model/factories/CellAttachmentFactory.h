/*
 * The interface through which a board gets walls, ropes, portals, markers and tile sources without
 * knowing their classes. Each function returns a reference to the common base CellAttachment, so
 * callers neither receive null nor own the result.
 */
#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Ptr.h"

class CellAttachment;
class CellStack;
class Type;

// Makes every fixed extra of a square, in the newest open LevelMemory.
class CellAttachmentFactory : public virtual Service {
  public:
    virtual CellAttachment& CreateWall(GridPlacement placement) = 0;
    virtual CellAttachment& CreateRope(GridPlacement placement, int initialLevel) = 0;
    // The exit is a Ptr and may be null, while CreatePortalExit takes a reference and so needs an
    // entrance that exists.
    virtual CellAttachment& CreatePortalEntrance(Ptr<CellStack> exitCellStack) = 0;
    virtual CellAttachment& CreatePortalExit(CellStack& entranceCellStack) = 0;
    virtual CellAttachment& CreateLilyPad() = 0;
    virtual CellAttachment& CreateLilyPadBud(int growthLevel) = 0;
    virtual CellAttachment& CreateLemonadeSink() = 0;
    virtual CellAttachment& CreateRainbowPreventer() = 0;
    virtual CellAttachment& CreateLadyBugPreventer() = 0;

    // These sources take no arguments, as each makes one fixed kind. CreateTileSourceCreator gets
    // its kinds as a list instead.
    virtual CellAttachment& CreateColoredBeadTileSource() = 0;
    virtual CellAttachment& CreateLemonadeTileSource() = 0;
    virtual CellAttachment& CreateNutTileSource() = 0;
    virtual CellAttachment& CreateButterflyTileSource() = 0;
    virtual CellAttachment& CreateRocketBoxTileSource() = 0;
    virtual CellAttachment& CreateGasCylinderTileSource() = 0;
    virtual CellAttachment& CreateJamJarTileSource() = 0;
    virtual CellAttachment& CreateCatColoredBeadTileSource() = 0;
    virtual CellAttachment& CreateEightBallTileSource() = 0;
    virtual CellAttachment& CreateCoconutTileSource() = 0;
    virtual CellAttachment& CreateTileSourceCreator(const std::vector<const Type*>& sourceTypes) = 0;
};
