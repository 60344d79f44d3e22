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
    std::string animatorTriggerParameter;          // a clip that begins it, or none
    float animatorMoveBlendValue = 0;              // 0 stands, 1 walks
    std::vector<std::string> availableBehaviours;  // the moods that may follow

    void Describe(Fields& field);
};

// An animal that strolls over the map by itself, each time as it likes. Nothing of it is stored.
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
    std::vector<Ref<PetPath>> petPaths;  // it takes one of them
    float restingPlace = -1;             // how far along its path it stands while idle; by default wherever it is
    float changeSpeedDurationTime = 0.5f;
    std::vector<std::string> startBehaviours;
    std::vector<PetBehaviour> behaviours;

    const PetBehaviour* currentBehaviour = nullptr;
    float changeMoodTime = 0;
    float move = 0, targetMove = 0, moveChange = 0;  // between standing and walking
    float targetSpeed = 0, speedChange = 0;
    bool isWalking = false;
};
