#pragma once

#include <concepts>
#include <typeinfo>
#include <vector>

#include "board/engine/BlackBoardData.h"
#include "board/engine/HitData.h"
#include "board/model/Direction.h"
#include "board/model/components/LockState.h"
#include "kit/Ordered.h"

class Cell;
class ExplosiveTile;
class Padlock;
class Rainbow;
class RiverCell;
class Tile;

// The records of the frame blackboard are empty at the start of each frame, except for what the view's callbacks wrote
// between two frames. The records of the session blackboard, at the end of this file, last until a lost level is
// continued.

// --- Swaps and taps

struct SwapRequestData {
    Ptr<TileStack> target;
    Direction direction;
};

struct SwapExecutionData {
    Ptr<CellStack> originTarget;
    Ptr<CellStack> destinationTarget;
};

// What the player asked for.
struct RequestedSwapsData : BlackBoardData {
    RecordList<SwapRequestData> data{*this};
};
struct UserRequestedTileStackActivationData : BlackBoardData {
    RecordList<Ptr<TileStack>> targets{*this};
};

// Swaps whose animation is over and that have been made on the board.
struct ExecutedSwapsData : BlackBoardData {
    RecordList<SwapExecutionData> data{*this};
};

// The swaps and taps that had an effect. Each entry counts as a move of the player.
struct SuccessfulSwapsData : BlackBoardData {
    RecordList<SwapExecutionData> data{*this};
};
struct SuccessfulUserActivationData : BlackBoardData {
    RecordList<Ptr<TileStack>> targets{*this};
};

// --- Matches, rainbows and explosions

struct Match {
    OrderedSet<Ptr<TileStack>> tileStacks;
};

struct CreatedMatchesData : BlackBoardData {
    RecordList<Match> data{*this};
};

struct DelayedCellHitData {
    Ptr<CellStack> cellStack;
    float delay;
};

struct RainbowActivationData : BlackBoardData {
    RecordList<Ptr<TileStack>> tileStackHits{*this};
    RecordList<DelayedCellHitData> delayedCellStackHits{*this};
    RecordList<Ptr<CellStack>> activatedRainbowCellStacks{*this};
    RecordList<Ptr<Rainbow>> activeRainbowes{*this};  // each once
};

struct DirectRainbowActivationRequestData : BlackBoardData {
    RecordList<Ptr<TileStack>> targets{*this};
};

// An explosive to be set off, and what caused it.
struct DelayedActivationData {
    Ptr<TileStack> tileStack;
    Ptr<Tile> cause;
    float delay;
};

struct InternalExplosionActivationData : BlackBoardData {
    RecordList<DelayedActivationData> delayedTargets{*this};
    RecordList<Ptr<TileStack>> targets{*this};
};

struct SingleExplosionHitData {
    std::vector<DelayedCellHitData> hitsData;
    Ptr<ExplosiveTile> explosiveTile;
};

struct ExplosionProcessingData {
    Ptr<ExplosiveTile> explosiveTile;
    Ptr<Tile> directCause;     // none for the first of a chain
    int distanceToFirstCause;  // in squares
};

struct ExplosionActivationData : BlackBoardData {
    RecordList<SingleExplosionHitData> explosionsHitData{*this};
    RecordList<ExplosionProcessingData> processedExplosives{*this};
};

// --- Power-ups

struct HandPowerUpData {
    Ptr<CellStack> orign;
    Ptr<CellStack> destination;
};

struct PowerUpRequestData : BlackBoardData {
    RecordList<Ptr<CellStack>> hammerTargets{*this};
    RecordList<Ptr<CellStack>> broomTargets{*this};
    RecordList<HandPowerUpData> handPowerUpTargets{*this};
};

struct PowerUpActivationData : BlackBoardData {
    RecordList<Ptr<CellStack>> affectedCellStacks{*this};
};

// --- Hits and destruction

struct GeneratedHitsData : BlackBoardData {
    RecordList<TileStackHitData> tileStacksHitData{*this};
    RecordList<DelayedTileStackHitData> delayedTileStacksHitData{*this};
    RecordList<CellStackHitData> cellStacksHitData{*this};
    RecordList<DelayedCellStackHitData> delayedCellStacksHitData{*this};
    RecordList<CellAttachmentHitData> cellAttachmentsHitData{*this};
    RecordList<DelayedCellAttachmentHitData> delayedcellAttachmentsHitData{*this};
};

