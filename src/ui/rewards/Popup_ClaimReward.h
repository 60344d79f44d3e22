#pragma once

#include "foundation/platform/ResourceAssets.h"
#include "shell/framework/GameState.h"
#include "ui/rewards/RewardGiving.h"

class BaseRewardPresentation;
class CanvasGroup;
class HudElement;
class LocalText;
class MultipleTargetGraphicButton;
class Rig;
class ScalableGridLayout;

// Shows rewards that the player already has: a chest opens, the rewards come out of it and fly into their counters.
// Open it with Rewards::Give or Rewards::Show.
class Popup_ClaimReward : public GameState {
  public:
    // A title, and its arc in degrees by language.
    struct TitleConfig {
        std::string titleTerm;
        LanguageBasedInt titleArcDegree;

        void Describe(Fields& field);
    };
    // The grid for the rewards of a popup, up to a certain number of them.
    struct PresentingLayoutConfig {
        int supportedRewardsCount = 0;
        Ref<ScalableGridLayout> grid;

        void Describe(Fields& field);
    };

    void Setup(RewardList rewardsToPresent, const RewardShowing& newShowing, Delegate<> onComplete);
    void OnCloseConfirmationClick() { StartClosing(); }
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    // One reward on the screen. The counter leaves out its amount until its pieces arrive.
    struct Shown {
        Ref<Node> place;
        Ref<HudElement> counter{};
        Ref<BaseRewardPresentation> presentation{};
    };

    void ShowTitle();
    void ChooseHud();
    void PlaceRewards();
    void StartPresenting();
    void OpenBox();
    void Appear(std::size_t index);
    void OnAllPresented();
    void StartClosing();
    void DimBelow();
    void OnFaded();
    void OnClosed(const Delegate<>& onComplete);
    void UpdateHudLater();

    RewardShowing showing;
    RewardList rewards;        // without bundles, in their order on the screen
    std::vector<Shown> shown;  // for each of them
    Ref<HudPresentationController> hud;
    Ref<HudPresentationController> standByHud;  // belongs to no screen, and lives only while rewards fly to it
    Ref<Node> standByBackground;
    bool isClosing = false;
    bool isHudUpdated = false;

    TitleConfig defaultTitle;
    TitleConfig purchaseTitle;
    std::vector<PresentingLayoutConfig> presentingLayouts;  // the smallest first
    ResourceSceneNodeAsset defaultHudPresentationControllerMolde;
    Ref<CanvasGroup> canvasGroup;
    Ref<Node> colorPaperEffectObject;
    Ref<Node> rewardBox;
    Ref<Node> titleObject;
    Ref<LocalText> titleText;
    Ref<LocalText> subTitleText;
    Ref<MultipleTargetGraphicButton> closeConfirmationButton;
    Ref<Rig> rig;

    // In seconds
    float rewardAppearDelay = 0.6f;  // while the chest opens
    float betweenRewardAppearDelay = 0.2f;
    float rewardsMoveDuration = 0.5f;
    float rewardBoxFadeDuration = 0.4f;
    float titleAppearDelay = 0.3f;   // after the first reward
    float popupClosingDelay = 0.7f;  // after the title
    float popupFadeDuration = 0.4f;
    float rewardAppearPositionOffset = 20;  // units, at most
};
