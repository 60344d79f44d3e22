/*
 * Keeps two-dimensional values row by row in one vector, so that square (x, y) sits at x + y *
 * width. Reads share one range-checked operator, and only Set writes a single square. A Walk goes
 * over the squares by their coordinates and merely refers to its grid, so the grid has to outlive
 * it.
 */
#pragma once

#include <cstddef>
#include <stdexcept>
#include <utility>
#include <vector>

#include "board/model/Direction.h"
#include "board/model/Vectors.h"

template <class T>
struct GridElement {
    int x;
    int y;
    T value;
};

// A rectangle of values, one for each square. Reading beyond the edge returns T{}, as for a missing neighbour.
template <class T>
class Grid {
  public:
    class Walk;

    // The size comes from the parameters, not from the members of the same name, which are set
    // after elements.
    Grid(int width, int height) : elements(static_cast<std::size_t>(width) * height), width(width), height(height) {}

    T operator()(int x, int y) const { return IsInRange(x, y) ? elements[x + y * width] : T{}; }
    T operator[](IntVector2 position) const { return (*this)(position.x, position.y); }
    void Set(IntVector2 position, T value);  // throws beyond the edge

    T TopOf(IntVector2 position) const { return DirectionalElementOf(position, Direction::Up); }
    T BottomOf(IntVector2 position) const { return DirectionalElementOf(position, Direction::Down); }
    T DirectionalElementOf(IntVector2 position, Direction direction) const {
        return direction == Direction::None ? T{} : (*this)[position + OffsetOf(direction)];
    }

    // for (const auto& [x, y, value] : grid.LeftToRightTopDown())
    Walk LeftToRightTopDown() const { return Walk(*this, 0, 1); }
    Walk LeftToRightBottomUp() const { return Walk(*this, height - 1, -1); }

    int Width() const { return width; }
    int Height() const { return height; }
    IntVector2 GetSize() const { return {width, height}; }
    bool IsInRange(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height; }
    bool IsInRange(IntVector2 position) const { return IsInRange(position.x, position.y); }
    // Does not check the range: with width 5, (5, 0) gives 5, which is also the index of (0, 1).
    int PositionToLinearIndex(IntVector2 position) const { return position.x + position.y * width; }
    // Undoes PositionToLinearIndex for squares within the grid: with width 5, index 13 gives (3,
    // 2), and 3 + 2 * 5 is 13. The width must not be zero.
    IntVector2 LinearIndexToPosition(int linearIndex) const { return {linearIndex % width, linearIndex / width}; }

  private:
    std::vector<T> elements;
    int width;
    int height;
};

// Every square once, each row from left to right.
template <class T>
class Grid<T>::Walk {
  public:
    class Iterator {
      public:
        Iterator(const Grid& grid, int y, int step) : grid(&grid), y(y), step(step) {}
        GridElement<T> operator*() const { return {x, y, (*grid)(x, y)}; }
        Iterator& operator++() {
            if (++x == grid->width) {
                x = 0;
                y += step;
            }
            return *this;
        }
        bool operator==(const Iterator& other) const { return x == other.x && y == other.y; }

      private:
        const Grid* grid;
        int x = 0;
        int y;
        int step;
    };

    Walk(const Grid& grid, int firstRow, int step) : grid(grid), firstRow(firstRow), step(step) {}
    // Without columns, ++x would never equal the width, so such a walk has to start at its end.
    Iterator begin() const { return grid.width > 0 ? Iterator(grid, firstRow, step) : end(); }
    // One step past the last row: with height 4, the walk from the bottom starts at row 3 and ends
    // at 3 - 4 = -1.
    Iterator end() const { return Iterator(grid, firstRow + step * grid.height, step); }

  private:
    const Grid& grid;
    int firstRow;
    int step;
};

template <class T>
void Grid<T>::Set(IntVector2 position, T value) {
    if (!IsInRange(position)) throw std::out_of_range("Cannot set a square outside the grid");
    elements[PositionToLinearIndex(position)] = std::move(value);
}
