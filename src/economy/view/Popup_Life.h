#pragma once

#include "kit/Delegate.h"
#include "kit/Signal.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Shows the player's lives and when the next one comes, and sells or gives away more.
class Popup_Life : public GameState {
  public:
    void Setup(Delegate<> newUpdateGui);  // called when lives were bought

    void OnBuyButtonClick();
    void GetLifeByWatchingVideoAd();
    void GetLifeByShare();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowCount(int count);
    void ShowTimer(int remainTime);
    void TellOfNewLives();

    int fullHeartPrice = 0;
    Ref<TextAdapter> energyCountText;
    Ref<Image> infiniteHeartImage;
    Ref<TextAdapter> addLifeCounterText;
    Ref<Node> addLifeCounterLabelSceneNode;
    Ref<Node> fullLifeInfoSceneNode;
    Ref<Node> getLifeInfoSceneNode;
    Ref<Node> purchaseButtonSceneNode;
    Ref<TextAdapter> priceText;
    Ref<Node> lifeVideoAdButtonSceneNode;
    Ref<Node> lifeShareSegmentButtonSceneNode;

    Delegate<> updateGui;
    Connection countChanges;
    Connection timerChanges;
};
