#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/common/missions/Mission.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

// A mission's row, which is updated whenever the mission changes. Events that show more derive a class from this one.
class MissionView : public Base {
  public:
    void Setup(Mission& newMission, Delegate<> newOnClaim);
    Ptr<Mission> Shown() const { return mission.Get(); }

    void OnClaimClick();

    void Describe(Fields& field) override;

  protected:
    virtual void Render();
    // The progress that the bar shows. Rows that let the player watch the bar grow override it.
    virtual float ShownProgress() const { return static_cast<float>(mission->Progress()); }

  private:
    Ref<Mission> mission;
    Delegate<> onClaim;
    Connection changed;

    Ref<Image> icon;
    Ref<TextAdapter> title;
    Ref<Node> progress;  // only if there is something to count
    Ref<TextAdapter> progressText;
    Ref<Image> progressSlider;
    Ref<Node> completed;  // once the mission is completed
    Ref<Button> claimButton;
    Ref<Node> claimed;
};
