/*
 * Flies copies of a picture from the place of a claim to its counter and tracks how much has yet
 * to land. Claim adds the count to onTheirWay, splits it among the items and lets Fly launch them;
 * each landing takes its share off again. Arrived subtracts the rest from a total, so a counter
 * can rise bit by bit. If the target is out of view, ShowCount shows a rising number and nothing
 * is tracked.
 */
#include "liveops/events/pursuit/ClaimOverlayView.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameState.h"

namespace MissionPursuit {

const Named<ClaimOverlayView, Base> namedOverlay("MissionPursuit.ClaimOverlayView");

void ClaimOverlayView::Claim(std::string_view type, int count, Vector3 start) {
    const Ptr<Node> picture = GetNode().FindNode(type);
    if (!picture) return;
    const Ptr<Node> target = GetNode().FindAbove<GameState>()->GetNode().FindNode(std::string(type) + "Target");
    if (!target || !target->IsActiveInTree()) return ShowCount(count, start);
    // With the target out of view, the line above has already shown such a count, for example as
    // "-2".
    if (count < 1) return;  // nothing flies
    // The callbacks below keep this reference. std::map leaves it valid when other types are
    // added, so the entry must not be erased while items fly.
    int& left = onTheirWay.try_emplace(std::string(type)).first->second;
    left += count;
    const int flying = std::min(count, maxItems);
    for (int i = 0; i < flying; ++i) {
        // Rounding is spread so that the shares add up exactly: 7 among 3 items gives 2, 2 and 3.
        const int share = count * (i + 1) / flying - count * i / flying;  // of `count`, for which this item stands
        const auto arrive = [this, &left, share, i, counter = Ref<Node>(*target)] {
            // Taken off before the return below, so items that do not shake the counter still
            // count as landed.
            left -= share;
            if (i >= maxParticles || !counter) return;
            // Completing the last punch brings the counter back to its normal size, so quick
            // arrivals do not add up.
            StopMotion(*counter, Ending::Completing);
            PunchScale(*counter, 0.25f, 0.2f, 1);
            if (i == 0) arriveSound->Play();
        };
        // Starts are spread evenly: with a time of 0.3 and 6 items they are 0.05 apart, the last
        // at 0.25.
        Fly(*picture, start, *target, time / static_cast<float>(flying) * static_cast<float>(i), {*this, arrive});
    }
}

int ClaimOverlayView::Arrived(std::string_view type, int count) const {
    const auto left = onTheirWay.find(type);
    // With 10 in total and 4 in flight this gives 6. The floor of 0 covers a total that has
    // dropped below what is still flying.
    return left == onTheirWay.end() ? count : std::max(count - left->second, 0);
}

void ClaimOverlayView::Fly(const Node& picture, Vector3 start, Node& target, float delay, Delegate<> onArrived) {
    Node& item = picture.Copy(GetNode());
    item.SetActive(true);
    item.SetWorldPosition(start);
    Random& random = Random::Shared();
    const float scale = GetNode().WorldScale().x;
    // The path is in world space, so the bend, given in the overlay's own units, is scaled to
    // match.
    const Vector3 aside = Vector3(random.Range(-bend, bend), random.Range(-bend, bend), 0) * scale;
    const Vector3 end = target.WorldPosition();
    const BezierStep way{start + aside, (start + end) * 0.5f + aside, end};
    const auto arrive = [flying = Ref<Node>(item), onArrived = std::move(onArrived)] {
        if (flying) flying->Destroy();
        // Runs even if the item is already gone, or its share would stay on the way for good.
        onArrived();
    };
    MoveAlong(item, {&way, 1}, flight).SetDelay(delay).SetEase(Ease::InOutQuad).OnComplete({*this, arrive});
}

void ClaimOverlayView::ShowCount(int count, Vector3 place) {
    Node& shown = countMolde->GetNode().Copy(GetNode());
    shown.SetActive(true);
    shown.SetWorldPosition(place);
    shown.Get<TextAdapter>()->SetText(fmt::format("{:+}", count));
    MoveTo(shown, {0, 60}, lifeTime, Space::Anchored).SetRelative();
    FadeTo(*shown.Get<TextAdapter>(), 0, lifeTime).SetEase(Ease::InCubic);
    shown.Destroy(lifeTime);
}

void ClaimOverlayView::Describe(Fields& field) {
    Base::Describe(field);
    field("countMolde", countMolde);
    field("arriveSound", arriveSound);
    field("time", time);
    field("flight", flight);
    field("maxItems", maxItems);
    field("maxParticles", maxParticles);
    field("lifeTime", lifeTime);
    field("bend", bend);
}

}  // namespace MissionPursuit
