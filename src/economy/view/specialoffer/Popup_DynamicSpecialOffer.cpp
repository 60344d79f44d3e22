/*
 * Fills the offer's popup and passes the player's decision on. Setup stores the two delegates,
 * splits the rewards into kinds that have presenters, writes the prices and switches on one set of
 * pictures. The popup sells nothing itself: the purchase button and Back just call the delegates,
 * so Setup has to come before any click.
 */
#include "economy/view/specialoffer/Popup_DynamicSpecialOffer.h"

#include <algorithm>

#include "economy/shop/ShopPackages.h"
#include "economy/view/ShopWidgets.h"
#include "kit/ValueType.h"
#include "ui/MoneyStringFormatting.h"
#include "ui/widgets/ShrinkToWidth.h"

const Named<Popup_DynamicSpecialOffer, GameState> named("Popup_DynamicSpecialOffer");

void Popup_DynamicSpecialOffer::Setup(const DynamicSpecialOfferPackage& offer, int featureArtIndex,
                                      Delegate<> newOnPurchaseClicked, Delegate<> newOnCloseClicked) {
    onPurchaseClicked = std::move(newOnPurchaseClicked);
    onCloseClicked = std::move(newOnCloseClicked);
    SetupRewardPresenters(GetDecomposedRewards(offer.Rewards()));
    const Money& realPrice = offer.discountInfo.beforeDiscountPrice;
    // The parent is switched, not just the text, so whatever else lies under it disappears too
    // when there is no valid earlier price.
    realPriceText->GetNode().Parent()->SetActive(MoneyUtilities::IsValid(realPrice));
    realPriceText->SetText(MoneyStringFormatting::FormatMoneyToString(realPrice));
    discountPriceText->SetText(MoneyStringFormatting::FormatMoneyToString(offer.price));
    const std::string tag = offer.tag.GetValue();
    offPercentText->GetNode().Parent()->SetActive(!tag.empty());
    offPercentText->SetText(tag);
    // With 3 packs an index of 5 becomes 2. The inner max keeps the upper bound from falling below
    // 0, which std::clamp does not allow. There must be at least one pack, or `at` throws.
    const int last = static_cast<int>(featureArtPacks.size()) - 1;
    featureArtPacks.at(std::clamp(featureArtIndex, 0, std::max(last, 0))).Active();
}

RewardList Popup_DynamicSpecialOffer::GetDecomposedRewards(const RewardList& rewards) {
    RewardList simple;
    for (const std::unique_ptr<Reward>& reward : rewards) {
        if (!As<AllBoostersReward>(*reward)) {
            // The offer keeps its own rewards, so the new list needs copies.
            simple.push_back(reward->Clone());
            continue;
        }
        // The count is not divided: a reward of 2 for all boosters becomes three rewards of 2
        // each.
        simple.push_back(std::make_unique<DoubleBombBoosterReward>(reward->count));
        simple.push_back(std::make_unique<RainbowBoosterReward>(reward->count));
        simple.push_back(std::make_unique<TntRainbowBoosterReward>(reward->count));
    }
    return simple;
}

void Popup_DynamicSpecialOffer::SetupRewardPresenters(const RewardList& rewards) {
    for (const std::unique_ptr<Reward>& reward : rewards)
        for (const Ref<BundleRewardPresentationController>& presenter : rewardPresenters) {
            // The types must be identical; a presenter for a base type does not match. A reward
            // without a presenter is not shown, and presenters without a reward are left as the
            // layout has them.
            if (presenter->RewardType() != &TypeOf(*reward)) continue;
            presenter->SetVisible(true);
            presenter->Setup(*reward);
        }
    // Done last, when it is settled which presenters are visible. There must be at least one
    // presenter, and the first one's parent is taken as the row for all.
    Node& row = *rewardPresenters.front()->GetNode().Parent();
    ShrinkToWidth(row, row.Size().x);
}

void Popup_DynamicSpecialOffer::OnPurchaseButtonClick() { onPurchaseClicked(); }

void Popup_DynamicSpecialOffer::Back() {
    GameState::Back();
    onCloseClicked();
}

void Popup_DynamicSpecialOffer::FeatureArtPack::Active() const {
    // Switches on only. The packs that were not chosen stay as the layout has them.
    for (const Ref<Node>& object : featureArtObjects) object->SetActive(true);
}

void Popup_DynamicSpecialOffer::FeatureArtPack::Describe(Fields& field) {
    field("featureArtObjects", featureArtObjects);
}

void Popup_DynamicSpecialOffer::Describe(Fields& field) {
    GameState::Describe(field);
    field("rewardPresenters", rewardPresenters);
    field("realPriceText", realPriceText);
    field("discountPriceText", discountPriceText);
    field("offPercentText", offPercentText);
    field("featureArtPacks", featureArtPacks);
    field.Call("OnPurchaseButtonClick", &Popup_DynamicSpecialOffer::OnPurchaseButtonClick);
}
