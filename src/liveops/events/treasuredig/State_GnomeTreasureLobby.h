#pragma once

#include "liveops/events/treasuredig/GnomeTreasureGridPresenter.h"
#include "liveops/events/treasuredig/GnomeTreasureMainHandler.h"
#include "liveops/events/treasuredig/GnomeTreasureRetrievedGemsPresenter.h"
#include "liveops/events/treasuredig/GnomeTreasureRewardPresenter.h"
#include "liveops/events/treasuredig/GnomeTreasureRewardsScrollViewPresenter.h"
#include "runtime/interface/Canvas.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/TextAdapter.h"

namespace TreasureDig {

class GnomeTreasureEventController;

// The dig's lobby: the shaft in which the player digs.
class State_GnomeTreasureLobby : public GameState {
  public:
    void Setup(GnomeTreasureEventController& newEvent);  // right after it was opened
    void PlayStartTransition();                          // once it can be seen

    void Play(GnomeTreasureMove move);
    void UpdateView();  // shows the current state; a finished board is played to its end first

    void OnRevealAllClick();
    void OnInfoClick();
    void OnStayClick() { lobbyLastChancePopup->SetActive(false); }
    void Back() override;
    ScreenPlace ReportedAs() const override { return {.port = {"GnomeTreasure"}}; }

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    void ShowBoard();
    Routine SlideIn();
    void OnTileClicked(int tile);
    Routine PlayHit(GnomeTreasureMove move);
    Routine PlayStepAdvanceTransition(RewardList prizes);
    void OnPrizesShown() { arePrizesShown = true; }
    void ShowNoPickaxeWarning();
    void UpdatePickaxeCount(int count);
    void ShowRevealAll(bool isAvailable);
    void StartHintShowTimer();

    Ptr<GnomeTreasureEventController> event;
    Vector3 gridPlace;
    bool isBoardDone = false;  // until the next one is shown, taps have nothing to break
    bool arePrizesShown = false;
    float timeUntilHint = 0;  // in seconds; 0: no hint is due

    Ref<TextAdapter> pickaxeCountText;
    Ref<Node> pickaxeIcon;
    Ref<Node> background;
    Ref<TextAdapter> stepText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> mainUi;
    Ref<Node> finishedPanel;
    Ref<Node> gridRoom;  // slides with the board
    Ref<GnomeTreasureGridPresenter> gridPresenter;
    Ref<GnomeTreasureRetrievedGemsPresenter> retrievedGems;
    Ref<GnomeTreasureRewardPresenter> rewardPresenter;
    Ref<GnomeTreasureRewardsScrollViewPresenter> rewardsScrollViewPresenter;
    Ref<Node> revealAll;
    Ref<Node> lobbyLastChancePopup;
    Ref<CanvasGroup> noPickaxeLeft;
    Ref<TextAdapter> noPickaxeLeftFloatingText;
    Ref<SoundSource> gemSound;
    Ref<SoundSource> whooshSound;
    Ref<SoundSource> nextBoardSound;
    float slideDuration = 0.4f;
    float backgroundZoomScale = 1.15f;
    float slideWay = 760;
};

}  // namespace TreasureDig
