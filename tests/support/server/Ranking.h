#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace gameserver {

// Players or teams by their scores, the best first. Equal scores keep the order in which they were added.
template <class T>
class Ranking {
  public:
    using Row = std::pair<T*, int>;

    void Add(T* who, int score) {
        rows.insert(std::ranges::find_if(rows, [&](const Row& row) { return row.second < score; }), {who, score});
    }
    // Counted from 1; 0 if not on the board.
    int PositionOf(const T* who) const {
        const auto found = std::ranges::find(rows, who, &Row::first);
        return found == rows.end() ? 0 : static_cast<int>(found - rows.begin()) + 1;
    }
    int ScoreOf(const T* who) const {
        const auto found = std::ranges::find(rows, who, &Row::first);
        return found == rows.end() ? 0 : found->second;
    }
    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }

  private:
    std::vector<Row> rows;
};

}  // namespace gameserver
