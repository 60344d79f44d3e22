/*
 * Runs the lobby screen: it replays how the score has changed, offers the package of the step on
 * show and answers taps on thieves. Setup must supply the event before Start, which otherwise
 * returns at once. PlayRun moves the ladder from previousScore to the present score, and
 * UpdatePackage follows the step that the ladder shows, not the one the event has reached.
 * PurchasePackage ignores clicks while the routine in `animation` runs. After a purchase,
 * OnPurchaseRewardCompleted brings in the next ladder or leaves the lobby.
 */
#include "liveops/events/orchardguard/lobby/State_RamboLobby.h"

#include <algorithm>
#include <utility>

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "liveops/events/orchardguard/RamboPopups.h"
#include "runtime/motion/Tween.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/transitions/GameTransitionManager.h"

namespace Rambo {

const Named<State_RamboLobby, GameState> named("State_RamboLobby");
const Named<ObjectiveOfferPackagePresenter, Base> namedPresenter("ObjectiveOfferPackagePresenter");

void State_RamboLobby::Setup(RamboEventController& newEvent, int newPreviousScore) {
    event = newEvent;
    previousScore = newPreviousScore;
    remainedTime->OnTimerFinished = {*this, &State_RamboLobby::ShowSale};
    // One handler serves both cases, because ShowSale asks the event whether it is open and
    // switches the buy button either way.
    remainedTime->OnTimerResumed = remainedTime->OnTimerFinished;
    remainedTime->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    selectedLevelText->SetText(std::to_string(Profile().LastUnlockedLevel() + 1));
    // The ladder starts at the old score, which leaves PlayRun a distance to show.
    ladder->Setup(event->Ladder(), previousScore);
    UpdatePackage();
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this, &State_RamboLobby::ShowPackage}, {});
}

void State_RamboLobby::Start() {
    if (!event) return;  // the lobby closes again
    animation = StartRoutine(PlayRun());
    // The spawner asks this before each thief, and it looks at the score on show. None come while
    // the ladder stands on its first step, even if the event is already further.
    const auto isSecondStepReached = [this] { return ladder->GetCurrentStepIndex() > 0; };
    spawner->Setup({*this, isSecondStepReached}, {*this, &State_RamboLobby::OnTapTarget});
}

// --- The run

Routine State_RamboLobby::PlayRun() {
    const int score = event->Score();
    co_await Seconds(startDelay);
    if (score == previousScore) co_return;
    // A lower score means that the run was lost in between: from 7 to 2, the ladder first falls to
    // 0 and then climbs to 2. From 7 to 9 it climbs directly.
    if (score < previousScore) co_await ladder->LoseRun(previousScore);
    co_await ladder->Climb(score);
    // Only now does the shown score match the event's, so the guard moves after the cursor has
    // arrived.
    ladder->UpdateSteps();
    co_await Seconds(0.8f);
    UpdatePackage();
    // Keeps the routine running a little longer, so a package that has just appeared cannot be
    // bought by a click meant for the old one.
    co_await Seconds(0.2f);
}

Routine State_RamboLobby::ShowNextLadder() {
    // The old ladder empties before Setup replaces its steps, so the bar does not jump.
    co_await ladder->MoveTo(0, 0.5f);
    ladder->Setup(event->Ladder(), event->Score());
    co_await Seconds(0.4f);
    // UpdatePackage has returned early since the purchase. It works again because the ladder now
    // shows the event's current one.
    UpdatePackage();
    co_await Seconds(0.2f);
}

// --- What is for sale

bool State_RamboLobby::IsLadderOutdated() const { return event->IsCompleted() || !ladder->Shows(event->Ladder()); }

void State_RamboLobby::UpdatePackage() {
    if (IsLadderOutdated()) return;
    const Package package = event->PackageAt(ladder->GetCurrentStepIndex());
    // The presenter is rebuilt only for a different package, but the buy button is refreshed in
    // both cases.
    if (std::exchange(currentPackage, package) != package) ShowPackage();
    ShowSale();
}

