#pragma once

#include "foundation/base/Hears.h"
#include "foundation/platform/TouchDetector.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/level/HookContainer.h"
#include "ui/level/Popup_LevelInfo.h"

// Says at which level the double rainbow begins. Any touch closes the bubble.
class DoubleRainbow_Hook_LevelInfo_Bubble : public Base {
  public:
    void Setup(int minLevel);
    void Show();

    void Describe(Fields& field) override;

  private:
    void Hide();

    Ref<TouchDetector> touchDetector;
    Ref<Node> bubbleRectTransform;
    Ref<TextAdapter> bubbleText;
    float showAnimationDuration = 0.35f;
    float hideAnimationDuration = 0.15f;
    bool isOpen = false;
};

// A badge on the information of a level. It shows how far the player is from double rainbows.
class DoubleRainbowLevelInfoHookPresenter : public HookItem {
  public:
    void Setup();
    void OnInfoClick();

    void Describe(Fields& field) override;

  private:
    Ref<Image> progressFillImage;
    Ref<Node> lockedView;
    Ref<Node> unlockedView;
    Ref<Node> activeDoubleRainbowImage;
    Ref<Node> inactiveDoubleRainbowImage;
    Ref<TextAdapter> consecutiveWinsText;
    Ref<DoubleRainbow_Hook_LevelInfo_Bubble> lockedInfoBubble;
};

// Adds that badge.
class DoubleRainbowLevelInfoHookPresentationHandler : public Living {
  private:
    void OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened);

    Hears<PopupLevelInfoOpenedEvent> levelInfoOpened{*this,
                                                     &DoubleRainbowLevelInfoHookPresentationHandler::OnLevelInfoOpened};
};

// Explains double rainbows. Its whole content is in the template.
class Popup_DoubleRainbowInfo : public GameState {};
