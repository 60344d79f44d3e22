#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/common/missions/Mission.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

// A mission's row, which follows it. What an event shows besides, a class derived from this one adds.
class MissionView : public Base {
  public:
    void Setup(Mission& newMission, Delegate<> newOnClaim);
    Ptr<Mission> Shown() const { return mission.Get(); }

    void OnClaimClick();

    void Describe(Fields& field) override;

  protected:
    virtual void Render();
    // By which the bar is drawn: for rows that let the player watch it grow.
    virtual float ShownProgress() const { return static_cast<float>(mission->Progress()); }

  private:
    Ref<Mission> mission;
    Delegate<> onClaim;
    Connection changed;

    Ref<Image> icon;
    Ref<TextAdapter> title;
    Ref<Node> progress;  // only of missions that are counted
    Ref<TextAdapter> progressText;
    Ref<Image> progressSlider;
    Ref<Node> completed;  // from then on
    Ref<Button> claimButton;
    Ref<Node> claimed;
};
