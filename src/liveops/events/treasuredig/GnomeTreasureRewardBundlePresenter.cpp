/*
 * Switches a chest between its unclaimed and its claimed image, so that just one of the two is
 * active after each call of UpdateClaimedState.
 */
#include "liveops/events/treasuredig/GnomeTreasureRewardBundlePresenter.h"

#include "kit/ValueType.h"

namespace TreasureDig {

const Named<GnomeTreasureRewardBundlePresenter, Base> named("GnomeTreasureRewardBundlePresenter");

void GnomeTreasureRewardBundlePresenter::UpdateClaimedState(bool isClaimed) {
    unclaimedImage->SetActive(!isClaimed);
    claimedImage->SetActive(isClaimed);
}

void GnomeTreasureRewardBundlePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("unclaimedImage", unclaimedImage);
    field("claimedImage", claimedImage);
}

}  // namespace TreasureDig
