/*
 * Declares the interface through which tiles are made, so that callers need not know the concrete
 * classes. Each method returns a reference to Tile or TileStack, which gives the caller no
 * ownership. MainTileFactory implements it by choosing a class, its traits and its components. A
 * tile comes back with its components attached, but links such as the one between a balloon and
 * its weights are not made here.
 */
#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "board/model/Size.h"
#include "board/model/TileColor.h"
#include "board/model/TileStates.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Ordered.h"

// Forward declarations are enough, as these types appear here only behind references and pointers.
class CompositeTile;
class TableClothTargetHandler;
class Tile;
class TileStack;
class Type;

// Makes every tile of the game, with its components, in the newest open LevelMemory. Arguments go to the tile's
// constructor as they are.
class TileFactory : public virtual Service {
  public:
    virtual TileStack& CreateTileStack() = 0;  // empty, free and resting

    virtual Tile& CreateBoxTile(int level) = 0;
    virtual Tile& CreateColoredBoxTile(int level, TileColor color) = 0;
    // Shorthand for a bead whose dirtiness is Clean.
    virtual Tile& CreateCleanColoredBeadTile(TileColor color) = 0;
    virtual Tile& CreateColoredBeadTile(TileColor color, DirtinessState dirtinessState) = 0;
    virtual Tile& CreateChainTile(int level) = 0;
    virtual Tile& CreateLemonadeTile() = 0;
    virtual Tile& CreateChickTile() = 0;
    virtual Tile& CreateNutTile(int initialLevel) = 0;
    virtual Tile& CreateIceTile(int level) = 0;
    // A rock brings its own hit properties in place of the default ones.
    virtual Tile& CreateRockTile(int level) = 0;
    virtual Tile& CreateHoneyTile() = 0;
    virtual Tile& CreateHardenedHoneyTile() = 0;
    // Takes no level, because a nest is always made for 3 hits.
    virtual Tile& CreateChickenNestTile() = 0;
    // The vector is stored in the tile. Its onHit delegate and its entry in the balloon's list are
    // not set by this call.
    virtual Tile& CreateBalloonTiedTile(IntVector2 relationDirectionFromItsMainBalloonTile) = 0;
    // A new balloon has no tied tiles, and IsReadyToFly is true for an empty list, so add the
    // weights before asking it.
    virtual Tile& CreateBalloonMainTile() = 0;
    virtual Tile& CreateGardenTile() = 0;
    virtual Tile& CreateSandTile(int level) = 0;
    virtual Tile& CreateSandWithGemTile(int level) = 0;
    virtual Tile& CreateExtraMoveTile(int moveAmount) = 0;

    virtual Tile& CreateRainbowTile() = 0;  // a double one while the player's winning streak lasts
    virtual Tile& CreateRocketTile() = 0;
    virtual Tile& CreateBombTile() = 0;
    virtual Tile& CreateDynamiteTile() = 0;
    virtual Tile& CreateTNTBarrelTile() = 0;

    virtual Tile& CreateFireflyJar(int level) = 0;
    virtual Tile& CreateButterflyTile(TileColor color) = 0;
    virtual Tile& CreateRocketBoxTile(TileColor color) = 0;
    virtual Tile& CreateVacuumCleaner(TileColor targetColor, int targetAmount, Direction direction, int priority) = 0;
    virtual Tile& CreateHoneyJarTile() = 0;
    virtual Tile& CreateHoneycomb() = 0;
    virtual Tile& CreatePadlock(PadlockStatus status) = 0;
    virtual Tile& CreateIvyBushTile() = 0;
    virtual Tile& CreateGasCylinder(TileColor color, int startCountdown) = 0;
    virtual Tile& CreateBeachBallTile(const OrderedSet<TileColor>& colors) = 0;
    // Components that are added to the master afterwards do not reach the slave.
    virtual Tile& CreateSlaveTile(CompositeTile& master) = 0;  // shares its master's components
    virtual Tile& CreateTableClothMainTile(Size size, TableClothTargetHandler& firstTarget,
                                           TableClothTargetHandler& secondTarget) = 0;
    virtual Tile& CreateFishStatueTile(int level) = 0;
    virtual Tile& CreateBuoyantTile(TileColor color) = 0;
    virtual Tile& CreateGrassSack() = 0;
    virtual Tile& CreateJamJarTile() = 0;
    // The cat accepts no hits and never reports itself as destroyed.
    virtual Tile& CreateCat() = 0;
    virtual Tile& CreateCatFood() = 0;
    virtual Tile& CreateHoseHeadTile(const std::vector<Direction>& initialDirection) = 0;
    virtual Tile& CreateHoseBodyTile(const std::vector<Direction>& initialDirection) = 0;
    virtual Tile& CreateHoseTailTile(const std::vector<Direction>& initialDirection) = 0;
    virtual Tile& CreateCatColoredBead(TileColor color) = 0;
    virtual Tile& CreateIceMakerTile() = 0;
    virtual Tile& CreateCompass() = 0;
    virtual Tile& CreateIvySackTile(int level) = 0;
    virtual Tile& CreateDuckTile(const std::vector<const Type*>& childTilesTypes) = 0;
    // A Louie is ready to be destroyed once its level is below 1.
    virtual Tile& CreateLouieTile(int level) = 0;
    virtual Tile& CreateCoconutTile(int level) = 0;
    virtual Tile& CreateCakeTile(const OrderedSet<TileColor>& colors) = 0;
    virtual Tile& CreateStitchBoxTile(StitchBoxColor color, int level) = 0;
    virtual Tile& CreateRabbitTile() = 0;
    virtual Tile& CreateRootsTile(Direction direction) = 0;
    virtual Tile& CreateRootsBodyTile(Direction direction) = 0;
    // A call through this interface uses this default, whatever the override declares.
    virtual Tile& CreateEightBall(TileColor color, int startCounter, TileColor previousColor = TileColor::None) = 0;
    virtual Tile& CreateLemonadeTrayTile(int lemonadeCount, const OrderedSet<IntVector2>& targets) = 0;
    virtual Tile& CreateLadyBugTile() = 0;
    // Gives the hits that each rope takes. With 2 for Up and 1 for Left, three hits wear the
    // blanket out, and a rope that is left out counts as gone from the start.
    virtual Tile& CreateBlanketTile(const OrderedMap<BlanketRopeDirection, int>& ropeHitsByDirection) = 0;
    virtual Tile& CreateVaseTile(const std::vector<TileColor>& flowers, Size size) = 0;
    virtual Tile& CreateRockWithGemTile(int level) = 0;
    virtual Tile& CreateMailboxTile(int lockLevel, int lettersCount, bool openAtSpawnWhenUnlocked) = 0;
    virtual Tile& CreateMoleTile() = 0;
};
