/*
 * Puts the promise of more coins over the shop and over its packages that hold coins. AddOverlays
 * starts loading the templates, and each overlay is set up when its own has arrived. From then on,
 * it keeps asking the controller whether the promise still holds, and shows or hides itself
 * accordingly. The shop's overlay asks about the event as a whole, a package's overlay about that
 * package.
 */
#include "liveops/events/doublecoin/DoubleCoinOverlays.h"

#include <fmt/format.h>

#include "economy/view/shop/Popup_Shop.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "liveops/events/doublecoin/DoubleCoinEventController.h"
#include "shell/framework/Localization.h"

namespace DoubleCoin {

const Named<DoubleCoinShopOverlay, Base> namedShopOverlay("DoubleCoinShopOverlay");
const Named<DoubleCoinPackageOverlay, Base> namedPackageOverlay("DoubleCoinPackageOverlay");

// --- All overlays

void DoubleCoinOverlay::SetupOverlay(int multiplier, Question<bool> newIsOfferValid) {
    isOfferValid = std::move(newIsOfferValid);
    multiplierText->SetText(Localized("DoubleCoin/Multiplier", multiplier));
    // Show is virtual, so for a package this also switches the parts of the card that lie behind
    // the overlay.
    Show(isOfferValid());
}

void DoubleCoinOverlay::Update() {
    // The answer can change while the shop is open, as time runs out, a payment opens or the last
    // purchase is used up. Show is called only when it differs from what is seen.
    if (const bool isValid = isOfferValid(); isValid != content->IsActive()) Show(isValid);
}

void DoubleCoinOverlay::Describe(Fields& field) {
    Base::Describe(field);
    field("content", content);
    field("multiplierText", multiplierText);
}

// --- Over the shop

void DoubleCoinShopOverlay::Setup(const DoubleCoinEventController& event, Delegate<> newOnClick) {
    onClick = std::move(newOnClick);
    remainedTime->StartTimer({event.Data(), &BrisquelEventMetaData::GetRemainedTime});
    SetupOverlay(event.Multiplier(), {event, &DoubleCoinEventController::CanApply});
}

void DoubleCoinShopOverlay::Describe(Fields& field) {
    DoubleCoinOverlay::Describe(field);
    field("remainedTime", remainedTime);
    field.Call("OnClick", &DoubleCoinShopOverlay::OnClick);
}

// --- Over a package

void DoubleCoinPackageOverlay::Setup(const DoubleCoinEventController& event,
                                     const std::shared_ptr<HardCurrencyPackage>& package) {
    // Widened to 64 bits before multiplying, as 1,500,000,000 coins times 2 would not fit into an
    // int. For 1000 coins and a multiplier of 3, the texts are 1000 and 3000.
    const std::int64_t coins = CoinsIn(*package);
    oldCoinText->SetText(fmt::to_string(coins));
    newCoinText->SetText(fmt::to_string(coins * event.Multiplier()));
    // The question shares ownership of the package, so it can be asked for as long as the overlay
    // lives. The event is only referenced.
    SetupOverlay(event.Multiplier(), {event, [&event, package] { return event.CountsFor(*package); }});
}

void DoubleCoinPackageOverlay::Show(bool value) {
    DoubleCoinOverlay::Show(value);
    // The names are looked up from the overlay's parent, and those that a card lacks are skipped.
    // The parts come back when the offer no longer holds.
    for (const std::string& name : deactiveObjects)
        if (const Ptr<Node> hidden = GetNode().Parent()->FindNode(name)) hidden->SetActive(!value);
}

void DoubleCoinPackageOverlay::Describe(Fields& field) {
    DoubleCoinOverlay::Describe(field);
    field("deactiveObjects", deactiveObjects);
    field("oldCoinText", oldCoinText);
    field("newCoinText", newCoinText);
}

int CoinsIn(const HardCurrencyPackage& package) {
    for (const std::unique_ptr<Reward>& reward : Popup_Shop::ExtractRewards(package))
        if (As<CoinReward>(*reward)) return reward->count;
    return 0;
}

void AddOverlays(Popup_Shop& shop, const DoubleCoinEventController& event, Delegate<> onClick) {
    BrisquelFetchableService& looks = ServiceLocator::Find<BrisquelFetchableService>();
    for (const auto& [card, package] : shop.PackagePresenters()) {
        // Without coins there is nothing to multiply. OnOrder leaves out the same packages by the
        // same test.
        if (CoinsIn(*package) == 0) continue;
        const std::string_view look =
            As<ShopBundlePackage>(*package) ? "liveops/doublecoin/BundleOverlay" : "liveops/doublecoin/CoinOverlay";
        // Runs when the template is loaded, which may be after this loop, so the package is
        // captured by value.
        const auto setUp = [&event, package](Node& overlay) {
            overlay.SetIndex(overlay.Parent()->FindNode("tagTextParentSceneNode")->Index());  // the ribbon stays above
            overlay.Get<DoubleCoinPackageOverlay>()->Setup(event, package);
        };
        looks.InstantiateAsync(look, *card->FindNode("card"), {event, setUp});
    }
    const auto setUp = [&event, onClick](Node& overlay) {
        overlay.Get<DoubleCoinShopOverlay>()->Setup(event, onClick);
    };
    looks.InstantiateAsync("liveops/doublecoin/DoubleCoinShopOverlay", shop.GetNode(), {event, setUp});
}

}  // namespace DoubleCoin
