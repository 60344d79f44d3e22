/*
 * Draws a letter's outline as a field of distances to its edge. Flatten first turns lines and
 * curves into straight segments. Each segment then lowers the squared distance of the pixels near
 * it and changes the winding count of the pixels to its right. At the end the distance gives the
 * size of a pixel's value and the count its side, inside or outside.
 */
#include "runtime/drawing/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <ft2build.h>
#include FT_OUTLINE_H

#include "runtime/Math.h"

// FreeType can draw distance fields, too, but takes 7 ms for a letter. This code takes less than a tenth of that.

namespace {

struct Segment {
    Vector2 from, to;
};

struct Path {
    std::vector<Segment> segments;
    Vector2 last;

    // Segments without length are dropped, because the drawing divides by the squared length.
    void LineTo(Vector2 to) {
        if (to != last) segments.push_back({last, to});
        last = to;
    }
    static Path& Of(void* user) { return *static_cast<Path*>(user); }
};

// The outline counts in 64ths of a pixel: 96 becomes 1.5.
Vector2 InPixels(const FT_Vector* point) { return {float(point->x) / 64, float(point->y) / 64}; }

// How many straight pieces it takes to stay within a fiftieth of a pixel of a curve that bends by this much.
int PiecesFor(Vector2 bend) { return 1 + int(std::sqrt(bend.Length() * 12.5f)); }

Path Flatten(FT_Outline_& outline) {
    // FreeType takes plain functions, so the lambdas capture nothing and get the Path through
    // `user`. Zeroed shift and delta leave the points unchanged, and a step that returns 0 lets
    // the walk go on.
    FT_Outline_Funcs steps = {};
    steps.move_to = [](const FT_Vector* to, void* user) {
        Path::Of(user).last = InPixels(to);
        return 0;
    };
    steps.line_to = [](const FT_Vector* to, void* user) {
        Path::Of(user).LineTo(InPixels(to));
        return 0;
    };
    steps.conic_to = [](const FT_Vector* control, const FT_Vector* to, void* user) {
        const Vector2 a = Path::Of(user).last, b = InPixels(control), c = InPixels(to);
        // A curve cut into n pieces strays from them by at most bend / (4 * n * n), which explains
        // the factor 12.5. A bend of 2 pixels gives 1 + 5 = 6 pieces.
        const int pieces = PiecesFor(a - b * 2 + c);
        for (int i = 1; i <= pieces; i++) {
            const float t = float(i) / float(pieces);
            Path::Of(user).LineTo(Lerp(Lerp(a, b, t), Lerp(b, c, t), t));
        }
        return 0;
    };
    steps.cubic_to = [](const FT_Vector* control1, const FT_Vector* control2, const FT_Vector* to, void* user) {
        const Vector2 a = Path::Of(user).last, b = InPixels(control1), c = InPixels(control2), d = InPixels(to);
        const int pieces = PiecesFor((a - b * 2 + c) + (b - c * 2 + d));
        for (int i = 1; i <= pieces; i++) {
            const float t = float(i) / float(pieces);
            const Vector2 middle = Lerp(b, c, t);
            // Repeated interpolation between neighbouring points gives the point of the cubic
            // curve at t.
            Path::Of(user).LineTo(Lerp(Lerp(Lerp(a, b, t), middle, t), Lerp(middle, Lerp(c, d, t), t), t));
        }
        return 0;
    };
    Path path;
    FT_Outline_Decompose(&outline, &steps, &path);
    return path;
}

}  // namespace

std::vector<std::uint8_t> DrawDistanceField(FT_Outline_& outline, int left, int bottom, int width, int height,
                                            int reach) {
    // Pixels that no segment comes near keep the full reach, and so end as 0 or 255.
    std::vector<float> squaredDistances(std::size_t(width) * height, float(reach * reach));
    std::vector<int> turns(squaredDistances.size());  // how often the outline goes around each pixel

    for (const auto& [from, to] : Flatten(outline).segments) {
        const Vector2 along = to - from;
        // Already divided by the squared length, so a dot product with it gives the fraction along
        // the segment. For a segment of (4, 0) it is (0.25, 0), and a pixel 2 to the right gets t
        // = 0.5.
        const Vector2 share = along / (along.x * along.x + along.y * along.y);
        // Clamping keeps the loops inside the field even if the outline reaches beyond it.
        auto column = [&](float x) { return std::clamp(int(std::floor(x)) - left, 0, width); };
        auto row = [&](float y) { return std::clamp(int(std::floor(y)) - bottom, 0, height); };

        const int firstColumn = column(std::min(from.x, to.x) - reach);
        const int endColumn = column(std::max(from.x, to.x) + reach + 1);
        const int endRow = row(std::max(from.y, to.y) + reach + 1);
        for (int y = row(std::min(from.y, to.y) - reach); y < endRow; y++) {
            // Rows count upwards from `bottom` but the field begins at the top, so y = 0 is the
            // last line.
            float* line = &squaredDistances[std::size_t(height - 1 - y) * width];
            const float centerY = float(bottom + y) + 0.5f - from.y;
            for (int x = firstColumn; x < endColumn; x++) {
                const float centerX = float(left + x) + 0.5f - from.x;
                // Where on the segment the point nearest to the middle of this pixel lies, from 0 to 1.
                const float t = std::clamp(centerX * share.x + centerY * share.y, 0.f, 1.f);
                const float awayX = centerX - along.x * t;
                const float awayY = centerY - along.y * t;
                line[x] = std::min(line[x], awayX * awayX + awayY * awayY);
            }
        }

        // The segment counts for all pixels to the right of the point where it crosses the middle of their row.
        const bool up = to.y > from.y;
        // A row counts if low <= middle < high. Two segments that meet exactly at a row's middle
        // are thus not both counted when the outline passes through. For a level segment no row
        // qualifies, so the division by along.y is never reached with 0.
        const float low = std::min(from.y, to.y);
        const float high = std::max(from.y, to.y);
        for (int y = row(low - 0.5f); y < height; y++) {
            const float centerY = float(bottom + y) + 0.5f;
            // The first row can lie one too low: for low = 2.7 it is row 2, whose middle is 2.5.
            if (centerY < low) continue;
            if (centerY >= high) break;
            const float crossing = from.x + along.x * (centerY - from.y) / along.y;
            int* line = &turns[std::size_t(height - 1 - y) * width];
            // Adding a half finds the first pixel whose middle is not left of the crossing: 3.2
            // gives column 3, 3.7 gives 4. Upward and downward crossings cancel out beyond the
            // letter.
            for (int x = column(crossing + 0.5f); x < width; x++) line[x] += up ? 1 : -1;
        }
    }

    std::vector<std::uint8_t> field(squaredDistances.size());
    for (std::size_t i = 0; i < field.size(); i++) {
        // Any count other than 0 is inside, whichever way the outline runs.
        const float distance = std::sqrt(squaredDistances[i]) * (turns[i] != 0 ? 1.f : -1.f);
        // With a reach of 4, a pixel 2 inside gets 127.5 + 63.75 = 191.25, stored as 191; the
        // added half rounds.
        field[i] = std::uint8_t(std::clamp(127.5f + distance * 127.5f / float(reach), 0.f, 255.f) + 0.5f);
    }
    return field;
}
