/*
 * Destroys a worn-out box and then, step by step, those sewn to it. DestroyChainOf takes a box out
 * of the set and starts its animation, whose two callbacks spread the destruction to the connected
 * boxes and remove the box itself.
 */
#include "board/mechanics/StitchBoxSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"

StitchBoxSystem::StitchBoxSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<StitchBoxPresentationHandler>()) {
    for (Ptr<StitchBox> box : QueryUtilities::ExtractTiles<StitchBox>(gameBoard.leftToRightTopDownCellStackArray))
        stitchBoxes.insert(box);
    SleepUnlessWritten(appliedHitsData);
}

void StitchBoxSystem::Update(float dt) {
    // Loops over a copy, because DestroyChainOf erases from the set.
    for (Ptr<StitchBox> box : OrderedSet(stitchBoxes))
        if (box->ShouldGetReadyForDestroy()) DestroyChainOf(*box);
    DeactivateIfDone();
}

void StitchBoxSystem::DestroyChainOf(StitchBox& stitchBox) {
    // This ends the chain: if A and B are sewn to each other, B's callback asks for A again, which
    // is no longer in the set.
    if (stitchBoxes.erase(Ptr(stitchBox)) == 0) return;
    ActionUtilites::FullyLock<StitchBoxKeyType>(*stitchBox.Parent()->Parent());
    presentationHandler->Destroy(stitchBox, Delegate<>(*this, [this, &stitchBox] { DestroyConnectedOf(stitchBox); }),
                                 Delegate<>(*this, [this, &stitchBox] { DestroyLogically(stitchBox); }));
}

void StitchBoxSystem::DestroyConnectedOf(StitchBox& stitchBox) {
    for (const auto& connected : stitchBox.connectedTiles) DestroyChainOf(*connected.tile);
}

void StitchBoxSystem::DestroyLogically(StitchBox& stitchBox) {
    stitchBox.MarkAsDestroyed();
    UnlockAndDestroy(stitchBox, destructionData);
}
