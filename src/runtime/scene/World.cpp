#include "runtime/scene/World.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <numeric>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"

const Named<Upright, Script> namedUpright("Runtime.Upright");
const Named<World, Script> namedWorld("Runtime.World");

namespace {

float HeightAt(std::span<const Vector2> line, float x) {
    for (std::size_t i = 1; i < line.size(); ++i)
        if (x <= line[i].x)
            return Lerp(line[i - 1].y, line[i].y,
                        std::max(0.f, x - line[i - 1].x) / std::max(1e-6f, line[i].x - line[i - 1].x));
    return line.back().y;
}

}  // namespace

void Upright::Set(std::vector<Vector3> newFoot, float newWidth) {
    if (newFoot.empty()) newFoot.push_back({});
    foot = std::move(newFoot);
    width = newWidth;
    Runtime::RequestDrawing();
}

void Upright::Describe(Fields& field) {
    Script::Describe(field);
    field("foot", foot);
    field("width", width);
}

void World::Describe(Fields& field) {
    Script::Describe(field);
    field("camera", camera);
}

std::span<const int> World::BackToFront(std::span<const Node* const> standing) const {
    // Only the camera's rotation matters here, not its place.
    const Matrix turn = Matrix::Placing({}, camera->GetNode().WorldRotation(), {1, 1, 1});
    places.clear();
    line.clear();
    for (const Node* node : standing) {
        const Upright& upright = *node->Get<Upright>();
        const std::size_t first = line.size();
        for (const Vector3& foot : upright.Foot()) {
            const Vector3 place = node->WorldPosition() + foot;
            line.push_back({Vector3::Dot(turn.x, place), Vector3::Dot(turn.y, place)});
        }
        places.push_back(
            {first, line.size(), line[first].x - upright.Width() / 2, line.back().x + upright.Width() / 2});
    }
    if (places != sortedPlaces || line != sortedLine) {
        Sort();
        sortedPlaces = places;
        sortedLine = line;
    }
    return order;
}

bool World::IsNearer(const Place& a, const Place& b) const {
    const float x = (std::max(a.left, b.left) + std::min(a.right, b.right)) / 2;
    const auto heightOf = [&](const Place& one) {
        return HeightAt(std::span(line).subspan(one.first, one.last - one.first), x);
    };
    return heightOf(a) < heightOf(b);
}

// Where two things overlap from left to right, one of them stands nearer to the camera. Each thing waits until all
// farther ones that it overlaps have been drawn.
void World::Sort() const {
    const int count = int(places.size());
    std::vector<int> byLeft(places.size());
    std::iota(byLeft.begin(), byLeft.end(), 0);
    std::ranges::sort(byLeft, {}, [this](int place) { return std::pair(places[place].left, place); });

    const std::size_t words = (places.size() + 63) / 64;
    std::vector<std::uint64_t> nearer(places.size() * words);  // for each place a bit for every place that waits for it
    std::vector<int> waitsFor(places.size(), 0);
    for (int i = 0; i < count; ++i)
        for (int j = i + 1; j < count && places[byLeft[j]].left < places[byLeft[i]].right; ++j) {
            int far = byLeft[i], near = byLeft[j];
            if (IsNearer(places[far], places[near])) std::swap(far, near);
            nearer[std::size_t(far) * words + std::size_t(near) / 64] |= std::uint64_t(1) << near % 64;
            ++waitsFor[near];
        }

    order.clear();
    std::vector<int> ready;
    for (int i = count - 1; i >= 0; --i)
        if (waitsFor[i] == 0) ready.push_back(i);
    std::vector<bool> isDrawn(places.size(), false);
    while (int(order.size()) < count) {
        int next = -1;
        if (ready.empty()) {  // crossing lines may wait for each other in a ring: take the one that waits for fewest
            for (int i = 0; i < count; ++i)
                if (!isDrawn[i] && (next < 0 || waitsFor[i] < waitsFor[next])) next = i;
        } else {
            next = ready.back();
            ready.pop_back();
            if (isDrawn[next]) continue;
        }
        isDrawn[next] = true;
        order.push_back(next);
        for (std::size_t word = 0; word < words; ++word)
            for (std::uint64_t bits = nearer[std::size_t(next) * words + word]; bits; bits &= bits - 1) {
                const int waiting = int(word * 64) + std::countr_zero(bits);
                if (--waitsFor[waiting] == 0) ready.push_back(waiting);
            }
    }
}
