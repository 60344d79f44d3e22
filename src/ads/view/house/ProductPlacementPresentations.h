#pragma once

#include "ads/view/house/Creative.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

namespace ProductPlacementViewVisibility {

// Really seen: active, not transparent, on the screen and not clipped away.
bool IsVisible(const Node& view);

}  // namespace ProductPlacementViewVisibility

// The advert over the main menu.
class Popup_ProductPlacement : public GameState {
  public:
    void Setup(const ActiveAd& ad, Delegate<> newOnDisplayed);
    void OnCreativeClick();

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;

  private:
    Ref<Image> creativeImage;
    Ref<Button> creativeButton;
    Ref<LocalText> titleText;
    Ref<LocalText> descriptionText;
    Ref<LocalText> clickButtonText;
    Creative creative;
    Delegate<> onDisplayed;  // once it was drawn with nothing above it
    int drawnFrames = 0;
};

// The menu's button that opens it by hand.
class ProductPlacementMainMenuButtonPresenter : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Image> image;
    Ref<LocalText> text;
};

// The advert at the end of the tasks' list. It takes no room until it has come.
class ProductPlacementBannerPresenter : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void TryShow();

    Ref<Image> image;
    std::optional<Creative> shown;
};

// A sound over the main menu. It ends for good when anything else asks for the player's eyes or ears.
class ProductPlacementInterstitialAudioLifetime : public Base {
  public:
    static bool CanContinueAudio();
    void Play(const ActiveAd& ad);

  protected:
    void Update() override;
    void OnFocusChanged(bool focused) override;

  private:
    Ref<SoundSource> source;
};
