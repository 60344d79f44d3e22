#pragma once

#include "ui/CounterUI.h"
#include "ui/level/Popup_WinBase.h"

// Shows what a won level of the challenge brought, and the player's total once the server has confirmed it.
class Popup_NeighborhoodChallengeWin : public Popup_WinBase {
  public:
    void OnScoreSubmitted() { candyCounter->UpdateAmount(); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<TextAdapter> scoreText;
    Ref<CounterUI> candyCounter;
};
