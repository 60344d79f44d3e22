#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/HitData.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

struct AppliedHitsData;
struct DestructionData;
struct GeneratedHitsData;
class Tile;

// These ports show the effect of a hit on something that is still there afterwards.
class TileStackHitPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void ExecuteEffectOn(Tile& tile, Delegate<> onCompleted) = 0;
};
class CellStackHitPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void ExecuteEffectOn(CellStack& cellStack) = 0;
};
class CellAttachmentHitPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void ExecuteEffectOn(HitableCellAttachment& cellAttachment) = 0;
};

// Applies the hits that were asked for. Hits with a delay are applied when it has passed, and their targets are locked
// until then. What a hit destroys is handed to DestructionSystem.
class HitApplyingSystem : public GameplaySystem {
  public:
    explicit HitApplyingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    // Hits that wait for their delay to pass, in the order in which they came.
    template <class Hit>
    class Schedule {
      public:
        void Add(const Hit& hit, float delay);
        void ApplyDue(HitApplyingSystem& system, float dt);
        bool IsEmpty() const { return waiting.empty(); }

      private:
        struct Entry {
            Hit hit;
            float delay;
        };

        std::vector<Entry> waiting;
        std::vector<Hit> due;
    };

    void ApplyHit(const TileStackHitData& hit);
    void ApplyHit(const CellStackHitData& hit);
    void ApplyHit(const CellAttachmentHitData& hit);

    GeneratedHitsData& generatedHitsData;
    AppliedHitsData& appliedHitsData;
    DestructionData& destructionData;
    Ptr<TileStackHitPresentationHandler> tileHittingPort;
    Ptr<CellStackHitPresentationHandler> cellHittingPort;
    Ptr<CellAttachmentHitPresentationHandler> attachmentHittingPort;
    Schedule<TileStackHitData> tileStackHits;
    Schedule<CellStackHitData> cellStackHits;
    Schedule<CellAttachmentHitData> attachmentHits;
};
