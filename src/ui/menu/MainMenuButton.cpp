#include "ui/menu/MainMenuButton.h"

#include "kit/ValueType.h"

const Named<MainMenuButton, Base> named("MainMenuButton");

void MainMenuButton::Create(Node& column) { button->SetParent(column); }

void MainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field("id", id);
    field("button", button);
}
