/*
 * Declares a popup that presents an offer's rewards, prices and picture, and hands clicks to the
 * delegates given to Setup.
 */
#pragma once

#include <vector>

#include "economy/Reward.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

class BundleRewardPresentationController;
class DynamicSpecialOfferPackage;

// Shows what is in the offer, and both its prices.
class Popup_DynamicSpecialOffer : public GameState {
  public:
    struct FeatureArtPack {
        void Describe(Fields& field);
        void Active() const;

        std::vector<Ref<Node>> featureArtObjects;
    };

    void Setup(const DynamicSpecialOfferPackage& offer, int featureArtIndex, Delegate<> newOnPurchaseClicked,
               Delegate<> newOnCloseClicked);
    void OnPurchaseButtonClick();
    void Back() override;  // only this calls `onCloseClicked`

    void Describe(Fields& field) override;

  private:
    static RewardList GetDecomposedRewards(const RewardList& rewards);
    void SetupRewardPresenters(const RewardList& rewards);

    // Matched to rewards by type, not by position. Must not be empty, since the first one leads to
    // the row that is shrunk.
    std::vector<Ref<BundleRewardPresentationController>> rewardPresenters;
    Ref<TextAdapter> realPriceText;
    Ref<TextAdapter> discountPriceText;
    Ref<TextAdapter> offPercentText;
    // The order matters, as `featureArtIndex` counts from the start of this list. An index beyond
    // the end takes the last pack.
    std::vector<FeatureArtPack> featureArtPacks;
    Delegate<> onPurchaseClicked;
    Delegate<> onCloseClicked;
};
