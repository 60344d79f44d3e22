/*
 * Stacks the active children of a node and sets the node's height from where they end. Apply runs
 * Perform only if the Automatic option is set, while Perform and the two steps can also be called
 * directly. The options are bits and can be combined.
 */
#include "shell/framework/behaviours/UIContentSizeFitter.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<UIContentSizeFitter, Script> named("Quorvix.UIContentSizeFitter");

void UIContentSizeFitter::Apply() {
    if (options & Automatic) Perform();
}

void UIContentSizeFitter::Perform() {
    // Positions come first, because the height is worked out from them.
    if (options & ItemPosition) UpdatePositions();
    if (options & ContentSize) FitSize();
}

void UIContentSizeFitter::UpdatePositions() {
    Vector2 place{0, padding};
    for (Node& child : GetNode().Children()) {
        if (!child.IsActive()) continue;
        const Vector2 anchor = child.AnchorMax();
        // Places are counted inwards, so an anchor past the middle turns the sign. With padding
        // 10, space 5 and children 40 high, top-anchored children lie at -10 and -55.
        child.SetAnchoredPosition(Vector2(anchor.x > 0.5f ? -place.x : place.x, anchor.y > 0.5f ? -place.y : place.y));
        place += {vPading, child.Size().y + space};
    }
}

void UIContentSizeFitter::FitSize() {
    float height = 0;
    for (const Node& child : GetNode().Children())
        if (child.IsActive()) height = std::max(height, std::abs(child.Size().y - child.AnchoredPosition().y));
    // Continuing that example, the lower child reaches 40 + 55 = 95. The padding, already part of
    // its position, is added once more as a margin at the end, giving 105.
    GetNode().SetHeight(padding + height);
}

void UIContentSizeFitter::Describe(Fields& field) {
    LayoutScript::Describe(field);
    field("options", options);
    field("padding", padding);
    field("space", space);
    field("vPading", vPading);
}
