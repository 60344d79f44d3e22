/*
 * Creates tile stacks without tiles for engine tests and refuses to create tiles. CreateTileStack
 * is the one function that returns an object; the overrides for tiles all end in None, which
 * throws. Code that needs a TileFactory can be given this one as long as it asks for stacks only
 * and the test supplies the tiles. The class has no fields, since what it makes lives in the level
 * memory that is current at the time of the call.
 */
#pragma once

#include <stdexcept>

#include "board/model/LevelMemory.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"
#include "board/model/factories/TileFactory.h"

// Makes tile stacks and nothing else: tests of the engine bring their own tiles.
class TileStackFactory : public TileFactory {
  public:
    TileStack& CreateTileStack() override {
        // The memory is looked up on each call and not kept, so one factory can serve several
        // levels in turn, and a stack lands in whichever memory is newest at that moment. A level
        // memory must therefore exist before the first call.
        LevelMemory& memory = LevelMemory::Newest();
        TileStack& made = memory.New<TileStack>();
        // Each stack gets a LockState of its own, so that a lock on one stack does not show on
        // another, and code that looks for the component finds it.
        made.AddComponent(memory.New<LockState>());
        return made;
    }

    // The override keyword ties each signature below to TileFactory: if a parameter changes there,
    // the matching line stops compiling. The parameters have no names because they are not read,
    // so a call throws whatever its arguments are.
    Tile& CreateBoxTile(int) override { return None(); }
    Tile& CreateColoredBoxTile(int, TileColor) override { return None(); }
    Tile& CreateCleanColoredBeadTile(TileColor) override { return None(); }
    Tile& CreateColoredBeadTile(TileColor, DirtinessState) override { return None(); }
    Tile& CreateChainTile(int) override { return None(); }
    Tile& CreateLemonadeTile() override { return None(); }
    Tile& CreateChickTile() override { return None(); }
    Tile& CreateNutTile(int) override { return None(); }
    Tile& CreateIceTile(int) override { return None(); }
    Tile& CreateRockTile(int) override { return None(); }
    Tile& CreateHoneyTile() override { return None(); }
    Tile& CreateHardenedHoneyTile() override { return None(); }
    Tile& CreateChickenNestTile() override { return None(); }
    Tile& CreateBalloonTiedTile(IntVector2) override { return None(); }
    Tile& CreateBalloonMainTile() override { return None(); }
    Tile& CreateGardenTile() override { return None(); }
    Tile& CreateSandTile(int) override { return None(); }
    Tile& CreateSandWithGemTile(int) override { return None(); }
    Tile& CreateExtraMoveTile(int) override { return None(); }
    Tile& CreateRainbowTile() override { return None(); }
    Tile& CreateRocketTile() override { return None(); }
    Tile& CreateBombTile() override { return None(); }
    Tile& CreateDynamiteTile() override { return None(); }
    Tile& CreateTNTBarrelTile() override { return None(); }
    Tile& CreateFireflyJar(int) override { return None(); }
    Tile& CreateButterflyTile(TileColor) override { return None(); }
    Tile& CreateRocketBoxTile(TileColor) override { return None(); }
    Tile& CreateVacuumCleaner(TileColor, int, Direction, int) override { return None(); }
    Tile& CreateHoneyJarTile() override { return None(); }
    Tile& CreateHoneycomb() override { return None(); }
    Tile& CreatePadlock(PadlockStatus) override { return None(); }
    Tile& CreateIvyBushTile() override { return None(); }
    Tile& CreateGasCylinder(TileColor, int) override { return None(); }
    Tile& CreateBeachBallTile(const OrderedSet<TileColor>&) override { return None(); }
    // The composite is not touched before the throw, so a caller that catches the error finds its
    // tile unchanged.
    Tile& CreateSlaveTile(CompositeTile&) override { return None(); }
    Tile& CreateTableClothMainTile(Size, TableClothTargetHandler&, TableClothTargetHandler&) override { return None(); }
    Tile& CreateFishStatueTile(int) override { return None(); }
    Tile& CreateBuoyantTile(TileColor) override { return None(); }
    Tile& CreateGrassSack() override { return None(); }
    Tile& CreateJamJarTile() override { return None(); }
    Tile& CreateCat() override { return None(); }
    Tile& CreateCatFood() override { return None(); }
    Tile& CreateHoseHeadTile(const std::vector<Direction>&) override { return None(); }
    Tile& CreateHoseBodyTile(const std::vector<Direction>&) override { return None(); }
    Tile& CreateHoseTailTile(const std::vector<Direction>&) override { return None(); }
    Tile& CreateCatColoredBead(TileColor) override { return None(); }
    Tile& CreateIceMakerTile() override { return None(); }
    Tile& CreateCompass() override { return None(); }
    Tile& CreateIvySackTile(int) override { return None(); }
    Tile& CreateDuckTile(const std::vector<const Type*>&) override { return None(); }
    Tile& CreateLouieTile(int) override { return None(); }
    Tile& CreateCoconutTile(int) override { return None(); }
    Tile& CreateCakeTile(const OrderedSet<TileColor>&) override { return None(); }
    Tile& CreateStitchBoxTile(StitchBoxColor, int) override { return None(); }
    Tile& CreateRabbitTile() override { return None(); }
    Tile& CreateRootsTile(Direction) override { return None(); }
    Tile& CreateRootsBodyTile(Direction) override { return None(); }
    Tile& CreateEightBall(TileColor, int, TileColor) override { return None(); }
    Tile& CreateLemonadeTrayTile(int, const OrderedSet<IntVector2>&) override { return None(); }
    Tile& CreateLadyBugTile() override { return None(); }
    Tile& CreateBlanketTile(const OrderedMap<BlanketRopeDirection, int>&) override { return None(); }
    Tile& CreateVaseTile(const std::vector<TileColor>&, Size) override { return None(); }
    Tile& CreateRockWithGemTile(int) override { return None(); }
    Tile& CreateMailboxTile(int, int, bool) override { return None(); }
    Tile& CreateMoleTile() override { return None(); }

  private:
    // The exception makes a test that asks for a tile by mistake fail at that call, with no dummy
    // tile to go on with. The return type only lets the overrides write "return None()". Because
    // of [[noreturn]] the compiler expects no value here.
    [[noreturn]] static Tile& None() { throw std::logic_error("This factory makes no tiles"); }
};
