#include "liveops/events/orchardguard/RamboEventController.h"

#include <algorithm>
#include <ranges>

#include "economy/GameProfiler.h"
#include "economy/view/Purchase.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/common/HasBegunAnew.h"
#include "liveops/events/orchardguard/RamboPopups.h"
#include "liveops/events/orchardguard/lobby/State_RamboLobby.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace Rambo {

namespace {

const LiveEvent<RamboEventMetaData, RamboEventController> rambo(
    "Zoror3.LiveOps.ObjectiveOffer.Rambo.Data.RamboEventMetaData",
    "Zoror3.LiveOps.ObjectiveOffer.Rambo.Game.RamboEventRoot");

std::vector<MultiRewardHardCurrencyPackageV2> PackagesOf(const std::vector<ObjectiveOfferLevel>& ladders) {
    std::vector<MultiRewardHardCurrencyPackageV2> packages;
    for (const ObjectiveOfferLevel& ladder : ladders)
        for (const ObjectiveOfferStep& step : ladder.steps) packages.push_back(step.package);
    return packages;
}

}  // namespace

RamboEventController::RamboEventController(const RamboEventMetaData& data)
    : data(data), packages("ObjectiveOffer_" + data.GetId(), PackagesOf(ladders)) {
    if (stored.isFinishShown.Get()) stored.isFinishShown.Set(false);  // the end was shown too early
    UpdateButton();
}

// The ladders for the player's group, which is fixed when the event begins for him.
const std::vector<ObjectiveOfferLevel>& RamboEventController::FindLadders() const {
    const std::vector<ObjectiveOfferLevel>& found = data.LevelsFor(bool(isConverted));
    if (found.empty())
        throw std::invalid_argument(isConverted ? "'convertedLevels' is empty" : "'notConvertedLevels' is empty");
    for (const ObjectiveOfferLevel& ladder : found) ladder.Check();
    return found;
}

// A player who has begun is told about the end, even if it comes while he is away.
Standing RamboEventController::StandingOf(const RamboEventMetaData& data) {
    const RamboProfiler stored(data);
    const auto ladderCount = std::ssize(data.LevelsFor(PersistentBool(stored.isConvertedKey).Get()));
    // If the device's clock ran ahead, the end was shown too early. The event goes on once the clock is right.
    const bool isOver = data.IsOver() || stored.currentLevel.Get() >= ladderCount;
    if (stored.isFinishShown.Get() && isOver) return Standing::Done;
    return PersistentBool(stored.startedKey).Get() ? Standing::Owed : Standing::Playing;
}

// --- The ladders

bool RamboEventController::IsOpen() const {
    return !IsCompleted() && StaysForSale(data, stored.packageInPayment, *PackageForSale());
}

void RamboEventController::SetScore(int newScore) {
    if (!IsCompleted()) stored.currentScore.Set(Ladder().ClampScore(newScore));
}

void RamboEventController::OnLevelBegun() {
    runBefore = Score();
    ladderBefore = LadderIndex();
    SetScore(0);
}

// If a package was paid for during the level, it has used up the old run, and this win begins a new one.
void RamboEventController::OnLevelWon() { SetScore(LadderIndex() == ladderBefore ? runBefore + 1 : 1); }

// A package whose payment was interrupted comes first: if the player has paid for it, the store hands it over when he
// buys it again.
const RamboEventController::Package& RamboEventController::PackageAt(int step) const {
    std::size_t first = 0;
    for (const ObjectiveOfferLevel& earlier : ladders | std::views::take(LadderIndex())) first += earlier.steps.size();
    const auto ladder = packages.Get() | std::views::drop(first) | std::views::take(Ladder().steps.size());
    const auto mayBePaid = [this](const Package& package) { return stored.packageInPayment.Has(*package); };
    const auto unanswered = std::ranges::find_if(ladder, mayBePaid);
    return unanswered != ladder.end() ? *unanswered : packages.Get().at(first + step);
}

// While one package is being paid for, no other can be bought, because the payment leads to the next ladder.
bool RamboEventController::CanBuy(const Package& package) const {
    return IsOpen() && package == PackageForSale() && !packages.IsAnyInPayment();
}

// The next ladder begins with a new run.
std::vector<StoredValue> RamboEventController::ValuesForNewRun() const {
    return {stored.currentScore.To(0), PersistentInt(stored.previousScoreKey).To(0)};
}

