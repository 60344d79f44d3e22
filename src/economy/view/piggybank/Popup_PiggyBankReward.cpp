/*
 * Shows how the coins of a won level fly into the piggy bank. IsDue decides whether the popup is
 * worth showing, Setup fills in the texts and pictures, and OnBannerMovedIn starts the flight. The
 * handler then launches one coin after another, counts the arrivals and reports back, until
 * OnRewardingFinished reveals the saved amount. Whether coins fly is settled once in Setup and
 * kept as the visibility of the handler, so a bank that changes meanwhile does not alter a running
 * popup.
 */
#include "economy/view/piggybank/Popup_PiggyBankReward.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

const Named<PiggyBankCoinRewardHandler, Base> namedHandler("Zoror3.Presentation.PiggyBankCoinRewardHandler");
const Named<Popup_PiggyBankReward, GameState> namedPopup("Popup_PiggyBankReward");

namespace {

const PersistentInt fullBankModeShownCount("PiggyBankFullModeCount");  // how often in a row it was shown full

}  // namespace

// The callbacks and the counter belong to one run, so a second call has to wait until the first
// has finished. With no coins nothing would ever arrive to bring the counter to zero, hence the
// direct call of the last callback.
void PiggyBankCoinRewardHandler::HandleReward(int coins, Delegate<> newOnEachCoinInstantiated,
                                              Delegate<> newOnEachCoinReached, Delegate<> newOnRewardingFinished) {
    onEachCoinInstantiated = std::move(newOnEachCoinInstantiated);
    onEachCoinReached = std::move(newOnEachCoinReached);
    onRewardingFinished = std::move(newOnRewardingFinished);
    // Counts the coins that have yet to arrive, not those yet to be launched. It is set in full
    // before the first launch, as otherwise a fast first coin could bring it to zero while others
    // are still to come.
    movingCoinCount = coins;
    if (coins < 1) return onRewardingFinished();
    StartRoutine(Launch(coins));
}

Routine PiggyBankCoinRewardHandler::Launch(int coins) {
    constexpr Vector3 launchDirection(-0.25f, 0.985f, 0);
    const Vector3 force = launchDirection * initalForceMagnitude;
    for (; coins > 0; --coins) {
        // The wait comes before each coin, the first one too: three coins start after 0.5, 1 and
        // 1.5 seconds.
        co_await Seconds(0.5f);
        Node& coin = coinMolde->Copy(*movingCoinsContainer);
        coin.SetActive(true);
        onEachCoinInstantiated();
        const Vector3 start = startTransform->WorldPosition(), target = targetTransform->WorldPosition();
        coin.SetWorldPosition(start);
        // The first control point lies above the start and slightly to its left, by about (-65,
        // 256) at a magnitude of 260. The coin therefore rises first and then bends towards the
        // target.
        MoveAlong(coin, std::array{BezierStep{start + force, target, target}}, UnitsPerSecond(coinMovementSpeed))
            .SetEase(coinEase)
            .OnComplete({*this, [this, moved = Ref(coin)] {
                             // The coin may be gone already, but its arrival has to be counted all
                             // the same, or the run would not finish.
                             if (moved) moved->Destroy();
                             OnReached();
                         }});
    }
}

void PiggyBankCoinRewardHandler::OnReached() {
    coinSound->Play();
    onEachCoinReached();
    // The last coin also gets its own arrival callback before the whole run is reported as
    // finished.
    if (--movingCoinCount == 0) onRewardingFinished();
}

void PiggyBankCoinRewardHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("coinMovementSpeed", coinMovementSpeed);
    field("initalForceMagnitude", initalForceMagnitude);
    field("coinEase", coinEase);
    field("startTransform", startTransform);
    field("targetTransform", targetTransform);
    field("movingCoinsContainer", movingCoinsContainer);
    field("coinMolde", coinMolde);
    field("coinSound", coinSound);
}

// A full bank is shown five times in a row: the stored count passes at 0 to 4, and Setup raises it
// each time. At 5 the popup stays away until the bank is no longer full, and the next Setup then
// sets the count back to 0.
bool Popup_PiggyBankReward::IsDue() {
    constexpr int MaximumFullBankModeShownCount = 4;
    return Bank().IsUnlocked() &&
           !(Bank().IsBankFull() && fullBankModeShownCount.Get() > MaximumFullBankModeShownCount);
}

