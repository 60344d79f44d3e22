#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "kit/Random.h"

// Draws random elements from groups. Each group is equally likely, however large it is. An element that was drawn is
// removed from all groups.
template <class T>
class GroupBasedRandomChooser {
  public:
    explicit GroupBasedRandomChooser(Random& random) : random(random) {}

    void AddGroup(std::vector<T> group) { groups.push_back(std::move(group)); }
    // Returns fewer elements if the groups run out of them.
    std::vector<T> Choose(std::size_t amount);
    void Exclude(const T& element) {
        for (std::vector<T>& group : groups) std::erase(group, element);
    }

  private:
    Random& random;
    std::vector<std::vector<T>> groups;
};

template <class T>
std::vector<T> GroupBasedRandomChooser<T>::Choose(std::size_t amount) {
    std::vector<T> chosenTargets;
    while (chosenTargets.size() < amount) {
        std::erase_if(groups, [](const std::vector<T>& group) { return group.empty(); });
        if (groups.empty()) break;
        const std::vector<T>& group = groups[random.Index(groups.size())];
        chosenTargets.push_back(group[random.Index(group.size())]);
        Exclude(chosenTargets.back());
    }
    return chosenTargets;
}
