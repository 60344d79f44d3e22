#pragma once

#include "economy/Rewards.h"
#include "ui/level/OfferHolders.h"
#include "ui/level/Popup_WinBase.h"
#include "ui/rewards/RewardUnitPresentationController.h"

// Shows the coins and the star of a won campaign level, which the player already has, and may offer more.
class Popup_Win : public Popup_WinBase {
  public:
    void UpdateLevelCoinReward(int amount);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    void HoldCoinsBack(int coins);
    void CollectStar();
    void Offer(bool hasActiveShare);
    void PlayDoublingAdvert();
    void ShowDoubledCoins();
    void SharePassively();
    bool OfferActiveShare();
    void OnSharedActively(const Reward& reward);
    int FinalLevelScore() const;

    Ref<ParrotAdvertisementHolder> parrotAdvertisementHolder;
    Ref<CatShareSegmentHolder> catShareSegmentHolder;
    Ref<RewardUnitPresentationController> star;
    CoinReward levelCoinReward;  // only for display
};
