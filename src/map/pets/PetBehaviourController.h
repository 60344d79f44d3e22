#pragma once

#include <string>
#include <vector>

#include "foundation/base/Range.h"
#include "foundation/platform/Base.h"
#include "map/pets/PetPath.h"
#include "runtime/motion/Rig.h"

// A mood of a pet.
struct PetBehaviour {
    std::string mood;
    RangeFloat actTime;  // seconds that it lasts
    float moveSpeed = 0;
    std::string animatorTriggerParameter;          // a clip that plays first, or none
    float animatorMoveBlendValue = 0;              // 0 for standing, 1 for walking
    std::vector<std::string> availableBehaviours;  // the moods that may follow

    void Describe(Fields& field);
};

// An animal that strolls over the map by itself, at random. Nothing about it is stored.
class PetBehaviourController : public Base {
  public:
    void SetBehaviour(const PetBehaviour& behaviour);
    const PetBehaviour& CurrentBehaviour() const { return *currentBehaviour; }

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    const PetBehaviour& GetNextBehaviour() const;
    void ChangeSpeed(float targetMoveSpeed, float targetAnimatorBlendValue);
    void ShowMove();

    Ref<PetPathFollower> pathFollower;
    Ref<Rig> animator;                   // with the clips "idle" and "walk"
    std::vector<Ref<PetPath>> petPaths;  // one of them is chosen at random
    float restingPlace = -1;             // how far along its path it stands while idle; by default wherever it is
    float changeSpeedDurationTime = 0.5f;
    std::vector<std::string> startBehaviours;
    std::vector<PetBehaviour> behaviours;

    const PetBehaviour* currentBehaviour = nullptr;
    float changeMoodTime = 0;                        // seconds until the next mood
    float move = 0, targetMove = 0, moveChange = 0;  // from 0 for standing to 1 for walking
    float targetSpeed = 0, speedChange = 0;
    bool isWalking = false;
};
