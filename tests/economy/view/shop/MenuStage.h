#pragma once

#include "foundation/base/Provided.h"
#include "tests/economy/view/shop/ShopStage.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/menu/MainMenuTask.h"

// A player with shops and a main menu that holds only what features add to it.
struct MenuStage : ShopStage {
    using ShopStage::ShopStage;

    Provided<MainMenuTaskChainService> tasks;
    Provided<MainMenuButtonBoard> buttons;

    void OpenMenu() {
        manager->ClosePopup(true);
        Step();
        events.Propagate(MainMenuOpenEvent());
        if (column) column->Destroy();
        column = Root().AddChild("column");
        buttons->CreateButtons(*column, *column);
        tasks->Execute({}, {});
        Run(0.5f);
    }
    Ref<Node> column;
};
