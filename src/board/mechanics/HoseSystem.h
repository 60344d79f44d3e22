#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Hose.h"
#include "kit/Delegate.h"

class HosePresentationHandler : public virtual PresentationHandler {
  public:
    // Rolls the head onto the next piece. The direction is the one from that piece to the head.
    virtual void Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) = 0;
    virtual void SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) = 0;
    // Removes the head and the tail, which are the only pieces left.
    virtual void Destroy(HoseHead& hoseHead, Delegate<> onComplete) = 0;
};

// Rolls up a hose by one piece for each frame in which any piece of it was hit.
class HoseSystem : public MechanicSystem {
  public:
    explicit HoseSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    struct ManagedHose {
        bool Contains(const Hose& piece) const;

        HoseHead* hoseHead;
        int enqueuedActions = 0;
        bool isAlreadyExecutingAnyActions = false;
    };

    bool HasWork() const override { return !managedHoses.empty(); }
    void CollectHits();
    void StartAction(ManagedHose& hose);
    void FinishRolling(ManagedHose& hose);
    void FinishDestruction(ManagedHose& hose);

    Ptr<HosePresentationHandler> presentationHandler;
    std::vector<ManagedHose*> managedHoses;
};
