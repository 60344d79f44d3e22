#pragma once

#include "liveops/events/colororder/AnswerPinsList.h"
#include "liveops/events/colororder/CurrentPinsList.h"
#include "liveops/events/colororder/LevelListItem.h"
#include "liveops/events/colororder/MasterMindBubble.h"
#include "liveops/events/colororder/MasterMindTransition.h"
#include "liveops/events/colororder/PlaceEffect.h"
#include "liveops/events/colororder/RowListItem.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace ColorOrder {

class MasterMindEventController;

// The puzzle's lobby: a sewing table.
class State_MasterMindLobby : public GameState {
  public:
    void Setup(MasterMindEventController& newEvent);  // right after it was opened

    void Play(MasterMindMove move);
    void UpdateView();  // shows the current state; a full row is played to its end first

    void OnShopClick();
    void OnLevelsClick();
    void OnInfoClick();
    void Back() override;  // not while a full row gets its marks
    ScreenPlace ReportedAs() const override { return {.port = {"MasterMind"}}; }

    void Describe(Fields& field) override;

  private:
    void ShowNoPin(const MasterMindMove& move);
    void PlacePin(int color, int slot);
    void RemovePin(int color, int slot);
    void Fly(int color, Vector3 from, Node& to);
    void OnPinArrived() { pinInSound->Play(); }

    Routine PlayFullRow(MasterMindMove move);
    Routine PlayNextRow();
    Routine PlayWin(MasterMindRowData answer, RewardList prizes);
    void OnPrizesShown() { arePrizesShown = true; }

    void ShowTable(const MasterMindStorageData& now);
    void ShowLevels(int currentLevel);
    void ShowRows(const MasterMindStorageData& now);

    Ptr<MasterMindEventController> event;
    RunningRoutine fullRow;  // while it plays, there is nothing to tap on the table
    bool arePrizesShown = false;
    int shownLevel = 0;  // stays at a solved level until its row has been played

    Ref<TextAdapter> pinsText;
    Ref<Node> morePins;
    Ref<TextAdapter> levelText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> finished;
    Ref<Node> notFinished;
    Ref<MasterMindBubble> speaker;
    Ref<MasterMindTransition> transition;

    Ref<Node> strip;
    Ref<Node> levelsList;
    Ref<LevelListItem> levelMolde;
    Ref<AnswerPinsList> answerPinsList;
    Ref<ScrollView> historyList;
    Ref<RowListItem> historyMolde;
    Ref<RowListItem> rowTransform;  // the current row
    Ref<Node> rowPreviewList;
    Ref<RowListItem> previewMolde;
    Ref<CurrentPinsList> currentPinsList;

    Ref<PlaceEffect> placeEffectMolde;
    Ref<SoundSource> pinOutSound;
    Ref<SoundSource> pinInSound;
    Ref<SoundSource> noPinSound;
    Ref<SoundSource> winSound;
    int previewRowsCount = 3;
    float stripHeight = 420;  // at most
    float rowDistance = 110;  // how far below its place a new row starts
};

}  // namespace ColorOrder
