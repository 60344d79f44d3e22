/*
 * Leads the player through the steps: buy a package, show its rewards, play its story, open the
 * popup again. Two stored counts carry the progress. boughtSteps rises with a purchase and
 * playedStories when a story has ended, so a story is due while the second is behind the first.
 * Comparing them is how an interrupted event finds its place again. StandingOf reads the same
 * stored values without needing a controller.
 */
#include "liveops/events/trinity/TrinityEventController.h"

#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "economy/MapItemValues.h"
#include "economy/view/Purchase.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/events/common/OwnPath.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/trinity/Popup_Trinity.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace Trinity {

namespace {

const LiveEvent<TrinityEventMetaData, TrinityEventController> trinity(
    "Zoror3.LiveOps.Trinity.Data.TrinityEventMetaData", "Zoror3.LiveOps.Trinity.Game.TrinityEventRoot");

std::vector<TrinityEventPackage> PackagesOf(const TrinityEventMetaData::Steps& steps) {
    std::vector<TrinityEventPackage> packages;
    for (const TrinityEventStep& step : steps) packages.push_back(step.stepPackage);
    return packages;
}

ExternalTutorialSettings PopupTutorial() {
    const auto settings = Load<ExternalTutorialSettings>("liveops/trinity/Tutorial");
    return settings ? *settings : ExternalTutorialSettings();
}

void ThrowIfForeign(const ResourceScenarioConfig& story) {
    // An empty path means that there is no story, so there is nothing to check.
    if (!story.resourcePath.empty()) OwnPath("liveops", story.resourcePath);
}

Ptr<Popup_Trinity> OpenedPopup() { return GameManager::Instance()->GetPopup<Popup_Trinity>(); }

}  // namespace

// ChooseSteps reads data and stored, so the class must declare both before steps, and steps before
// packages. It throws on unusable data, and then no controller comes into being.
TrinityEventController::TrinityEventController(const TrinityEventMetaData& data)
    : data(data),
      steps(ChooseSteps()),
      packages("TrinityEvent" + data.GetId(), PackagesOf(steps)),
      tutorial(PopupTutorial()) {
    SendOnce(stored.key + "_IS_EVENT_ACTIVATION_ANALYTICS_SENT",
             FactOf(fmt::format("EventActivation:InitialMapItemIndex_{}", stored.initialMapItemState.Get())));
}

// When the event begins, this also stores the player's group, and the state of what will be restored in the town.
const TrinityEventMetaData::Steps& TrinityEventController::ChooseSteps() const {
    const bool isBegun = stored.isInitialized.Get();
    // The group is decided once and then read back. A player who joins without purchases stays in
    // the not converted group after buying the first step; otherwise the steps would change under
    // him.
    const bool isConverted = isBegun ? stored.isConverted.Get() : Profile().PurchaseCount() > 0;
    const TrinityEventMetaData::Steps& chosen = data.StepsFor(isConverted);
    const auto target = TargetOf(chosen);
    const std::string_view field = isConverted ? "convertedUserSteps" : "notConvertedUserSteps";
    // LastStep is an index, so 3 calls for exactly four steps: three to buy and the last one.
    if (chosen.size() != LastStep + 1)
        throw std::invalid_argument(
            fmt::format("field '{}' has {} steps instead of {}", field, chosen.size(), LastStep + 1));
    if (!target)
        throw std::invalid_argument(
            fmt::format("the last step of field '{}' restores nothing: it has no 'mapItemRewardConfigs'", field));
    ThrowIfForeign(data.introScenario);
    for (const TrinityEventStep& step : chosen) ThrowIfForeign(step.stepScenario);
    // Storing comes after all the checks, so data that throws leaves nothing behind and the group
    // can still be chosen later. isInitialized belongs with the values it vouches for.
    if (!isBegun)
        KeyValues().Together([&] {
            stored.isConverted.Set(isConverted);
            stored.initialMapItemState.Set(MapItemValues::State(target->mapId, target->mapItemId).Get(-1));
            stored.isInitialized.Set(true);
        });
    return chosen;
}

// However late it is, a player who has paid gets what he paid for, sees the story, and gets the last step.
Standing TrinityEventController::StandingOf(const TrinityEventMetaData& data) {
    const TrinityEventProfiler stored(data);
    const int bought = stored.boughtSteps.Get();
    // With two steps bought and one story played, the second story is still due, whatever the next
    // package is.
    if (stored.playedStories.Get() < bought) return Standing::Owed;
    const TrinityEventMetaData::Steps& steps = data.StepsFor(stored.isConverted.Get());
    // With all four bought there is no next package to look at, and nothing is owed. If the data
    // has lost its last step, a player who has bought three still counts as owed.
    if (bought >= std::ssize(steps))
        return bought == LastStep ? Standing::Owed : Standing::Playing;  // steps are missing
    const TrinityEventPackage& next = steps[bought].stepPackage;
    const bool isGift = bought == LastStep && next.IsFree();
    const bool isInPayment = Purchase::IsInPayment(next) || MayBePaid(data, stored.inPayment, next);
    return isGift || isInPayment ? Standing::Owed : Standing::Playing;
}

Fact TrinityEventController::FactOf(std::string_view what) const {
    return Fact(fmt::format("TrinityEvent:IsConverted_{}:{}", stored.isConverted.Get() ? "True" : "False", what));
}

// --- The way in

void TrinityEventController::OnButtonClick() {
    // Once the time is over, the button works only for a player who is still owed something.
    if (data.IsOver() && !IsOwed()) return;
    if (stored.isIntroShown.Get())
        TryOpenPopup({});
    else
        intro.Open();
}

