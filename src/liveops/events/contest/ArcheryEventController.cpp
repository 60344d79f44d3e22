/*
 * Names the badge reward type and writes the number of badges at stake into the loss warning.
 */
#include "liveops/events/contest/ArcheryEventController.h"

#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/TextAdapter.h"

namespace Contest {

const Named<ArcheryBadgeReward, Reward> named("ArcheryBadgeReward");

void ArcheryEventController::ShowAtStake(Node& popup, int badges) {
    // The popup's layout needs a node "countText" with a TextAdapter.
    popup.FindNode("countText")->Get<TextAdapter>()->SetText(Localized("Archery/UI/Count", badges));
}

}  // namespace Contest
