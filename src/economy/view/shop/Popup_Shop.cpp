/*
 * Fills the main shop popup with cards for the packages on sale and reveals them in two steps.
 * Setup copies a card per package from the molds and shows the chosen first ones with a tile; a
 * tap on the tile hides them, then brings in the whole list, the free coins and the sharing tile.
 * Clicks on cards end in PurchasePackage, which lets listeners extend the order before it goes to
 * Purchase and shows the rewards afterwards. Leaving the shop on the map may lead to a sharing
 * offer.
 */
#include "economy/view/shop/Popup_Shop.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/ShopEvents.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/ShopWidgets.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<Popup_Shop, GameState> named("Popup_Shop");

namespace {

constexpr float HideDuration = 0.25f;

struct ShopPackagesPresentStage {
    void Describe(Fields& field) {
        field("_isDataValid", isDataValid);
        field("firstStagePackages", firstStagePackages);
    }

    bool isDataValid = false;             // for a cohort's block: whether it counts
    std::vector<int> firstStagePackages;  // indices in the list: bundles first, then coins
};

// A block for the player's cohort wins, but only if it is present and marks itself valid.
// Otherwise the general block decides, and its own isDataValid is not looked at.
std::vector<int> FirstStagePackages() {
    constexpr std::string_view Key = "ShopPackagesPresentStage";
    const auto cohort = ServerConfig::CohortBlock<ShopPackagesPresentStage>(Key);
    if (cohort && cohort->isDataValid) return cohort->firstStagePackages;
    return ServerConfig::Block<ShopPackagesPresentStage>(Key).firstStagePackages;
}

Ptr<ShopPassiveShareSegment> ShareSegmentOfShop() { return Referrals().GetSegment<ShopPassiveShareSegment>(); }

}  // namespace

void Popup_Shop::Setup(std::string_view newGamePage, Delegate<> newUpdateGui) {
    gamePage = newGamePage;
    updateGui = std::move(newUpdateGui);
    AnalyticsManager::SendEvent(AnalyticsData_ShopOpen(gamePage, Profile().CohortGroup()));
    freeCoins->Setup(gamePage);
    SetupPackages();
    Events().Propagate(ShopPopupSetupEvent(*this), this);
}

// --- Two stages

void Popup_Shop::SetupPackages() {
    if (firstStagePackages.empty()) firstStagePackages = FirstStagePackages();
    const BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    const auto isInFirstStage = [this](int index) { return std::ranges::count(firstStagePackages, index) > 0; };
    int index = 0;  // in the list of all packages: bundles first, then coins
    // The index advances for packages that Add skips as well, so the configured indices do not
    // shift when something is not for sale. With 3 bundles, the first coin package has index 3
    // even if only 2 bundles get a card.
    for (const auto& package : shop.PackagesIn<ShopBundlePackage>(ShopCategories::Bundles))
        Add(bundlePackagePresenterMolde, *specialItemsParentTransform, package, isInFirstStage(index++));
    for (const auto& package : shop.PackagesIn<ShopCoinPackage>(ShopCategories::Coins))
        Add(coinPackagePresenterMolde, *coinItemsParentTransform, package, isInFirstStage(index++));

    // The packages are centred, and scroll only if there are too many for that.
    packagesScroll->SetEnabled(false);
    shopMoreItem->GetNode().SetIndex(coinItemsParentTransform->ChildCount() - 1);
    shopMoreItem->Setup({*this, &Popup_Shop::CloseFirstStage});
    shopMoreItem->SetVisible(true);
    // AppearOneByOne returns the delay after the last card, so the tile follows it: with 3 first
    // cards it waits 3 times AppearItemDelay. The layout is rebuilt before the widths are
    // compared, as the content has new cards by now.
    DelayCall(Seconds(AppearOneByOne(firstStageItems, 0)), [this] {
        shopMoreItem->PlayAppearAnimation();
        Layout::Rebuild(*packagesScroll->Content());
        packagesScroll->SetEnabled(packagesScroll->Content()->Size().x > packagesScroll->GetNode().Size().x);
    });
}

template <class Presenter, class Package>
void Popup_Shop::Add(const Ref<Presenter>& molde, Node& parent, const std::shared_ptr<Package>& package,
                     bool isInFirstStage) {
    if (!package->IsForSale()) return;
    Node& card = molde->GetNode().Copy(parent);
    Presenter& presenter = *card.template Get<Presenter>();
    const auto purchase = [this](const std::shared_ptr<Package>& chosen) { PurchasePackage(chosen); };
    presenter.Setup(package, {*this, purchase});
    // A card of the first stage goes into both lists, because it is hidden with the first stage
    // and appears again among all the others.
    if (isInFirstStage) firstStageItems.push_back(presenter);
    secondStageItems.push_back(presenter);
    packagePresenters.push_back({card, package});
}

// The first packages disappear before all packages appear, as their places change.
void Popup_Shop::CloseFirstStage() {
    shopMoreItem->PlayHideAnimation();
    // Emptying the list as it is read means that a second tap does not hide the cards again.
    for (const Ref<AnimatatedPackage>& item : std::exchange(firstStageItems, {})) item->PlayHideAnimation();
    DelayCall(Seconds(HideDuration), [this] { OpenSecondStage(); });
}

