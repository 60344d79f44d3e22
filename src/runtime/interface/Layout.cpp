/*
 * Arranges child nodes in rows, columns and grids, and fits nodes to their content or to a ratio.
 * Rebuild walks the active nodes from the innermost outwards and applies the layout scripts of
 * each, so a parent measures children that have already been arranged. Layouts ask PreferredSizeOf
 * how large a child wants to be, and this in turn asks the child's own layout or graphic.
 * Coordinates grow upwards, so placing from the top means subtracting from the upper edge.
 */
#include "runtime/interface/Layout.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Graphic.h"
#include "runtime/scene/FrameCalls.h"

const Named<RowLayout, Script> namedRowLayout("Runtime.RowLayout");
const Named<ColumnLayout, Script> namedColumnLayout("Runtime.ColumnLayout");
const Named<GridLayout, Script> namedGridLayout("Runtime.GridLayout");
const Named<LayoutElement, Script> namedLayoutElement("Runtime.LayoutElement");
const Named<ContentFitter, Script> namedContentFitter("Runtime.ContentFitter");
const Named<AspectFitter, Script> namedAspectFitter("Runtime.AspectFitter");

namespace {

int ColumnOf(TextAlignment alignment) { return static_cast<int>(alignment) % 3; }  // 0 left to 2 right
int RowOf(TextAlignment alignment) { return static_cast<int>(alignment) / 3; }     // 0 top to 2 bottom

// Puts the node's lower left corner at a place in its parent.
void PlaceCorner(Node& node, Vector2 corner) {
    // The position belongs to the pivot, not to the corner. For a corner at 10, size 100, scale
    // 0.5 and pivot 0.5, x is 10 + 0.5 * 50 = 35. The size is read from the node, so it has to be
    // set before this is called.
    const Vector2 size = node.Size() * node.Scale().Flat();
    node.SetPosition({corner.x + node.Pivot().x * size.x, corner.y + node.Pivot().y * size.y, node.Position().z});
}

Vector2 ShownSize(const Node& node) { return node.Size() * node.Scale().Flat(); }

// Undoes the scale: to appear 50 wide at scale 0.5, a node needs size 100. With a scale of 0 no
// size would do, and the node keeps its own.
void SetShownSize(Node& node, Vector2 size) {
    const Vector3 scale = node.Scale();
    if (scale.x != 0 && scale.y != 0) node.SetSize({size.x / scale.x, size.y / scale.y});
}

}  // namespace

void LayoutScript::ApplyAllOf(Node& node) {
    // Goes by index and reads the count again each time, so that Apply may add scripts during the
    // loop. Scripts run in their order on the node, so a fitter after a layout sees its result.
    for (std::size_t i = 0; i < node.Scripts().size(); ++i) {
        Script& script = *node.Scripts()[i];
        if (const Ptr<LayoutScript> layout = As<LayoutScript>(script); layout && script.IsActive())
            RunGuarded(script, "Layout", [&layout] { layout->Apply(); });
    }
}

void Layout::Rebuild(Node& node) {
    for (Node& child : node.Children())
        if (child.IsActive()) Rebuild(child);
    LayoutScript::ApplyAllOf(node);
}

// A layout counts before a graphic, so a panel with a background picture takes the size of its
// content. A LayoutElement replaces each direction on its own: 120 x 40 with a preferred size of 0
// x 60 gives 120 x 60.
Vector2 Layout::PreferredSizeOf(const Node& node) {
    Vector2 size = node.Size();
    if (const Ptr<Layout> layout = node.Get<Layout>())
        size = layout->PreferredSize();
    else if (const Ptr<Graphic> graphic = node.Get<Graphic>())
        size = graphic->PreferredSize();
    if (const Ptr<LayoutElement> element = node.Get<LayoutElement>()) {
        if (element->PreferredSize().x > 0) size.x = element->PreferredSize().x;
        if (element->PreferredSize().y > 0) size.y = element->PreferredSize().y;
    }
    return size;
}

// Measuring and placing both use this selection, so they agree on which children count. The order
// of the children is kept.
std::vector<Ptr<Node>> Layout::Placed() const {
    std::vector<Ptr<Node>> placed;
    for (Node& child : GetNode().Children()) {
        if (!child.IsActive() || !child.IsLiving()) continue;
        const Ptr<LayoutElement> element = child.Get<LayoutElement>();
        if (!element || !element->IsIgnored()) placed.push_back(child);
    }
    return placed;
}

