/*
 * Puts the picture of a reward, without its count, into a confirm box, and leaves the question and
 * its result to Popup_ConfirmBox.
 */
#include "ui/popups/Popup_RewardConfirmBox.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<Popup_RewardConfirmBox, Popup_ConfirmBox> named("GameScripts.States.Popup_RewardConfirmBox");

void Popup_RewardConfirmBox::Setup(std::unique_ptr<Reward> newReward, const ConfirmPopupTexts& texts,
                                   bool closeOnConfirm, Delegate<bool> onResult) {
    // The presentation only refers to the reward, so the popup has to own it.
    reward = std::move(newReward);
    // The factory may return nothing, and then the box asks without a picture.
    if (const auto picture = RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::BottomValue,
                                                                                    *reward, *rewardContainer))
        picture->HideCount();
    Popup_ConfirmBox::Setup(texts, closeOnConfirm, std::move(onResult));
}

void Popup_RewardConfirmBox::Describe(Fields& field) {
    Popup_ConfirmBox::Describe(field);
    field("rewardContainer", rewardContainer);
}
