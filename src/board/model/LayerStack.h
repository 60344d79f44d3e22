#pragma once

#include <iterator>

#include "board/model/ObjectList.h"

// The layers of a square's floor or of a tile stack. The last one pushed is on top, and loops go from the top down.
template <class T>
class LayerStack {
  public:
    auto begin() const { return std::reverse_iterator(layers.end()); }
    auto end() const { return std::reverse_iterator(layers.begin()); }
    std::size_t size() const { return layers.size(); }
    bool empty() const { return layers.empty(); }
    bool contains(const T& layer) const { return layers.contains(layer); }
    T& top() const { return layers.back(); }  // throws when there is no layer, and so does pop

    void push(T& layer) { layers.push_back(layer); }
    void pop() { layers.pop_back(); }
    void clear() { layers.clear(); }
    void InsertBelowTop(T& layer) { layers.insert(layers.size() - 1, layer); }
    // Removes the uppermost entry that is this layer. Returns false if there is none.
    bool Remove(const T& layer) { return layers.RemoveLast(layer); }

  private:
    ObjectList<T, 3> layers;
};
