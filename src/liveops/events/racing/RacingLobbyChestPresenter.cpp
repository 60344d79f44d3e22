/*
 * Shows a chest that sways until it is tapped, then opens a bubble with its rewards. Setup has to
 * come before a tap, because the bubble gets the rewards kept there.
 */
#include "liveops/events/racing/RacingLobbyChestPresenter.h"

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace Racing {

const Named<RacingLobbyChestPresenter, Base> namedChest("RacingLobbyChestPresenter");

void RacingLobbyChestPresenter::Setup(std::string_view sprite, RewardList newRewards) {
    chest->SetSprite(sprite);
    rewards = std::move(newRewards);
    if (!standsStill) AnimateIdle();
}

void RacingLobbyChestPresenter::AnimateIdle() {
    Random& chance = Random::Shared();
    // Random delay, direction and distance keep chests side by side from swaying in step.
    const float delay = chance.Range(0.1f, 0.2f), angle = chance.Unit() < 0.5 ? 4.f : -4.f;
    MoveTo(GetNode(), {0, 3 * chance.Range(-1.f, 1.f)}, 2)
        .SetRelative()
        .SetDelay(delay)
        .SetLoops(-1, Loop::BackAndForth);
    RotateTo(GetNode(), angle, 3.5f).SetDelay(delay + 0.3f).SetLoops(-1, Loop::BackAndForth);
}

void RacingLobbyChestPresenter::OnPreviewClick() {
    Node& jumper = chest->GetNode();
    // The picture jumps while the presenter's own node sways, so the two motions don't compete. A
    // second jump must wait, or it would take a point in mid-air as its landing place.
    if (!IsMoving(jumper)) JumpTo(jumper, jumper.Position(), 10, 0.6f);
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), rewards);
}

void RacingLobbyChestPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("chest", chest);
    field("standsStill", standsStill);
    field.Call("OnPreviewClick", &RacingLobbyChestPresenter::OnPreviewClick);
}

}  // namespace Racing
