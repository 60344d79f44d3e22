#include "liveops/events/contest/ArcheryEventController.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "ui/TextAdapter.h"

namespace Contest {

const Named<ArcheryBadgeReward, Reward> named("ArcheryBadgeReward");

void ArcheryEventController::ShowAtStake(Node& popup, int badges) {
    popup.FindNode("countText")->Get<TextAdapter>()->SetText(fmt::format("x{}", badges));
}

}  // namespace Contest
