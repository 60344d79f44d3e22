#pragma once

#include "foundation/base/Range.h"
#include "foundation/platform/Base.h"
#include "liveops/events/treasuredig/GnomeTreasureGridHandler.h"
#include "runtime/motion/Rig.h"
#include "runtime/scene/Routine.h"
#include "runtime/sound/SoundSource.h"

namespace TreasureDig {

// The niche in which a board's gems are put. Where one is missing its shadow tells what to look for.
class GnomeTreasureRetrievedGemsPresenter : public Base {
  public:
    void UpdateGems(const std::vector<GnomeTreasureGridHandler::GemPlacement>& gems, const std::vector<int>& retrieved);

    // The gem swells, and flies from the board into its place. When all are taken out at once, each takes its time.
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
