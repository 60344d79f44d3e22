/*
 * Puts the contents of packages on the cards of the shop. Bundles have a fixed place for each kind
 * of reward, which is hidden first and shown when such a reward turns up. Packages of live events
 * can hold any rewards, so RewardRows makes a cell for each one and spreads the cells over two
 * rows, with the coins apart. The cards for free coins only show an amount and pass the click on
 * to their owner.
 */
#include "economy/view/shop/PackagePresenters.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/shop/ShopLogTag.h"
#include "kit/ValueType.h"
#include "shell/framework/Utilities.h"
#include "ui/widgets/ShrinkToWidth.h"

const Named<MainShopCoinPackagePresenter, Base> namedCoinPresenter("Zoror3.Shop.MainShopCoinPackagePresenter");
const Named<MainShopBundlePackagePresenter, Base> namedBundlePresenter("Zoror3.Shop.MainShopBundlePackagePresenter");
const Named<SocialMediaPackagePresenter, Base> namedSocialPresenter("Zoror3.Shop.SocialMediaPackagePresenter");

// --- Coins

void MainShopCoinPackagePresenter::InternalSetup(const ShopCoinPackage& package) {
    coinCountText->SetText(fmt::to_string(package.reward.count));
}

void MainShopCoinPackagePresenter::Describe(Fields& field) {
    ShopPackagePresenter::Describe(field);
    field("coinCountText", coinCountText);
}

// --- Bundles

void BundleContent::Show(const RewardList& rewards) {
    // Everything is hidden first, so that a card set up again keeps nothing of its former package.
    // For coins and boosters the parent is switched, as the picture around the count has to go
    // with it.
    coinCountText->GetNode().Parent()->SetActive(false);
    for (const Ref<TextAdapter>& text : boosterCountTexts) text->GetNode().Parent()->SetActive(false);
    for (const MultiRewardPackageItemContent* item : {&hammerPowerUpItem, &handPowerUpItem, &infinityLifeItem})
        item->rootObject->SetActive(false);
    for (const std::unique_ptr<Reward>& reward : rewards)
        if (reward) ShowReward(*reward);
}

// Each kind has one place and counts are not added up: of two coin rewards in a bundle, the later
// one stays on the card.
void BundleContent::ShowReward(const Reward& reward) {
    const std::string count = fmt::to_string(reward.count);
    if (As<CoinReward>(reward)) {
        coinCountText->GetNode().Parent()->SetActive(true);
        coinCountText->SetText(count);
    } else if (const Ptr<const InfiniteLifeReward> lives = As<InfiniteLifeReward>(reward)) {
        // Lives are given for a time, so the duration is shown here instead of the count.
        infinityLifeItem.Show(Quorvix::Utilities::GetLocalizedFormattedTime(lives->DurationTime()));
    } else if (As<HandPowerUpReward>(reward)) {
        handPowerUpItem.Show(count);
    } else if (As<HammerPowerUpReward>(reward)) {
        hammerPowerUpItem.Show(count);
    } else if (As<AllBoostersReward>(reward)) {
        // One reward covers all the boosters, so a count of 3 puts a 3 at each of them.
        for (const Ref<TextAdapter>& text : boosterCountTexts) {
            text->GetNode().Parent()->SetActive(true);
            text->SetText(count);
        }
    } else {
        // A reward without a place on the card is only logged, and the rest of the bundle is still
        // shown. A new type of reward needs a branch above.
        DebugPro::LogError<ShopLogTag>(
            fmt::format("Presentation for reward of type {} is not defined", TypeOf(reward).FullName()));
    }
}

void BundleContent::MultiRewardPackageItemContent::Show(const std::string& amount) {
    rootObject->SetActive(true);
    amountText->SetText(amount);
}

void BundleContent::MultiRewardPackageItemContent::Describe(Fields& field) {
    field("amountText", amountText);
    field("rootObject", rootObject);
}

