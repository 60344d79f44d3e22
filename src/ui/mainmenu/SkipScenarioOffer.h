#pragma once

#include "foundation/base/TimeScheduler.h"
#include "shell/framework/GameState.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_WaitBox.h"

class Popup_SkipScenario : public GameState {
  public:
    enum class Answer { Skip, Reject, None };
    void Setup(Delegate<Answer> newOnAnswer);

    void SkipScenarios() { Tell(Answer::Skip); }
    void RejectSkipOffer() { Tell(Answer::Reject); }
    void Back() override { Tell(Answer::None); }

    void Describe(Fields& field) override;

  private:
    void Tell(Answer answer);

    Delegate<Answer> onAnswer;
};

// Offers players with many stars to restore at once everything that the stars pay for, without the stories.
class SkipScenarioOffer : public Living {
  public:
    SkipScenarioOffer();

  private:
    bool IsDue() const;
    void Show(MenuTurn turn);
    void OnAnswer(MenuTurn turn, Popup_SkipScenario::Answer answer);
    void Skip();
    void TellOfSuccess(MenuTurn turn);

    WaitingScreenController waiting;
    bool hasSkipped = false;  // and the player has not been told yet
    MenuTask offer;
    MenuTask finished;
};
