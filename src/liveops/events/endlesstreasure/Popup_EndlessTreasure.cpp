/*
 * Builds the popup that shows the chain as a sliding row of cards. Setup starts the scroller at
 * the last bought step, the scroller asks AddPackage for the cards, and UpdateVisuals slides the
 * row on and marks the next package. A tap goes to OnTapped, which either buys through the
 * controller or shows a bubble on the card. shownPackages links steps to their cards, which the
 * scroller destroys as they leave the view.
 */
#include "liveops/events/endlesstreasure/Popup_EndlessTreasure.h"

#include "kit/ValueType.h"
#include "shell/framework/LocalText.h"

namespace EndlessTreasure {

const Named<Popup_EndlessTreasure, GameState> named("Popup_EndlessTreasure");
const Named<EndlessTreasurePackagePresenter, Base> namedPresenter("EndlessTreasurePackagePresenter");

namespace {

// Used until the store has told the real price. It is in rials, and rounded down to whole tomans, which are ten rials.
void UseDefaultPrice(EndlessTreasureEventPackage& package) {
    // Integer division drops the odd rials: 12345 becomes 1234 tomans and thus a price of 12340
    // rials. Below 10 rials no price is set.
    const int tomans = package.defaultPrice.GetValue() / 10;
    if (!package.IsForSale() && tomans > 0) package.price = Money(Decimal(std::int64_t{tomans} * 10), "IRR");
}

}  // namespace

// --- A package

void EndlessTreasurePackagePresenter::InternalSetup(const EndlessTreasureEventPackage& newPackage) {
    package = newPackage;
    ShowPrice();
    rows.Show(package->Rewards());
    touchDetector->Setup({*this, [this] { cantBuyBubble->SetActive(false); }});
}

// Without a price the package cannot be bought, but it keeps its place in the chain.
void EndlessTreasurePackagePresenter::ShowPrice() {
    // Works on a copy, so that the chain's own package keeps its sku.
    EndlessTreasureEventPackage shown = *package;
    if (!package->IsForSale()) shown.sku.clear();  // as if it were free, which is never hidden
    SetActive(true);
    Show(shown);
    buyButton->GetNode().SetActive(package->IsForSale());
}

void EndlessTreasurePackagePresenter::UpdateVisuals(bool isNext, bool isOnSale) {
    activatedStateImage->SetActive(isNext);
    activatedStateEffect->SetActive(isNext);
    lockRigbone->Play(isNext ? "1" : "0");
    // This does not depend on isNext: a locked card must still take taps, or OnTapped could not
    // show its bubble.
    buyButton->SetInteractable(isOnSale);
}

void EndlessTreasurePackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    rows.Describe(field);
    field("activatedStateImage", activatedStateImage);
    field("activatedStateEffect", activatedStateEffect);
    field("cantBuyBubble", cantBuyBubble);
    field("lockRigbone", lockRigbone);
    field("touchDetector", touchDetector);
    field("buyButton", buyButton);
}

// --- The chain

void Popup_EndlessTreasure::Setup(EndlessTreasureEventController& newTreasure) {
    treasure = newTreasure;
    const EndlessTreasureEventMetaData& data = treasure->Data();
    titleText->SetText(data.eventTitle.GetValue());
    descriptionText->SetText(data.eventDescription.GetValue());

    const float width = GetNode().Size().x / static_cast<float>(data.shownPackageCount);
    const auto placeAtSide = [margin = marginOverScreenSize.At(width)](Node& point, bool isRight) {
        const Vector2 anchor{isRight ? 1.f : 0.f, 0.5f};
        point.SetAnchors(anchor, anchor);
        point.SetAnchoredPosition({isRight ? -margin : margin, point.AnchoredPosition().y});
    };
    placeAtSide(*startPoint, LocalText::IsPersian());  // Persian begins on the right
    placeAtSide(*endPoint, !LocalText::IsPersian());
    scroller->SetScaleMultiplier(itemScaleOverScreenSize.At(width));
    // With nothing bought the offset is -1: step -1, for which AddPackage returns nothing, is in
    // the hidden place and step 0 in the first visible one. With 7 bought, step 6 is hidden and
    // step 7 comes first.
    scroller->Setup(data.shownPackageCount, static_cast<float>(treasure->BoughtSteps() - 1),
                    {*this, &Popup_EndlessTreasure::AddPackage});
    // Comes after the scroller's Setup, which has already called AddPackage for the first cards;
    // they get their locked or active look here.
    UpdateVisuals();
    // The cards are already up with the prices known so far; ShowPrices draws them again when the
    // query calls back.
    ServiceLocator::Find<BrisquelShopCenter>().QueryPrices({*this, &Popup_EndlessTreasure::ShowPrices}, {});
    remainedTimePresenter->OnTimerFinished = {*this, &Popup_EndlessTreasure::UpdateVisuals};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({data, &BrisquelEventMetaData::GetRemainedTime});
}

// The package that was bought last is in the hidden place before the first visible one.
void Popup_EndlessTreasure::UpdateVisuals() {
    const int next = treasure->BoughtSteps();
    scroller->SlideTo(static_cast<float>(next - 1));
    // Drops the entries whose cards the scroller has destroyed, so the list does not grow with
    // each step.
    std::erase_if(shownPackages, [](const ShownPackage& package) { return !package.presenter; });
    for (const ShownPackage& package : shownPackages)
        package.presenter->UpdateVisuals(package.step == next, treasure->IsOnSale(package.step));
}

Ref<Node> Popup_EndlessTreasure::AddPackage(int step) {
    if (step < 0) return nullptr;
    const Package& package = treasure->PackageAt(step);
    // Must come before the presenter's Setup, which draws the price.
    UseDefaultPrice(*package);
    Node& card = shopItemMolde->GetNode().Copy(scroller->GetNode());
    const auto presenter = card.Get<EndlessTreasurePackagePresenter>();
    presenter->SetActive(true);
    presenter->Setup(package, {*this, &Popup_EndlessTreasure::OnTapped});
    shownPackages.push_back({step, package, *presenter});
    return card;
}

void Popup_EndlessTreasure::ShowPrices() {
    for (const ShownPackage& package : shownPackages)
        if (package.presenter) package.presenter->ShowPrice();
}

void Popup_EndlessTreasure::OnTapped(const Package& package) {
    if (treasure->CanPurchase(package)) return treasure->Buy(package);
    // Compares packages, not steps: in a chain of 3, steps 1 and 4 share one package, so if both
    // are in view, the bubble shows on both cards.
    for (const ShownPackage& other : shownPackages)
        if (other.presenter && other.package == package) other.presenter->ActivateCantBuyPackageBubble();
}

void Popup_EndlessTreasure::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("shopItemMolde", shopItemMolde);
    field("scroller", scroller);
    field("startPoint", startPoint);
    field("endPoint", endPoint);
    field("itemScaleOverScreenSize", itemScaleOverScreenSize);
    field("marginOverScreenSize", marginOverScreenSize);
}

}  // namespace EndlessTreasure
