/*
 * Sets rainbows off, either because they were swapped or because another system asked for it.
 * ActivateSingle and ActivateTwo mark the rainbow, lock the tiles that it aims at and start the
 * animation. When the presentation handler calls back, Strike or StrikeBoard releases the locks
 * and records the hits, and Destroy disposes of the rainbow. Locks are taken and released with the
 * same key type, which keeps them apart from the locks of other systems.
 */
#include "board/engine/RainbowActivationSystem.h"

#include <memory>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/engine/TileRemoval.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

namespace {

Ptr<Rainbow> RainbowOn(const TileStack& tileStack) {
    // A requested stack may be gone or empty by now, so Top is read only after both tests.
    if (tileStack.IsDestroyed() || tileStack.IsDepleted()) return nullptr;
    return As<Rainbow>(tileStack.Top());
}

bool CanBeAimedAt(const CellStack& cellStack) {
    // One rainbow is not aimed at another, and a tile that an activation under way has locked
    // fails IsFullyFree.
    return QueryUtilities::DoesMatchWithRainbow(cellStack) && !QueryUtilities::HasTileOnTop<Rainbow>(cellStack) &&
           QueryUtilities::IsFullyFree(cellStack);
}

}  // namespace

RainbowActivationSystem::RainbowActivationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      eventManager(Events()),
      targetFinder(gameplayController),
      executedSwapsData(GetFrameData<ExecutedSwapsData>()),
      directRainbowActivationRequestData(GetFrameData<DirectRainbowActivationRequestData>()),
      rainbowActivationData(GetFrameData<RainbowActivationData>()),
      destructionData(GetFrameData<DestructionData>()),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()),
      presentationHandler(gameplayController.GetPresentationHandler<RainbowActivationPresentationHandler>()),
      gatheringSystem(gameplayController.GetSystem<RainbowActivationGatheringSystem>()) {
    SleepUnlessWritten(executedSwapsData, directRainbowActivationRequestData);
}

void RainbowActivationSystem::Update(float dt) {
    bool wasSwappedOntoEmptySquare = false;
    for (const auto& [origin, destination] : executedSwapsData.data) {
        if (origin->HasTileStack() && destination->HasTileStack())
            ActivateSwapped(*origin->CurrentTileStack(), *destination->CurrentTileStack());
        else
            wasSwappedOntoEmptySquare = true;
    }
    // If tiles were swapped onto an empty square in this frame, requests have to wait for the next one.
    for (Ptr<TileStack> rainbowStack : directRainbowActivationRequestData.targets) {
        // The gathering system writes the stack into the requests again on its next Update, and so
        // it comes back here.
        if (wasSwappedOntoEmptySquare)
            gatheringSystem->Enqueue(*rainbowStack);
        else
            ActivateRequested(*rainbowStack);
    }
}

void RainbowActivationSystem::ActivateSwapped(const TileStack& origin, const TileStack& destination) {
    const Ptr<Rainbow> rainbow1 = RainbowOn(origin);
    const Ptr<Rainbow> rainbow2 = RainbowOn(destination);
    if (rainbow1 && rainbow2)
        ActivateTwo(*rainbow1, *rainbow2);
    else if (rainbow1)
        ActivateSingle(*rainbow1, destination);
    else if (rainbow2)
        ActivateSingle(*rainbow2, origin);
}

void RainbowActivationSystem::ActivateRequested(const TileStack& rainbowStack) {
    const Ptr<Rainbow> rainbow = RainbowOn(rainbowStack);
    // The same rainbow can be requested twice. ActivateSingle tests this as well, but without the
    // test here an active rainbow could get to Strike below and be destroyed before its animation
    // is over.
    if (!rainbow || rainbow->IsActivated()) return;
    // If there is nothing to aim at, the rainbow is used up all the same: Strike gets an empty
    // list and only destroys it.
    if (const Ptr<CellStack> aim = gameplayController.Shared<RandomCellStackChooser>().ChooseOne(CanBeAimedAt))
        ActivateSingle(*rainbow, *aim->CurrentTileStack());
    else
        Strike(*rainbow, {});
}

void RainbowActivationSystem::ActivateSingle(Rainbow& rainbow, const TileStack& target) {
    // Nothing is marked or locked yet, so a rainbow swapped with a tile that does not match with
    // it stays as it is and can still go off later.
    if (rainbow.IsActivated() || !QueryUtilities::DoesMatchWithRainbow(*target.Parent())) return;

    const TileStacks targets = targetFinder.FindMatchesOf(target.Top());
    StartActivation(rainbow);
    for (Ptr<TileStack> tileStack : targets) ActionUtilites::Lock<RainbowActivateKeyType>(*tileStack);

    if (As<DoubleRainbowTile>(rainbow)) {
        const TileStacks others = targetFinder.FindMostFrequentColorBut(RainbowTargetFinder::ColorOf(target));
        // One delegate strikes both selections at the end, so it needs them in one list. The
        // handler gets them separately, to show one after the other.
        TileStacks all = targets;
        all.insert(all.end(), others.begin(), others.end());
        presentationHandler->HandleDoubleRainbowActivation(
            rainbow, doubleRainbowSecondSelectionDelay, targets, others,
            Delegate<>(*this, [this, &rainbow, all] { Strike(rainbow, all); }));
    } else {
        presentationHandler->HandleSingleRainbowActivation(
            rainbow, targets, Delegate<>(*this, [this, &rainbow, targets] { Strike(rainbow, targets); }));
    }
    // A handler may answer at once, in which case the tiles have already been struck when this
    // event goes out.
    eventManager.Propagate(SingleRainbowActivatedEvent(targets), this);
}

