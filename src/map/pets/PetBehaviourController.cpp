/*
 * Moves a pet along a path by switching between moods at random. SetBehaviour starts a mood, with
 * its clip, duration and target speed. Update brings speed and gait to their targets and picks one
 * of the permitted next moods when the time is up. Start has to set the first mood, because the
 * rest relies on currentBehaviour.
 */
#include "map/pets/PetBehaviourController.h"

#include <algorithm>
#include <cmath>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<PetBehaviourController, Base> named("PetBehaviourController");

namespace {

template <class T>
const T& OneOf(const std::vector<T>& all) {
    // An empty list makes at throw std::out_of_range.
    return all.at(Random::Shared().Index(std::max<std::size_t>(all.size(), 1)));
}

// Moves by at most by and never past the target: from 0.7 towards 1 by 0.5 gives 1. A negative by
// is not allowed, as clamp needs ordered limits.
float Towards(float value, float target, float by) { return value + std::clamp(target - value, -by, by); }

const PetBehaviour& Find(const std::vector<PetBehaviour>& behaviours, const std::string& mood) {
    // An unknown mood falls back to the first behaviour, so the list must not be empty.
    const auto found = std::ranges::find(behaviours, mood, &PetBehaviour::mood);
    return found == behaviours.end() ? behaviours.at(0) : *found;
}

}  // namespace

void PetBehaviour::Describe(Fields& field) {
    field("mood", mood);
    field("actTime", actTime);
    field("moveSpeed", moveSpeed);
    field("animatorTriggerParameter", animatorTriggerParameter);
    field("animatorMoveBlendValue", animatorMoveBlendValue);
    field("availableBehaviours", availableBehaviours);
}

void PetBehaviourController::Start() {
    pathFollower->SetPath(*OneOf(petPaths));
    pathFollower->MovePetToRandomPosition();
    // Matches the initial isWalking = false; ShowMove plays a clip only when that changes.
    animator->Play("idle", {.loop = true});
    SetBehaviour(Find(behaviours, OneOf(startBehaviours)));
}

void PetBehaviourController::SetBehaviour(const PetBehaviour& behaviour) {
    // Only the address is kept, so the behaviour must outlive its mood and the behaviours list
    // must not be changed meanwhile.
    currentBehaviour = &behaviour;
    if (restingPlace >= 0 && behaviour.mood == "Idle") pathFollower->MovePetToPositionAtPath(restingPlace);
    const std::string& clip = behaviour.animatorTriggerParameter;
    if (!clip.empty() && clip != "None") {
        animator->Play(clip, {.fade = 0.1f});
        // Without this the pet would have no loop to return to after the single clip, since
        // ShowMove stays silent while the gait is the same.
        animator->Queue(isWalking ? "walk" : "idle", 0, {.loop = true, .fade = 0.15f});
    }
    changeMoodTime = behaviour.actTime.GetRandomInRange(Random::Shared());
    ChangeSpeed(behaviour.moveSpeed, behaviour.animatorMoveBlendValue);
}

const PetBehaviour& PetBehaviourController::GetNextBehaviour() const {
    return Find(behaviours, OneOf(currentBehaviour->availableBehaviours));
}

void PetBehaviourController::ChangeSpeed(float targetMoveSpeed, float targetAnimatorBlendValue) {
    targetSpeed = targetMoveSpeed;
    // The whole difference is stored, so that each frame takes an equal share of it. From 0 to 2
    // within 0.5 seconds, a frame of 0.1 seconds adds 0.4, and five frames reach the target. Speed
    // and gait thus arrive together.
    speedChange = std::abs(targetSpeed - pathFollower->Speed());
    targetMove = targetAnimatorBlendValue;
    moveChange = std::abs(targetMove - move);
}

void PetBehaviourController::Update() {
    // A duration of 0 gives the whole change in one frame.
    const float part = changeSpeedDurationTime > 0 ? Time::Delta() / changeSpeedDurationTime : 1;
    move = Towards(move, targetMove, moveChange * part);
    pathFollower->SetSpeed(Towards(pathFollower->Speed(), targetSpeed, speedChange * part));
    ShowMove();
    changeMoodTime -= Time::Delta();
    if (changeMoodTime <= 0) SetBehaviour(GetNextBehaviour());
}

void PetBehaviourController::ShowMove() {
    const bool walks = move > 0.5f;
    // Acts only when 0.5 is crossed, as playing in every frame would keep restarting the loop.
    if (std::exchange(isWalking, walks) != walks)
        animator->Play(walks ? "walk" : "idle", {.loop = true, .fade = 0.15f});
}

void PetBehaviourController::Describe(Fields& field) {
    Base::Describe(field);
    field("pathFollower", pathFollower);
    field("animator", animator);
    field("petPaths", petPaths);
    field("restingPlace", restingPlace);
    field("changeSpeedDurationTime", changeSpeedDurationTime);
    field("startBehaviours", startBehaviours);
    field("behaviours", behaviours);
}
