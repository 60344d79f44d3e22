#pragma once

#include "board/model/components/HitProperties.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/components/RainbowProperties.h"
#include "board/model/components/UserInteractionProperties.h"

class Tile;

// What the rules may do with a kind of tile, as a combination of flags.
enum TileTraits : unsigned {
    Falls = 1 << 0,
    LetsTilesFallThrough = 1 << 1,
    LetsMatchesThrough = 1 << 2,  // the tile below it matches
    Swaps = 1 << 3,

    RainbowAlone = 1 << 4,    // a rainbow that is swapped with it goes off, and strikes no other tile
    RainbowByColor = 1 << 5,  // … and strikes all of its colour
    RainbowByKind = 1 << 6,   // … and strikes all of its kind

    TakesHammer = 1 << 7,
    TakesDirectHits = 1 << 8,
    TakesSideHits = 1 << 9,
    StopsSideHits = 1 << 10,  // when it is hit, its neighbours are not
    LetsHitsThrough = 1 << 11,

    TakenByHoney = 1 << 12,
    TakenByIvy = 1 << 13,
    TakenByRoots = 1 << 14,
    GivesWayToButterflies = 1 << 15,
    VacuumedAtOnce = 1 << 16,  // a vacuum cleaner hits it only once, not once for each level

    Nothing = 0,
    Obstacle = TakesHammer | TakesDirectHits | TakesSideHits | StopsSideHits,
};
constexpr TileTraits operator|(TileTraits a, TileTraits b) { return TileTraits(unsigned(a) | unsigned(b)); }

// Turns the traits into the components that the rules read.
class TileProperties {
  public:
    explicit TileProperties(TileTraits traits) : TileProperties(traits, TileColor::None) { isColored = false; }
    TileProperties(TileTraits traits, TileColor color);

    void AddTo(Tile& tile) { AddTo(tile, defaultHit); }
    void AddTo(Tile& tile, TileHitProperties& ownHit);  // for a kind with its own hit properties

  private:
    TilePhysicalProperties physical;
    TileMatchingProperties matching;
    TileUserInteractionProperties interaction;
    TileRainbowProperties rainbow;
    TilePowerUpProperties powerUp;
    DefaultTileHitProperties defaultHit;
    TileHoneyMechanicProperties honey;
    TileButterflyMechanicProperties butterfly;
    VacuumCleanerMechanicProperties vacuumCleaner;
    IvyMechanicTileProperties ivy;
    RootsMechanicTileProperties roots;
    TileColorComponent color;
    bool isColored = true;
};
