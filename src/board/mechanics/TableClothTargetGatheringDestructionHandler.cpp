/*
 * Diverts goal objects to table cloths that still ask for them. Initialize lists the unfilled
 * targets with the number of pieces they lack, and TryTake and TryTakeCell hand tiles and cells to
 * TryGather, which claims a piece for the first matching target. The claim counts at once, while
 * the fill rises only through the gathering callback. Before Initialize the list is empty and
 * nothing is taken.
 */
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"

#include <algorithm>

#include "board/engine/Gatherings.h"
#include "board/engine/QueryUtilities.h"

TableClothTargetGatheringDestructionHandler::TableClothTargetGatheringDestructionHandler(
    GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      gatherings(gameplayController.Shared<Gatherings>()),
      presentationHandler(gameplayController.GetPresentationHandler<TableClothTargetGatheringPresentationHandler>()) {}

void TableClothTargetGatheringDestructionHandler::Initialize() {
    for (Ptr<TableClothMainTile> tableCloth :
         QueryUtilities::ExtractTiles<TableClothMainTile>(gameBoard.leftToRightTopDownCellStackArray))
        for (TableClothTargetHandler* target : {&tableCloth->firstTarget, &tableCloth->secondTarget})
            if (!target->IsFilled()) AddTarget(*tableCloth, *target);  // a filled target needs nothing more
}

void TableClothTargetGatheringDestructionHandler::AddTarget(TableClothMainTile& owner,
                                                            TableClothTargetHandler& handler) {
    // A target of 5 that already holds 2 starts with 3 missing.
    targets.push_back({&owner, &handler, handler.targetNumber - handler.CurrentFill()});
}

bool TableClothTargetGatheringDestructionHandler::TryTake(Tile& tile, const Delegate<>& onLeft) {
    return TryGather(As<GoalObject>(tile), [&](auto& owner, auto& handler, const Delegate<>& onGathered) {
        presentationHandler->Gather(tile, owner, handler, onLeft, onGathered);
    });
}

bool TableClothTargetGatheringDestructionHandler::TryTakeCell(Cell& cell) {
    return TryGather(As<GoalObject>(cell), [&](auto& owner, auto& handler, const Delegate<>& onGathered) {
        presentationHandler->Gather(cell, owner, handler, onGathered);
    });
}

template <class Gather>
bool TableClothTargetGatheringDestructionHandler::TryGather(Ptr<GoalObject> object, Gather gather) {
    if (!object) return false;
    const auto target = std::find_if(targets.begin(), targets.end(),
                                     [&](const Target& each) { return each.handler->goalType.Includes(*object); });
    if (target == targets.end()) return false;

    // Both references point into the cloth, not into the list, so they outlast the erase below.
    TableClothMainTile& owner = *target->owner;
    TableClothTargetHandler& handler = *target->handler;
    // With 3 missing, the third claim removes the entry although pieces may still be on their way,
    // so a fourth goes to another target or is refused.
    if (--target->missing <= 0) targets.erase(target);
    gather(owner, handler, gatherings.Await({owner, [&handler] { handler.IncreaseFill(1); }}));
    return true;
}