Rect Layout::Inside() const {
    const Rect own = GetNode().LocalRect();
    return {own.x + padding.left, own.y + padding.bottom, own.width - padding.left - padding.right,
            own.height - padding.bottom - padding.top};
}

void Layout::Describe(Fields& field) {
    Script::Describe(field);
    field("padding", padding);
    field("spacing", spacing);
    field("alignment", alignment);
}

Vector2 LineLayout::SizeOf(const Node& child) const {
    return preferredSizes ? PreferredSizeOf(child) : ShownSize(child);
}

// Adds the sizes up along the line and takes the largest across it. Three children of width 50 in
// a row with spacing 10 and padding 5 on both sides need 150 + 20 + 10 = 180. Without children
// only the padding is left.
Vector2 LineLayout::PreferredSize() const {
    Vector2 size;
    const std::vector<Ptr<Node>> placed = Placed();
    for (const Ptr<Node>& child : placed) {
        const Vector2 own = SizeOf(*child);
        size =
            isRow ? Vector2{size.x + own.x, std::max(size.y, own.y)} : Vector2{std::max(size.x, own.x), size.y + own.y};
    }
    const float gaps = placed.empty() ? 0 : static_cast<float>(placed.size() - 1);
    size += isRow ? Vector2{gaps * spacing.x, 0} : Vector2{0, gaps * spacing.y};
    return size + Vector2{padding.left + padding.right, padding.bottom + padding.top};
}

void LineLayout::Apply() {
    std::vector<Ptr<Node>> placed = Placed();
    if (placed.empty()) return;
    // A mirrored row has its first child on the right. The children are reversed, and the padding
    // and the alignment change sides with them.
    const bool isMirrored = isRow && isFromTheRight && !fromLeft;
    if (isMirrored) std::ranges::reverse(placed);
    Rect inside = Inside();
    // With padding 10 on the left and 30 on the right, the inside now begins at 30 instead of 10;
    // its width is the same.
    if (isMirrored) inside.x += padding.right - padding.left;
    const Vector2 spare = GetNode().Size() - PreferredSize();
    // Extra room is split evenly: 60 among three children adds 20 to each. If room is lacking, the
    // share is 0 and nobody shrinks.
    const float share = fillAlong ? std::max(0.f, isRow ? spare.x : spare.y) / static_cast<float>(placed.size()) : 0;
    // The children begin at the left or the top, moved by a part of the remaining space that depends on the alignment.
    const int column = isMirrored ? 2 - ColumnOf(alignment) : ColumnOf(alignment);
    // With fillAlong the shares have used up the room. Otherwise 60 to spare moves a centred row
    // by 30; a negative rest lets centred children stick out on both sides.
    float along = fillAlong ? 0 : isRow ? spare.x * column / 2 : spare.y * RowOf(alignment) / 2;
    for (const Ptr<Node>& child : placed) {
        Vector2 size = SizeOf(*child);
        (isRow ? size.x : size.y) += share;
        if (fillAcross) (isRow ? size.y : size.x) = isRow ? inside.height : inside.width;
        // Without any of these options the children keep their sizes and are only moved.
        if (preferredSizes || fillAlong || fillAcross) SetShownSize(*child, size);
        if (isRow) {
            // Row 0 is the top, which leaves all the free height below the child: one of height 40
            // in 100 is placed 60 above the bottom.
            PlaceCorner(*child, {inside.x + along, inside.y + (inside.height - size.y) * (2 - RowOf(alignment)) / 2});
            along += size.x + spacing.x;
        } else {
            PlaceCorner(*child,
                        {inside.x + (inside.width - size.x) * ColumnOf(alignment) / 2, inside.Top() - along - size.y});
            along += size.y + spacing.y;
        }
    }
}

void LineLayout::Describe(Fields& field) {
    Layout::Describe(field);
    field("preferredSizes", preferredSizes);
    field("fillAcross", fillAcross);
    field("fillAlong", fillAlong);
    field("fromLeft", fromLeft);
}

int GridLayout::Columns() const {
    if (columns > 0) return columns;
    // Each column takes a cell and a gap, but the last needs no gap, so one is added to the width.
    // With cells of 100, gaps of 10 and a width of 320 this is 330 / 110 = 3; the extra 0.01 keeps
    // a rounding error from making it 2. The result is at least 1, so it can be divided by.
    const float step = cellSize.x + spacing.x;
    return step > 0 ? std::max(1, static_cast<int>((Inside().width + spacing.x + 0.01f) / step)) : 1;
}

