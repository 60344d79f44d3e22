#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace ChickenClicker {

class ChickenClickerEventController;

// A card that lies face down.
class DailyRewardCardPresentation : public Base {
  public:
    void Setup(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void OnCardClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onClick;
};

// How many of today's cards are farms of a category.
class ChickenClickerDailyComboSideInfoSectionPresentation : public Base {
  public:
    void Setup(FarmCategory category, int count);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> countText;
    Ref<Node> stars;
};

// The cards of the day. The first one is free, and wheat unlocks each further one.
class Popup_ChickenClickerDailyCombo : public GameState {
  public:
    static void OpenIfFound(ChickenClickerEventController& event);  // if the day's combination is found
    void Setup(ChickenClickerEventController& newEvent);
    void OnWheatButtonClick();

    void Describe(Fields& field) override;

  private:
    void UpdatePresentation();
    void ShowSideInfo();
    void OnCardClick(const ChickenClickerFarm& card);

    Ptr<ChickenClickerEventController> event;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<DailyRewardCardPresentation> cardMolde;
    Ref<Node> cards;
    Ref<ChickenClickerDailyComboSideInfoSectionPresentation> sectionMolde;
    Ref<Node> sections;
    Ref<Node> wheatOverlay;
    Ref<TextAdapter> wheatsText;
};

// Shows the farm that a card has brought.
class Popup_ChickenClickerDailyComboReward : public GameState {
  public:
    void Setup(const ChickenClickerFarm& farm, const Delegate<>& onPresentationFinished);

    void Describe(Fields& field) override;

  private:
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<Node> stars;
};

}  // namespace ChickenClicker