void RainbowActivationSystem::ActivateTwo(Rainbow& rainbow1, Rainbow& rainbow2) {
    if (rainbow1.IsActivated() || rainbow2.IsActivated()) return;
    StartActivation(rainbow1);
    StartActivation(rainbow2);

    const CellStacks targets = LockWholeBoard();
    if (As<DoubleRainbowTile>(rainbow1)) {
        // The squares of the second wave are not collected yet. The charging delegate fills this
        // list and the last delegate reads it, so the two share it, and it has to outlive this
        // method.
        const auto secondWave = std::make_shared<CellStacks>();
        presentationHandler->HandleDoubleRainbowTwoWaveActivation(
            rainbow1, rainbow2, doubleRainbowSecondWaveDelay,
            Delegate<>(*this, [this, &rainbow1, targets] { StrikeBoard(rainbow1, targets); }),
            Delegate<>(*this, [this, secondWave] { *secondWave = LockWholeBoard(); }),
            Delegate<>(*this, [this, &rainbow1, &rainbow2, secondWave] {
                DestroyBothAndStrike(rainbow1, rainbow2, *secondWave);
            }));
    } else {
        presentationHandler->HandleTwoRainbowsMatchedActivation(
            rainbow1, rainbow2, Delegate<>(*this, [this, &rainbow1, &rainbow2, targets] {
                DestroyBothAndStrike(rainbow1, rainbow2, targets);
            }));
    }
    eventManager.Propagate(DoubleRainbowActivatedEvent(), this);
}

void RainbowActivationSystem::StartActivation(Rainbow& rainbow) {
    // From here on, IsActivated turns away further attempts to set this rainbow off. Destroy takes
    // back the entry and the lock below, but not the mark.
    rainbow.MarkAsActivated();
    rainbowActivationData.activeRainbowes.insert(rainbow);
    ActionUtilites::Lock<RainbowActivateKeyType>(*rainbow.Parent());
}

RainbowActivationSystem::CellStacks RainbowActivationSystem::LockWholeBoard() const {
    const CellStacks targets = targetFinder.FindWholeBoard();
    ActionUtilites::LockTileStacksBy<RainbowActivateKeyType>(targets);
    return targets;
}

// Beads of a double rainbow's second colour are not locked. If a match has left a special piece in place of one, the
// piece stays.
void RainbowActivationSystem::Strike(Rainbow& rainbow, const TileStacks& targets) {
    Destroy(rainbow);
    for (Ptr<TileStack> tileStack : targets) {
        // Something else may have destroyed a target while the animation ran.
        if (tileStack->IsDestroyed()) continue;
        ActionUtilites::UnlockWithKey<RainbowActivateKeyType>(*tileStack);
        if (!QueryUtilities::HasTileOnTop<ExplosiveTile>(tileStack))
            rainbowActivationData.tileStackHits.push_back(tileStack);
    }
}

void RainbowActivationSystem::DestroyBothAndStrike(Rainbow& rainbow1, Rainbow& rainbow2, const CellStacks& targets) {
    Destroy(rainbow1);
    Destroy(rainbow2);
    StrikeBoard(rainbow1, targets);
}

// Releases only tiles that are still locked by this system, as another tile may be falling into the square by now.
void RainbowActivationSystem::StrikeBoard(Rainbow& cause, const CellStacks& targets) {
    // DestroyBothAndStrike calls this after Destroy, so a destroyed rainbow must still know its
    // Parent here.
    const CellStack& origin = *cause.Parent()->Parent();
    ActionUtilites::UnlockTileStacksWith<RainbowActivateKeyType>(targets);
    for (Ptr<CellStack> cellStack : targets) {
        if (QueryUtilities::HasTileOnTop<ExplosiveTile>(*cellStack))
            internalExplosionActivationData.delayedTargets.push_back({cellStack->CurrentTileStack(), cause, 0});
        // The hits spread outwards from the rainbow. A square two across and one down from it is 3
        // away and waits for 3 * hitPropagationDelay, while the rainbow's own square is hit
        // without delay.
        const float delay = QueryUtilities::DistanceOf(origin, *cellStack) * hitPropagationDelay;
        rainbowActivationData.delayedCellStackHits.push_back({cellStack, delay});
    }
}

void RainbowActivationSystem::Destroy(Rainbow& rainbow) {
    rainbowActivationData.activatedRainbowCellStacks.push_back(rainbow.Parent()->Parent());
    rainbowActivationData.activeRainbowes.erase(rainbow);
    rainbow.ForceDestroy();
    MarkToDestroy(rainbow, destructionData);
    // Releases the lock from StartActivation. Those on the targets are left to Strike and
    // StrikeBoard.
    ActionUtilites::UnlockWithKey<RainbowActivateKeyType>(*rainbow.Parent());
}
