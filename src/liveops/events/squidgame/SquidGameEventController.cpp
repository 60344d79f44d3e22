/*
 * Leads a player through the steps of a survival event, from the first board to his share of the
 * pot. The phase follows from the clock and the player's progress from stored values;
 * GetPlayerStatus compares the two, and most actions are allowed or refused by that comparison.
 * Tick runs every second to use up a paid revive, to notice a new phase and to ask for the final
 * tickets. Values that belong together are written together, and OnChanged is raised afterwards,
 * so that a lobby reads the new state.
 */
#include "liveops/events/squidgame/SquidGameEventController.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "economy/RewardConversionUtility.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPurchaseFailureMessageUtility.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Random.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/squidgame/SquidGameAnalytics.h"
#include "server/ITimeManager.h"
#include "ui/rewards/RewardGiving.h"

namespace SquidGame {

namespace {

const LiveEvent<SquidGameMetaData, SquidGameEventController> squidGame(
    "Zoror3.LiveOps.SquidGame.Data.SquidGameMetaData", "Zoror3.LiveOps.SquidGame.Game.SquidGameEventRoot");

// Lets the check run in the initialiser list, before the members that are built from the data.
const SquidGameMetaData& Checked(const SquidGameMetaData& data) {
    data.Check();
    return data;
}

// Puts the packages of all steps in one row, in the order of the steps. RevivePackage counts on
// this order to find its index.
std::vector<SquidGameRevivePackage> RevivesOf(const SquidGameMetaData& data) {
    std::vector<SquidGameRevivePackage> all;
    for (const SquidGameStep& step : data.steps) std::ranges::copy(step.reviveOverStep, std::back_inserter(all));
    return all;
}

void Store(const std::vector<StoredValue>& values) {
    KeyValues().Together([&] {
        for (const StoredValue& value : values) value.Write();
    });
}

void Give(const std::vector<SelectableReward>& rewards, const std::vector<StoredValue>& values,
          const Delegate<>& onShown) {
    Rewards::Give(RewardConversionUtility::GetRewards(rewards), values, onShown);
}

}  // namespace

SquidGameEventController::SquidGameEventController(const SquidGameMetaData& data)
    : data(Checked(data)), revives("SquidGame_" + data.GetId(), RevivesOf(data)) {
    // 0 means that no number was drawn yet. Once drawn, the number is stored and stays the same in
    // later sessions.
    if (stored.playerNumber.Get() == 0) stored.playerNumber.Set(Random::Shared().Range(1, 1000));
    tickets.OnChanged.Add({*this, [this] { OnChanged.Raise(); }});
    SendAnalyticsOnce("Activate");
    // A revive may have been paid for in an earlier session, so it is tried at once and not only
    // with the first Tick.
    SpendRevive();
    ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &Survival::Tick});
}

// After its end, the event goes on while a revive is being paid for or was not used yet, and while a step's reward is
// due. A share of the pot waits for as long as the server can tell how many players share it.
Standing SquidGameEventController::StandingOf(const SquidGameMetaData& data) {
    const auto isInPayment = [](const SquidGameStep& step) {
        return std::ranges::any_of(step.reviveOverStep, Purchase::IsInPayment);
    };
    // There may be no controller yet, so the stored values are read through a profiler of its own.
    const SquidGameProfiler stored(data);
    // With 5 steps, the player has to be in step 4, counted from 0, and have completed it.
    const bool isSurvivor = stored.currentStep.Get() + 1 >= std::ssize(data.steps) && stored.stepCompleted.Get();
    const bool hasShare = isSurvivor && !stored.grandPrizeClaimed.Get() && data.stage != EventLifeTimeStage::Terminated;
    const bool isOwed = stored.isRevivePaid.Get() || stored.rewardAvailable.Get() || hasShare;
    return isOwed || std::ranges::any_of(data.steps, isInPayment) ? Standing::Owed : Standing::Playing;
}

// --- Time

TimeSpan SquidGameEventController::GetRemainedTime() const {
    // Never negative, even if the phase has run out.
    return std::chrono::seconds(std::max<std::int64_t>(State().left, 0));
}

