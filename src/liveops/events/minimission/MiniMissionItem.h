#pragma once

#include "liveops/events/common/missions/MissionView.h"
#include "liveops/events/minimission/MiniMission.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"

namespace MiniMissions {

// A mission's row. Its bar grows from what the player last saw.
class MiniMissionItem : public MissionView {
  public:
    void Setup(MiniMission& newMission, const PersistentInt& newLastShown, Delegate<> onClaim);
    void FadeIn(float delay, float seconds);  // only then the bar grows
    void Refresh() { Render(); }

    // Once the player has tapped, and has what it is worth.
    virtual void PlayClaimAnimation(Delegate<> onPlayed) = 0;

    void Describe(Fields& field) override;

  protected:
    void Render() override;
    float ShownProgress() const override { return shownProgress; }
    int Points() const { return mission->Points(); }

  private:
    void FollowProgress(float delay);
    void ShowProgress(float progress);

    Ptr<MiniMission> mission;
    std::optional<PersistentInt> lastShown;
    float shownProgress = 0;
    int followed = 0;  // to this progress the bar is under way
    Tween growing;

    Ref<CanvasGroup> fader;
    Ref<Node> lock;
    float progressAnimationDuration = 0.6f;
};

}  // namespace MiniMissions
