/*
 * Hands out copies of a node and takes them back for later use. Take and GiveBack move them out of
 * and into `idle`, and Take makes a new copy when none is left there.
 */
#include "runtime/motion/NodePool.h"

#include <algorithm>

Node& NodePool::Make() {
    Node& made = original->Copy(*home);
    made.SetActive(false);
    return made;
}

Node& NodePool::Take() {
    ForgetDestroyed();
    if (idle.empty()) Reserve(1);
    Node& taken = *idle.back();
    // Off the list before it is activated, so that a script that calls Take at that moment gets
    // another node.
    idle.pop_back();
    taken.SetActive(true);
    return taken;
}

void NodePool::GiveBack(Node& node) {
    const auto isBackOrGone = [&] {
        return !node.IsLiving() || !home || std::ranges::find(idle, Ref<Node>(node)) != idle.end();
    };
    if (isBackOrGone()) return;
    node.SetActive(false);
    if (isBackOrGone()) return;  // its scripts gave it back or destroyed it when they were disabled
    // Its user may have put it elsewhere in the tree.
    node.SetParent(*home);
    idle.emplace_back(node);
}

void NodePool::Reserve(std::size_t count) {
    for (; count > 0; --count) idle.emplace_back(Make());
}

std::size_t NodePool::IdleCount() {
    ForgetDestroyed();
    return idle.size();
}

void NodePool::ForgetDestroyed() {
    std::erase_if(idle, [](const Ref<Node>& node) { return !node; });
}
