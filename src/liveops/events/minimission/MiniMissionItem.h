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
    void FadeIn(float delay, float seconds);  // the bar only grows after that
    void Refresh() { Render(); }

    // Called once the player has claimed the mission with a tap.
    virtual void PlayClaimAnimation(Delegate<> onPlayed) = 0;

    void Describe(Fields& field) override;

  protected:
    void Render() override;
    float ShownProgress() const override { return shownProgress; }
    int Points() const { return mission->Points(); }

  private:
    void FollowProgress(float delay);  // lets the bar grow to the current progress
    void ShowProgress(float progress);

    Ptr<MiniMission> mission;
    std::optional<PersistentInt> lastShown;
    float shownProgress = 0;
    int targetProgress = 0;  // to which the bar is growing
    Tween barAnimation;

    Ref<CanvasGroup> fader;
    Ref<Node> lock;
    float progressAnimationDuration = 0.6f;
};

}  // namespace MiniMissions
