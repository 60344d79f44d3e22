#pragma once

#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace Contest {

class ContestEventController;

// Says what a contest is about, and leads into it.
class Popup_ContestIntro : public GameState {
  public:
    void Setup(const ContestEventController& contest, Delegate<> newOnStart);
    void OnStartClick() { onStart(); }  // this closes the popup once the lobby or the level can open

    void Describe(Fields& field) override;

  private:
    Delegate<> onStart;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
};

// Explains how a contest is played, and how far its boards may lag behind.
class Popup_ContestInfo : public GameState {
  public:
    void Setup(const ContestEventController& contest);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> serverUpdateRateText;
};

// Tells the player that the server has counted. Confirming leads to the final board; closing puts that off.
class Popup_ContestFinish : public GameState {
  public:
    void Setup(const ContestEventController& contest, Delegate<> newOnConfirm, Delegate<> newOnPutOff);
    void OnConfirmClick() { onConfirm(); }  // this closes the popup once the board is loaded
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Delegate<> onConfirm;
    Delegate<> onPutOff;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
};

// Explains in a bubble what was tapped.
class ContestTip : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  private:
    std::string term;
};

}  // namespace Contest