bool SquidGameEventController::HasBegun() const { return clock.Now() - data.originTime > data.preStep.eventLength; }

bool SquidGameEventController::IsTimeKnown() const { return ServerTime().IsTimeSyncedWithServer(); }

bool SquidGameEventController::IsLastStepOver() const {
    // Any of the three is enough: the phase, the event's own end, or no time left to play.
    return State().phase == SquidGameState::Phase::PostStep || data.HasEnded() || clock.PlayLeft() == TimeSpan();
}

void SquidGameEventController::Tick() {
    // The next call is scheduled first, so the early return below does not break the chain.
    ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &Survival::Tick});
    SpendRevive();
    ReportLatePayment();
    const SquidGameState now = State();
    // Stores the new state and compares the old one with it in one go. Within the same phase there
    // is nothing more to do.
    if (std::exchange(lastState, now).IsSamePhase(now)) return;
    // Tickets that were asked for earlier may hold a count that is too low, so they are asked for
    // again. If nobody has asked yet, this is left to Open or AskServerAgain.
    if (now.phase == SquidGameState::Phase::PostStep && (tickets.Latest() || tickets.IsLoading())) LoadTickets();
    OnChanged.Raise();
}

void SquidGameEventController::SyncTime() {
    // Nobody waits for the answer: IsTimeKnown is asked again whenever it matters.
    if (!IsTimeKnown()) ServerTime().TrySyncTimeWithServer({});
}

void SquidGameEventController::AskServerAgain() {
    SyncTime();
    // Unlike Open, this does not ask again for tickets that have already arrived.
    if (HasBegun() && !tickets.IsLoading() && !tickets.IsLoaded()) LoadTickets();
}

// --- A visit

void SquidGameEventController::Open() {
    SendAnalyticsOnce("Open");
    SyncTime();
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({}, {});  // the store may have been out of reach
    if (HasBegun()) LoadTickets();
}

void SquidGameEventController::OnLobbySeen(Delegate<> onShown) {
    const PlayerStatus status = GetPlayerStatus();
    if (status == PlayerStatus::Out || status == PlayerStatus::OutForGood)
        SendAnalyticsOnce(fmt::format("Failed:Step_{}_{}", CurrentStep(), State().step));
    // Without a reward onShown is called at once; otherwise it is passed on with the reward.
    if (!stored.rewardAvailable.Get()) return onShown();
    Give(GetCurrentStep().rewards, {stored.rewardAvailable.To(false)}, onShown);
    OnChanged.Raise();
}

// --- The player

int SquidGameEventController::CurrentStep() const { return std::clamp(stored.currentStep.Get(), 0, LastStep()); }

PlayerStatus SquidGameEventController::GetPlayerStatus() const {
    const SquidGameState now = State();
    // The order of these checks matters. Being out comes before a reward that is due, so a player
    // who has missed the next step is Out even if he has yet to get the reward of his last one.
    if (now.phase == SquidGameState::Phase::PreStep) return PlayerStatus::Waiting;
    const int step = CurrentStep();
    const bool isCompleted = stored.stepCompleted.Get();
    if (!now.IsStep()) return isCompleted && step == LastStep() ? PlayerStatus::Survivor : PlayerStatus::OutForGood;
    // A completed step gives one step of grace. A player who has completed step 1 can go on during
    // step 2 and is out in step 3; without completing it, he is out in step 2 already.
    if (now.step > step + int(isCompleted)) return PlayerStatus::Out;
    if (stored.rewardAvailable.Get()) return PlayerStatus::RewardDue;
    if (!isCompleted) return PlayerStatus::Playing;
    return now.step > step ? PlayerStatus::CanGoOn : PlayerStatus::Through;
}

// Both have to agree: the player may lag behind the step that runs.
bool SquidGameEventController::IsUnderWay(int step) const { return step == CurrentStep() && step == State().step; }

// --- Levels

bool SquidGameEventController::CanPlay() const { return IsUnderWay(CurrentStep()) && !stored.stepCompleted.Get(); }

