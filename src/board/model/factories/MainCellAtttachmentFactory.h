/*
 * Implements the attachment factory by giving each function one concrete class. The arguments pass
 * unchanged through the private Make, which creates the object in the newest LevelMemory and
 * returns it as a reference to its own class. The public functions then widen that to
 * CellAttachment, which is why the full definitions of the classes are included here. The factory
 * has no state of its own.
 */
#pragma once

#include "board/model/LevelMemory.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "board/model/factories/CellAttachmentFactory.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Markers.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/TileSources.h"

class MainCellAtttachmentFactory : public CellAttachmentFactory {
  public:
    CellAttachment& CreateWall(GridPlacement placement) override { return Make<Wall>(placement); }
    CellAttachment& CreateRope(GridPlacement placement, int initialLevel) override {
        return Make<Rope>(placement, initialLevel);
    }
    /* The Ptr is passed on without a check, so PortalEntrance itself has to deal with a null exit. */
    CellAttachment& CreatePortalEntrance(Ptr<CellStack> exitCellStack) override {
        return Make<PortalEntrance>(exitCellStack);
    }
    /* The square is forwarded as a reference, so the exit gets the very same CellStack and not a
       copy. */
    CellAttachment& CreatePortalExit(CellStack& entranceCellStack) override {
        return Make<PortalExit>(entranceCellStack);
    }
    CellAttachment& CreateLilyPad() override { return Make<LilyPad>(); }
    CellAttachment& CreateLilyPadBud(int growthLevel) override { return Make<LilyPadBud>(growthLevel); }
    CellAttachment& CreateLemonadeSink() override { return Make<LemonadeSink>(); }
    CellAttachment& CreateRainbowPreventer() override { return Make<RainbowPreventer>(); }
    CellAttachment& CreateLadyBugPreventer() override { return Make<LadyBugPreventer>(); }
    CellAttachment& CreateColoredBeadTileSource() override { return Make<ColoredBeadTileSource>(); }
    CellAttachment& CreateLemonadeTileSource() override { return Make<LemonadeTileSource>(); }
    CellAttachment& CreateNutTileSource() override { return Make<NutTileSource>(); }
    CellAttachment& CreateButterflyTileSource() override { return Make<ButterflyTileSource>(); }
    CellAttachment& CreateRocketBoxTileSource() override { return Make<RocketBoxTileSource>(); }
    CellAttachment& CreateGasCylinderTileSource() override { return Make<GasCylinderTileSource>(); }
    CellAttachment& CreateJamJarTileSource() override { return Make<JamJarTileSource>(); }
    CellAttachment& CreateCatColoredBeadTileSource() override { return Make<CatColoredBeadTileSource>(); }
    CellAttachment& CreateEightBallTileSource() override { return Make<EightBallTileSource>(); }
    CellAttachment& CreateCoconutTileSource() override { return Make<CoconutTileSource>(); }
    CellAttachment& CreateTileSourceCreator(const std::vector<const Type*>& sourceTypes) override {
        return Make<TileSourceCreator>(sourceTypes);
    }

  private:
    /* T has to be named by the caller, while Args are deduced. */
    template <class T, class... Args>
    static T& Make(Args&&... args) {
        /* Newest() is asked on every call, so attachments go to whichever level was opened last. A
           LevelMemory must be open before any function is used. */
        return LevelMemory::Newest().New<T>(std::forward<Args>(args)...);
    }
};
