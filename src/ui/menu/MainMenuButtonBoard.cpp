#include "ui/menu/MainMenuButtonBoard.h"

#include <algorithm>

void MainMenuButtonBoard::RegisterButton(std::string_view id, MainMenuButtonSetting setting, Delegate<Node&> create) {
    UnregisterButton(id);
    const auto place = std::ranges::upper_bound(buttons, setting.Priority, {},
                                                [](const CreatableButton& button) { return button.setting.Priority; });
    buttons.insert(place, {std::string(id), setting, std::move(create)});
}

void MainMenuButtonBoard::UnregisterButton(std::string_view id) {
    std::erase_if(buttons, [id](const CreatableButton& button) { return button.id == id; });
}

void MainMenuButtonBoard::CreateButtons(Node& leftColumn, Node& rightColumn) const {
    for (const CreatableButton& button : std::vector(buttons))
        button.create(button.setting.alignmentSide == AlignmentSide::Left ? leftColumn : rightColumn);
}
