#pragma once

#include "ui/CounterUI.h"
#include "ui/level/Popup_WinBase.h"

// A won level of the challenge: what it brought, and what the player has in all once the server knows of it.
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
