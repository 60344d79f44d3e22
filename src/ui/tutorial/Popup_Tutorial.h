#pragma once

#include "kit/Delegate.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/transitions/PopupTransitionEffectController.h"
#include "ui/tutorial/TutorialConfig.h"

// A screen that may show its board, or what stands beside it, smaller than usual. Tutorials of such a screen shrink
// with what they are about.
class BoardScaled {
  public:
    virtual float BoardScale() const = 0;
    virtual float SideScale() const { return 1; }

  protected:
    ~BoardScaled() = default;
};

// Darkens the screen except for what matters, points at that, and says a sentence about it.
class Popup_Tutorial : public GameState, public TutorialPopup {
  public:
    void Setup(const TutorialConfig& tutorialConfig, Delegate<> newOnTouchCancelClick);

    void OnTouchCancel();
    void Back() override {}

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void LateUpdate() override { Follow(); }

  private:
    void FadeAway();
    void Align();
    void Follow();
    void Say(std::string text, Vector2 position, Node& box, TextAdapter& shown);
    void AddPanels(const std::vector<Rect>& places, const Node& sample);
    void RoundOpenings();
    void AddPointer(const TutorialPointer& pointer);

    static inline Ref<CanvasGroup> leaving;  // the last tutorial, fading out; the next one starts from its darkness
    Ref<CanvasGroup> content;
    Ref<Node> touchCancelSceneNode;
    Ref<Node> pointerSample;
    Ref<Node> darkImageSample;
    Ref<Node> cornerSample;  // dark, in the lower left corner of an opening
    Ref<Node> noAlphaImageSample;
    Ref<Node> dialogueRectTransform;
    Ref<TextAdapter> dialogueText;
    Ref<Node> ncDialogueTransform;
    Ref<TextAdapter> ncDialogueText;
    Ref<Node> alignParentRectTransform;
    Delegate<> onTouchCancelClick;

    TutorialConfig config;
    Ref<Node> target;  // what it is about, if that is known
    Vector3 targetPosition;
    Vector3 restingPosition;  // of the layout, while the target is where it is expected
};

// Explains the game's course: levels earn stars, and stars pay for the garden.
class Popup_GameMainLoopTutorial : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<Button> continueButton;
};
