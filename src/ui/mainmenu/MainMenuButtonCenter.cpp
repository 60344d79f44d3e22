/*
 * Brings the buttons listed in its own data into the main menu by way of a shared board. Each is
 * registered with a function that can create it, and later the board is told to create the buttons
 * in the two columns.
 */
#include <vector>

#include "kit/ValueType.h"
#include "ui/menu/MainMenuButton.h"

namespace {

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

const Named<MainMenuButtonCenter, Base> named("MainMenuButtonCenter");

}  // namespace

void MainMenuButtonCenter::OnCreated() {
    for (const Ref<MainMenuButton>& button : buttons) {
        // Captures the button object itself, not the loop variable, which is gone when the board
        // calls this. The condition is therefore checked at creation, not at registration.
        const auto create = [&button = *button](Node& column) {
            if (button.CreationCondition()) button.Create(column);
        };
        ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(button->Id(), button->GetSetting(),
                                                                   {*button, create});
    }
}

void MainMenuButtonCenter::Start() {
    // Must follow the registration in OnCreated, or the board would not know these buttons yet.
    ServiceLocator::Find<MainMenuButtonBoard>().CreateButtons(*leftButtonsColumn, *rightButtonsColumn);
}

void MainMenuButtonCenter::Describe(Fields& field) {
    Base::Describe(field);
    field("leftButtonsColumn", leftButtonsColumn);
    field("rightButtonsColumn", rightButtonsColumn);
    field("buttons", buttons);
}
