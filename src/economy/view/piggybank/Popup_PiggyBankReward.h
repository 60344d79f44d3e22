#pragma once

#include "economy/piggybank/PiggyBankManager.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Ease.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Makes coins fly, one after another.
class PiggyBankCoinRewardHandler : public Base {
  public:
    // Calls back as each coin appears, as each arrives, and when all have arrived, even if there are none.
    void HandleReward(int coins, Delegate<> newOnEachCoinInstantiated, Delegate<> newOnEachCoinReached,
                      Delegate<> newOnRewardingFinished);

    void Describe(Fields& field) override;

  private:
    Routine Launch(int coins);
    void OnReached();

    float coinMovementSpeed = 900;
    float initalForceMagnitude = 260;
    Ease coinEase = Ease::InOutQuad;
    Ref<Node> startTransform;
    Ref<Node> targetTransform;
    Ref<Node> movingCoinsContainer;
    Ref<Node> coinMolde;
    Ref<SoundSource> coinSound;  // as each arrives
    int movingCoinCount = 0;
    Delegate<> onEachCoinInstantiated;
    Delegate<> onEachCoinReached;
    Delegate<> onRewardingFinished;
};

// After a won level, shows how its coins fly into the bank, which has stored them already.
class Popup_PiggyBankReward : public GameState {
  public:
    static bool IsDue();  // only a few times in a row if the bank is full

    void Setup(int rewardCoins, Delegate<> onFinished);
    void OnBannerMovedIn();
    void ClosePopup() { Close(); }
    void Back() override { ClosePopup(); }

    void Describe(Fields& field) override;

  private:
    void ShowBank();
    void OnRewardingFinished();

    int coinDivisionDelta = 50;  // coins that one flying coin stands for
    int addedCoins = 0;
    Ref<PiggyBankCoinRewardHandler> rewardHandler;
    Ref<Image> imagePlaceholder;
    std::string emptyImage;
    std::string halfImage;
    std::string fullImage;
    Ref<Node> savedCoinsBubble;
    Ref<TextAdapter> SavedCoinsText;
    Ref<TextAdapter> additiveCoinsText;
    Ref<TextAdapter> rewardFormulaText;
    Ref<Image> additiveCoinsIcon;
    Ref<Node> skipButtonObject;
};
