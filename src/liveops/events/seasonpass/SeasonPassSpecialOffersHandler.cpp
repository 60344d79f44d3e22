/*
 * Puts groups of badge packages on sale when the clock says so, and handles their purchase. Update
 * runs at construction and whenever the main menu comes to the front: it copies the current group
 * into `offer` and adds or removes the menu button. The popup opens by itself through the menu
 * task, or by a tap on the button. A purchase writes the group's index to the stored season, which
 * closes that offer for the clock, and then celebrates.
 */
#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"

#include <algorithm>

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "foundation/base/DeviceClock.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/Popup_SeasonPassSpecialOffers.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace SeasonPass {

SeasonPassSpecialOffersHandler::SeasonPassSpecialOffersHandler(SeasonPassEventController& season)
    : season(season),
      clock(season.data.specialOffers, season.stored),
      task(MainMenuTasksPriorities::SeasonPassSpecialOffers, {*this, &SeasonPassSpecialOffersHandler::IsDue},
           {*this, &SeasonPassSpecialOffersHandler::Show}, "SeasonPass_SpecialOffers") {
    // The start must be stored before Update, because the clock counts its cycles from it.
    clock.StartOnce();
    Update();
}

bool SeasonPassSpecialOffersHandler::AreBadgesWanted() const {
    return !season.data.IsOver() && season.badges.EarnedBadgesCount() < season.steps.MaximumEarningBadgesCount();
}

TimeSpan SeasonPassSpecialOffersHandler::GetRemainedTime() const {
    // Whichever ends first counts: an offer with 5 hours left in a season with 2 hours left shows
    // 2.
    return std::min(clock.GetRemainedTime(), season.data.GetRemainedTime());
}

void SeasonPassSpecialOffersHandler::Update() {
    // `offer` keeps its old content here, so it may be read as the current one only while IsOpen()
    // is true.
    if (!IsOpen()) return button.reset();
    if (offer.packageIndex != clock.GetCurrentPackageIndex()) {
        // An open offer has a group index of at least 0, because the clock reports none as open if
        // there are no groups. The packages are copied, so a popup goes on selling what it has
        // shown even if the season's data change.
        offer = {clock.GetCurrentPackageIndex(), clock.GetCurrentCycleIndex(), {}};
        for (const auto& package : season.data.specialOffers.offers.at(offer.packageIndex).packages)
            offer.packages.push_back(std::make_shared<SeasonPassSpecialOfferShopPackage>(package));
        BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
        shop.ReplacePackages("SpecialOffers_" + season.data.GetId(), offer.packages);
        shop.QueryPrices({}, {});
    }
    // Also needed if the group is the same as before: after the last group, cycles 4 and 5 may
    // sell the same packages, and Show must store the right cycle.
    offer.cycleIndex = clock.GetCurrentCycleIndex();
    if (!button)
        button.emplace(MainMenuButtonsSettings::SeasonPassSpecialOffers, season.data.Look("SpecialOffersButton"),
                       Question<TimeSpan>(*this, &SeasonPassSpecialOffersHandler::GetRemainedTime),
                       Delegate<>(*this, &SeasonPassSpecialOffersHandler::OpenPopup));
}

// If the shop cannot open, nothing is shown, because the player has not asked for it.
bool SeasonPassSpecialOffersHandler::IsDue() const {
    // The check for packages has to come before front(), which needs at least one.
    return IsOpen() && clock.ShouldShowPopup() && !offer.packages.empty() &&
           ShopPopupCreator::IsValidToOpen(*offer.packages.front());
}

// Opens at once with the prices that are known. A player who has not asked for the popup should not wait for the store.
void SeasonPassSpecialOffersHandler::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_SeasonPassSpecialOffers& popup) {
        popup.Setup(season, offer);
        // Stored only when the popup is really there, so an offer whose popup did not open remains
        // due. As the button leads here too, an offer that the player has opened himself does not
        // come up again in the same cycle.
        season.stored.lastOfferCycle.Set(offer.cycleIndex);
        turn.End();
    };
    OpenPopupAsync<Popup_SeasonPassSpecialOffers>(season.data.Look("Popup_SeasonPassSpecialOffers"), {*this, setUp});
}

void SeasonPassSpecialOffersHandler::OpenPopup() {
    // Here the player has asked for the popup, so he may wait for the shop. There is no turn of
    // the menu to end, hence the empty one.
    ServiceLocator::Find<ShopPopupCreator>().OpenWhenReady(offer.packages, {*this, [this] { Show({}); }});
}

