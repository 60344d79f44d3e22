#pragma once

#include <vector>

#include "economy/luckyspinner/SpinnerRewards.h"
#include "economy/view/luckyspinner/LuckySpinnerTargetedRotator.h"
#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/menu/LifeHudController.h"

// Shows the wheel with its prizes. The wheel turns until whoever opened it stops it. After that the player can only
// claim the prize.
class Popup_LuckySpinner : public GameState {
  public:
    void Setup(const std::vector<SpinnerReward>& newRewards, std::string_view stopButton,
               Delegate<> onSpinnerStopRequested, Delegate<> newOnRewardClaimPresentationFinished);

    // The player already has what the slice brings. The counters show it once he claims it.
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
    int livesBefore = 0;  // as counted before the prize was given
    Connection livesChanged;
    std::vector<Ref<LifeHudController>> heldLives;  // held back, as infinite lives would show before the wheel stops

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

// Writes the price on the stop button.
class CoinBasedLuckySpinnerPopupStopButton : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<TextAdapter> coinCostText;
};
