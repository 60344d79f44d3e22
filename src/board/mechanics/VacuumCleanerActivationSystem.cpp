/*
 * Sends filled cleaners across the board. A cleaner moves from the not activated list to the
 * pending one when it is full, and leaves that one when its own square and its path are fully
 * free. Activate then locks these squares and starts the animation, which records a hit for each
 * square reached, and TearDownMovement releases the locks and removes the cleaner at the end.
 */
#include "board/mechanics/VacuumCleanerActivationSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/mechanics/VacuumCleanerDirectHitHandler.h"
#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"
#include "board/model/kinds/Grounds.h"

VacuumCleanerActivationSystem::VacuumCleanerActivationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      vacuumCleanerHitData(GetFrameData<VacuumCleanerHitData>()),
      presentationHandler(gameplayController.GetPresentationHandler<VacuumCleanerActivationPresentationHandler>()),
      notActivatedVacuumCleaners(
          QueryUtilities::ExtractTiles<VacuumCleaner>(gameBoard.leftToRightTopDownCellStackArray)) {
    if (!HasWork()) return;
    gameplayController.Shared<MechanicHitHandlers>().Add<VacuumCleanerDirectHitHandler>();
    gameplayController.Shared<MechanicDestructionHandlers>().Add<VacuumCleanerTargetGatheringDestructionHandler>();
}

void VacuumCleanerActivationSystem::Update(float dt) {
    // Comes first, so a cleaner can set off in the same update in which it is found full.
    CheckForFilledVacuumCleaners();
    ProcessPendingVacuumCleaners();
    DeactivateIfDone();
}

void VacuumCleanerActivationSystem::CheckForFilledVacuumCleaners() {
    // This loop and the one over the pending cleaners both run backwards, so cleaners found full
    // together keep their order: A and B are stored as B, A, and A gets the first try.
    for (std::size_t i = notActivatedVacuumCleaners.size(); i-- > 0;) {
        if (!notActivatedVacuumCleaners[i]->IsFilled()) continue;
        pendingVacuumCleaners.push_back(notActivatedVacuumCleaners[i]);
        notActivatedVacuumCleaners.erase(notActivatedVacuumCleaners.begin() + i);
    }
}

// A cleaner that sets off may block the way of the next ones. The way is searched for anew each time, since a river may
// carry a waiting cleaner on.
void VacuumCleanerActivationSystem::ProcessPendingVacuumCleaners() {
    for (std::size_t i = pendingVacuumCleaners.size(); i-- > 0;) {
        VacuumCleaner& cleaner = *pendingVacuumCleaners[i];
        const Path path = FindPathFor(cleaner);
        if (!IsReadyToActivate(cleaner, path)) continue;
        pendingVacuumCleaners.erase(pendingVacuumCleaners.begin() + i);
        Activate(cleaner, path);
    }
}

// The squares up to the edge of the board, without the holes at the end. If all of them are holes, they are kept.
VacuumCleanerActivationSystem::Path VacuumCleanerActivationSystem::FindPathFor(const VacuumCleaner& cleaner) const {
    Path path;
    Ptr<CellStack> next = cleaner.Parent()->Parent();
    while ((next = gameBoard.DirectionalCellStackOf(next->Position(), cleaner.direction))) path.push_back(next);
    const auto isPlayable = [](Ptr<CellStack> cellStack) {
        return cellStack->Stack().empty() || !QueryUtilities::HasCellOnTop<EmptyCell>(*cellStack);
    };
    // Searched from the end, so holes between playable squares stay. With five squares and holes
    // at indexes 2 and 4, the last playable one is 3, and only index 4 is erased.
    const auto last = std::find_if(path.rbegin(), path.rend(), isPlayable);
    if (last != path.rend()) path.erase(last.base(), path.end());
    return path;
}

// An empty path passes, so a cleaner at the edge that faces outwards needs only its own square to
// be free.
bool VacuumCleanerActivationSystem::IsReadyToActivate(const VacuumCleaner& cleaner, const Path& path) const {
    return QueryUtilities::HasTileOnTop<VacuumCleaner>(cleaner.Parent()) &&
           QueryUtilities::IsFullyFree(*cleaner.Parent()->Parent()) &&
           std::all_of(path.begin(), path.end(),
                       [](Ptr<CellStack> cellStack) { return QueryUtilities::IsFullyFree(*cellStack); });
}

void VacuumCleanerActivationSystem::Activate(VacuumCleaner& cleaner, const Path& path) {
    CellStack& start = *cleaner.Parent()->Parent();
    // The locks are taken before the animation starts, so a cleaner tried later in the same loop
    // finds a shared square taken and waits.
    ActionUtilites::FullyLock<VacuumCleanerActivationKeyType>(start);
    for (Ptr<CellStack> cellStack : path) ActionUtilites::FullyLock<VacuumCleanerActivationKeyType>(*cellStack);
    // The start is not part of path, so its hit is given here and not by the callback.
    ApplyHitToCellStack(start);
    // The completion callback holds its own copy of path, since the one passed in is a local
    // variable of the calling loop and may be gone by then.
    presentationHandler->Activate(cleaner, path, {*this, &VacuumCleanerActivationSystem::ApplyHitToCellStack},
                                  {*this, [this, &cleaner, path] { TearDownMovement(cleaner, path); }});
}

void VacuumCleanerActivationSystem::ApplyHitToCellStack(CellStack& cellStack) {
    // Only the tile stack is released here; the lock on the square itself is left to
    // TearDownMovement.
    ActionUtilites::TryUnlock(cellStack.CurrentTileStack());
    vacuumCleanerHitData.cellStacks.push_back(cellStack);
}

// Releases only the cleaner's own locks. Something that it set off on its way, such as a rainbow, may have locked tiles
// there by now.
void VacuumCleanerActivationSystem::TearDownMovement(VacuumCleaner& cleaner, const Path& path) {
    ActionUtilites::FullyUnlock(*cleaner.Parent()->Parent());
    ActionUtilites::UnlockTileStacksWith<VacuumCleanerActivationKeyType>(path);
    for (Ptr<CellStack> cellStack : path) ActionUtilites::UnlockWithKey<VacuumCleanerActivationKeyType>(*cellStack);
    cleaner.Parent()->Destroy();
}