Vector2 GridLayout::PreferredSize() const {
    const int count = static_cast<int>(Placed().size());
    // Rounds up: 7 cells in 3 columns need (7 + 2) / 3 = 3 rows.
    const int across = std::min(Columns(), count), down = (count + Columns() - 1) / Columns();
    const auto length = [](int cells, float cell, float gap) { return cells * cell + std::max(0, cells - 1) * gap; };
    // Without a given number of columns the width decides how many fit, so the grid keeps the width that it has.
    return {columns > 0 ? length(across, cellSize.x, spacing.x) + padding.left + padding.right : GetNode().Size().x,
            length(down, cellSize.y, spacing.y) + padding.bottom + padding.top};
}

void GridLayout::Apply() {
    const Rect inside = Inside();
    const std::vector<Ptr<Node>> placed = Placed();
    if (placed.empty()) return;
    const int count = static_cast<int>(placed.size()), across = std::min(Columns(), count);
    const Vector2 step = cellSize + spacing;
    const int rows = (count + across - 1) / across;
    // The steps contain one gap too many in both directions.
    const Vector2 used = Vector2{across * step.x, rows * step.y} - spacing;
    const float left = inside.x + (inside.width - used.x) * ColumnOf(alignment) / 2;
    const float top = inside.Top() - (inside.height - used.y) * RowOf(alignment) / 2;
    for (int i = 0; i < count; ++i) {
        // For 7 cells in 3 columns, the last one (i = 6) is alone in its row: min(3, 7 - 6) = 1.
        // It is then moved by (3 - 1) / 2 = 1 column into the middle.
        const int inRow = std::min(across, count - i / across * across);
        const float before = lastRowInMiddle ? (across - inRow) / 2.f : 0;
        const float column = isFromTheRight ? across - 1 - i % across - before : i % across + before;
        placed[i]->SetSize(cellSize);
        // The division i / across has to stay one of whole numbers, as it gives the row: 6 / 3 =
        // 2.
        PlaceCorner(*placed[i], {left + column * step.x, top - i / across * step.y - cellSize.y});
    }
}

void GridLayout::Describe(Fields& field) {
    Layout::Describe(field);
    field("cellSize", cellSize);
    field("columns", columns);
    field("lastRowInMiddle", lastRowInMiddle);
}

void LayoutElement::Describe(Fields& field) {
    Script::Describe(field);
    field("ignored", ignored);
    field("preferred", preferred);
}

// Takes the size that the node's own layout, graphic or LayoutElement asks for; a direction that
// is switched off keeps its size.
void ContentFitter::Apply() {
    Node& node = GetNode();
    const Vector2 size = Layout::PreferredSizeOf(node);
    node.SetSize({width ? size.x : node.Size().x, height ? size.y : node.Size().y});
}

void ContentFitter::Describe(Fields& field) {
    Script::Describe(field);
    field("width", width);
    field("height", height);
}

// The aspect is width divided by height; without a positive one the node is left alone.
void AspectFitter::Apply() {
    Node& node = GetNode();
    if (aspect <= 0) return;
    if (mode == Mode::WidthControlsHeight) return node.SetHeight(node.Size().x / aspect);
    if (mode == Mode::HeightControlsWidth) return node.SetWidth(node.Size().y * aspect);
    const Ptr<Node> parent = node.Parent();
    if (!parent) return;
    node.SetAnchors({0, 0}, {1, 1});  // otherwise it would not be told when the parent's size changes
    const Vector2 around = parent->Size();
    // Decides which side of the parent is matched. In a parent of 400 x 300 with aspect 2, 400 <
    // 600 holds, so FitInParent gives 400 x 200. A different mode that gets this far takes the
    // other side, 600 x 300, and covers the parent.
    const bool fullWidth = (around.x < around.y * aspect) == (mode == Mode::FitInParent);
    node.SetSize(fullWidth ? Vector2{around.x, around.x / aspect} : Vector2{around.y * aspect, around.y});
}

void AspectFitter::Describe(Fields& field) {
    Script::Describe(field);
    field("mode", mode);
    field("aspect", aspect);
}