SquidGameBoard SquidGameEventController::CurrentBoard() const {
    const int last = static_cast<int>(GetCurrentStep().boards.size()) - 1;
    // After the last win the stored number equals the count of boards. With 3 boards it is 3, and
    // the clamp makes it board 2 again.
    return {CurrentStep(), std::clamp(stored.currentBoard.Get(), 0, last)};
}

Ptr<BoardConfig> SquidGameEventController::Load(const SquidGameBoard& board) const {
    // A step or board that does not exist throws here instead of reading past the end.
    return data.steps.at(board.step).boards.at(board.index).Load();
}

bool SquidGameEventController::DoesCount(const SquidGameBoard& board) const {
    // A board that was started in an earlier step fails the first test, and one of a step that is
    // already completed fails the second.
    return IsUnderWay(board.step) && CanPlay();
}

void SquidGameEventController::Win(const SquidGameBoard& board) {
    if (!DoesCount(board)) return;
    // Counts from the board that was played, not from the stored number. If Lose has set that to 0
    // and the player still wins board 2, it becomes 3.
    const int won = board.index + 1;
    Ref<RetrierRunner> report;
    KeyValues().Together([&] {
        stored.currentBoard.Set(won);
        // Leaves only the group of writes; OnChanged is still raised below.
        if (won < std::ssize(GetCurrentStep().boards)) return;
        stored.stepCompleted.Set(true);
        stored.rewardAvailable.Set(true);
        // Created within the group, next to the marks it belongs to, but run only after all of
        // them have been written.
        report = tickets.CreateReport(board.step);
    });
    if (report) report->Run();
    OnChanged.Raise();
}

void SquidGameEventController::Lose(const SquidGameBoard& board) {
    if (!DoesCount(board)) return;
    // Only the boards start over; the step and its time stay as they are.
    stored.currentBoard.Set(0);
    OnChanged.Raise();
}

// --- Between steps

void SquidGameEventController::FinishStep(Delegate<> onShown) {
    // The two are independent: a reward can be fetched while the step still runs, and the next
    // step can begin with the reward already given.
    const bool isRewardDue = stored.rewardAvailable.Get();
    // Only the very next step will do. A player who is further behind is out and needs Revive.
    const bool isFinished = stored.stepCompleted.Get() && State().step == CurrentStep() + 1;
    if (!isRewardDue && !isFinished) return;
    std::vector<StoredValue> values;
    if (isFinished) values = stored.AtTheBeginningOf(CurrentStep() + 1);
    values.push_back(stored.rewardAvailable.To(false));
    // The rewards are picked before the values are written, so they are those of the step being
    // left. Without a reward the list is empty, but the values still have to be stored.
    Give(isRewardDue ? GetCurrentStep().rewards : std::vector<SelectableReward>(), values, onShown);
    OnChanged.Raise();
}

bool SquidGameEventController::CanVote() const {
    // Only while the completed step still runs, and once for it.
    return IsUnderWay(CurrentStep()) && stored.stepCompleted.Get() && !stored.voted.Get();
}

void SquidGameEventController::Vote(int option) {
    if (!CanVote()) return;
    // Written together, so that no vote is stored without the mark that rules out a second one.
    Store({stored.vote.To(option), stored.voted.To(true)});
    OnChanged.Raise();
    SendAnalytics(fmt::format("Step_{}:Vote:Vote_{}", CurrentStep(), option));
}

// --- When the player is out

// A package whose payment was interrupted comes first: if the player has paid for it, the store hands it over when he
// buys it again.
Ptr<const SquidGameRevivePackage> SquidGameEventController::RevivePackage() const {
    if (GetPlayerStatus() != PlayerStatus::Out) return nullptr;
    const auto mayBePaid = [this](const auto& package) { return stored.reviveInPayment.Has(*package); };
    const auto unanswered = std::ranges::find_if(revives.Get(), mayBePaid);
    if (unanswered != revives.Get().end()) return unanswered->get();
    // Each step lists its packages by the step the player is stuck in. Example: the steps have 0,
    // 1, 2 and 3 packages, step 3 runs and the player is in step 1. The loop adds 0 + 1 + 2 to his
    // 1, which gives index 4.
    std::size_t index = CurrentStep();  // within the packages of the step that runs
    for (int step = 0; step < State().step; ++step) index += data.steps[step].reviveOverStep.size();
    return revives.Get().at(index).get();
}

