/*
 * Runs the joker game from the intro to the payout. A play goes from NotStarted to Picking; a box
 * then either adds a reward or reveals the joker, from which TryAgain leads back to Picking, and
 * passing all stages wins the grand prize. What has been found is kept twice: in `collected` for
 * the running play, and as JSON in stored.found, so that it can still be given if the game is
 * closed midway. ClaimRewards ends a play and sets the state to Over.
 */
#include "liveops/events/joker/JokerEventController.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Events.h"
#include "economy/view/Purchase.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/joker/Popup_JokerIntro.h"
#include "liveops/events/joker/Popup_JokerLoseWarning.h"
#include "liveops/events/joker/Popup_JokerMain.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"

namespace Joker {

namespace {

const LiveEvent<JokerEventMetaData, JokerEventController> joker("Zoror3.LiveOps.Joker.Data.JokerEventMetaData",
                                                                "Zoror3.LiveOps.Joker.Game.JokerEventRoot");

ExternalTutorialSettings LoadTutorial() {
    const auto settings = Load<ExternalTutorialSettings>("liveops/joker/PlayTutorial");
    return settings ? *settings : ExternalTutorialSettings();
}

// The last cost also holds for everything after it.
int CostAt(const std::vector<int>& costs, int index) {
    return costs.at(std::min(index, static_cast<int>(costs.size()) - 1));
}

}  // namespace

JokerEventController::JokerEventController(const JokerEventMetaData& data) : data(data), tutorial(LoadTutorial()) {
    data.ThrowIfUnsound();
    SendOnce(stored.key + "_Is_Analytics_For_Event_Activation_Sent",
             Fact("Joker:MainEvents:Activation:CurrentStep_0:EncounteredJokersCount_0"));
}

Standing JokerEventController::StandingOf(const JokerEventMetaData& data) {
    return JokerProfiler(data).found.Get().empty() ? Standing::Playing : Standing::Owed;
}

void JokerEventController::Report(std::string_view what) const {
    AnalyticsManager::SendEvent(Fact(fmt::format("Joker:MainEvents:{}:CurrentStep_{}:EncounteredJokersCount_{}", what,
                                                 stages.ActiveStepIndex(), encounteredJokersCount)));
}

// --- The way in

void JokerEventController::OpenIntro(MenuTurn turn) {
    if (data.IsOver()) return;
    const auto setUp = [this, turn](Popup_JokerIntro& popup) {
        popup.Setup(*this);
        turn.End();
    };
    OpenPopupAsync<Popup_JokerIntro>("liveops/joker/Popup_JokerIntro", {*this, setUp});
}

void JokerEventController::OpenMainPopup() {
    // Old finds are given before a new play can overwrite them; this method is handed on as the
    // callback, to open the popup afterwards.
    if (WasInterrupted()) return GiveWhatWasFound({*this, &Event::OpenMainPopup});
    if (data.IsOver()) return;
    OpenPopupAsync<Popup_JokerMain>("liveops/joker/Popup_JokerMain", {*this, &Event::SetUpMainPopup});
}

void JokerEventController::SetUpMainPopup(Popup_JokerMain& popup) {
    stages.ResetAllStage();
    collected.clear();
    state = JokerPlay::NotStarted;
    // Starts out false only until the first play has been counted, which happens later, in
    // TryStartJoker.
    isFirstTimePassed = stored.playTryNumber.Get() > 0;
    encounteredJokersCount = 0;
    paidTries = 0;
    mainPopup = popup;
    popup.Setup(*this);
    popup.OnCloseEvent.Add({*this, &Event::OnMainPopupClosed});
    Report("PopupOpened");
}

// --- What it costs

int JokerEventController::PlayCost() const {
    const int plays = stored.playTryNumber.Get();
    // The first play is free. With costs of 5 and 8, the following ones cost 5, 8, 8 and so on.
    return plays > 0 ? CostAt(data.playCosts, plays - 1) : 0;
}

// With costs of 10 and 20, the tries of the first play cost 0, 10, 20, 20, and those of later
// plays 10, 20, 20.
int JokerEventController::TryCost() const { return isFirstTimePassed ? CostAt(data.tryCosts, paidTries) : 0; }

bool JokerEventController::Pay(int cost, const std::function<void()>& change) {
    const auto refresh = [this] { Events().Propagate(UpdateGUIEvent(), this); };
    if (!Purchase::Pay(cost, "Joker", change, "Joker", {*this, refresh})) return false;
    refresh();
    return true;
}

bool JokerEventController::TryStartJoker() {
    if (state != JokerPlay::NotStarted) return false;
    const int plays = stored.playTryNumber.Get() + 1;
    if (!Pay(PlayCost(), [&] { stored.playTryNumber.Set(plays); })) return false;
    state = JokerPlay::Picking;
    tutorial.TryStartTutorials();
    Report("Played");
    AnalyticsManager::SendEvent(Fact(fmt::format("Joker:PlayedCountsNonValue:{}", plays)));
    AnalyticsManager::SendEvent(Fact("Joker:PlayedCountsValue", float(plays)));
    return true;
}

bool JokerEventController::TryAgain() {
    // The joker emptied stored.found, so the second chance writes `collected` back. The state is
    // checked first, because nothing may be paid unless a joker has been revealed.
    if (state != JokerPlay::JokerRevealed || !Pay(TryCost(), [this] { stored.found.Set(ToJson(collected)); }))
        return false;
    // A free try does not move the cost on; the flag must be read before the next line sets it.
    if (isFirstTimePassed) ++paidTries;
    isFirstTimePassed = true;
    isNextBoxSafe = true;
    state = JokerPlay::Picking;
    Report("TryAgain");
    return true;
}

// --- The boxes

// After a second chance, the boxes still hold the same rewards, and the joker is gone.
OpenedBoxes JokerEventController::OpenABox() {
    if (state != JokerPlay::Picking) throw std::logic_error("No box can be opened now");
    // A second chance protects one box only, so the flag is used up here.
    const bool isSafe = std::exchange(isNextBoxSafe, false);
    if (!isSafe) offer = stages.DrawOffer();
    OpenedBoxes opened;
    if (!isSafe && stages.DrawJoker(!isFirstTimePassed)) {
        state = JokerPlay::JokerRevealed;
        ++encounteredJokersCount;
        // From now on, closing the game loses the finds; `collected` keeps them in memory for
        // TryAgain.
        stored.found.Set({});
    } else {
        const auto found = offer.begin() + std::ptrdiff_t(Random::Shared().Index(offer.size()));
        opened.found = AddToCollected(std::move(*found));
        // The move has left a null pointer here, which the loop below would dereference.
        offer.erase(found);
        stages.PassActiveStep();
    }
    for (const std::unique_ptr<Reward>& other : offer) opened.others.push_back(*other);
    if (stages.AreAllStagesPassed()) {
        state = JokerPlay::GrandPrizeWon;
        Report("GrandPrizeWon");
        collected.push_back(finalReward->Clone());
        // This empties stored.found itself; saving the finds after it would have them given a
        // second time.
        ApplyAllCollectedRewards();
    } else if (opened.found) {
        stored.found.Set(ToJson(collected));
    }
    return opened;
}

// Returns what this box gave, not the total: 20 found on top of 50 of the same type makes 70 in
// `collected`, while the returned reward still says 20. `merged` keeps that one alive until the
// next merge.
const Reward& JokerEventController::AddToCollected(std::unique_ptr<Reward> found) {
    const auto same = std::ranges::find(collected, &TypeOf(*found), [](const auto& other) { return &TypeOf(*other); });
    if (same == collected.end()) return *collected.emplace_back(std::move(found));
    (*same)->count += found->count;
    merged = std::move(found);
    return *merged;
}

void JokerEventController::ApplyAllCollectedRewards() {
    const ResourcePlace from({"Joker", "Reward"});
    KeyValues().Together([this] {
        for (const std::unique_ptr<Reward>& reward : collected) reward->Apply();
        stored.found.Set({});
    });
}

// If the game was closed during the last play, the player has left it with what he had found by then.
void JokerEventController::GiveWhatWasFound(Delegate<> onShown) {
    const ResourcePlace from({"Joker", "Reward"});
    RewardList found;
    FromJson(stored.found.Get(), found);
    Rewards::Give(found, {stored.found.To({})}, std::move(onShown));
}

// --- The way out

void JokerEventController::Leave() {
    if (state != JokerPlay::Picking && state != JokerPlay::JokerRevealed) return ClaimRewards();
    const auto setUp = [this](Popup_JokerLoseWarning& popup) {
        popup.Setup(*this);
        Report("GiveUpRequest");
    };
    OpenPopupAsync<Popup_JokerLoseWarning>("liveops/joker/Popup_JokerLoseWarning", {*this, setUp});
}

void JokerEventController::GiveUp() {
    Report("CompleteGiveUp");
    ClaimRewards();
}

// However the popup is closed, the player keeps what he has found.
void JokerEventController::OnMainPopupClosed() {
    // Cleared first, so that ClaimRewards does not close a popup that is already closing.
    mainPopup = {};
    ClaimRewards();
}

// `collected` is kept until the next play, because the rewards may still be on the screen. The main popup closes last,
// because the event itself may end once no popup is open.
void JokerEventController::ClaimRewards() {
    // The state is set before anything else, because Close leads back here through
    // OnMainPopupClosed; the second call then stops at the next line.
    const JokerPlay ended = std::exchange(state, JokerPlay::Over);
    if (ended == JokerPlay::Over) return;
    // A grand prize was applied in OpenABox already, and a revealed joker forfeits the finds, so
    // only a play left in the middle is paid out here.
    if (ended == JokerPlay::Picking) ApplyAllCollectedRewards();
    if (ended != JokerPlay::JokerRevealed && !collected.empty()) Rewards::Show(collected);
    if (mainPopup) mainPopup->Close();
}

}  // namespace Joker
