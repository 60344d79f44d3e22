/*
 * Turns the padlocks queued in PadlockHitData into direct hits on their tile stacks.
 * PadlockRemovingSystem registers this handler and fills the queue.
 */
#pragma once

#include "board/engine/HitGenerationSystem.h"
#include "board/engine/HitHandler.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Padlock.h"

class PadlockDirectHitHandler : public HitHandler<PadlockHitData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override {
        /* Begun once, outside the loop, so that the hits on all queued padlocks belong to the same
           group. */
        hits.BeginHitGroup();
        for (Ptr<Padlock> padlock : data.padlocks)
            hits.TryGenerateTileStackHit(*padlock->Parent(), PadlockHitCause, HitType::Direct);
    }
};
