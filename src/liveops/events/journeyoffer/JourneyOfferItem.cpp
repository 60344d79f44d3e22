#include "liveops/events/journeyoffer/JourneyOfferItem.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/journeyoffer/JourneyOfferEventMetaData.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace JourneyOffer {

const Named<JourneyOfferItem, Base> namedItem("JourneyOfferItem");

void JourneyOfferItem::Setup(const JourneyOfferRewardBundleSteps& step, Wins won) {
    winCount = step.winCount;
    shownWins = std::min(won.shown, winCount);
    wins = std::min(won.now, winCount);
    rewardText->SetText(GroupedText(std::int64_t{step.rewardBundle.count}));
    levelToWin->SetText(Localized("JourneyOffer/StepProgress/Message", winCount));
    claimableSceneNode->SetActive(shownWins == winCount);
    ShowProgress(shownWins);
}

std::string JourneyOfferItem::BubbleText() const {
    if (wins == winCount) return Localized("JourneyOffer/Claim/Bubble");
    return Localized("JourneyOffer/StepProgress/Bubble", winCount - wins);
}

void JourneyOfferItem::Start() {
    if (HasNews())
        CountTo(shownWins, wins, sliderDuration, {*this, &JourneyOfferItem::ShowProgress})
            .SetDelay(delay)
            .SetEase(Ease::Linear)
            .OnComplete({*this, &JourneyOfferItem::OnCounted});
}

void JourneyOfferItem::ShowProgress(float progress) {
    rewardSlider->SetFillAmount(winCount > 0 ? progress / winCount : 1);
    sliderText->SetText(fmt::format("{} / {}", std::nearbyint(progress), winCount));
}

void JourneyOfferItem::OnCounted() {
    if (wins < winCount) return;
    claimableSceneNode->SetActive(true);
    reachedSound->Play();
    const auto shrink = [this] { ScaleTo(GetNode(), 1, scaleDuration); };
    ScaleTo(GetNode(), scaleUpSize, scaleDuration).OnComplete({*this, shrink});
    Reached();
}

void JourneyOfferItem::Describe(Fields& field) {
    Base::Describe(field);
    field("claimableSceneNode", claimableSceneNode);
    field("reachedSound", reachedSound);
    field("rewardSlider", rewardSlider);
    field("sliderText", sliderText);
    field("rewardText", rewardText);
    field("levelToWin", levelToWin);
    field("sliderDuration", sliderDuration);
    field("scaleDuration", scaleDuration);
    field("scaleUpSize", scaleUpSize);
    field.Call("OnClick", &JourneyOfferItem::OnClick);
}

}  // namespace JourneyOffer
