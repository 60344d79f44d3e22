/*
 * Cuts ropes of blankets that are hit, and removes a group of sewn blankets once none of its
 * members has a rope left. Update first turns the hits of the frame into cut ropes, then checks
 * the groups, so a last rope cut in this frame takes effect at once. Removal ends later, when the
 * presentation handler calls back into FinishRemoving.
 */
#include "board/mechanics/BlanketSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"

BlanketSystem::BlanketSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<BlanketPresentationHandler>()) {
    for (Ptr<Blanket> blanket : QueryUtilities::ExtractTiles<Blanket>(gameBoard.leftToRightTopDownCellStackArray))
        inBoardBlankets.insert(blanket);
    SleepUnlessWritten(appliedHitsData);
    SetBusy(true);  // blankets without ropes are removed in the first frame
}

void BlanketSystem::Update(float dt) {
    SetBusy(false);
    // A blanket can occur here more than once, and each entry costs it a rope.
    for (Ptr<Tile> hitTile : appliedHitsData.tilesStartedBeingHit)  // every hit counts, even two in one frame
        if (const Ptr<Blanket> blanket = As<Blanket>(hitTile); blanket && !blanket->IsDestroyed()) HitRopeOf(*blanket);
    RemoveReadyBlankets();
    DeactivateIfDone();
}

void BlanketSystem::HitRopeOf(Blanket& blanket) {
    // The animation and the model must get the same rope, so the direction is worked out once,
    // before the hit changes the blanket.
    const BlanketRopeDirection rope = blanket.GetActualHitDirection(HitSideOf(blanket));
    presentationHandler->PlayRopeHitAnimation(blanket, rope, {});
    blanket.HitFromDirection(rope);
}

// Looks for a neighbour that was hit as well, and returns the side on which it lies.
Direction BlanketSystem::HitSideOf(const Blanket& blanket) const {
    const IntVector2 position = blanket.Parent()->Parent()->Position();
    // The first adjacent hit in the list decides. Tiles without a square and hits on the blanket's
    // own square are skipped.
    for (Ptr<Tile> hitTile : appliedHitsData.tilesStartedBeingHit)
        if (const Ptr<CellStack> cellStack = hitTile->Parent()->Parent())
            if (cellStack->Position() != position && AreAdjacent(position, cellStack->Position()))
                return RelativeDirectionOf(position, cellStack->Position());
    return Direction::None;
}

void BlanketSystem::RemoveReadyBlankets() {
    // Iterates over a copy, because Remove erases from inBoardBlankets. Each blanket of a ready
    // chain gets its own Remove call: three sewn blankets lead to three.
    for (Ptr<Blanket> blanket : Blankets(inBoardBlankets))
        if (std::ranges::all_of(ChainOf(*blanket), &Blanket::ShouldGetReadyForDestroy, &Ptr<Blanket>::operator*))
            Remove(*blanket);
}

// All blankets that are sewn together, including the given one.
BlanketSystem::Blankets BlanketSystem::ChainOf(Blanket& blanket) {
    Blankets chain{blanket};
    // The chain grows while it is walked, hence the index instead of iterators. The set drops
    // duplicates, so the loop ends even though sewn blankets refer to each other.
    for (std::size_t i = 0; i < chain.size(); ++i)
        for (const auto& connected : Ptr(chain[i])->connectedTiles) chain.insert(*connected.tile);
    return chain;
}

void BlanketSystem::Remove(Blanket& blanket) {
    // Taken out before the animation starts, so that a later frame cannot start the removal again.
    inBoardBlankets.erase(Ptr(blanket));
    ActionUtilites::FullyLock<BlanketKeyType>(*blanket.Parent()->Parent());
    presentationHandler->Destroy(RowsOf(ChainOf(blanket)),
                                 Delegate<>(*this, [this, &blanket] { FinishRemoving(blanket); }));
}

BlanketPresentationHandler::Rows BlanketSystem::RowsOf(const Blankets& chain) const {
    BlanketPresentationHandler::Rows rows;
    // Only blankets on top of their square are listed. Members at (2,1), (3,1) and (2,2) give two
    // entries under row 1 and one under row 2.
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTileOnTop<Blanket>(cellStack))
            if (const Ptr<Blanket> blanket = As<Blanket>(QueryUtilities::TopTile(cellStack)); chain.contains(blanket))
                rows[cellStack.Position().y].push_back(blanket);
    return rows;
}

void BlanketSystem::FinishRemoving(Blanket& blanket) {
    blanket.MarkAsDestroyed();
    UnlockAndDestroy(blanket, destructionData);
}
