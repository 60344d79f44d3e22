/*
 * Switches children on and off each frame according to whether they overlap the parent's height.
 */
#include "shell/framework/behaviours/UIVerticalOptimizer.h"

#include "kit/Type.h"

const Named<UIVerticalOptimizer, Script> named("Quorvix.UIVerticalOptimizer");

void UIVerticalOptimizer::Update() {
    const Node& parent = *GetNode().Parent();
    const float place = parent.AnchoredPosition().y;
    for (Node& child : GetNode().Children()) {
        const float top = child.AnchoredPosition().y + place;
        // With a parent 500 high, a child 100 high is active at top -450, but not at -500 or at
        // 100, where it merely touches an edge.
        child.SetActive(top + parent.Size().y > 0 && top - child.Size().y < 0);
    }
}
