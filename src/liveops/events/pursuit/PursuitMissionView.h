#pragma once

#include "liveops/events/common/missions/MissionView.h"
#include "liveops/events/pursuit/MissionViewable.h"

namespace MissionPursuit {

// The row of a pursuit's mission, with the badges that it is worth. Its node is named after the mission's id.
//
//     Template::Find("liveops/pursuit/PursuitMissionView")->Place<PursuitMissionView>(list)->Setup(mission, onClaim);
class PursuitMissionView : public MissionView {
  public:
    void Setup(MissionViewable& mission, Delegate<> onClaim);
    void OnCompleteClick();

    void Describe(Fields& field) override;

  protected:
    void Render() override;

  private:
    Ptr<MissionViewable> Viewable() const { return As<MissionViewable>(Shown()); }

    Ref<TextAdapter> badges;
    Ref<Node> completeButton;  // only for missions that a tap completes
};

}  // namespace MissionPursuit
