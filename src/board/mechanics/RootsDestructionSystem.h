#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Roots.h"

class RootsDestructionPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleHeadAnimation(Roots& head) = 0;  // back to its resting pose
    virtual void Destroy(RootsBody& body, Delegate<> onCompleted) = 0;
};

// When any part of a root is destroyed, the whole root withers back to its head.
class RootsDestructionSystem : public MechanicSystem {
  public:
    using RootsDestructionPresentationHandler = ::RootsDestructionPresentationHandler;

    explicit RootsDestructionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !heads.empty(); }
    void Wither(Roots& head);
    void OnWithered(RootsBody& body);

    Ptr<RootsDestructionPresentationHandler> presentationHandler;
    std::vector<Ptr<Roots>> heads;
};
