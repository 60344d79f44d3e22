#pragma once

#include <vector>

#include "ui/menu/MainMenuButton.h"

// Fills the main menu's two columns with the buttons of all features, its own among them.
class MainMenuButtonCenter : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Start() override;

  private:
    Ref<Node> leftButtonsColumn;
    Ref<Node> rightButtonsColumn;
    std::vector<Ref<MainMenuButton>> buttons;
};
