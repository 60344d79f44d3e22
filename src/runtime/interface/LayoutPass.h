#pragma once

#include <vector>

#include "runtime/scene/Node.h"

// The nodes whose layout or size has changed since the last frame.
class LayoutPass {
  public:
    void Add(Node& node) { due.push_back(&node); }
    void AddResized(Node& node) { resized.push_back(&node); }
    void Run();
    void ForgetDestroyed();

  private:
    std::vector<Node*> due;
    std::vector<Node*> resized;
    std::vector<Node*> batch;
};
