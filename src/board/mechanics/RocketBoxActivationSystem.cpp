/*
 * Fires the rocket boxes that were hit and removes them once they are empty. Update picks the
 * boxes, and Activate locks the box and its targets before the handler takes over. From there two
 * callbacks run separately: one passes each arriving rocket to RocketHitHandlingSystem, the other
 * destroys the box. pendingRocketBoxes spans the time between, so that a second hit does not fire
 * a box again.
 */
#include "board/mechanics/RocketBoxActivationSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Gatherings.h"
#include "board/engine/Keys.h"

RocketBoxActivationSystem::RocketBoxActivationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      rocketTargetFinder(gameplayController.Shared<RocketTargetFinder>()),
      hitHandlingSystem(gameplayController.GetSystem<RocketHitHandlingSystem>()),
      presentationHandler(gameplayController.GetPresentationHandler<RocketBoxActivationPresentationHandler>()) {
    SleepUnlessWritten(appliedHitsData);
}

void RocketBoxActivationSystem::Update(float dt) {
    // All boxes are collected before the first one fires, since its rockets may lock another box.
    std::vector<RocketBox*> toBeActivated;
    ForEachHitTile<RocketBox>(appliedHitsData, [&](RocketBox& rocketBox) {
        // The insert comes last, so a box that is locked or destroyed is not entered as pending.
        // It fails for a box that is already firing.
        if (!rocketBox.IsDestroyed() && QueryUtilities::IsFree(*rocketBox.Parent()) &&
            pendingRocketBoxes.insert(rocketBox).second)
            toBeActivated.push_back(&rocketBox);
    });
    for (RocketBox* rocketBox : toBeActivated) Activate(*rocketBox);
}

void RocketBoxActivationSystem::Activate(RocketBox& rocketBox) {
    ActionUtilites::Lock<RocketBoxActivationKeyType>(*rocketBox.Parent());
    const std::vector<Ptr<CellStack>> targets = rocketTargetFinder.FindTargets(ROCKETS_PER_BOX);
    ActionUtilites::LockTileStacksBy<RocketBoxActivationKeyType>(targets);
    // With nothing to aim at, the box is removed at once, without the handler.
    if (targets.empty()) return DestroyRocketBox(rocketBox);
    const auto hit = [this](CellStack& target) { hitHandlingSystem->HandleRocketBoxHitTo(target); };
    // AwaitRockets gets the number of targets found rather than ROCKETS_PER_BOX, so with two
    // targets it is told to expect two rockets.
    presentationHandler->Activate(rocketBox, targets,
                                  gameplayController.Shared<Gatherings>().AwaitRockets(targets.size(), {*this, hit}),
                                  {*this, [this, &rocketBox] { DestroyRocketBox(rocketBox); }});
}

void RocketBoxActivationSystem::DestroyRocketBox(RocketBox& rocketBox) {
    pendingRocketBoxes.erase(Ptr(rocketBox));
    rocketBox.ForceDestroy();
    // Releases the lock that Activate took, whether or not rockets were fired.
    ActionUtilites::Unlock(*rocketBox.Parent());
    MarkToDestroy(rocketBox, destructionData);
}
