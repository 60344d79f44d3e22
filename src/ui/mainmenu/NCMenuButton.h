#pragma once

#include "foundation/base/Hears.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/menu/MainMenuButton.h"

// Leads to the competition of the neighbours, once it is on. Until the player has reached it, it looks closed and says
// why.
class NCMenuButton : public MainMenuButton {
  public:
    MainMenuButtonSetting GetSetting() const override { return MainMenuButtonsSettings::EnabledNeighbourhoodChallenge; }
    void Create(Node& column) override;
    void OnClick();

    void Describe(Fields& field) override;

  private:
    void Refresh();

    Ref<Node> lockedLook;
    Hears<NeighborhoodChallengeUnlockedEvent> unlocked{*this, &NCMenuButton::Refresh};
};
