/*
 * Finds the cell stacks with a sink once, at construction, and on each update hands the free
 * lemonades on top of them over for destruction.
 */
#include "board/engine/LemonadeSystem.h"

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Markers.h"

LemonadeSystem::LemonadeSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController), destructionData(GetFrameData<DestructionData>()) {
    for (CellStack& cellStack : gameplayController.GetGameBoard().ArrbitrayCellStackArray())
        if (cellStack.HasAttachment<LemonadeSink>()) sinkCellStacks.push_back(cellStack);
    SetBusy(!sinkCellStacks.empty());
}

void LemonadeSystem::Update(float dt) {
    for (Ptr<CellStack> sink : sinkCellStacks) {
        if (!QueryUtilities::HasTileOnTop<Lemonade>(*sink)) continue;
        TileStack& tileStack = *sink->CurrentTileStack();
        // A lemonade whose tile stack is not free yet stays where it is, and a later update tries
        // again.
        if (!QueryUtilities::IsFree(tileStack)) continue;
        // Recorded before Pop, because afterwards Top would no longer give this tile.
        destructionData.tilesToDestroy.push_back(tileStack.Top());
        tileStack.Pop();
    }
}
