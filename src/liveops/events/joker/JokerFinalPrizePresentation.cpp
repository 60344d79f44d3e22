/*
 * Shows the final prize as a coin count or as a generated presentation, and stages its opening
 * once it is won. Setup fills it in and starts the turning shine. The routine then carries the
 * whole node to the middle, and finishes only after a last pause, so that its caller can wait for
 * it before claiming the rewards.
 */
#include "liveops/events/joker/JokerFinalPrizePresentation.h"

#include "economy/Rewards.h"
#include "kit/As.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace Joker {

const Named<JokerFinalPrizePresentation, Base> named("JokerFinalPrizePresentation");

void JokerFinalPrizePresentation::Setup(const Reward& reward) {
    const bool isCoins = bool(As<CoinReward>(reward));
    coins->SetActive(isCoins);
    if (isCoins)
        rewardCount->SetText(std::to_string(reward.count));
    else
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue, reward,
                                                               *rewardParent);
    RotateBy(*background, float(strength), float(duration)).SetEase(Ease::Linear).SetLoops(-1);
}

Routine JokerFinalPrizePresentation::PlayFinalRewardAnimation(Ref<Node> center) {
    // Keeping the world position lets the jump begin where the prize stands. Its target, zero, is
    // then the center itself.
    GetNode().SetParent(*center, Keep::World);
    winSound->Play();
    ScaleTo(*background, 0, 1);
    co_await JumpTo(GetNode(), Vector3(), 200, 1).SetEase(Ease::InOutQuad).Ended();
    grandPrizeIcon->SetSprite(openIcon);
    joker->GetNode().SetActive(true);
    joker->Play("sad");
    ScaleTo(*background, 1.5f, 0.5f);
    // The growth is relative to the present scale, for example from 1 to 1.3.
    co_await ScaleTo(GetNode(), GetNode().Scale() + Vector3(0.3f, 0.3f, 0.3f), 2).SetEase(Ease::InOutQuad).Ended();
    co_await Seconds(1);
}

void JokerFinalPrizePresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("grandPrizeIcon", grandPrizeIcon);
    field("coins", coins);
    field("rewardCount", rewardCount);
    field("rewardParent", rewardParent);
    field("background", background);
    field("joker", joker);
    field("winSound", winSound);
    field("openIcon", openIcon);
    field("duration", duration);
    field("strength", strength);
}

}  // namespace Joker
