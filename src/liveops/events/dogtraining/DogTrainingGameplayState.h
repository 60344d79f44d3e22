#pragma once

#include "board/view/screen/EventLevel.h"

namespace DogTraining {

class DogTrainingEventController;

// The screen of the school's levels. A win brings coins and the life back, but nothing in the campaign.
class DogTrainingGameplayState : public EventLevel {
  public:
    bool Setup(DogTrainingEventController& newSchool, BoardConfig& board, int levelIndex);

  protected:
    void GoBack() override;
    void OnWinBegun(int leastScore) override;
    void OnWon(int score) override;
    void OnLost() override;
    Ptr<Popup_GameOver> OpenGameOverPopup() override;
    void OpenWinPopup(int score, Delegate<> onLeft) override;
    std::string LevelType() const override { return "DogTraining"; }

  private:
    Ptr<DogTrainingEventController> school;
    int leastCoins = 0;  // paid at once, before the remaining moves are counted
};

}  // namespace DogTraining
