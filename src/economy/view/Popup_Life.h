#pragma once

#include "economy/view/RefillPopup.h"
#include "kit/Signal.h"
#include "runtime/interface/Image.h"

// Shows the player's lives. He can get more for coins, for an advert, and for sharing the game.
class Popup_Life : public RefillPopup {
  public:
    void Setup(Delegate<> newUpdateGui);  // called when lives were bought

    void OnBuyButtonClick();
    void GetLifeByWatchingVideoAd();
    void GetLifeByShare();
    void OpenInboxPopup();

    ScreenPlace ReportedAs() const override {
        return {.port = {"LifePopup"}, .inShop = "LifePopup_Default_", .inAdverts = "_LifePopup"};
    }
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowLives(int count);

    Ref<Image> infiniteHeartImage;
    Ref<Node> lifeShareSegmentButtonSceneNode;
    Ref<Node> inboxOpenerButton;

    Delegate<> updateGui;
    Connection countChanges;
    Connection timerChanges;
};
