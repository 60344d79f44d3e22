/*
 * Lets a node hop while it narrows and stretches, and refuses a second hop until the first is
 * over. DoBounce enters the node in inBouncingTransforms, and a delayed call takes it out again.
 */
#include "map/items/MapItemBounceController.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

const Named<MapItemBounceController, Base> named("MapItemBounceController");

void MapItemBounceController::DoBounce(std::span<const Ref<Node>> mapItems) {
    for (const Ref<Node>& item : mapItems) DoBounce(*item);
}

void MapItemBounceController::DoBounce(Node& mapItem) {
    std::erase_if(inBouncingTransforms, [](const Ref<Node>& one) { return !one; });
    if (std::ranges::find(inBouncingTransforms, Ref<Node>(mapItem)) != inBouncingTransforms.end()) return;
    inBouncingTransforms.push_back(mapItem);

    // Read only after the check above: in the middle of a bounce these would be shifted values,
    // and the item would come to rest in the wrong place.
    const Vector3 place = mapItem.Position(), scale = mapItem.Scale();
    const float change = scaleAnimationFactor;
    // With a duration of 0.12, the item rises until 0.12 and is down at 0.18; its scale is back at
    // 0.24, twice the duration. The node is released at 0.42. That order holds only for durations
    // below 0.3.
    Sequence()
        .Insert(0, MoveTo(mapItem, place + Vector3(0, localMoveAnimationFactor), duration))
        .Insert(0, ScaleTo(mapItem, scale - Vector3(change, 0), duration / 2))
        .Insert(duration / 2, ScaleTo(mapItem, scale + Vector3(-0.1f - change, change), duration))
        .Insert(duration, MoveTo(mapItem, place, duration / 2))
        .Insert(duration * 1.5f, ScaleTo(mapItem, scale, duration / 2));
    // The item has come to rest by then.
    DelayCall(Seconds(duration + 0.3f), [this, item = Ref<Node>(mapItem)] { std::erase(inBouncingTransforms, item); });
}

void MapItemBounceController::Describe(Fields& field) {
    Base::Describe(field);
    field("duration", duration);
    field("scaleAnimationFactor", scaleAnimationFactor);
    field("localMoveAnimationFactor", localMoveAnimationFactor);
}