void TrinityEventController::PlayIntro(MenuTurn turn) {
    MapScenarios::PlayOrGoOn(data.introScenario, {*this, [this, turn] { TryOpenPopup(turn); }});
}

void TrinityEventController::TryOpenPopup(MenuTurn turn) {
    SendOnce(stored.key + "_IS_POPUP_OPENED_FIRST_TIME_ANALYTICS_SENT", FactOf("PopupOpenFirstTime"));
    // A story that is due goes first; OnStoryPlayed then decides whether the popup opens.
    if (stored.playedStories.Get() < BoughtSteps()) return PlayNextStory(turn);
    OpenPopup(turn, {*this, &Event::ShowTutorial});
}

void TrinityEventController::OpenPopup(MenuTurn turn, Delegate<> onOpened) {
    // Setup has to come before onOpened, because ClaimLastStep starts a purchase that animates the
    // cards which Setup builds.
    const auto setUp = [this, turn, onOpened](Popup_Trinity& popup) {
        popup.Setup(*this);
        turn.End();
        onOpened();
    };
    OpenPopupAsync<Popup_Trinity>("liveops/trinity/Popup_Trinity", {*this, setUp});
}

void TrinityEventController::ShowTutorial() {
    if (stored.isTutorialShown.Get()) return;
    // Stored before the tutorial starts, so one that is cut short does not come again.
    stored.isTutorialShown.Set(true);
    tutorial.TryStartTutorials();
}

// --- Buying

bool TrinityEventController::CanBuy(const Package& package) const {
    const int next = BoughtSteps();
    // The range check protects at(): after the fourth purchase next is 4, which is no valid index.
    // Packages are compared as pointers, so the caller must pass one taken from Packages().
    if (next > LastStep || package != Packages().at(next)) return false;
    return StaysForSale(data, stored.inPayment, *package) || (next == LastStep && IsOwed());
}

void TrinityEventController::Buy(const Package& package) {
    if (!CanBuy(package)) return;
    // Read now, because the count may have moved on when the callbacks run. For the second package
    // step is 1, and the purchase is given 2 as the new count.
    const int step = BoughtSteps();
    const Fact fact =
        FactOf(fmt::format("PackagePurchased:{}:InitialMapItemIndex_{}", step, stored.initialMapItemState.Get()));
    auto& shop = ServiceLocator::Find<BrisquelShopCenter>();
    // Goes on with the event whose popup is open by then, as new data may have made this controller anew.
    const Delegate<> goOn(shop, [] {
        if (const auto popup = OpenedPopup()) popup->GetEvent().PlayStoryIfDue();
    });
    // Like goOn, this does not capture the controller and looks for the popup only when it runs.
    // Without a popup the animation is skipped, but the rewards are shown and the fact is sent.
    const auto show = [step, fact, package, goOn] {
        if (const auto popup = OpenedPopup()) popup->PlayPurchase(step);
        Rewards::Show(package->Rewards(), goOn, {.isPurchase = true});
        AnalyticsManager::SendEvent(Fact(fact));
    };
    const auto update = [] {
        if (const auto popup = OpenedPopup()) popup->UpdateVisuals();
    };
    Purchase::Buy({.package = package,
                   .progress = {stored.boughtSteps.To(step + 1)},
                   .page = "Trinity",
                   .inPayment = stored.inPayment},
                  {shop, show}, {shop, update});
}

void TrinityEventController::PreviewMapItem(const Reward& reward) {
    const Ptr<Popup_Trinity> popup = OpenedPopup();
    if (!popup || BoughtSteps() > LastStep) return;
    // The preview starts only after the popup has closed, when the caller's reward may be gone, so
    // it works on a clone.
    const auto play = [this, shown = std::shared_ptr<Reward>(reward.Clone())] {
        PreviewRewardScenarioPlayer::PlayScenariosFor(*shown, {*this, [this] { TryOpenPopup({}); }});
    };
    popup->CloseForStory({*this, play});
}

// --- The stories

// If the player has closed the popup meanwhile, he sees the story when he opens it again. He may also have seen it
// already, because a payment can arrive while he is looking at the prize on the map.
void TrinityEventController::PlayStoryIfDue() {
    const auto popup = OpenedPopup();
    if (popup && stored.playedStories.Get() < BoughtSteps())
        popup->CloseForStory({*this, [this] { PlayNextStory({}); }});
}

void TrinityEventController::PlayNextStory(MenuTurn turn) {
    // The number of played stories is also the index of the next one. Callers make sure that it is
    // below BoughtSteps(), which keeps at() in range.
    const int step = stored.playedStories.Get();
    const auto goOn = [this, step, turn] {
        // Counted only when the story is over, so one that was interrupted is played again.
        stored.playedStories.Set(step + 1);
        OnStoryPlayed(turn);
    };
    MapScenarios::PlayOrGoOn(steps.at(step).stepScenario, {*this, goOn});
}

// A player who has bought everything that is for sale gets the last step without asking for it.
void TrinityEventController::OnStoryPlayed(MenuTurn turn) {
    const int next = BoughtSteps();
    // After the last story next is 4 and the popup stays away, as it does when time is over and
    // nothing is owed.
    if (next > LastStep || (data.IsOver() && !IsOwed())) return turn.GoOn();
    // The second condition holds the gift back while the story of an earlier step is still due.
    const bool isGiftNext = next == LastStep && stored.playedStories.Get() == LastStep;
    OpenPopup(turn, isGiftNext ? Delegate<>(*this, &Event::ClaimLastStep) : Delegate<>());
}

}  // namespace Trinity
