#pragma once

#include <vector>

#include "runtime/scene/Node.h"

// Copies of a node, to be used again and again. Those that are not in use are kept, inactive, below `home`.
class NodePool {
  public:
    NodePool(Node& original, Node& home) : original(original), home(home) {}

    Node& Take();  // active; the caller has to place it
    // Giving a node back twice, or one that was destroyed, does no harm.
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
