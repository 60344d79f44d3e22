#include "ui/mainmenu/MainMenuButtonLayout.h"

#include <algorithm>

#include "kit/ValueType.h"

const Named<MainMenuButtonLayout, Script> named("MainMenuButtonLayout");

void MainMenuButtonLayout::Apply() {
    const std::vector<Ptr<Node>> placed = Placed();
    const int count = static_cast<int>(placed.size()), rows = std::max(1, rowCount + extraRowCount);
    const float scale = count <= rowCount ? normalScale : overflowScale;
    GetNode().SetScale({scale, scale, 1});
    const Rect inside = Inside();
    const Vector2 step = cellSize + spacing;
    for (int i = 0; i < count; ++i) {
        Node& button = *placed[static_cast<std::size_t>(i)];
        const float across = static_cast<float>(static_cast<int>(alignmentSide) * (i / rows)) * step.x;
        const float down = static_cast<float>(i % rows) * step.y;
        const Vector2 corner{inside.x + across, inside.Top() - down - cellSize.y};
        button.SetSize(cellSize);
        button.SetPosition(corner + cellSize * button.Pivot());
    }
}

void MainMenuButtonLayout::Describe(Fields& field) {
    Layout::Describe(field);
    field("alignmentSide", alignmentSide);
    field("cellSize", cellSize);
    field("rowCount", rowCount);
    field("extraRowCount", extraRowCount);
    field("normalScale", normalScale);
    field("overflowScale", overflowScale);
}
