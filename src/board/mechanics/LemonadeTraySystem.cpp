/*
 * Throws lemonades from trays that were hit onto the board, and removes trays that have run empty.
 * The callbacks set in the constructor feed the system: they limit the hits, queue a volley for a
 * popped lemonade and note a finished tray. Update then advances the volleys, which use
 * ChooseTargets, Throw and Land, and starts the removals that are possible.
 */
#include "board/mechanics/LemonadeTraySystem.h"

#include <algorithm>

#include "board/model/factories/TileFactory.h"

LemonadeTraySystem::LemonadeTraySystem(GameplayController& gameplayController)
    : VolleySystem(gameplayController, PlayerWaits::ForTheThrow),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      presentationHandler(gameplayController.GetPresentationHandler<LemonadeTrayPresentationHandlerPort>()) {
    for (Ptr<LemonadeTray> tray :
         QueryUtilities::ExtractTiles<LemonadeTray>(gameBoard.leftToRightTopDownCellStackArray)) {
        tray->canGetHit = {*this, [this, tray] { return TryCountHit(*tray); }};
        tray->onLemonadePopped.Add({*this, [this, tray] { QueueVolley(*tray); }});
        tray->onLemonadesFinished.Add({*this, [this, tray] { readyToRemoveLemonadeTrays.push_back(tray.Get()); }});
    }
}

// Asking also records the hit. Further hits on the same tray are refused until Update finds the
// board at rest and clears the list, so a whole cascade counts once.
bool LemonadeTraySystem::TryCountHit(LemonadeTray& tray) {
    if (std::ranges::find(hittedLemonadeTrays, &tray) != hittedLemonadeTrays.end()) return false;
    hittedLemonadeTrays.push_back(&tray);
    return true;
}

void LemonadeTraySystem::Update(float dt) {
    UpdateVolleys();
    ProcessReadyToRemoveLemonadeTrays();
    if (IsBoardAtRest()) hittedLemonadeTrays.clear();
}

// Takes one of the squares that the level names, or any free bead if none of them is free.
LemonadeTraySystem::Targets LemonadeTraySystem::ChooseTargets(const LemonadeTray& tray) {
    const Targets wanted = chooser.Choose(1, [&](const CellStack& cellStack) {
        return tray.GetTargetCellsToGenerateLemonade().contains(cellStack.Position()) && freeBeads.Contain(cellStack);
    });
    return wanted.empty() ? VolleySystem::ChooseTargets(tray) : wanted;
}

void LemonadeTraySystem::Throw(LemonadeTray& tray, const Targets& targets, Delegate<int> onTargetReached,
                               Delegate<> onCompleted) {
    // Only the first target is used, hence the index 0. The list must not be empty.
    presentationHandler->StartPoping(tray, *targets.front(),
                                     Delegate<>(*this, [onTargetReached] { onTargetReached(0); }), onCompleted);
}

void LemonadeTraySystem::Land(LemonadeTray&, int, CellStack& target) {
    // The lemonade takes the place of the tile there instead of lying on top of it.
    creationController.ReplaceTileInBoard(tileFactory.CreateLemonadeTile(), target);
}

void LemonadeTraySystem::ProcessReadyToRemoveLemonadeTrays() {
    // A finished tray stays in the list until its last volley is over and its square is fully free
    // with the tray on top. Returning true drops it from the list, so its removal starts only
    // once.
    std::erase_if(readyToRemoveLemonadeTrays, [this](LemonadeTray* tray) {
        if (IsInVolley(*tray) || !tray->IsEmpty() || !QueryUtilities::HasTileOnTop<LemonadeTray>(tray->Parent()) ||
            !QueryUtilities::IsFullyFree(*tray->Parent()))
            return false;
        // The squares stay locked while the removal is shown, until Remove unlocks them.
        ForEachSquareOf(*tray, ActionUtilites::FullyLock<LemonadeTrayRemovingKey>);
        presentationHandler->StartRemoving(*tray, Delegate<>(*this, [this, tray] { Remove(*tray); }));
        return true;
    });
}

void LemonadeTraySystem::Remove(LemonadeTray& tray) {
    ForEachSquareOf(tray, ActionUtilites::FullyUnlock);
    UnlockAndDestroy(tray, destructionData);
}
