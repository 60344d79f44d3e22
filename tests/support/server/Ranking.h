#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace gameserver {

// Best first, equals in the order in which they came.
template <class T>
class Ranking {
  public:
    using Row = std::pair<T*, int>;

    void Add(T* who, int score) {
        rows.insert(std::ranges::find_if(rows, [&](const Row& row) { return row.second < score; }), {who, score});
    }
    // From 1; 0 when not on the board.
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
