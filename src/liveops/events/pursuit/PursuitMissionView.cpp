/*
 * Adds the badges and a button for completion by tap to the common mission row.
 */
#include "liveops/events/pursuit/PursuitMissionView.h"

#include "kit/ValueType.h"

namespace MissionPursuit {

const Named<PursuitMissionView, Base> named("PursuitMissionView");

void PursuitMissionView::Setup(MissionViewable& mission, Delegate<> onClaim) {
    // SpecialMissionTabView finds the row by this name when a claim begins.
    GetNode().SetName(mission.Id());
    MissionView::Setup(mission, std::move(onClaim));
}

void PursuitMissionView::OnCompleteClick() {
    if (const Ptr<MissionViewable> mission = Viewable()) mission->CompleteByTap();
}

void PursuitMissionView::Render() {
    MissionView::Render();
    badges->SetText(std::to_string(Viewable()->Badges()));
    // The button goes away once the mission is completed, even if its reward is still unclaimed.
    completeButton->SetActive(Viewable()->IsDoneByTap() && !Viewable()->IsCompleted());
}

void PursuitMissionView::Describe(Fields& field) {
    MissionView::Describe(field);
    field("badges", badges);
    field("completeButton", completeButton);
    field.Call("OnCompleteClick", &PursuitMissionView::OnCompleteClick);
}

}  // namespace MissionPursuit
