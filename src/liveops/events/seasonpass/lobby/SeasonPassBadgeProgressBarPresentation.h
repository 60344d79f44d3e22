#pragma once

#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyStepPresentation.h"

namespace SeasonPass {

// Shows the badges within the step that the player works towards. After the last normal step it shows a chest.
class SeasonPassBadgeProgressBarPresentation : public Base {
  public:
    void Setup(SeasonPassProgressDefinition newLastStep) { lastStep = newLastStep; }

    void SetCurrentStep(SeasonPassProgressDefinition progress);
    void ShowLastStepProgressBar() { SetCurrentStep(lastStep); }
    Routine FillCurrentProgressBar(SeasonPassProgressDefinition progress);
    void ShowChestIcon();
    void UpdateChestIconVisualToOpen() { chestIcon->SetSprite(openChestSprite); }

    void Describe(Fields& field) override;

  private:
    void Show(int badges, int total, float ratio);

    SeasonPassProgressDefinition lastStep;
    int shownBadges = 0;
    float shownRatio = 0;

    Ref<TextAdapter> countText;
    Ref<Node> bar;
    Ref<SeasonPassLobbyStepCounterPresentation> stepCounter;
    Ref<Image> chestIcon;
    std::string openChestSprite;
    float filledImageWidth = 200;
    float fillDuration = 1;  // seconds from empty to full
};

}  // namespace SeasonPass
