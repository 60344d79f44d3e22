#pragma once

#include "economy/Events.h"
#include "foundation/base/Hears.h"
#include "liveops/events/joker/JokerBoxesPresentation.h"
#include "liveops/events/joker/JokerFinalPrizePresentation.h"
#include "liveops/events/joker/JokerRewardsPresentation.h"
#include "liveops/events/joker/JokerStagesPresentation.h"
#include "shell/framework/GameState.h"
#include "ui/CounterUI.h"

namespace Joker {

// What a button costs, or that it is free.
class JokerButtonTextPresentation : public Base {
  public:
    void SetTryCostText(int tryCost);
    void Describe(Fields& field) override;

  private:
    Ref<Node> freeText;
    Ref<Node> nonFreeText;
    Ref<TextAdapter> nonFreeTextAdapter;
    std::string nonFreeLocalizeText;  // a term with a place for the price
};

// The joker's stage, from the invitation to play until the player leaves it. It plays back what the event decides.
class Popup_JokerMain : public GameState {
  public:
    void Setup(JokerEventController& newJoker);
    void Play();
    void TryAgain();
    void Back() override { joker->Leave(); }
    ScreenPlace ReportedAs() const override { return {.port = {"Joker", "Popup"}, .inShop = "Joker_Default_"}; }

    void Describe(Fields& field) override;

  private:
    void OpenABox();
    void ShowBoxes() { jokerBoxesPresentation->ShowBoxes(joker->Stages().ActiveStep().stageIndex); }
    void UpdateCoins(const UpdateGUIEvent&) { coinCounter->UpdateAmount(); }

    Routine StartJoker();
    Routine GoToLoseState(OpenedBoxes opened);
    Routine GoToWinState(OpenedBoxes opened);
    Routine GoOn();

    Ptr<JokerEventController> joker;
    Ref<CounterUI> coinCounter;
    Ref<Node> center;
    Ref<Node> playButton;
    Ref<Node> claimButton;
    Ref<Node> tryAgainButton;
    Ref<JokerButtonTextPresentation> playButtonTextPresentation;
    Ref<JokerButtonTextPresentation> tryAgainButtonTextPresentation;
    Ref<Node> howToWinSection;
    Ref<Node> howToLoseSection;
    Ref<Node> rewardsTitle;
    Ref<CanvasGroup> brisquelBubble;  // what the joker says when he takes all
    Ref<JokerBoxesPresentation> jokerBoxesPresentation;
    Ref<JokerRewardsPresentation> jokerRewardsPresentation;
    Ref<JokerStagesPresentation> jokerStagesPresentation;
    Ref<JokerFinalPrizePresentation> jokerFinalPrizePresentation;

    Hears<UpdateGUIEvent> guiUpdated{*this, &Popup_JokerMain::UpdateCoins};
};

}  // namespace Joker
