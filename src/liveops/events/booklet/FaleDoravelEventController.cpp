/*
 * Draws poems at random for coins. Play pays, and the delegate it hands to Purchase::Pay counts
 * the play, picks a poem and marks it as visited. The flags of visited steps keep a round free of
 * repeats, while the count of plays sets the price. The popup learns from LastVisitedStep which
 * poem to show.
 */
#include "liveops/events/booklet/FaleDoravelEventController.h"

#include <algorithm>

#include "economy/view/Purchase.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Random.h"
#include "liveops/events/booklet/Popup_FaleDoravel.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace Booklet {

namespace {

const LiveEvent<FaleDoravelEventMetaData, FaleDoravelEventController> poems(
    "Zoror3.LiveOps.Booklet.FaleDoravel.FaleDoravelEventMetaData",
    "Zoror3.LiveOps.Booklet.FaleDoravel.FaleDoravelEventRoot", {.claimed = Claimed::Never});

bool IsVisited(const PersistentBool& step) { return step.Get(); }

}  // namespace

FaleDoravelEventController::FaleDoravelEventController(const FaleDoravelEventMetaData& data)
    : BookletEventController(data, BookletType::FaleDoravel), playCost(data.playCost), stored(data) {}

int FaleDoravelEventController::PlayCost() const {
    const auto last = static_cast<int>(playCost.size()) - 1;
    // With prices {0, 50, 100}, the first play is free, the second costs 50, and the third and
    // later ones cost 100. The list must not be empty, which ThrowIfUnsound sees to.
    return playCost.at(std::clamp(stored.playCount.Get(), 0, last));
}

int FaleDoravelEventController::LastVisitedStep() const {
    return std::clamp(stored.lastVisitedStep.Get(-1), -1, LastStep());
}

bool FaleDoravelEventController::Play() {
    const int plays = stored.playCount.Get() + 1;
    // The price is worked out from the old count, before this raises it. The poem is drawn in here
    // too, so a failed payment leaves the round as it was.
    const auto give = [this, plays] {
        stored.playCount.Set(plays);
        MarkVisited(GetRandomStepIndex());
    };
    const Delegate<> onShopped(*this, [] { UpdateCounters(); });
    if (!Purchase::Pay(PlayCost(), "Bought Fale Doravel", give, "Fale Doravel", onShopped)) return false;
    // Reports the number of plays so far, starting at 1, and not the index of the poem.
    ReportStepShown(plays);
    UpdateCounters();
    return true;
}

int FaleDoravelEventController::GetRandomStepIndex() const {
    std::vector<int> left;
    // MarkVisited clears the other flags at the end of a round, so all flags are set here just
    // when the book has a single poem. That poem is then drawn again; otherwise the list would be
    // empty and at() would throw.
    const bool areAllVisited = std::ranges::all_of(stored.isStepVisited, IsVisited);
    for (int step = 0; step <= LastStep(); ++step)
        if (areAllVisited || !IsVisited(stored.isStepVisited.at(step))) left.push_back(step);
    return left.at(Random::Shared().Index(left.size()));
}

// After the last unread poem, a new round begins. The poem that was just drawn already counts as read in it, so that
// the player does not pay for the same poem twice in a row.
void FaleDoravelEventController::MarkVisited(int step) const {
    stored.isStepVisited.at(step).Set(true);
    stored.lastVisitedStep.Set(step);
    if (!std::ranges::all_of(stored.isStepVisited, IsVisited)) return;
    // Of three poems with 0 and 2 visited, drawing 1 completes the round: 0 and 2 are cleared, 1
    // stays set, and the next draw is between 0 and 2.
    for (int other = 0; other <= LastStep(); ++other)
        if (other != step) stored.isStepVisited.at(other).Set(false);
}

void FaleDoravelEventController::Open(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_FaleDoravel& popup) {
        popup.Setup(*this);
        ReportOpened();
        turn.End();
    };
    OpenPopupAsync<Popup_FaleDoravel>("liveops/poems/Popup_FaleDoravel", {*this, setUp});
}

void FaleDoravelEventController::Debug_ChangeStepTo(int step) {
    // An index out of range is ignored here, since at() in MarkVisited would throw.
    if (step < 0 || step > LastStep()) return;
    KeyValues().Together([this, step] { MarkVisited(step); });
    if (const Ptr<Popup_FaleDoravel> popup = GameManager::Instance()->GetPopup<Popup_FaleDoravel>()) popup->ShowStep();
}

}  // namespace Booklet
