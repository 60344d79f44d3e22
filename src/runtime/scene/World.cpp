#include "runtime/scene/World.h"

#include <algorithm>

namespace {

float HeightAt(const std::vector<Vector2>& line, float x) {
    for (std::size_t i = 1; i < line.size(); ++i)
        if (x <= line[i].x)
            return Lerp(line[i - 1].y, line[i].y,
                        std::max(0.f, x - line[i - 1].x) / std::max(1e-6f, line[i].x - line[i - 1].x));
    return line.back().y;
}

}  // namespace

const std::vector<const Node*>& World::BackToFront() const {
    const Matrix view = camera->View();
    order.clear();
    standing.clear();
    for (Node& child : GetNode().Children()) {
        if (!child.IsActive()) continue;
        const Ptr<Upright> stands = child.Get<Upright>();
        if (!stands) {
            order.push_back(&child);
            continue;
        }
        Stands& one = standing.emplace_back(Stands{.node = &child});
        for (const Vector3& place : stands->foot) one.foot.push_back((view * (child.WorldPosition() + place)).Flat());
        one.left = one.foot.front().x - stands->width / 2 * view.x.Flat().Length();
        one.right = one.foot.back().x + stands->width / 2 * view.x.Flat().Length();
    }
    // Which of two that overlap on the screen stands nearer; each waits for all that stand farther.
    std::sort(standing.begin(), standing.end(), [](auto& a, auto& b) { return a.left < b.left; });
    nearer.clear();
    for (std::uint32_t a = 0; a < standing.size(); ++a)
        for (std::uint32_t b = a + 1; b < standing.size() && standing[b].left < standing[a].right; ++b) {
            const float x =
                (std::max(standing[a].left, standing[b].left) + std::min(standing[a].right, standing[b].right)) / 2;
            const bool aIsNearer = HeightAt(standing[a].foot, x) < HeightAt(standing[b].foot, x);
            nearer.push_back(aIsNearer ? std::pair(b, a) : std::pair(a, b));
            ++standing[aIsNearer ? a : b].waitsFor;
        }
    std::sort(nearer.begin(), nearer.end());
    for (std::size_t drawn = 0; drawn < standing.size(); ++drawn) {
        std::uint32_t next = 0;
        for (std::uint32_t i = 0; i < standing.size(); ++i)
            if (standing[i].waitsFor >= 0 &&
                (standing[next].waitsFor < 0 || standing[i].waitsFor < standing[next].waitsFor))
                next = i;
        order.push_back(standing[next].node);
        standing[next].waitsFor = -1;
        for (auto i = std::lower_bound(nearer.begin(), nearer.end(), std::pair(next, 0u));
             i != nearer.end() && i->first == next; ++i)
            if (standing[i->second].waitsFor > 0) --standing[i->second].waitsFor;
    }
    return order;
}
