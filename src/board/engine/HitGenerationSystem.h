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

// The one place where hits are asked for. Hit handlers (board/engine/HitHandler.h) turn what the frame's records hold
// into hits; what a target does not take is dropped here, and HitApplyingSystem applies the rest.
class HitGenerationSystem : public GameplaySystem {
  public:
    explicit HitGenerationSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

    // In seconds. A hit without one comes in this frame, one with a delay of 0 in the next.
    using Delay = std::optional<float>;

    // Starts the hits of one match, one explosion and the like. In a group every tile is hit once, however many squares
    // it covers, and so is every rope.
    void BeginHitGroup();
    // The square's floor and the tiles on it.
    void TryGenerateHits(Ptr<CellStack> cellStack, HitCause hitCause, HitType hitType, Delay delay = {});
    void TryGenerateTileStackHit(TileStack& tileStack, HitCause hitCause, HitType hitType, Delay delay = {});
    // Hits reach the floor where no tile keeps them off.
    void TryGenerateCellStackHit(CellStack& cellStack, HitCause hitCause, HitType hitType, Delay delay = {});
    void TryGenerateAttachmentHit(HitableCellAttachment& attachment, Delay delay = {});
    // Whatever stands on it.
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
