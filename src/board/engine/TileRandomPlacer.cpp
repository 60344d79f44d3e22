/*
 * Puts special tiles on randomly chosen squares in place of coloured beads. Types are queued
 * first; StartTilePlacing then picks the targets, locks them, creates the tiles and passes the
 * list to the view. The view reports each landing, which replaces the tile on the board, and
 * finally the end, upon which Finish unlocks the stacks, empties the queues and calls onComplete.
 * DefaultTileRandomPlacer supplies the tiles through a small table of factory methods.
 */
#include "board/engine/TileRandomPlacer.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/ActionUtilites.h"
#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Markers.h"
#include "board/model/kinds/Rainbow.h"
#include "kit/Type.h"

namespace {

bool HasFreeBeadOnTop(const CellStack& cellStack) {
    // The check for a bead comes first, since CurrentTileStack is dereferenced here.
    return QueryUtilities::HasTileOnTop<ColoredBead>(cellStack) &&
           QueryUtilities::IsFree(*cellStack.CurrentTileStack());
}

struct SupportedTile {
    const Type& type;
    Tile& (TileFactory::*create)();
};

// Looks for an equal type and returns null if there is none. The result points into a static
// table, so it stays valid.
Ptr<const SupportedTile> Find(const Type& type) {
    static const SupportedTile supported[] = {{TypeOf<Bomb>(), &TileFactory::CreateBombTile},
                                              {TypeOf<Rocket>(), &TileFactory::CreateRocketTile},
                                              {TypeOf<Dynamite>(), &TileFactory::CreateDynamiteTile},
                                              {TypeOf<Rainbow>(), &TileFactory::CreateRainbowTile}};
    for (const SupportedTile& tile : supported)
        if (tile.type == type) return tile;
    return nullptr;
}

}  // namespace

void TileRandomPlacer::AddTilesToPlace(const Type& tileType) {
    (tileType.IsA(TypeOf<Rainbow>()) ? rainbowsToPlace : nonRainbowsToPlace).push_back(&tileType);
}

void TileRandomPlacer::StartTilePlacing(Delegate<> newOnComplete) {
    // Stored because Finish may run much later. If there is nothing to place, Finish runs within
    // this call, and so does the callback.
    onComplete = std::move(newOnComplete);
    auto& chooser = gameplayController.Shared<RandomCellStackChooser>();
    // Rainbows choose first because they have fewer squares to choose from. If two beads are free
    // and one has a RainbowPreventer, a bomb choosing first could take the only square open to a
    // rainbow.
    const auto rainbowTargets = chooser.Choose(static_cast<int>(rainbowsToPlace.size()), [](const CellStack& target) {
        return HasFreeBeadOnTop(target) && !target.HasAttachment<RainbowPreventer>();
    });
    // The rainbow targets are not locked until Prepare runs, so they still look free and have to
    // be left out by hand.
    const auto otherTargets = chooser.Choose(static_cast<int>(nonRainbowsToPlace.size()), [&](CellStack& target) {
        return HasFreeBeadOnTop(target) &&
               std::find(rainbowTargets.begin(), rainbowTargets.end(), Ptr(target)) == rainbowTargets.end();
    });
    // Finish leaves the list as it is, so the entries of the previous run are removed here.
    tilesToPlace.clear();
    Prepare(rainbowsToPlace, rainbowTargets);
    Prepare(nonRainbowsToPlace, otherTargets);

    if (tilesToPlace.empty())
        Finish();
    else
        presentationHandler->PlaceAll(
            tilesToPlace, Delegate<TileToPlace>(*this, [this](const TileToPlace& placed) { ApplyPlacing(placed); }),
            Delegate<>(*this, [this] { Finish(); }));
}

void TileRandomPlacer::Prepare(const std::vector<const Type*>& types, const std::vector<Ptr<CellStack>>& targets) {
    // The targets are locked so that no other piece moves there and is lost.
    ActionUtilites::LockTileStacksBy<TileRandomPlacementKeyType>(targets);
    // Counts targets, not types, as there may be fewer of them. With three types and two targets,
    // the third type is not placed, and Finish discards it.
    for (std::size_t i = 0; i < targets.size(); ++i) tilesToPlace.push_back({CreateTileFor(*types[i]), targets[i]});
}

void TileRandomPlacer::ApplyPlacing(const TileToPlace& placed) {
    gameplayController.Shared<CreationController>().ReplaceTileInBoard(*placed.tile, *placed.targetCellStack);
}

void TileRandomPlacer::Finish() {
    for (const TileToPlace& each : tilesToPlace)  // the view may have stopped before it placed them all
        if (each.targetCellStack->HasTileStack())
            ActionUtilites::UnlockWithKey<TileRandomPlacementKeyType>(*each.targetCellStack->CurrentTileStack());
    // The queues are emptied before the callback, because it may ask at once whether this placer
    // still has tiles.
    rainbowsToPlace.clear();
    nonRainbowsToPlace.clear();
    onComplete();
}

DefaultTileRandomPlacer::DefaultTileRandomPlacer(GameplayController& gameplayController)
    : TileRandomPlacer(gameplayController, 1,
                       gameplayController.GetPresentationHandler<DefaultTilePlacerPresentationHandler>()) {}

// Uses the same table as CreateTileFor, so a type accepted here does not run into the exception
// there.
bool DefaultTileRandomPlacer::IsSupported(const Type& type) { return static_cast<bool>(Find(type)); }

Tile& DefaultTileRandomPlacer::CreateTileFor(const Type& type) {
    const Ptr<const SupportedTile> supported = Find(type);
    if (!supported)
        throw std::invalid_argument(
            fmt::format("Tile {} is not supported by {} yet", type.ShortName(), "DefaultTileRandomPlacer"));
    // The outer parentheses are needed, as a call binds more tightly than the .* operator.
    return (ServiceLocator::Find<TileFactory>().*supported->create)();
}
