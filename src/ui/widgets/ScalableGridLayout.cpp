/*
 * Fills a grid by copying a row and a cell node. GetNewCell adds a cell to the last row, or starts
 * another row when that one is full, and AddElementToGrid puts an element into such a cell. The
 * scale is chosen once on creation, but the column limit is checked for each cell.
 */
#include "ui/widgets/ScalableGridLayout.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/scene/Runtime.h"

const Named<ScalableGridLayout, Base> named("Zoror3.Presentation.ScalableGridLayout");

namespace {

// Whether the screen is 4:3, as on many tablets.
bool IsNarrowScreen() {
    const Vector2 screen = Runtime::Get().ScreenSize();
    // The longer side is divided by the shorter, so orientation does not matter: 1024x768 and
    // 768x1024 both give 1.333.
    return std::abs(std::max(screen.x, screen.y) / std::min(screen.x, screen.y) - 4 / 3.f) < 0.01f;
}

}  // namespace

void ScalableGridLayout::OnCreated() {
    if (scaling) GetNode().SetScale(IsNarrowScreen() ? narrowScreenScale : wideScreenScale);
}

Node& ScalableGridLayout::GetNewCell() {
    if (!lastRow || cellsInLastRow >= (IsNarrowScreen() ? narrowScreenMaxColumn : wideScreenMaxColumn)) {
        lastRow = row->Copy(GetNode());
        lastRow->SetActive(true);
        cellsInLastRow = 0;
    }
    Node& added = cell->Copy(*lastRow);
    added.SetActive(true);
    ++cellsInLastRow;
    // The layout must include the new cell before FitWidth measures the row.
    Layout::Rebuild(GetNode());
    if (fitsWidth) FitWidth();
    return added;
}

void ScalableGridLayout::FitWidth() {
    // A row of 800 in a grid of 600 gives 0.75. The minimum keeps a smaller scale from earlier, so
    // a short new row does not enlarge the grid again.
    const float scale = GetNode().Size().x / Layout::PreferredSizeOf(*lastRow).x;
    GetNode().SetScale(std::min(GetNode().Scale().x, scale));
}

void ScalableGridLayout::AddElementToGrid(Node& element) {
    element.SetParent(GetNewCell());
    element.SetPosition({});
}

void ScalableGridLayout::Describe(Fields& field) {
    Base::Describe(field);
    field("row", row);
    field("cell", cell);
    field("narrowScreenMaxColumn", narrowScreenMaxColumn);
    field("wideScreenMaxColumn", wideScreenMaxColumn);
    field("scaling", scaling);
    field("narrowScreenScale", narrowScreenScale);
    field("wideScreenScale", wideScreenScale);
    field("fitsWidth", fitsWidth);
}