void Popup_PiggyBankReward::Setup(int rewardCoins, Delegate<> onFinished) {
    OnCloseEvent.Add(std::move(onFinished));
    // Only for display, nothing is paid in here. A reward of 40 with a multiplier of 3 shows
    // "+120".
    addedCoins = rewardCoins * Bank().RewardMultiplier();
    fullBankModeShownCount.Set(Bank().IsBankFull() ? fullBankModeShownCount.Get() + 1 : 0);
    ShowBank();
    additiveCoinsText->SetText(fmt::format("+{}", addedCoins));
    rewardFormulaText->SetText(Localized("UI/PiggyBank/RewardFormula", Bank().RewardMultiplier()));
    rewardHandler->SetVisible(!Bank().IsBankFull());
}

void Popup_PiggyBankReward::ShowBank() {
    // Full is tested before the first goal, so that a full bank gets its own picture even if it
    // counts as having reached that goal too.
    imagePlaceholder->SetSprite(Bank().IsBankFull() ? fullImage : Bank().IsFirstGoalReached() ? halfImage : emptyImage);
    imagePlaceholder->SetNativeSize();
    SavedCoinsText->SetText(Bank().IsBankFull() ? Localized("UI/General/IsFull")
                                                : fmt::to_string(Bank().CurrentSavedCoins()));
    savedCoinsBubble->SetActive(false);
}

void Popup_PiggyBankReward::OnBannerMovedIn() {
    if (!rewardHandler->Visible()) return OnRewardingFinished();  // the bank was full, and may have been sold by now
    const auto punch = [](const Ref<Image>& image, float by) {
        return [image, by] {
            // A punch that is still running is left to end, as a second one on top of it would
            // start from a scale already changed.
            if (!IsMoving(image->GetNode())) PunchScale(image->GetNode(), by, 0.3f, 1);
        };
    };
    // The division rounds down: 120 coins at 50 each give two flying coins, and 40 give none,
    // which finishes at once. The lower bound of 1 prevents a division by zero if the field is set
    // to 0.
    rewardHandler->HandleReward(addedCoins / std::max(coinDivisionDelta, 1), {*this, punch(additiveCoinsIcon, 0.2f)},
                                {*this, punch(imagePlaceholder, 0.08f)},
                                {*this, &Popup_PiggyBankReward::OnRewardingFinished});
}

void Popup_PiggyBankReward::OnRewardingFinished() {
    constexpr float FadeDuration = 0.7f;
    FadeTo(*additiveCoinsIcon, 0, FadeDuration);
    FadeTo(*additiveCoinsText, 0, FadeDuration);
    FadeTo(*rewardFormulaText, 0, FadeDuration);
    savedCoinsBubble->SetActive(true);
    // Starts from nothing, so that the bubble, hidden since ShowBank, pops up instead of just
    // being there.
    savedCoinsBubble->SetScale(0);
    ScaleTo(*savedCoinsBubble, 1, 0.35f).SetEase(Ease::OutBack);
    skipButtonObject->SetActive(true);
}

void Popup_PiggyBankReward::Describe(Fields& field) {
    GameState::Describe(field);
    field("coinDivisionDelta", coinDivisionDelta);
    field("rewardHandler", rewardHandler);
    field("imagePlaceholder", imagePlaceholder);
    field("emptyImage", emptyImage);
    field("halfImage", halfImage);
    field("fullImage", fullImage);
    field("savedCoinsBubble", savedCoinsBubble);
    field("SavedCoinsText", SavedCoinsText);
    field("additiveCoinsText", additiveCoinsText);
    field("rewardFormulaText", rewardFormulaText);
    field("additiveCoinsIcon", additiveCoinsIcon);
    field("skipButtonObject", skipButtonObject);
    field.Call("OnBannerMovedIn", &Popup_PiggyBankReward::OnBannerMovedIn);
    field.Call("ClosePopup", &Popup_PiggyBankReward::ClosePopup);
}
