#include "ui/mainmenu/MainMenuButtonCenter.h"

#include "kit/ValueType.h"

const Named<MainMenuButtonCenter, Base> named("MainMenuButtonCenter");

void MainMenuButtonCenter::OnCreated() {
    for (const Ref<MainMenuButton>& button : buttons) {
        const auto create = [&button = *button](Node& column) {
            if (button.CreationCondition()) button.Create(column);
        };
        ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(button->Id(), button->GetSetting(),
                                                                   {*button, create});
    }
}

void MainMenuButtonCenter::Start() {
    ServiceLocator::Find<MainMenuButtonBoard>().CreateButtons(*leftButtonsColumn, *rightButtonsColumn);
}

void MainMenuButtonCenter::Describe(Fields& field) {
    Base::Describe(field);
    field("leftButtonsColumn", leftButtonsColumn);
    field("rightButtonsColumn", rightButtonsColumn);
    field("buttons", buttons);
}
