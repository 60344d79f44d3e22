/*
 * Binds a row to a mission and redraws the whole row from the mission's state when it changes.
 * Setup has to come before Render, which uses the mission without checking for one.
 */
#include "liveops/events/common/missions/MissionView.h"

#include <cmath>
#include <fmt/format.h>

#include "kit/ValueType.h"

void MissionView::Setup(Mission& newMission, Delegate<> newOnClaim) {
    mission = newMission;
    onClaim = std::move(newOnClaim);
    // Catching up comes before connecting, so that its changes do not redraw the row; the Render
    // below shows them all at once.
    mission->CatchUp();
    changed = mission->Changed.Connect(*this, &MissionView::Render);
    Render();
}

// A new day may have replaced the mission just before the tap.
void MissionView::OnClaimClick() {
    if (mission && mission->CanClaim()) onClaim();
}

void MissionView::Render() {
    icon->SetSprite(mission->Icon());
    title->SetText(mission->Title());
    progress->SetActive(mission->Target() > 1 && !mission->IsClaimed());
    // May lag behind the real progress in derived rows. If 3.4 is shown while the mission is at 5
    // of 5, the text reads "3/5", the bar is filled to 0.68 and the completed mark waits until 5
    // is shown.
    const float shown = ShownProgress();
    progressText->SetText(fmt::format("{}/{}", std::lrint(shown), mission->Target()));
    // A target of 0 would otherwise divide by zero.
    progressSlider->SetFillAmount(shown / static_cast<float>(std::max(mission->Target(), 1)));
    completed->SetActive(mission->IsCompleted() && shown >= static_cast<float>(mission->Progress()));
    claimButton->GetNode().SetActive(!mission->IsClaimed());
    claimButton->SetInteractable(mission->CanClaim());
    claimed->SetActive(mission->IsClaimed());
}

void MissionView::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("title", title);
    field("progress", progress);
    field("progressText", progressText);
    field("progressSlider", progressSlider);
    field("completed", completed);
    field("claimButton", claimButton);
    field("claimed", claimed);
    field.Call("OnClaimClick", &MissionView::OnClaimClick);
}
