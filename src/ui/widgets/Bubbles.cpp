/*
 * Grows and shrinks speech bubbles, fits them to their content and moves the label of a progress
 * bar. Opening and closing are both scale tweens on mainContainer, and a call that comes while one
 * runs is dropped, not queued. The grid bubble holds its content in cells and takes its size from
 * the layout.
 */
#include "ui/widgets/Bubbles.h"

#include <algorithm>

#include "foundation/platform/TouchDetector.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<BubbleBase, Base> namedBubbleBase("Zoror3.Presentation.BubbleBase");
const Named<GridyBubble, BubbleBase> namedGridyBubble("Zoror3.Presentation.GridyBubble");
const Named<ProgressBarBubble, Base> namedProgressBarBubble("Zoror3.Presentation.ProgressBarBubble");

namespace {
constexpr float duration = 0.3f;  // seconds
}

void BubbleBase::Open() {
    if (isOpen || IsMoving(*mainContainer)) return;
    isOpen = true;
    ScaleTo(*mainContainer, 1, duration).SetEase(Ease::OutBack);
}

// isOpen stays true until the shrinking has ended, while Open sets it as soon as the growing
// starts.
void BubbleBase::Close() {
    if (!isOpen || IsMoving(*mainContainer)) return;
    ScaleTo(*mainContainer, 0, duration).SetEase(Ease::InBack).OnComplete({*this, [this] { isOpen = false; }});
}

void BubbleBase::SetCloseOnOutsideClick() {
    if (!GetNode().Get<TouchDetector>()) GetNode().AddScript<TouchDetector>().Setup({*this, &BubbleBase::Close});
}

// Width and height are compared separately: children of 100x40 and 60x80 give 100x80, which a
// sizeOffset of 1.2 turns into 120x96.
void BubbleBase::SetAutoSize() {
    Vector2 largest;
    for (const Node& child : Body().Children())
        largest = {std::max(largest.x, child.Size().x), std::max(largest.y, child.Size().y)};
    SetSize(largest * sizeOffset);
}

void BubbleBase::Describe(Fields& field) {
    Base::Describe(field);
    field("mainContainer", mainContainer);
    field("bubbleMainPart", bubbleMainPart);
    field("sizeOffset", sizeOffset);
}

void GridyBubble::SetSceneNodesAsChild(const std::vector<Ref<Node>>& sceneNodes, float scale) {
    // A cell may already be gone, so each reference is checked first.
    for (const Ref<Node>& cell : gridChilds)
        if (cell) cell->DestroyNow();
    gridChilds.clear();
    for (const Ref<Node>& shown : sceneNodes) {
        gridChilds.push_back(layoutGroup->GetNode().AddChild("GridObject"));
        shown->SetParent(*gridChilds.back());
        shown->SetScale(scale);
        shown->SetPosition(gridChildsPosition);
    }
}

void GridyBubble::SetAutoSize() { SetSize(layoutGroup->PreferredSize()); }

void GridyBubble::Describe(Fields& field) {
    BubbleBase::Describe(field);
    field("layoutGroup", layoutGroup);
    field("gridChildsPosition", gridChildsPosition);
}

// progressAmount is a share of the bar's width: 0.25 on a bar of 400 puts the label at 100. Its
// height stays.
void ProgressBarBubble::Setup(std::string_view newText, float progressAmount) {
    bubble->SetAnchoredPosition({GetNode().Size().x * progressAmount, bubble->AnchoredPosition().y});
    text->SetText(newText);
}

void ProgressBarBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("bubble", bubble);
    field("text", text);
}
