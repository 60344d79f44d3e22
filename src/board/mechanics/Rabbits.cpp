/*
 * Holds the rabbits found on the board at the start and the hedges they may hop to, as one state
 * shared by the rabbit systems. Update renews the hedges and the rabbits' levels, while Remove
 * takes out a caught rabbit. The static queries read the board directly and do not depend on the
 * last Update.
 */
#include "board/mechanics/Rabbits.h"

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/TileSources.h"

Rabbits::Rabbits(GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      rabbits(QueryUtilities::ExtractTiles<Rabbit>(gameBoard.leftToRightTopDownCellStackArray)) {}

void Rabbits::Update() {
    potentialRabbitTargetCells = QueryUtilities::ExtractCellsOnTop<HedgeCell>(
        gameBoard.leftToRightTopDownCellStackArray,
        [](const HedgeCell& hedge) { return !hedge.Parent()->HasAttachment<TileSource>(); });
    for (Ptr<Rabbit> rabbit : rabbits) {
        // A rabbit that is not free keeps its old level until it is free again. A free one without
        // a hedge gets 0.
        if (IsFree(*rabbit)) rabbit->SetLevel(GetHedgeCellLevel(*rabbit));
        if (const Ptr<HedgeCell> hedge = GetHedgeCell(*rabbit))
            rabbit->SortingOrder = hedge->CurrentLevel() == 1 ? 1 : -1;  // in front of a thin hedge, else behind it
    }
}

void Rabbits::Remove(Rabbit& rabbit) {
    // Keeps the hedge from being offered as a target before the next Update builds the list anew.
    if (const Ptr<HedgeCell> hedge = GetHedgeCell(rabbit)) std::erase(potentialRabbitTargetCells, hedge);
    std::erase(rabbits, Ptr(rabbit));
}

Ptr<HedgeCell> Rabbits::GetHedgeCell(const Rabbit& rabbit) {
    if (!rabbit.Parent() || !rabbit.Parent()->Parent()) return nullptr;
    return QueryUtilities::FindCell<HedgeCell>(*rabbit.Parent()->Parent());
}

int Rabbits::GetHedgeCellLevel(const Rabbit& rabbit) {
    const Ptr<HedgeCell> hedge = GetHedgeCell(rabbit);
    return hedge ? hedge->CurrentLevel() : 0;
}

bool Rabbits::IsFree(const Rabbit& rabbit) {
    return rabbit.Parent() && rabbit.Parent()->Parent() && QueryUtilities::IsFullyFree(*rabbit.Parent()) &&
           QueryUtilities::HasTileOnTop<Rabbit>(rabbit.Parent());
}
