#pragma once

#include <string>

#include "foundation/platform/Base.h"
#include "ui/menu/MainMenuButtonBoard.h"

// A button that is part of the main menu's template. The menu registers it on the board, where it takes its place among
// the buttons of features.
class MainMenuButton : public Base {
  public:
    const std::string& Id() const { return id; }
    virtual MainMenuButtonSetting GetSetting() const = 0;
    virtual bool CreationCondition() const { return true; }
    virtual void Create(Node& column);  // moves the button there

    void Describe(Fields& field) override;

  protected:
    Ref<Node> button;

  private:
    std::string id;
};
