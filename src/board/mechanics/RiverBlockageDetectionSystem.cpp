/*
 * Searches the whole board in each update and records the river cells whose square holds a Louie,
 * which RiverMovementSystem reads to keep those rivers at rest.
 */
#include "board/mechanics/RiverBlockageDetectionSystem.h"

#include "board/model/kinds/Grounds.h"

RiverBlockageDetectionSystem::RiverBlockageDetectionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), riverBlockingData(GetFrameData<RiverBlockingData>()) {}

void RiverBlockageDetectionSystem::Update(float dt) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTile<Louie>(cellStack))
            if (const Ptr<RiverCell> river = QueryUtilities::FindCell<RiverCell>(cellStack))
                riverBlockingData.BlockedRiverCells.push_back(river);
}