struct AppliedHitsData : BlackBoardData {
    RecordList<Ptr<Tile>> tilesStartedBeingHit{*this};
    RecordList<Ptr<Tile>> tilesFinishedBeingHit{*this};
    RecordList<Ptr<Cell>> cellsStartedBeingHit{*this};
};

// What is to be destroyed, and what was destroyed.
struct DestructionData : BlackBoardData {
    RecordList<Ptr<Tile>> tilesToDestroy{*this};
    RecordList<Ptr<Cell>> cellsToDestroy{*this};
    RecordList<Ptr<HitableCellAttachment>> cellAttachmentsToDestroy{*this};
};
struct DestroyedObjectsData : BlackBoardData {
    RecordList<Ptr<Tile>> tiles{*this};
    RecordList<Ptr<Cell>> cells{*this};
    RecordList<Ptr<HitableCellAttachment>> attachments{*this};
};

// Requests of single mechanics to hit something.
struct GeneralHitData : BlackBoardData {
    RecordList<Ptr<CellStack>> cellStacksToHit{*this};
};
struct RocketHitData : BlackBoardData {
    RecordList<Ptr<CellStack>> cellStacks{*this};
};
struct VacuumCleanerHitData : BlackBoardData {
    RecordList<Ptr<CellStack>> cellStacks{*this};
};
struct PadlockHitData : BlackBoardData {
    RecordList<Ptr<Padlock>> padlocks{*this};
};
struct BeachBallActivationData : BlackBoardData {
    RecordList<DelayedCellHitData> delayedCellStackHits{*this};
};
struct ArtifactHitData : BlackBoardData {
    RecordList<Ptr<CellStack>> cellStackToHitIfColored{*this};
};

// --- What was made, moves, rest and the end of the level

// New tile stacks from tile sources.
struct GeneratedTileStacksData : BlackBoardData {
    RecordList<Ptr<TileStack>> tileStacks{*this};
};
// Tiles and cells that mechanics have put on top of a square.
struct GeneratedObjectsData : BlackBoardData {
    RecordList<Ptr<Tile>> tiles{*this};
    RecordList<Ptr<Cell>> cells{*this};
};

// Set by the first system of a frame. A system that then starts to change the board resets it.
struct StabilityData : BlackBoardData {
    RecordValue<bool> wasStableLastChecked{*this};
};

struct UserMovementData : BlackBoardData {
    RecordValue<int> moves{*this};  // made in this frame
};
struct MovesToAddData : BlackBoardData {
    RecordValue<int> amount{*this};
};

struct LevelWinningData : BlackBoardData {
    RecordList<Ptr<Tile>> calculatedScoringTiles{*this};  // to be scored at once, since the win sequence was skipped
    RecordValue<bool> isWinSequenceEnded{*this};
};

struct HoneyExpansionActivatingData : BlackBoardData {
    RecordValue<bool> areThereAnyActivatingItems{*this};  // a duck may still bring honey
};
struct RiverBlockingData : BlackBoardData {
    RecordList<Ptr<RiverCell>> BlockedRiverCells{*this};
};

// --- The session

// While this is set, tiles stop at the next square, and the player's input is dropped.
struct StabilityControlData : BlackBoardData {
    RecordValue<bool> shouldForceStablize{*this};
};

// While any system holds a lock here, the player's input is dropped.
struct InputControlData : BlackBoardData {
    template <std::derived_from<KeyType> TKey>
    void AddLockedBy() {
        inputLocks.insert(&typeid(TKey));
    }
    template <std::derived_from<KeyType> TKey>
    void RemoveLockedBy() {
        inputLocks.erase(&typeid(TKey));
    }
    template <std::derived_from<KeyType> TKey>
    bool IsLockedBy() const {
        return inputLocks.contains(&typeid(TKey));
    }
    bool IsLocked() const { return !inputLocks.empty(); }
    const RecordList<const std::type_info*>& CurrentLocks() const { return inputLocks; }

  private:
    RecordList<const std::type_info*> inputLocks{*this};
};

struct PossibleMovesData : BlackBoardData {
    RecordValue<bool> isPossibleMoveAvailable{*this};
};
struct HoneyGenerationData : BlackBoardData {
    RecordValue<int> honeyTilesBeingGenerated{*this};
};

struct CompassBoardData : BlackBoardData {
    void Clear() override {}  // the direction is kept when a lost level is continued

    RecordValue<Direction> currentDirection{*this, Direction::Up};
};