void Popup_Shop::OpenSecondStage() {
    if (!shopMoreItem->IsActive()) return;  // it was tapped twice
    shopMoreItem->SetVisible(false);
    // The inner call runs first and returns the delay after the last card, so the free coins come
    // after all packages.
    freeCoins->Appear(AppearOneByOne(secondStageItems, 0));
    InitializeShareItem();
    Node& content = *packagesScroll->Content();
    content.SetPivot({ReadingOrder::IsFromTheRight() ? 1.f : 0.f, 1});  // the list grows from its beginning
    packagesScroll->SetEnabled(true);
    packagesScroll->SetPosition({0, 1});
}

// All items take their places at once, so that none of them moves while the others appear.
float Popup_Shop::AppearOneByOne(const std::vector<Ref<AnimatatedPackage>>& items, float delay) {
    // Item number i, from 0, starts its animation at delay + i * AppearItemDelay. The returned
    // value is the start for whatever follows the list; for an empty list it is the delay passed
    // in.
    for (const Ref<AnimatatedPackage>& item : items) {
        item->SetActive(true);
        DelayCall(Seconds(delay), [item] { item->PlayAppearAnimation(); });
        delay += AppearItemDelay;
    }
    return delay;
}

// --- Buying

void Popup_Shop::PurchasePackage(const std::shared_ptr<HardCurrencyPackage>& package) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    Order order{
        .package = package, .page = gamePage, .from = {"Shop", ScreenPlaces::InShop() + package->SkuInCamelCase()}};
    Events().Propagate(ShopOrderEvent(order), this);
    // Made after the event, so order.rewards already holds what listeners added. It captures
    // copies and not the popup, whose HUD may be gone when the purchase ends; hence the check of
    // hud.
    const auto show = [package, more = order.rewards, updateGui = updateGui, hud = hudPresentationController] {
        if (hud) hud->UpdateHud(HudType::Coin);
        updateGui();
        RewardList rewards = ExtractRewards(*package);
        for (const SelectableReward& reward : more) rewards.push_back(reward.GetReward());
        Rewards::Show(rewards, {}, {.isPurchase = true, .hud = hud});
    };
    Purchase::Buy(order, {shops, show});
}

// Clones the rewards, so the caller owns the list and the package keeps its own. A type other than
// bundle or coins logs an error and yields an empty list.
RewardList Popup_Shop::ExtractRewards(const HardCurrencyPackage& package) {
    RewardList rewards;
    if (const Ptr<const ShopBundlePackage> bundle = As<ShopBundlePackage>(package))
        for (const std::unique_ptr<Reward>& reward : bundle->Rewards()) rewards.push_back(reward->Clone());
    else if (const Ptr<const ShopCoinPackage> coins = As<ShopCoinPackage>(package))
        rewards.push_back(coins->reward.Clone());
    else
        DebugPro::LogError<ShopLogTag>(
            fmt::format("Rewards for package {} is not defined.", TypeOf(package).FullName()));
    return rewards;
}

// --- Sharing

void Popup_Shop::InitializeShareItem() {
    const Ptr<ShopPassiveShareSegment> segment = ShareSegmentOfShop();
    const bool isAvailable = segment && segment->IsAvailable();
    // Without a segment the tile is hidden. An available one can be clicked; one whose daily quota
    // is used up stays visible but disabled; one that is unavailable for another reason is hidden.
    const bool isShown = isAvailable || (segment && !segment->HaveDailyQuota());
    shareFreeCoin->SetVisible(isShown);
    if (!isShown) return;
    shareFreeCoin->Setup(*segment->reward.GetReward(), {*this, &Popup_Shop::ShareItemClick});
    if (isAvailable)
        shareFreeCoin->SetActiveMode();
    else
        shareFreeCoin->SetOutOfQuotaMode();
}

void Popup_Shop::ShareItemClick() {
    ShareSegmentOfShop()->Share({*this,
                                 [this](const Reward& reward) {
                                     updateGui();
                                     // The tile is set up again because this share may have used
                                     // up the quota. The event that follows reaches guiUpdated,
                                     // which refreshes the coins in the HUD.
                                     InitializeShareItem();
                                     Events().Propagate(UpdateGUIEvent(), this);
                                     Rewards::Show(reward, {}, {.hud = hudPresentationController});
                                 }},
                                {});
}

void Popup_Shop::Back() {
    GameState::Back();
    CheckToShowShareOfferPopup();
}

void Popup_Shop::CheckToShowShareOfferPopup() {
    constexpr int ShowActiveShareOfferInterval = 3;
    if (!ServiceLocator::Has<GameTransitionManager>() || !Transitions().IsInMap()) return;
    int& timesClosed = ServiceLocator::Find<ShopPopupCreator>().timesMainShopClosedOnTheMap;
    // Only closings on the map get this far. Counting from 0, the offer is tried at the 1st, 4th
    // and 7th closing, and a try counts even if no segment is available.
    if (timesClosed++ % ShowActiveShareOfferInterval != 0) return;
    const Ptr<ShopActiveShareSegment> segment = Referrals().GetSegment<ShopActiveShareSegment>();
    if (segment && segment->IsAvailable()) GameManager::Instance()->OpenPopup<Popup_ShopActiveShareSegment>(*segment);
}

void Popup_Shop::Describe(Fields& field) {
    GameState::Describe(field);
    field("packagesScroll", packagesScroll);
    field("hudPresentationController", hudPresentationController);
    field("bundlePackagePresenterMolde", bundlePackagePresenterMolde);
    field("coinPackagePresenterMolde", coinPackagePresenterMolde);
    field("shopMoreItem", shopMoreItem);
    field("specialItemsParentTransform", specialItemsParentTransform);
    field("coinItemsParentTransform", coinItemsParentTransform);
    field("freeCoins", freeCoins);
    field("shareFreeCoin", shareFreeCoin);
}