void RamboEventController::Buy(const Package& package) {
    if (!CanBuy(package)) return;
    const auto show = [package, showNext = ForRunning<Event>(&Event::ShowNextLadder)] {
        Rewards::Show(package->Rewards(), showNext, {.isPurchase = true});
    };
    Purchase::Buy({.package = package,
                   .values = ValuesForNewRun(),
                   .progress = {NextLadder()},
                   .page = "Rambo",
                   .inPayment = stored.packageInPayment},
                  {ServiceLocator::Find<BrisquelShopCenter>(), show}, ForRunning<Event>(&Event::OnNotPaid));
}

void RamboEventController::OnNotPaid() {
    if (const Ptr<State_RamboLobby> screen = lobby.Shown()) screen->UpdatePackage();
}

void RamboEventController::Debug_Buy() {
    if (IsCompleted()) return;
    const Package& package = PackageForSale();
    std::vector<StoredValue> values = ValuesForNewRun();
    values.push_back(NextLadder());
    Rewards::Give(package->Rewards(), values, {*this, &Event::ShowNextLadder}, {.isPurchase = true});
}

void RamboEventController::ShowNextLadder() {
    if (const Ptr<State_RamboLobby> screen = lobby.Shown()) screen->OnPurchaseRewardCompleted();
}

void RamboEventController::Debug_ResetLadder() {
    KeyValues().Together([&] {
        stored.currentLevel.Set(0);
        stored.currentScore.Set(0);
        score.Done(0);
    });
}

// --- Thieves

int RamboEventController::CoinsOfNextThief() const {
    return std::max(0, std::min(data.coinsPerTab, data.maxCoins - stored.currentCoins.Get()));
}

void RamboEventController::TakeCoins() {
    const int coins = CoinsOfNextThief();
    if (coins == 0) return;
    KeyValues().Together([&] {
        stored.currentCoins.Set(stored.currentCoins.Get() + coins);
        Profile().ChangeCoin(coins, "Rambo");
    });
}

// --- In the menu

// Called each time that the menu is in front, as players may set their clocks forward, and back.
void RamboEventController::UpdateButton() {
    if (!IsOpen())
        button.reset();
    else if (!button)
        button.emplace(MainMenuButtonsSettings::Rambo, "liveops/orchardguard/MainMenuButton", data,
                       Delegate<>(*this, &Event::OpenLobby));
}

void RamboEventController::Open(MenuTurn turn) {
    if (IsOpen()) lobby.Open(std::move(turn));
}

void RamboEventController::SetUpLobby(State_RamboLobby& screen) {
    if (IsCompleted()) return screen.Back();  // the last package was paid for while it opened
    screen.Setup(*this, score.From());
    score.Done(score.To());
}

// Whether the lobby should open by itself. It does if another package is for sale than the player last saw, and the
// package's step asks for it.
bool RamboEventController::HasNewStep() const {
    if (!IsOpen()) return false;
    const int before = Ladder().GetCurrentStepIndex(float(score.From()));
    const int now = Ladder().GetCurrentStepIndex(float(score.To()));
    return before < now ? Ladder().steps[now].reachForceShow : before > now && Ladder().steps[before].loseForceShow;
}

void RamboEventController::ShowIntro(MenuTurn turn) {
    if (!IsOpen()) return;
    const auto setUp = [this, turn](Popup_RamboIntro& popup) {
        popup.Setup(data, {*this, &Event::OpenLobby});
        turn.End();
    };
    OpenPopupAsync<Popup_RamboIntro>("liveops/orchardguard/Popup_RamboIntro", {*this, setUp});
}

// Only the server decides that the time is up, as a device's clock may run ahead.
bool RamboEventController::IsFinishDue() const {
    return !stored.isFinishShown.Get() && !IsOpen() && (IsCompleted() || data.HasEnded());
}

void RamboEventController::ShowFinish(MenuTurn turn) {
    if (HasBegunAnew(*this)) return stored.isFinishShown.Set(true);
    const auto setUp = [this, turn](Popup_RamboFinish&) {
        stored.isFinishShown.Set(true);
        turn.End();
    };
    OpenPopupAsync<Popup_RamboFinish>("liveops/orchardguard/Popup_RamboFinish", {*this, setUp});
}

}  // namespace Rambo