// Prices may arrive while the ladder still shows the run. The next package waits until it has come to its step.
void State_RamboLobby::ShowPackage() {
    if (IsLadderOutdated()) return;
    // This also runs when prices arrive for the same package, so the earlier copy has to go or two
    // would lie on top of each other.
    if (currentPackagePresenter) currentPackagePresenter->GetNode().Destroy();
    Node& molde = packagePresenterMolde->GetNode();
    currentPackagePresenter = *molde.Copy(*molde.Parent()).Get<ObjectiveOfferPackagePresenter>();
    currentPackagePresenter->SetActive(true);
    currentPackagePresenter->PlayAppearAnimation();
    currentPackagePresenter->Setup(currentPackage, {*this, &State_RamboLobby::PurchasePackage});
    noPackage->SetActive(!currentPackage->IsForSale());
    ShowSale();
}

void State_RamboLobby::PurchasePackage(const Package& package) {
    if (!animation.IsRunning()) event->Buy(package);
}

void State_RamboLobby::OnPurchaseRewardCompleted() {
    if (event->IsCompleted()) return Back();
    // Two routines would otherwise move the same ladder at once.
    animation.Stop();
    animation = StartRoutine(ShowNextLadder());
}

// --- Thieves

void State_RamboLobby::OnTapTarget(Mob& thief) {
    ladder->ShowBubbles();
    Node& feathers = birdDeathMolde->Copy(*birdDeathMolde->Parent());
    feathers.SetWorldPosition(thief.GetNode().WorldPosition());
    feathers.SetActive(true);
    feathers.SetScale(0.3f);
    ScaleTo(feathers, 1, 0.4f).SetEase(Ease::OutQuad);
    FadeTo(*feathers.Get<Image>(), 0, 0.5f).SetDelay(0.3f);
    feathers.Destroy(3);
    // Steps beyond the list use the last clip: with 4 clips, step 6 plays clip 3.
    effectAudio->PlayOnce(hitClips.at(std::min<std::size_t>(ladder->GetCurrentStepIndex(), hitClips.size() - 1)));
    // The question concerns the thief not yet accounted for, so it comes before TakeCoins.
    if (event->CoinsOfNextThief() > 0) DropCoin();
    event->TakeCoins();
    // The counter does not wait for the flying coin, which needs 0.25 + 0.6 + 0.15 = 1 second.
    UpdateCoins();
}

void State_RamboLobby::DropCoin() {
    Node& coin = coinEffectMolde->Copy(*coinEffectMolde->Parent());
    coin.SetWorldPosition(ladder->CurrentStep().CoinStart().WorldPosition());
    coin.SetActive(true);
    // The counter's place is read once, so the coin flies to where it was at the start.
    const Vector3 counter = hudPresentationController->TryGetHudElement(HudType::Coin)->HudPosition().WorldPosition();
    Sequence()
        .Then(ScaleTo(coin, 1, 0.25f).SetEase(Ease::OutBack))
        .Then(MoveTo(coin, counter, 0.6f, Space::World).SetEase(Ease::InOutQuad))
        .Then(ScaleTo(coin, 0, 0.15f))
        .OnComplete({coin, [&coin] { coin.Destroy(); }});
}

// --- Buttons

void State_RamboLobby::OnPlayClick() {
    const auto tell = [this] { Events().Propagate(UpdateGUIEvent(), this); };
    LevelInfoOpener::TryToOpenLevelInfo({*this, tell});
}

void State_RamboLobby::OnInfoClick() {
    OpenPopupAsync<Popup_RamboInfo>("liveops/orchardguard/Popup_RamboInfo", {*this, [](Popup_RamboInfo&) {}});
}

void State_RamboLobby::Back() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

void ObjectiveOfferPackagePresenter::Describe(Fields& field) {
    MultiRewardPackagePresenterV2::Describe(field);
    field("buyButton", buyButton);
}

void State_RamboLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTime", remainedTime);
    field("selectedLevelText", selectedLevelText);
    field("ladder", ladder);
    field("packagePresenterMolde", packagePresenterMolde);
    field("noPackage", noPackage);
    field("hudPresentationController", hudPresentationController);
    field("spawner", spawner);
    field("birdDeathMolde", birdDeathMolde);
    field("coinEffectMolde", coinEffectMolde);
    field("effectAudio", effectAudio);
    field("hitClips", hitClips);
    field("startDelay", startDelay);
    field.Call("OnPlayClick", &State_RamboLobby::OnPlayClick);
    field.Call("OnInfoClick", &State_RamboLobby::OnInfoClick);
}

}  // namespace Rambo
