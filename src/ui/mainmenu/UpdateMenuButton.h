#pragma once

#include <string>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "ui/menu/MainMenuButton.h"

// Asks whether there is a newer game. The first main menu of a run asks, and the next one asks again if the first
// closed before the answer came. Later ones only update the server's time.
class UpdateCheck : public virtual Service {
  public:
    void Ask(Delegate<const std::string&> onStatus);

  private:
    bool hasTold = false;
};

// Leads to the store while the server offers a newer game. A message also says so, once for each version, or at every
// start if the old version can no longer be played.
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