bool SquidGameEventController::CanRevive() const {
    const Ptr<const SquidGameRevivePackage> package = RevivePackage();
    // A reward that is due has to be handed over first, as SpendRevive waits for that and the
    // payment would lie idle.
    return package && package->IsForSale() && !stored.rewardAvailable.Get() && IsTimeKnown() && !IsLastStepOver() &&
           !revives.IsAnyInPayment();
}

bool SquidGameEventController::WasPaymentInterrupted() const {
    const Ptr<const SquidGameRevivePackage> package = RevivePackage();
    // The mark is still stored but no payment is running, so its outcome is unknown.
    return package && stored.reviveInPayment.Has(*package) && !revives.IsAnyInPayment();
}

void SquidGameEventController::Revive() {
    if (!CanRevive()) return;
    // RevivePackage gives a plain pointer, while the purchase takes the shared one, so the owner
    // of that same object is looked up. There is one, since CanRevive has ruled out null.
    const auto package =
        std::ranges::find(revives.Get(), RevivePackage().Get(), &std::shared_ptr<SquidGameRevivePackage>::get);
    Purchase::Buy({.package = *package,
                   .values = {stored.isRevivePaid.To(true)},
                   .page = "SquidGame",
                   .inPayment = stored.reviveInPayment},
                  {*this, &Survival::SpendRevive});
}

// Tried again and again, as a payment may take longer than a step, and the game may be closed meanwhile.
void SquidGameEventController::SpendRevive() {
    if (!stored.isRevivePaid.Get() || !IsTimeKnown() || IsLastStepOver()) return;
    if (GetPlayerStatus() != PlayerStatus::Out || stored.rewardAvailable.Get()) return;  // he can still use it later
    // Read before the values are stored, because CurrentStep gives the new step afterwards.
    const int from = CurrentStep();
    // The step that runs now, not the one that ran when he paid. If he pays in step 2 and the
    // payment arrives in step 3, he begins step 3.
    const int to = State().step;
    std::vector<StoredValue> values = stored.AtTheBeginningOf(to);
    // Stored together with the new step, so one payment brings him back once.
    values.push_back(stored.isRevivePaid.To(false));
    Store(values);
    OnChanged.Raise();
    SendAnalytics(fmt::format("Revive:Step_{}_{}", from, to));
}

void SquidGameEventController::ReportLatePayment() {
    // The counterpart of SpendRevive: the same paid mark, but with the last step over it can no
    // longer be used.
    if (!stored.isRevivePaid.Get() || !IsTimeKnown() || !IsLastStepOver()) return;
    // Cleared first, so the next Tick does not report the same payment again.
    stored.isRevivePaid.Set(false);
    LogEvent(LogType::ErrorLog, data, "A revive was paid for after the last step had ended. It is to be refunded.");
    ShopPurchaseFailureMessageUtility::HandlePurchaseFailureMessage(
        {PurchaseFailureState::PurchaseFailedWithMoneyReturnPromise});
}

// --- What the server tells

void SquidGameEventController::LoadTickets() {
    // Tells when the tickets were asked for, not when they arrive. CanClaimGrandPrize therefore
    // checks IsLoaded as well.
    areTicketsFinal = State().phase == SquidGameState::Phase::PostStep;
    tickets.Load(CurrentStep());
}

int SquidGameEventController::Participants() const {
    // A negative number from the server counts as 0.
    return tickets.Latest() ? std::max(tickets.Latest()->ParticipantsNumber, 0) : 0;
}

