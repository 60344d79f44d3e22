#pragma once

#include "liveops/events/minimission/MiniMissionItem.h"
#include "liveops/events/minimission/MiniMissionRewardChest.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace MiniMissions {

class MiniMissionStageTab : public Base {
  public:
    void Setup(int newStage, Delegate<int> newOnSelect);
    void SetState(int selectedStage);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    int stage = 0;
    Delegate<int> onSelect;
    bool isSelected = false;

    Ref<Node> selectedView;
    Ref<Node> normalView;
    Ref<TextAdapter> stageNumberText;
    Color selectedTextColor;
    Color unselectedTextColor;
};

// Shows the missions, stage by stage, and the rewards. The player gets what he claims with his tap. The animation comes
// after that.
class Popup_MiniMissionBase : public GameState {
  public:
    void Setup(MiniMissionEventController& newEvent);
    void SelectStage(int stage);  // as a tap on its tab does

    void Describe(Fields& field) override;

  protected:
    MiniMissionEventController& Event() const { return *event; }
    int ShownStage() const { return shownStage; }
    MiniMissionItem& Row(int place) const { return *missionItems.at(place); }
    MiniMissionRewardChest& Chest(int reward) const { return *rewardChests.at(reward); }
    int ChestsCount() const { return static_cast<int>(rewardChests.size()); }

    virtual void ShowStage() { ShowMissions(); }
    void ShowMissions();                    // one by one
    virtual void PlayClaim(int place) = 0;  // `place` is the row in the list
    virtual void RefreshRewards();          // whenever something has been claimed or reached

  private:
    void Refresh();
    void Claim(int place);
    void OnMissionsShown();

    Ptr<MiniMissionEventController> event;
    Connection changed;
    int shownStage = 0;
    std::vector<Ref<MiniMissionStageTab>> tabs;
    std::vector<Ref<MiniMissionItem>> missionItems;
    std::vector<Ref<MiniMissionRewardChest>> rewardChests;
    std::unique_ptr<ExternalTutorialManager> tutorials;  // once the first missions were shown
    Tween fadingIn;

    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> stageTabs;
    Ref<MiniMissionStageTab> stageTabMolde;  // inactive, like the other two moldes
    Ref<CanvasGroup> missionItemsContent;
    Ref<MiniMissionItem> missionItemMolde;
    Ref<Node> rewards;
    Ref<MiniMissionRewardChest> rewardMolde;
    float missionItemFadeDuration = 0.25f;
    float nextMissionItemFadeProgress = 0.75f;  // of a row's fade, before the next begins
    ExternalTutorialSettings tutorial;
};

}  // namespace MiniMissions
