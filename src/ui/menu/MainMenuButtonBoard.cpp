#include "ui/menu/MainMenuButtonBoard.h"

#include <algorithm>

void MainMenuButtonBoard::RegisterButton(std::string_view id, MainMenuButtonSetting setting, Delegate<Node&> create) {
    UnregisterButton(id);
    const auto button = std::make_shared<CreatableButton>(std::string(id), setting, std::move(create));
    const auto place = std::ranges::upper_bound(buttons, setting.Priority, {},
                                                [](const auto& other) { return other->setting.Priority; });
    buttons.insert(place, button);
    if (leftColumn) Create(*button);
    if (!button->shown) return;
    const auto isBelow = [&button](const auto& other) {
        return other != button && other->shown && other->shown->Parent() == button->shown->Parent();
    };
    const auto below = std::find_if(std::ranges::find(buttons, button), buttons.end(), isBelow);
    if (below != buttons.end()) button->shown->SetIndex((*below)->shown->Index());
}

void MainMenuButtonBoard::UnregisterButton(std::string_view id) {
    std::erase_if(buttons, [id](const auto& button) { return button->id == id; });
}

void MainMenuButtonBoard::CreateButtons(Node& newLeftColumn, Node& newRightColumn) {
    leftColumn = newLeftColumn;
    rightColumn = newRightColumn;
    for (const auto& button : std::vector(buttons)) Create(*button);
}

// `create` may add nothing, as not every feature has something to show.
void MainMenuButtonBoard::Create(CreatableButton& button) const {
    Node& column = button.setting.alignmentSide == AlignmentSide::Left ? *leftColumn : *rightColumn;
    const std::size_t before = column.ChildCount();
    button.create(column);
    if (column.ChildCount() > before) button.shown = column.ChildAt(column.ChildCount() - 1);
}
