/*
 * Sorts drawn things into batches without changing what lies on top, then removes triangles hidden
 * by solid areas. Add looks for a batch through Find and appends there. DropHidden comes after the
 * things and covers have been added, since it edits the gathered indices in place.
 */
#include "runtime/drawing/DrawingBatches.h"

#include <algorithm>

// If the areas do not meet, the result has its left beyond its right or its bottom above its top.
ScreenArea ScreenArea::Within(const ScreenArea& outer) const {
    return {std::max(left, outer.left), std::max(bottom, outer.bottom), std::min(right, outer.right),
            std::min(top, outer.top)};
}

void DrawingBatches::Clear() {
    // The batches themselves stay; Find empties one when it is used again.
    count = 0;
    covers.clear();
}

void DrawingBatches::Add(const Kind& kind, const ScreenArea& place, std::span<const std::uint32_t> indices) {
    Batch& batch = Find(kind, place);
    batch.indices.insert(batch.indices.end(), indices.begin(), indices.end());
    batch.places.push_back(place);
}

// The latest batch of this kind, or a new one if something in a later batch lies below `place`.
DrawingBatches::Batch& DrawingBatches::Find(const Kind& kind, const ScreenArea& place) {
    const auto liesBelow = [&place](const ScreenArea& other) {
        return other.right > place.left + negligible && other.left < place.right - negligible &&
               other.top > place.bottom + negligible && other.bottom < place.top - negligible;
    };
    // Searches from the newest back. A batch of another kind may be passed only if none of its
    // things overlaps the new one, otherwise the new thing would slip beneath it.
    for (std::size_t i = count; i-- > 0;) {
        if (batches[i].kind == kind) return batches[i];
        if (std::ranges::any_of(batches[i].places, liesBelow)) break;
    }
    if (count == batches.size()) batches.emplace_back();
    Batch& fresh = batches[count++];
    fresh.kind = kind;
    fresh.indices.clear();
    fresh.places.clear();
    return fresh;
}

void DrawingBatches::DropHidden(std::span<const Vertex> vertices) {
    if (covers.empty()) return;
    const auto isHidden = [&](const std::uint32_t* triangle) {
        const Vertex &a = vertices[triangle[0]], &b = vertices[triangle[1]], &c = vertices[triangle[2]];
        return std::ranges::any_of(covers, [&](const Covered& cover) {
            const auto holds = [&area = cover.area](const Vertex& corner) {
                return corner.x >= area.left && corner.x <= area.right && corner.y >= area.bottom &&
                       corner.y <= area.top;
            };
            // The first index tells whether the triangle was made before the cover. One cover must
            // hold all three corners; two that hide it only together do not count.
            return triangle[0] < cover.vertex && holds(a) && holds(b) && holds(c);
        });
    };
    for (Batch& batch : std::span(batches).first(count)) {
        auto kept = batch.indices.begin();
        // Kept triangles move forward over dropped ones. `kept` never overtakes `triangle`, so no
        // unread index is overwritten.
        for (auto triangle = kept; triangle != batch.indices.end(); triangle += 3)
            if (!isHidden(&*triangle)) kept = std::copy_n(triangle, 3, kept);
        batch.indices.erase(kept, batch.indices.end());
    }
}