// Several groups may sell the same package: it then counts as one of the group that was open last.
SeasonPassSpecialOffer SeasonPassSpecialOffersHandler::OfferOf(const std::string& sku) const {
    // If no group sells the SKU, the result has the group index -1 and no packages.
    SeasonPassSpecialOffer found{-1, clock.GetCurrentCycleIndex(), {}};
    for (int group = 0; const SeasonPassSpecialOfferPackages& offered : season.data.specialOffers.offers) {
        const bool wasOpen = group < found.cycleIndex;  // cycle 1 sells group 0
        const auto package = std::ranges::find(offered.packages, sku, &HardCurrencyPackage::sku);
        // In cycle 3, groups 0 to 2 have been open. A package in groups 0, 2 and 4 is first found
        // in 0, then replaced by 2, and 4 is passed over. If only groups 4 and 5 have it, the
        // first of them counts.
        if (package != offered.packages.end() && (wasOpen || found.packages.empty())) {
            found.packageIndex = group;
            found.packages = {std::make_shared<SeasonPassSpecialOfferShopPackage>(*package)};
            // The result holds a single package at position 0. Its place in the group is kept
            // here, so that the purchase event still tells the original position.
            found.firstOfferIndex = static_cast<int>(package - offered.packages.begin());
        }
        ++group;
    }
    return found;
}

// Only one purchase at a time, as the first may bring all badges that the player can still use.
void SeasonPassSpecialOffersHandler::PurchaseSpecialOffer(const SeasonPassSpecialOffer& shown, int offerIndex) {
    const std::shared_ptr<SeasonPassSpecialOfferShopPackage>& package = shown.packages.at(offerIndex);
    if (Purchase::IsInPayment(*package)) return;  // he has tapped twice
    if (IsInPayment()) return Popup_ConfirmBox::Tell(Localized("Message/Shop/NoAnswerYet"));
    const PersistentInt& lastBought = season.stored.lastBoughtOffer;
    const SeasonPassSpecialOfferPurchasedEvent purchased(shown.packageIndex, shown.firstOfferIndex + offerIndex,
                                                         shown.cycleIndex);
    // Takes the number of badges by value and the controller as an argument, so it depends neither
    // on `shown` nor on this handler when the payment ends.
    const auto celebrate = [badges = package->badgeCountAwarded](SeasonPassEventController& running) {
        running.specialOffers.Celebrate(badges);
    };
    const auto onGiven = [onPurchased = ForRunning<SeasonPassEventController>(celebrate), purchased] {
        onPurchased();
        Events().Propagate(purchased);
    };
    // The index of the last bought group only rises. If it is 3 and a package of group 1 is bought
    // again after an interruption, it stays 3, and the groups up to 3 remain closed. The last
    // argument lets the season look for interrupted payments again.
    Purchase::Buy({.package = package,
                   .rewards = {{"SeasonPassBadgeReward", package->badgeCountAwarded}},
                   .values = {lastBought.To(std::max(lastBought.Get(-1), shown.packageIndex))},
                   .page = "SeasonPass_SpecialOffers",
                   .inPayment = season.stored.badgesInPayment,
                   .isAskedAbout = true},  // by SeasonPassOpenPayment
                  {ServiceLocator::Find<BrisquelShopCenter>(), onGiven},
                  ForRunning<SeasonPassEventController>([](auto& running) { running.openBadges.FindPayments(); }));
}

// Celebrates in the popup that sold the badges, if it is still open.
void SeasonPassSpecialOffersHandler::Celebrate(int badgesCount) {
    // If another offer is still open, Update brings the button back when the menu next comes to
    // the front.
    button.reset();
    using Offers = Popup_SeasonPassSpecialOffers;
    if (const Ptr<Offers> popup = GameManager::Instance()->GetPopup<Offers>())
        return popup->ShowCelebration(badgesCount);
    const auto celebrate = [this, badgesCount](Offers& popup) {
        // The popup is set up with an empty offer, as it opens only to celebrate.
        popup.Setup(season, {});
        popup.ShowCelebration(badgesCount);
    };
    OpenPopupAsync<Offers>(season.data.Look("Popup_SeasonPassSpecialOffers"), {*this, celebrate});
}

// Looks at all offers. New data of the season may have arrived since the purchase, and then no offer is open any more.
bool SeasonPassSpecialOffersHandler::IsInPayment() const {
    return std::ranges::any_of(season.data.specialOffers.offers, [](const SeasonPassSpecialOfferPackages& group) {
        return std::ranges::any_of(group.packages, &Purchase::IsInPayment);
    });
}

void SeasonPassSpecialOffersHandler::Debug_ForceShowSpecialOffer(int cycleIndex) {
    // Moves the start into the past so that the wanted cycle has just begun. With cycles of 3
    // days, index 0 goes back 3 days and a second, which is cycle 1 and sells group 0. The extra
    // second is needed because IsCycleReached wants the opening time to have passed.
    const auto before = std::chrono::days(season.data.specialOffers.cycleDurationInDays * (cycleIndex + 1));
    season.stored.lastBoughtOffer.Set(-1);
    season.stored.offersStart.Set(UtcNow().ToLocal() - before - std::chrono::seconds(1));
    Update();
    // Marks the cycle as shown, so that the menu task does not open the popup a second time.
    season.stored.lastOfferCycle.Set(clock.GetCurrentCycleIndex());
    OpenPopup();
}

}  // namespace SeasonPass
