#pragma once

#include "liveops/events/winstreak/WinStreakTilesPack.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace WinStreak {

class WinStreakEventController;
struct WinStreakStep;

// What a step brings: a chest on the hound's way, or a pot beside the hat.
class WinStreakPopupStepPresenter : public Base {
  public:
    void Setup(const WinStreakStep& step, bool isReached, bool isCurrent);

    void Describe(Fields& field) override;

  private:
    Ref<Node> openedVisuals;
    Ref<Node> notOpenedVisuals;
    Ref<Node> currentVisuals;
    Ref<Node> tilesContainer;
    Ref<WinStreakTilesPack> tilesPack;
    Ref<TextAdapter> neededWinsText;
    bool isEmptyOncePassed = false;  // then a later step's pieces have taken the place of its own
};

// Explains the run and shows how far it has come.
class WinStreakPopup : public GameState {
  public:
    void Setup(const WinStreakEventController& streak, bool newOpenLevelInfoOnConfirm);
    void OnConfirmClick();

    void Describe(Fields& field) override;

  private:
    bool openLevelInfoOnConfirm = false;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> trail;       // the steps, and what lies between them
    Ref<Node> footPrints;  // one for each win
};

}  // namespace WinStreak
