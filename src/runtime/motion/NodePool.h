#pragma once

#include <vector>

#include "runtime/scene/Node.h"

// Copies of a node that come and go often: they are kept, inactive, below `home` until they are taken again.
class NodePool {
  public:
    NodePool(Node& original, Node& home) : original(original), home(home) {}

    Node& Take();  // active; to be placed by whoever takes it
    // Giving a node back twice is harmless, and so is one that was destroyed.
    void GiveBack(Node& node);
    void Reserve(std::size_t count);  // makes that many more
    std::size_t IdleCount();

  private:
    Node& Make();
    void ForgetDestroyed();

    Ref<Node> original;
    Ref<Node> home;
    std::vector<Ref<Node>> idle;  // the last one given back is the first to be taken
};
