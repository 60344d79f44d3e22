#pragma once

#include "board/engine/HitGenerationSystem.h"
#include "board/engine/HitHandler.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/ColoredBead.h"

// An artifact that is found hits the beads on it, but never what lies below them.
class ArtifactDirectHitHanlder : public HitHandler<ArtifactHitData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override {
        hits.BeginHitGroup();
        for (Ptr<CellStack> cellStack : data.cellStackToHitIfColored) {
            const Ptr<TileStack> tileStack = cellStack->CurrentTileStack();
            if (QueryUtilities::HasTileOnTop<ColoredBead>(tileStack) && QueryUtilities::IsFree(*tileStack))
                hits.TryGenerateTileStackHit(*tileStack, ArtifactHitCause, HitType::Direct);
        }
    }
};
