/*
 * Runs the wheel's screen from the turning wheel to the claimed prize. Setup fills the slices and
 * starts the rotation, and a request to stop goes to whoever opened the popup, who answers with
 * the chosen slice. Once the rotator arrives there, the claim button replaces the stop button. The
 * player owns the prize before he claims it, so the counters are lowered by its amount at the stop
 * and raised again at the claim, or when the popup is destroyed.
 */
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"

#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/view/luckyspinner/LuckySpinnerHandler.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "ui/menu/MainMenu.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<Popup_LuckySpinner, GameState> named("Popup_LuckySpinner");
const Named<CoinBasedLuckySpinnerPopupStopButton, Base> namedCoinBasedLuckySpinnerPopupStopButton(
    "CoinBasedLuckySpinnerPopupStopButton");

namespace {

// Empty when there is no main menu, so users of the result have to allow for that.
Ref<HudPresentationController> HudOfMenu() {
    const Ptr<MainMenu> menu = MainMenu::Instance();
    return menu ? Ref(menu->Hud()) : Ref<HudPresentationController>();
}

int Lives() { return Profile().LifeCount(); }

}  // namespace

void Popup_LuckySpinner::Setup(const std::vector<SpinnerReward>& newRewards, std::string_view stopButtonMolde,
                               Delegate<> onSpinnerStopRequested, Delegate<> newOnRewardClaimPresentationFinished) {
    rewards = newRewards;
    onRewardClaimPresentationFinished = std::move(newOnRewardClaimPresentationFinished);
    stopButton = Template::Find(stopButtonMolde)->Place<Button>(*luckSpinnerStopButtonParent).Get();
    stopButton->Clicked.Add(std::move(onSpinnerStopRequested));
    claimRewardButton->GetNode().SetActive(false);
    InsertRewards();
    // The rotator's slices are numbered like `rewards`, so an index into one is valid for the
    // other.
    rotator->Setup(static_cast<int>(rewards.size()));
    rotator->StartRotationFreely();
}

void Popup_LuckySpinner::InsertRewards() {
    for (std::size_t slice = 0; slice < rewards.size(); ++slice) {
        // There must be a container for each reward, as `at` throws if the list is too short.
        const auto presentation = RewardPresentationFactory().GenerateRewardPresentation(
            RewardPresentationType::OnOverValue, *rewards[slice].reward.GetReward(), *slotContainers.at(slice));
        if (presentation) presentation->GetNode().SetScale(slotScale);
    }
}

void Popup_LuckySpinner::StopRotatingAndGetReadyToBeClaimed(std::size_t slice) {
    selectedReward = rewards.at(slice).reward.GetReward();
    // This reads selectedReward, so it comes after the assignment. It comes before the event, so
    // that counters refreshed by it do not give the prize away.
    HoldBackCounters();
    Events().Propagate(UpdateGUIEvent(), this);
    stopButton->SetInteractable(false);
    // Hiding this button also blocks Back, which checks it. From here on the player leaves by
    // claiming.
    closeButton->SetActive(false);
    rotator->StartSlowingDown(static_cast<int>(slice), {*this, &Popup_LuckySpinner::OnStoppedCompletely});
}

void Popup_LuckySpinner::OnStoppedCompletely() {
    stopButton->GetNode().SetActive(false);
    claimRewardButton->GetNode().SetActive(true);
    lamps->SetActive(true);
}

void Popup_LuckySpinner::OnClaimClick() {
    if (!selectedReward) return;
    // Moving the reward out makes a second click return early, while the local keeps it alive for
    // the presentation.
    const std::unique_ptr<Reward> claimed = std::move(selectedReward);
    ReleaseCounters();
    Rewards::Show(*claimed, onRewardClaimPresentationFinished, {.hud = HudOfMenu(), .delayBeforeClosing = 1});
    Close();
}

void Popup_LuckySpinner::Back() {
    if (closeButton->IsActive()) GameState::Back();
}

// --- Counters

void Popup_LuckySpinner::Start() {
    livesBefore = Lives();
    livesChanged = Profile().OnLifeCountChangeEvent.Connect(*this, [this](int count) { livesBefore = count; });
}

void Popup_LuckySpinner::HoldBackCounters() {
    // livesBefore must not change any more, as the amount below is worked out from it.
    livesChanged = {};
    heldLives = Scenes::Root().FindAll<LifeHudController>();
    for (const Ref<LifeHudController>& lives : heldLives) lives->SetHeld(true);
    // Infinite lives are counted as a large number.
    const bool isInfinite = As<InfiniteReward>(*selectedReward) != nullptr;
    // For 50 coins this is 50. For infinite lives it is the jump in the life count: from 3 to 1000
    // would be 997.
    heldBackAmount = isInfinite ? Lives() - livesBefore : selectedReward->count;
    for (const Ref<HudPresentationController>& hud : {hudPresentationController, HudOfMenu()}) {
        const Ptr<HudElement> counter = hud ? hud->TryGetHudElement(TypeOf(*selectedReward)) : nullptr;
        if (!counter) continue;
        counter->Counter().AddDelta(-heldBackAmount);
        // Remembers just the counters that were lowered, so that exactly these are raised again.
        heldBack.push_back(*counter);
    }
}

void Popup_LuckySpinner::ReleaseCounters() {
    // The list is emptied before the loop, so the second call, from OnDestroyed after a claim,
    // adds nothing twice. A counter may be gone by now.
    for (const Ref<HudElement>& counter : std::exchange(heldBack, {}))
        if (counter) counter->Counter().AddDelta(heldBackAmount);
    for (const Ref<LifeHudController>& lives : std::exchange(heldLives, {}))
        if (lives && lives->IsActive()) lives->SetHeld(false);
}

void Popup_LuckySpinner::Describe(Fields& field) {
    GameState::Describe(field);
    field("rotator", rotator);
    field("slotContainers", slotContainers);
    field("slotScale", slotScale);
    field("luckSpinnerStopButtonParent", luckSpinnerStopButtonParent);
    field("claimRewardButton", claimRewardButton);
    field("closeButton", closeButton);
    field("lamps", lamps);
    field("hudPresentationController", hudPresentationController);
    field.Call("OnClaimClick", &Popup_LuckySpinner::OnClaimClick);
}

void CoinBasedLuckySpinnerPopupStopButton::Start() {
    // The handler takes its own cost from the same function.
    coinCostText->SetText(fmt::to_string(CoinBasedLuckySpinnerHandler::CoinCost()));
}

void CoinBasedLuckySpinnerPopupStopButton::Describe(Fields& field) {
    Base::Describe(field);
    field("coinCostText", coinCostText);
}
