#pragma once

#include "liveops/events/joker/JokerBoxHolder.h"
#include "liveops/events/joker/JokerEventController.h"

namespace Joker {

// The row of boxes of which the player opens one.
class JokerBoxesPresentation : public Base {
  public:
    void Setup(Delegate<> newOnPicked);

    void ShowBoxes(int stageIndex);
    void OpenBoxesOnWin(const OpenedBoxes& opened);
    Routine OpenBoxesOnLose(OpenedBoxes opened);
    void CloseBoxes();
    Ref<BaseRewardPresentation> TakeWonReward() { return selectedBox->TakeReward(); }

    void Describe(Fields& field) override;

  private:
    void Pick(JokerBoxHolder& box);

    Delegate<> onPicked;
    std::vector<Ref<JokerBoxHolder>> jokerBoxHolders;
    std::vector<Ref<JokerBoxHolder>> showedBoxes;  // without the one that he picks
    Ref<JokerBoxHolder> selectedBox;
};

}  // namespace Joker
