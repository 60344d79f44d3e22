#pragma once

#include "ads/view/house/Creative.h"
#include "ads/view/house/ProductPlacementRequest.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

namespace ProductPlacementViewVisibility {

// Whether the player really sees the node: it is active, not transparent, on the screen and not clipped away.
bool IsVisible(const Node& view);
// An advert counts as seen once it was visible in this many frames.
inline constexpr int FramesUntilSeen = 2;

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
    int visibleFrames = 0;
};

// A place for an advert on a screen. It takes no room until there is an advert. Analytics hear of it, or that there is
// none, once the player has come to the place.
class ProductPlacementSlot : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    ProductPlacementSlot(ProductPlacementFormat format, std::string_view placementId)
        : format(format), placementId(placementId) {}
    void OnCreated() override;
    void LateUpdate() override;

    virtual Ptr<const ActiveAd> Advert() const = 0;
    virtual void Show(const ActiveAd& ad);
    virtual bool IsMissed() const { return false; }  // whether analytics should hear if there is no advert

  private:
    void TryShow();

    const ProductPlacementFormat format;
    const std::string_view placementId;
    Ref<Image> image;
    int visibleFrames = 0;
};

// The menu's button that opens the popup by hand.
class ProductPlacementMainMenuButtonPresenter : public ProductPlacementSlot {
  public:
    ProductPlacementMainMenuButtonPresenter()
        : ProductPlacementSlot(ProductPlacementFormat::PopUpButton, "MainMenuPopUpButton") {}
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    Ptr<const ActiveAd> Advert() const override;
    void Show(const ActiveAd& ad) override;

  private:
    Ref<LocalText> text;
};

// The advert at the end of the tasks' list.
class ProductPlacementBannerPresenter : public ProductPlacementSlot {
  public:
    ProductPlacementBannerPresenter() : ProductPlacementSlot(ProductPlacementFormat::Banner, "TasksTabBanner") {}
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    Ptr<const ActiveAd> Advert() const override;
    void Show(const ActiveAd& ad) override;
    bool IsMissed() const override;

  private:
    Creative shown;
};

// A button among the tasks, which leads to a web page or into a store for one of the maker's own campaigns.
class TaskPopupProductPlacementButtonPresenter : public Base {
  public:
    void OnClick();
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { GetNode().SetActive(shouldActivate); }

  private:
    bool shouldActivate = false;
    std::string webLink;
};

// Plays a sound over the main menu. It stops for good as soon as anything else needs the player's eyes or ears.
class ProductPlacementInterstitialAudioLifetime : public Base {
  public:
    static bool HasConflict();  // another advert or a film is on the screen
    static bool CanContinueAudio();
    void Play(const ActiveAd& ad);

  protected:
    void Update() override;
    void OnFocusChanged(bool focused) override;

  private:
    Ref<SoundSource> source;
};
