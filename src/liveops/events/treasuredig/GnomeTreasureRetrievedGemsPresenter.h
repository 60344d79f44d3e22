#pragma once

#include "foundation/base/Range.h"
#include "foundation/platform/Base.h"
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"
#include "runtime/motion/Rig.h"
#include "runtime/scene/Routine.h"
#include "runtime/sound/SoundSource.h"

namespace TreasureDig {

// The niche in which the gems of a board are collected. The shadow of a missing gem shows what to look for.
class GnomeTreasureRetrievedGemsPresenter : public Base {
  public:
    void UpdateGems(const std::vector<GnomeTreasureGridHandler::GemPlacement>& gems, const std::vector<int>& retrieved);

    // The gem grows for a moment, and then flies from the board into its place. If all gems are taken out at once, each
    // takes a different time.
    Routine RetrieveGem(int gemId, Ref<Node> gem, bool isRevealAll);
    void CloseDoor();
    void OpenDoor() { door->Play("open"); }

    void Describe(Fields& field) override;

  private:
    void ShowRetrieved(int gemId);

    std::vector<Ref<Node>> spots;  // by the gems' ids
    Ref<Node> gemSpots;
    Ref<Node> gemSpotMolde;
    Ref<Rig> door;
    Ref<SoundSource> doorSound;
    Ref<SoundSource> foundSound;
    float punchScaleDuration = 0.2f;
    RangeFloat revealAllPunchScaleDurationRange{0.15f, 0.4f};
    float punchScaleMultiplier = 1.15f;
    float gemRetrievalAnimationDuration = 0.5f;
    float retrievalArcJumpPower = 60;
};

}  // namespace TreasureDig
