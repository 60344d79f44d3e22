/*
 * Shows one step of the track: a counter with its number or star, and a reward on either side of
 * it. The step holds no progress of its own. The lobby calls its update methods, and it hands them
 * on to both rewards. They are first set to the last shown state, and locks and claims are brought
 * up to date after that.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyStepPresentation.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

const Named<SeasonPassLobbyStepCounterPresentation, Base> namedCounter("SeasonPassLobbyStepCounterPresentation");
const Named<SeasonPassLobbyStepPresentation, Base> namedStep("SeasonPassLobbyStepPresentation");

void SeasonPassLobbyStepCounterPresentation::Setup(int step) {
    starImage->GetNode().SetActive(step == 0);
    countText->SetText(step == 0 ? "" : std::to_string(step));
    if (leftBarImage) leftBarImage->GetNode().SetActive(step != 0);
    // The fallback to back() below needs at least one entry.
    if (spriteData.empty()) return;
    // The entries must be sorted by rising index, as the first one above the step wins. With 10
    // and 20, step 9 gets the first sprite, step 10 the second, and step 25 falls back to the last
    // entry.
    const auto stage = std::ranges::find_if(
        spriteData, [step](const SeasonPassStepSpriteData& one) { return one.lastStepOfStageIndex > step; });
    backgroundImage->SetSprite((stage == spriteData.end() ? spriteData.back() : *stage).stepSprite);
}

void SeasonPassLobbyStepCounterPresentation::SeasonPassStepSpriteData::Describe(Fields& field) {
    field("lastStepOfStageIndex", lastStepOfStageIndex);
    field("stepSprite", stepSprite);
}

void SeasonPassLobbyStepCounterPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("spriteData", spriteData);
    field("countText", countText);
    field("starImage", starImage);
    field("leftBarImage", leftBarImage, {.optional = true});
    field("backgroundImage", backgroundImage);
}

void SeasonPassLobbyStepPresentation::UpdateClaimVisuals() {
    topReward->UpdateClaimVisuals();
    bottomReward->UpdateClaimVisuals();
}

void SeasonPassLobbyStepPresentation::UpdateLockVisuals() {
    topReward->UpdateLockVisuals();
    bottomReward->UpdateLockVisuals();
}

void SeasonPassLobbyStepPresentation::UpdateVisualsToLastShownState() {
    topReward->UpdateToLastShownState();
    bottomReward->UpdateToLastShownState();
}

void SeasonPassLobbyStepPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("topReward", topReward);
    field("counterPresentation", counterPresentation);
    field("bottomReward", bottomReward);
}

}  // namespace SeasonPass
