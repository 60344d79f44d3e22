/*
 * Reacts to hits on sand that has a mole beneath it. For each such hit, FindMoleUnder looks up the
 * mole and ProcessMole decides its fate: it moves to a random suitable neighbour, stays where it
 * is, or is captured if its cover is gone. Moves change the tile stacks at once, while a captured
 * mole is handed over through destructionData.
 */
#include "board/mechanics/MoleSystem.h"

#include <algorithm>
#include <vector>

#include "kit/Log.h"

MoleSystem::MoleSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<MolePresentationHandler>()) {
    SleepUnlessWritten(appliedHitsData);
}

void MoleSystem::Update(float dt) {
    // Lets each mole react once per frame. If a mole flees from square A to square B and the sand
    // on B was hit in the same frame, it would be found there again and flee a second time.
    std::vector<Mole*> processedMoles;
    ForEachHitTile<Sand>(appliedHitsData, [&](Sand& sand) {
        const Ptr<Mole> mole = FindMoleUnder(sand);
        if (!mole || mole->IsDestroyed() || std::ranges::find(processedMoles, mole.Get()) != processedMoles.end())
            return;
        processedMoles.push_back(mole.Get());
        ProcessMole(*mole, !sand.IsDestroyed());
    });
}

// Sand that was destroyed has already left its stack, so the mole is on top.
Ptr<Mole> MoleSystem::FindMoleUnder(const Sand& sand) {
    const Ptr<TileStack> tileStack = sand.Parent();
    // Sand without a parent stack has no mole to offer.
    if (!tileStack) return nullptr;
    if (!sand.IsDestroyed()) {
        // Just the tile directly below counts. A mole deeper in the stack doesn't notice the hit.
        const Ptr<Tile> below = QueryUtilities::TileBelowOf(sand);
        return below ? As<Mole>(*below) : nullptr;
    }
    // The stack may have nothing left after the sand is gone, so this is tested before Top is
    // used.
    return tileStack->IsDepleted() ? nullptr : As<Mole>(tileStack->Top());
}

void MoleSystem::ProcessMole(Mole& mole, bool coveringSandRemains) {
    // Fleeing comes first, even if the sand is already gone. A mole that has nowhere to go but is
    // still covered stays put, and the next hit on its sand tries again.
    if (const Ptr<CellStack> destination = FindDestination(*mole.Parent()->Parent()))
        MoveMole(mole, *destination);
    else if (!coveringSandRemains)
        CaptureMole(mole);
}

Ptr<CellStack> MoleSystem::FindDestination(const CellStack& source) {
    std::vector<Ptr<CellStack>> candidates;
    for (Direction direction : AllDirections) {
        // There is no neighbour in this direction at the edge of the board, for example, so the
        // result is tested before it is used.
        const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(source.Position(), direction);
        if (neighbour && IsEligibleDestination(*neighbour)) candidates.push_back(neighbour);
    }
    // Has to come before the random choice, as an empty list has no valid index.
    if (candidates.empty()) return nullptr;
    return candidates[gameplayController.GetRandom().Index(candidates.size())];
}

bool MoleSystem::IsEligibleDestination(const CellStack& cellStack) {
    // The sand has to be on top because the mole is put below the top tile, and the square has to
    // be free of other moles so that a move never brings two together.
    return QueryUtilities::IsFullyFree(cellStack) && QueryUtilities::HasTileOnTop<Sand>(cellStack) &&
           !QueryUtilities::HasTile<Mole>(cellStack);
}

void MoleSystem::MoveMole(Mole& mole, CellStack& destination) {
    // The transfer can be refused. Then the error is logged and the presentation hears nothing, so
    // it doesn't show a move that did not take place. The mole still counts as processed for this
    // frame.
    if (!mole.Parent()->TryTransferTileBelowTop(mole, destination.CurrentTileStack()))
        LogError("Mole transfer was rejected; source ownership and tile order were preserved.");
    else if (presentationHandler)
        presentationHandler->HandleMoleMoved(mole, destination);
}

void MoleSystem::CaptureMole(Mole& mole) {
    // Called before the mole is destroyed, while its parent still leads to the square where it was
    // caught.
    if (presentationHandler) presentationHandler->HandleMoleCaptured(mole, *mole.Parent()->Parent());
    mole.ForceDestroy();
    MarkToDestroy(mole, destructionData);
}
