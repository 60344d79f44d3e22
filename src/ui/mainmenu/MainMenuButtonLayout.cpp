#include <algorithm>

#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "ui/menu/MainMenuButtonBoard.h"

namespace {

// Places buttons from the top down. Those that do not fit form further columns towards the middle of the screen, and
// then all get a little smaller. When a button comes or goes in the open menu, the others glide to their new places.
class MainMenuButtonLayout : public Layout {
  public:
    Vector2 PreferredSize() const override { return GetNode().Size(); }
    void Describe(Fields& field) override;

  protected:
    void Apply() override;

  private:
    AlignmentSide alignmentSide = AlignmentSide::Left;
    Vector2 cellSize{100, 100};
    int rowCount = 4;       // at the normal scale
    int extraRowCount = 1;  // how many more rows fit at the smaller scale
    float normalScale = 1;
    float overflowScale = 0.8f;

    std::vector<Ref<Node>> stood;  // the buttons that already had a place
};

const Named<MainMenuButtonLayout, Script> named("MainMenuButtonLayout");

}  // namespace

void MainMenuButtonLayout::Apply() {
    constexpr float GlideDuration = 0.2f;
    const std::vector<Ptr<Node>> placed = Placed();
    const int count = static_cast<int>(placed.size()), rows = std::max(1, rowCount + extraRowCount);
    const float scale = count <= rowCount ? normalScale : overflowScale;
    if (stood.empty())
        GetNode().SetScale({scale, scale, 1});
    else
        ScaleTo(GetNode(), {scale, scale, 1}, GlideDuration);
    const Rect inside = Inside();
    const Vector2 step = cellSize + spacing;
    for (int i = 0; i < count; ++i) {
        Node& button = *placed[static_cast<std::size_t>(i)];
        const float across = static_cast<float>(static_cast<int>(alignmentSide) * (i / rows)) * step.x;
        const float down = static_cast<float>(i % rows) * step.y;
        const Vector2 corner{inside.x + across, inside.Top() - down - cellSize.y};
        button.SetSize(cellSize);
        const Vector2 place = corner + cellSize * button.Pivot();
        if (std::ranges::find(stood, &button, &Ref<Node>::Get) == stood.end())
            button.SetPosition(place);
        else
            MoveTo(button, place, GlideDuration);
    }
    stood.clear();
    for (const Ptr<Node>& button : placed) stood.emplace_back(*button);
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
