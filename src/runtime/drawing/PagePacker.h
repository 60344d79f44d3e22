#pragma once

#include <algorithm>
#include <vector>

// Finds room for pictures on a page, from the top down. Places and sizes are counted in cells of 4 by 4 pixels.
class PagePacker {
  public:
    static constexpr int cell = 4;
    static constexpr int Cells(int pixels) { return (pixels + cell - 1) / cell; }

    PagePacker(int pixelWidth, int pixelHeight) : filled(std::size_t(pixelWidth / cell)), height(pixelHeight / cell) {}

    // All numbers are in pixels. False if there is no room.
    bool Place(int pixelWidth, int pixelHeight, int& x, int& y) {
        const int columns = Cells(pixelWidth);
        const int rows = Cells(pixelHeight);
        int best = height - rows + 1;
        int start = -1;
        for (int column = 0; column + columns <= int(filled.size()); column++) {
            // Looks for a column, from the right, that is filled at least as far down as the best place so far. No
            // place that contains such a column can be better, so the search goes on behind it.
            int last = column + columns - 1;
            while (last >= column && filled[last] < best) last--;
            if (last >= column) {
                column = last;
                continue;
            }
            best = *std::max_element(&filled[column], &filled[column] + columns);
            start = column;
        }
        if (start < 0) return false;
        std::fill_n(&filled[start], columns, best + rows);
        x = start * cell;
        y = best * cell;
        return true;
    }

  private:
    std::vector<int> filled;  // for each column, how far down it is taken
    int height;
};
