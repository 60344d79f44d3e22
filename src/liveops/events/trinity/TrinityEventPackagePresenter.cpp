/*
 * Presents one step of a chain of purchases as a shop card. InternalSetup keeps the package, fills
 * the reward rows and makes previewable map items clickable; ShowStep compares the card's index
 * with the number of bought steps and switches its parts to bought, next or later. ShowStep reads
 * the package that InternalSetup stored, so a package has to be set up first. The animations work
 * on what ShowStep left visible, such as the card's key and the locks that are still closed.
 */
#include "liveops/events/trinity/TrinityEventPackagePresenter.h"

#include "economy/RewardPresentationComponents.h"
#include "kit/ValueType.h"
#include "runtime/interface/TouchArea.h"
#include "runtime/motion/Tween.h"

namespace Trinity {

const Named<TrinityEventPackagePresenter, Base> namedPresenter("TrinityEventPackagePresenter");

namespace {

// Prices are shown in tomans of ten rials each, without a fraction.
Money FromRials(int amount) { return Money(Decimal(std::int64_t{amount / 10} * 10), "IRR"); }

// Used until the store has told the real prices.
TrinityEventPackage WithDefaultPrices(TrinityEventPackage package) {
    // A package that is already for sale keeps its price, and one without a positive default price
    // has nothing to fall back on.
    if (package.IsForSale() || package.defaultPrice.GetValue() <= 0) return package;
    package.price = FromRials(package.defaultPrice.GetValue());
    const int before = package.beforeDiscountPrice.GetValue();
    package.discountInfo.hasDiscount = before > 0;
    // FromRials drops the last digit: 129,995 rials become 129,990, which are 12,999 tomans.
    if (before > 0) package.discountInfo.beforeDiscountPrice = FromRials(before);
    return package;
}

// As if it were free, so that the card is shown even if the store has told no price.
TrinityEventPackage WithoutPrice(TrinityEventPackage package) {
    package.sku.clear();
    return package;
}

}  // namespace

void TrinityEventPackagePresenter::InternalSetup(const TrinityEventPackage& newPackage) {
    package = newPackage;
    rows.Show(package->Rewards());
    // The presentations are searched for after the rows were filled, so that the new rewards are
    // among them.
    const auto shown = rewardRows->FindAll<BaseRewardPresentation>();
    if (shown.size() == 1) rewardRows->SetScale(scaleOfSingleReward);
    for (const Ref<BaseRewardPresentation>& reward : shown)
        if (As<MapItemReward>(reward->PresentingReward())) AddPreview(*reward);
    touchDetector->Setup({*this, [this] { cantBuyBubble->SetActive(false); }});
}

// The player can look at what will be restored before he buys anything.
void TrinityEventPackagePresenter::AddPreview(BaseRewardPresentation& mapItem) {
    mapItem.SetCustomIcon(customMapItemIcon);
    // A map item without a preview scenario gets the custom icon, but no sign and no button.
    if (!mapItem.PresentingReward().GetComponent<RewardPresentationPreviewScenarioComponent>()) return;
    Node& node = mapItem.GetNode();
    previewSign->Copy(node).SetActive(true);
    node.AddScript<TouchArea>();
    // The delegate is read at the click, so SetupOnRewardClicked may come after the setup of the
    // card.
    const auto preview = [this, reward = Ref(mapItem)] { onRewardClicked(reward->PresentingReward()); };
    previews.push_back(node.AddScript<Button>().Clicked.Connect(*this, preview));
}

// Steps count from 0. With two of them bought, cards 0 and 1 show as bought, card 2 is the next
// one and card 3 is a later one.
void TrinityEventPackagePresenter::ShowStep(int index, const TrinityEventController& event) {
    const int next = event.BoughtSteps();
    SetActive(true);
    Show(index == next ? WithDefaultPrices(*package) : WithoutPrice(*package));  // only the next one is for sale
    const bool isLast = index == TrinityEventController::LastStep;
    const bool isBought = index < next;
    const bool isLater = index > next;
    finalStepBackgroundImage->SetActive(isLast);
    normalStepBackgroundImage->SetActive(!isLast);
    for (int step = 0; const Ref<Node>& key : keys) key->SetActive(step++ == index && !isBought);
    finalStepLocksParent->SetActive(isLast && isLater);
    // With two steps bought, locks 0 and 1 are hidden and lock 2 stays.
    for (int step = 0; const Ref<Rig>& lock : locks) lock->GetNode().SetActive(step++ >= next);
    purchaseCondition->SetActive(!isLast && isLater);
    purchaseConditionText->SetText(event.Steps().at(index).purchaseConditionText.GetValue());
    purchaseButtonObject->SetActive(!isLater);
    bought->SetActive(isBought);
    SetInteractable(event.CanBuy(event.Packages().at(index)));
    if (!isBought) return;
    SetupTag("");
    SetPurchasedBefore();
}

void TrinityEventPackagePresenter::PlayPurchasedAnim() {
    for (const Ref<Node>& key : keys)
        if (key->IsActive()) ScaleTo(*key, 0, 0.4f).SetEase(Ease::InBack);
}

// The index must be that of an existing lock, because at() throws std::out_of_range for any other.
void TrinityEventPackagePresenter::TryRemoveLockWithAnim(int purchasedStep) { locks.at(purchasedStep)->Play("open"); }

void TrinityEventPackagePresenter::ActivateCantBuyPackageBubble() {
    // Starting small lets the bubble pop up anew at each call, even while it is still shown.
    cantBuyBubble->SetScale(0.2f);
    cantBuyBubble->SetActive(true);
    ScaleTo(*cantBuyBubble, 1, 0.1f).SetEase(Ease::Linear);
    for (const Ref<Rig>& lock : locks)
        if (lock->GetNode().IsActive()) lock->Play("shake");
}

void TrinityEventPackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    field("card", card);
    rows.Describe(field);
    field("rewardRows", rewardRows);
    field("scaleOfSingleReward", scaleOfSingleReward);
    field("normalStepBackgroundImage", normalStepBackgroundImage);
    field("finalStepBackgroundImage", finalStepBackgroundImage);
    field("keys", keys);
    field("locks", locks);
    field("finalStepLocksParent", finalStepLocksParent);
    field("purchaseButtonObject", purchaseButtonObject);
    field("buyButton", buyButton);
    field("purchaseCondition", purchaseCondition);
    field("purchaseConditionText", purchaseConditionText);
    field("bought", bought);
    field("cantBuyBubble", cantBuyBubble);
    field("touchDetector", touchDetector);
    field("previewSign", previewSign);
    field("customMapItemIcon", customMapItemIcon);
}

}  // namespace Trinity
