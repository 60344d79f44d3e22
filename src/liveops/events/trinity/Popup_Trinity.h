#pragma once

#include "liveops/events/trinity/TrinityEventPackagePresenter.h"
#include "runtime/motion/Ease.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace Trinity {

// Shows the steps side by side. The popup closes for every story, and a new one opens after it.
class Popup_Trinity : public GameState {
  public:
    void Setup(TrinityEventController& newEvent);
    TrinityEventController& GetEvent() const { return *event; }
    void UpdateVisuals();
    void PlayPurchase(int step);
    void CloseForStory(Delegate<> onClosed);
    void Back() override;

    void Describe(Fields& field) override;

  private:
    using Package = TrinityEventController::Package;

    void AddPackages();
    void OnTapped(const Package& package);

    Ptr<TrinityEventController> event;
    std::vector<Ref<TrinityEventPackagePresenter>> packagePresenters;  // in the steps' order
    bool isClosing = false;

    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Button> closeButton;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
    Ref<TrinityEventPackagePresenter> shopItemMolde;
    Ref<Node> packages;
    float startScale = 0;
    float targetScale = 1;
    Ease easing = Ease::OutBack;
    float animDuration = 0.3f;
    float appearDelay = 0.1f;  // grows with each package that has come or gone
    float appearDelayIncrement = 0.08f;
};

}  // namespace Trinity
