#pragma once

#include <vector>

#include "economy/luckyspinner/SpinnerRewards.h"
#include "economy/view/luckyspinner/LuckySpinnerTargetedRotator.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/menu/LifeHudController.h"

// The wheel with its prizes. It turns until whoever opened it has it stop; from then on the player can only claim.
class Popup_LuckySpinner : public GameState {
  public:
    void Setup(const std::vector<SpinnerReward>& newRewards, std::string_view stopButton,
               Delegate<> onSpinnerStopRequested, Delegate<> newOnRewardClaimPresentationFinished);

    // What the slice brings is the player's already; the counters show it once it was claimed.
    void StopRotatingAndGetReadyToBeClaimed(std::size_t slice);
    void OnClaimClick();
    void Back() override;

    ScreenPlace ReportedAs() const override {
        return {.port = {"Spinner"}, .inShop = "LuckySpinner_", .inAdverts = "_Spinner"};
    }
    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void OnDestroyed() override { ReleaseCounters(); }

  private:
    void InsertRewards();
    void OnStoppedCompletely();
    void HoldBackCounters();
    void ReleaseCounters();

    std::vector<SpinnerReward> rewards;
    std::unique_ptr<Reward> selectedReward;
    Delegate<> onRewardClaimPresentationFinished;
    std::vector<Ref<HudElement>> heldBack;
    int heldBackAmount = 0;
    int livesBefore = 0;
    std::vector<Ref<LifeHudController>> heldLives;  // a turn may bring lives without end, which they would tell of

    Ref<LuckySpinnerTargetedRotator> rotator;
    std::vector<Ref<Node>> slotContainers;  // one for each slice
    float slotScale = 0.6f;
    Ref<Node> luckSpinnerStopButtonParent;
    Ref<Button> stopButton;
    Ref<Button> claimRewardButton;
    Ref<Node> closeButton;
    Ref<Node> lamps;
    Ref<HudPresentationController> hudPresentationController;
};

// What the stop button says about its price.
class CoinBasedLuckySpinnerPopupStopButton : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<TextAdapter> coinCostText;
};