std::string SquidGameEventController::LotteryCode() const {
    if (!tickets.Latest() || tickets.Latest()->Tickets.empty()) return "...";
    const std::string& code = tickets.Latest()->Tickets.front().Ticket;
    return code.empty() ? "???" : code;
}

// --- The pot

int SquidGameEventController::GetGrandPrize() const {
    const int pot = data.steps.back().grandPrize;
    const int sharers = Participants();
    // A pot of 10000 for 3 players gives 3333 each. As long as no number is known the whole pot is
    // shown, which also avoids a division by 0.
    return sharers > 0 ? static_cast<int>(std::nearbyint(static_cast<float>(pot) / static_cast<float>(sharers))) : pot;
}

// Other players may pass the last step until it is over, so an earlier count is not good enough.
bool SquidGameEventController::CanClaimGrandPrize() const {
    return GetPlayerStatus() == PlayerStatus::Survivor && IsTimeKnown() && tickets.IsLoaded() && areTicketsFinal &&
           !stored.grandPrizeClaimed.Get();
}

void SquidGameEventController::ClaimGrandPrize(Delegate<> onShown) {
    if (!CanClaimGrandPrize()) return;
    // A pot of 10 for 30 players rounds to 0. Then no coins are given, but the claim is still
    // stored and cannot be repeated.
    const int share = GetGrandPrize();
    std::vector<SelectableReward> coins;
    if (share > 0) coins.push_back({"CoinReward", share});
    Give(coins, {stored.grandPrizeClaimed.To(true)}, onShown);
    OnChanged.Raise();
    SendAnalytics(fmt::format("ClaimGrandPrize:Amount_{}", share));
}

// --- Analytics

void SquidGameEventController::SendAnalytics(const std::string& eventName) const {
    AnalyticsManager::SendEvent(AnalyticsData_SquidGame(eventName));
}

void SquidGameEventController::SendAnalytics(const SquidGameBoard& board, std::string_view what) const {
    SendAnalytics(fmt::format("Step_{}:{}:Board_{}", board.step, what, board.index));
}

void SquidGameEventController::SendAnalyticsOnce(const std::string& eventName) const {
    // Each event name has its own key, so "Failed:Step_1_2" and "Failed:Step_1_3" are both sent,
    // once each.
    SendOnce(stored.SentKey(eventName), AnalyticsData_SquidGame(eventName));
}

// --- For developers

void SquidGameEventController::Debug_Reset() {
    std::vector<StoredValue> values = stored.AtTheBeginningOf(0);
    values.push_back(stored.rewardAvailable.To(false));
    values.push_back(stored.grandPrizeClaimed.To(false));
    Store(values);
    // Moves the clock back to the start of the event. It comes last because it raises OnChanged,
    // and by then the values have been stored.
    Debug_MoveTime(data.originTime - clock.Now());
}

void SquidGameEventController::Debug_MoveTime(std::int64_t seconds) {
    // Shifts add up: 90 and then -42 leave the clock 48 seconds ahead of where it was.
    clock.offset.Set(clock.offset.Get() + seconds);
    OnChanged.Raise();
}

void SquidGameEventController::Debug_SetMockBehaviour(bool enabled) {
    constexpr float SuccessRate = 0.4f;
    // Draws a new code and a new number of participants for each request, so both can change from
    // one load to the next.
    const auto list = [](const HttpRequest<>&) {
        Random& chance = Random::Shared();
        return fmt::format(R"({{"tickets": [{{"id": 1, "key": 1, "ticket": "{}"}}], "participants_number": {}}})",
                           chance.Range(100000, 999999), chance.Range(500, 2000));
    };
    const auto purchase = [](const HttpRequest<>&) { return std::string("{}"); };
    // Takes the old server away in either case, so switching on twice starts a fresh one and
    // switching off needs nothing more.
    mockServer.reset();
    if (enabled)
        mockServer.emplace(
            data.eventRepetitionUuId,
            std::vector<AnswerScript::Line>{{"/ticket/list/", {*this, list}}, {"/ticket/purchase/", {*this, purchase}}},
            SuccessRate);
}

}  // namespace SquidGame
