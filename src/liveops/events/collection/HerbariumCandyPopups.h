#pragma once

#include "economy/Reward.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

struct StagedEventStep;

namespace Collection {

class HerbariumCandyLiveOpsEventControllerBase;

// What both popups of a collection have in common: the remaining time, and a panel that explains the collection.
class Popup_HerbariumCandy : public GameState {
  public:
    void OpenInfoPopup() { infoPopup->SetActive(true); }
    void CloseInfoPopup() { infoPopup->SetActive(false); }

    void Describe(Fields& field) override;

  protected:
    Ptr<const HerbariumCandyLiveOpsEventControllerBase> event;
    Ref<RemainedTimePresenter> eventTimer;

  private:
    Ref<Node> infoPopup;
};

// Shows what there is to win in the end, and leads to the next level.
class Popup_HerbariumCandyIntro : public Popup_HerbariumCandy {
  public:
    void Setup(const HerbariumCandyLiveOpsEventControllerBase& newEvent);
    void OpenLevelInfo();

    void Describe(Fields& field) override;

  private:
    Ref<Node> mainPrize;
    RewardList rewards;
};

// A step of the collection. Until it is completed it shows its reward, and then what the player has found.
class HerbariumCandyStep : public Base {
  public:
    enum class State { Passed, Current, Locked };

    void Setup(const StagedEventStep& step, int index, State state);
    void OnClick();  // says what it brings

    void Describe(Fields& field) override;

  private:
    Ref<Image> sheet;
    std::string currentSheet;
    std::string lockedSheet;
    Ref<Image> find;                 // what the player has put there
    std::vector<std::string> finds;  // in turn
    Ref<Node> rewardItemContainer;
    Ref<Node> claimedItemContainer;  // beside the find
    Ref<Node> lockIconTransform;
    Ref<Node> claimedIconTransform;
    Ref<TextAdapter> stepNumberTextAdapter;
    std::string bubbleTerm;
    std::unique_ptr<Reward> reward;
};

// All steps in a row, the current one in the middle.
class Popup_HerbariumCandyProgress : public Popup_HerbariumCandy {
  public:
    void Setup(const HerbariumCandyLiveOpsEventControllerBase& newEvent);

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void ShowSteps();
    void ShowQuickReward();
    TimeSpan QuickTimeLeft() const;

    Ref<Node> progressBarParentRectTransform;
    Ref<Node> progressBarRectTransform;
    Ref<TextAdapter> progressBarText;
    Ref<ScrollView> steps;
    Ref<HerbariumCandyStep> progressRewardItemMolde;
    Ref<Node> quick;  // the extra reward for completing the current step in time
    Ref<Node> quickReward;
    Ref<RemainedTimePresenter> quickTimer;
    std::unique_ptr<Reward> maniaReward;
    float progressBarAnimationDuration = 0.5f;
};

}  // namespace Collection
