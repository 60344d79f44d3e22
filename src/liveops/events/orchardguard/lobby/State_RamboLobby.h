#pragma once

#include "economy/view/shop/PackagePresenters.h"
#include "liveops/events/orchardguard/RamboEventController.h"
#include "liveops/events/orchardguard/lobby/Mob.h"
#include "liveops/events/orchardguard/lobby/RamboLadder.h"
#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"

namespace Rambo {

class ObjectiveOfferPackagePresenter : public MultiRewardPackagePresenterV2<MultiRewardHardCurrencyPackageV2> {
  public:
    void SetOnSale(bool value) { buyButton->SetInteractable(value); }

    void Describe(Fields& field) override;

  private:
    Ref<Button> buyButton;
};

// The event's lobby, an orchard: the ladder, the package on its current step, and thieves. It first shows what has
// happened to the run since the player was last here. Until that is over, nothing is sold.
class State_RamboLobby : public GameState {
  public:
    void Setup(RamboEventController& newEvent, int newPreviousScore);  // right after it was opened
    void UpdatePackage();                                              // another one may be for sale
    void OnPurchaseRewardCompleted();                                  // the player has seen what he bought

    void OnPlayClick();
    void OnInfoClick();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    using Package = RamboEventController::Package;

    Routine PlayRun();
    Routine ShowNextLadder();
    // After a purchase, the old ladder stays until the player has seen what he bought.
    bool IsLadderOutdated() const;
    void ShowPackage();
    void ShowSale() {  // which ends once the time is up
        if (currentPackagePresenter) currentPackagePresenter->SetOnSale(event->IsOpen());
    }
    void PurchasePackage(const Package& package);
    void OnTapTarget(Mob& thief);
    void DropCoin();
    void UpdateCoins() { hudPresentationController->UpdateHud(HudType::Coin); }

    Ptr<RamboEventController> event;
    int previousScore = 0;
    RunningRoutine animation;
    Package currentPackage;
    Ref<ObjectiveOfferPackagePresenter> currentPackagePresenter;

    Ref<RemainedTimePresenter> remainedTime;
    Ref<TextAdapter> selectedLevelText;
    Ref<RamboLadder> ladder;
    Ref<ObjectiveOfferPackagePresenter> packagePresenterMolde;
    Ref<Node> noPackage;  // until the store tells a price
    Ref<HudPresentationController> hudPresentationController;
    Ref<MobSpawner> spawner;
    Ref<Node> birdDeathMolde;
    Ref<Node> coinEffectMolde;
    Ref<SoundSource> effectAudio;
    std::vector<std::string> hitClips;  // by step
    float startDelay = 1;
};

}  // namespace Rambo
