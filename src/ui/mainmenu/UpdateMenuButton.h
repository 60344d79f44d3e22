#pragma once

#include <string>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "ui/menu/MainMenuButton.h"

// Whether there is a newer game. The first main menu of a run asks, and the next one if that closed too early to hear
// the answer; later ones only keep the time right.
class UpdateCheck : public virtual Service {
  public:
    void Ask(Delegate<const std::string&> onStatus);

  private:
    bool hasTold = false;
};

// Leads to the store while the server offers a newer game. That is also said once for each version, and at every start
// when the old one is played no more.
class UpdateMenuButton : public MainMenuButton {
  public:
    MainMenuButtonSetting GetSetting() const override { return MainMenuButtonsSettings::Update; }
    void Create(Node& column) override;
    void OnClick() { ShowMessage(false); }

    void Describe(Fields& field) override;

  private:
    void OnStatus(const std::string& updateState);
    void ShowMessage(bool isForced);
};
