#pragma once

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"

struct DestroyedObjectsData;
class ExtraMove;
struct MovesToAddData;

class ExtraMoveApplyingPresentationPort : public virtual PresentationHandler {
  public:
    virtual void PlayExtraMoveEffect(ExtraMove& extraMoveTile) = 0;
};

// Gives the player the moves of the extra-move tiles that were destroyed.
class ExtraMoveApplyingSystem : public GameplaySystem {
  public:
    explicit ExtraMoveApplyingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    DestroyedObjectsData& destroyedObjectsData;
    MovesToAddData& movesToAddData;
    Ptr<ExtraMoveApplyingPresentationPort> presentationPort;
};
