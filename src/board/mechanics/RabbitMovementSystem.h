#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/Rabbits.h"

struct RabbitMovementData {
    Ptr<Rabbit> rabbit;
    Ptr<HedgeCell> targetCell;
};

class RabbitMovementPresentationHandler : public virtual PresentationHandler {
  public:
    // Each rabbit disappears into its hedge, then onCompleted is called for it, and it appears in the other hedge.
    virtual void Move(const std::vector<RabbitMovementData>& movementsData,
                      Delegate<const RabbitMovementData&> onCompleted) = 0;
};

// After each move of the player, the rabbits that can be seen hop to the thickest hedge within two steps.
class RabbitMovementSystem : public MechanicSystem {
  public:
    static constexpr int MAX_ALLOWED_DISTANCE_TO_NEIGHBORS_EACH_STEP = 1;

    explicit RabbitMovementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using Hedges = std::vector<Ptr<HedgeCell>>;
    struct DelayedMove {
        float seconds;
        std::vector<RabbitMovementData> movementsData;
    };

    bool HasWork() const override { return !rabbits.All().empty() || !delayedMoves.empty(); }
    void ProcessMovement();
    Ptr<HedgeCell> FindBestTargetToMoveTo(const Rabbit& rabbit) const;
    Hedges GetRabbitNeighborHedges(const CellStack& home) const;
    void Move();
    void StartDelayedMoves(float dt);
    void FinishMove(const RabbitMovementData& movement);

    Rabbits& rabbits;
    Ptr<RabbitMovementPresentationHandler> movementPort;
    std::vector<RabbitMovementData> movementsData;  // planned in this frame
    Hedges targetedHedges;                          // by rabbits that have not arrived yet
    std::vector<DelayedMove> delayedMoves;          // until a rabbit that is being caught is gone
};
