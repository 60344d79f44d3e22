#pragma once

#include <optional>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/RopeHitGenerator.h"
#include "board/model/HitCause.h"

class CellStack;
struct GeneratedHitsData;
class HitableCellAttachment;
class TileStack;

// The only place where hits are requested. Hit handlers (board/engine/HitHandler.h) turn the frame's records into hits.
// Hits that their target does not accept are dropped here, and HitApplyingSystem applies the others.
class HitGenerationSystem : public GameplaySystem {
  public:
    explicit HitGenerationSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

    // In seconds. A hit without a delay is applied in this frame, and one with a delay of 0 in the next.
    using Delay = std::optional<float>;

    // Starts the hits of one match, one explosion and the like. Within such a group, each tile is hit only once,
    // however many squares it covers, and so is each rope.
    void BeginHitGroup();
    // Hits the square's floor and the tiles on it.
    void TryGenerateHits(Ptr<CellStack> cellStack, HitCause hitCause, HitType hitType, Delay delay = {});
    void TryGenerateTileStackHit(TileStack& tileStack, HitCause hitCause, HitType hitType, Delay delay = {});
    // Hits the floor, unless a tile shields it.
    void TryGenerateCellStackHit(CellStack& cellStack, HitCause hitCause, HitType hitType, Delay delay = {});
    void TryGenerateAttachmentHit(HitableCellAttachment& attachment, Delay delay = {});
    // Hits the floor even if a tile shields it.
    void ForceGenerateCellStackHitFor(CellStack& cellStack);

  private:
    template <class Handler>
    void Add();
    void Add(MechanicHitGenerator& handler);
    bool IsNewInHitGroup(const TileStack& tileStack);

    GeneratedHitsData& generatedHitsData;
    std::vector<MechanicHitGenerator*> hitHandlers;
    std::vector<const TileStack*> hitGroup;
    RopeHitGenerator ropeHitGenerator;
};