// The presenter calls this with its own fields, so these names stand beside those of
// ShopPackagePresenter and must not clash with them.
void BundleContent::Describe(Fields& field) {
    field("boosterCountTexts", boosterCountTexts);
    field("coinCountText", coinCountText);
    field("hammerPowerUpItem", hammerPowerUpItem);
    field("handPowerUpItem", handPowerUpItem);
    field("infinityLifeItem", infinityLifeItem);
}

// --- Packages of live events

namespace {

// The cards are small, but the values on them have to be legible: they grow upwards and keep their width.
void EnlargeValue(const Node& cell) {
    constexpr float Times = 1.5f;
    const Ptr<Node> value = cell.FindNode("rewardValuePresenterText");
    if (!value) return;
    // Dividing the width makes up for the scale: a text 90 wide is laid out at 60 and drawn at 90
    // again.
    value->SetWidth(value->Size().x / Times);
    value->SetScale(Times);
    // Scaling from the centre adds a quarter of the height at each end. Moving up by that quarter,
    // 10 for a height of 40, leaves the lower edge where it was.
    value->SetAnchoredPosition(value->AnchoredPosition() + Vector3(0, value->Size().y * (Times - 1) / 2, 0));
}

}  // namespace

// The rewards must not be null here, unlike in BundleContent, as each is looked at without a
// check.
void RewardRows::Show(const RewardList& rewards) {
    const RewardPresentationFactory factory;
    const auto isCoins = [](const std::unique_ptr<Reward>& reward) { return TypeOf<CoinReward>().IsClassOf(*reward); };
    shown.clear();
    // The cells are made from these copies and not from the list passed in, so they do not depend
    // on how long the package lives.
    for (const std::unique_ptr<Reward>& reward : rewards) shown.push_back(reward->Clone());
    // The coins take no cell, so they must not count when the rows are divided.
    const std::size_t others = shown.size() - std::ranges::count_if(shown, isCoins);
    for (std::size_t placed = 0; const std::unique_ptr<Reward>& reward : shown) {
        if (isCoins(reward)) {
            coinCountText->GetNode().Parent()->SetActive(true);
            coinCountText->SetText(fmt::to_string(reward->count));
            // The large picture of coins is for packages that hold nothing else; beside other
            // rewards the count is enough.
            if (shown.size() == 1) coinRewardImage->GetNode().SetActive(true);
            continue;
        }
        // The top row gets the larger half: five rewards are split into three and two, and a
        // single one goes to the top.
        Node& row = placed++ < (others + 1) / 2 ? *rewardsParentTopRow : *rewardsParentBottomRow;
        Node& cell = rewardPresenterCellMolde->Copy(row);
        cell.SetActive(true);
        factory.GenerateRewardPresentation(RewardPresentationType::BottomValue, *reward, cell);
        EnlargeValue(cell);
    }
    // Has to wait until all cells are in place, as the width of a row depends on them.
    for (const Ref<Node>& row : {rewardsParentTopRow, rewardsParentBottomRow})
        ShrinkToWidth(*row, row->Parent()->Size().x);
}

void RewardRows::Describe(Fields& field) {
    field("rewardPresenterCellMolde", rewardPresenterCellMolde);
    field("rewardsParentTopRow", rewardsParentTopRow);
    field("rewardsParentBottomRow", rewardsParentBottomRow);
    field("coinCountText", coinCountText);
    field("coinRewardImage", coinRewardImage);
}

// --- Free coins

void SocialMediaPackagePresenter::Setup(int coinCount, Delegate<> newClickAction) {
    coinCountText->SetText(fmt::to_string(coinCount));
    clickAction = std::move(newClickAction);
}

void SocialMediaPackagePresenter::DisableReward() {
    // Only the promise of coins disappears. The item stays and can still be clicked, so the page
    // remains within reach after its coins were collected.
    coinCountText->GetNode().SetActive(false);
    coinObject->SetActive(false);
}

void SocialMediaPackagePresenter::Describe(Fields& field) {
    AnimatatedPackage::Describe(field);
    field("coinCountText", coinCountText);
    field("coinObject", coinObject);
    field.Call("OnClick", &SocialMediaPackagePresenter::OnClick);
}
