/*
 * Turns one moving number, the offset, into positions and scales for item and spacer nodes.
 * SlideTo sets the target; LateUpdate moves the offset towards it, then places the items and the
 * spacers. Items are built by the callback when their index comes into range and destroyed when it
 * leaves, while the spacers are made once in Setup and reused.
 */
#include "liveops/events/endlesstreasure/FancyScroller.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

namespace EndlessTreasure {

const Named<FancyScroller, Base> named("FancyScroller");

void FancyScroller::Setup(int visibleItemCount, float newOffset, Question<Ref<Node>, int> newInstanceBuilder) {
    // At least 2, because GetStateAtIndex divides by the visible count minus one. 3 visible items
    // give 5 places, numbered 0 to 4, with 0 and 4 hidden.
    itemCount = std::max(visibleItemCount, 2) + 2;
    offset = target = newOffset;
    instanceBuilder = std::move(newInstanceBuilder);
    // Starts the clock as if the earlier items had already popped in: at offset 4 with a delay of
    // 0.5 it is 2 s, so item 5 starts after 0.5 s and item 6 after 1 s.
    passedTime = offset * startScaleDelay;
    for (int count = 0; count < itemCount - 2; ++count) {
        spacers.emplace_back(spacerMolde->Copy(GetNode()));
        spacers.back()->SetIndex(0);  // drawn behind the items
        spacers.back()->SetActive(true);
    }
    PlaceItems();
    PlaceSpacers();
}

// Runs after its owner's update in this frame, and after the popup around it has moved.
void FancyScroller::LateUpdate() {
    if (itemCount == 0) return;
    passedTime += Time::Delta();
    Slide();
    PlaceItems();
    PlaceSpacers();
}

void FancyScroller::Slide() {
    const float eased = offset + (target - offset) * std::clamp(smooth * Time::Delta(), 0.f, 1.f);
    // With speed 1 and smooth 10, this limit holds until the gap is below 0.1 items; from there
    // the easing takes over.
    const float farthest = speed * Time::Delta();
    offset += std::clamp(eased - offset, -farthest, farthest);
}

void FancyScroller::PlaceItems() {
    const int first = static_cast<int>(std::floor(offset));
    std::erase_if(contents, [this, first](const auto& content) {
        const auto& [index, item] = content;
        const bool isGone = index < first || index >= first + itemCount;
        if (isGone && item) item->Destroy();
        return isGone;
    });
    for (int index = first; index < first + itemCount; ++index) {
        const auto [content, isNew] = contents.try_emplace(index);
        // An index for which nothing was built keeps its empty entry, so the callback is not asked
        // again in every frame.
        if (isNew) content->second = instanceBuilder(index);
        const Ref<Node>& item = content->second;
        if (!item) continue;
        const FancyState state = GetStateAt(static_cast<float>(index) - offset);
        item->SetWorldPosition(state.Position);
        item->SetScale(state.Scale * GetStartScaleAt(static_cast<float>(index)));
    }
}

void FancyScroller::PlaceSpacers() {
    constexpr float DelayAfterItem = 0.25f;  // in seconds; a spacer pops in after the item before it
    float index = std::floor(offset) + 1;
    for (const Ref<Node>& spacer : spacers) {
        const FancyState state = GetStateAt(index - offset + 0.5f);
        spacer->SetWorldPosition(state.Position);
        // GetStartScaleAt multiplies by the delay, so the seconds are first turned into a fraction
        // of an index: 0.25 / 0.5 = 0.5.
        spacer->SetScale(state.Scale * GetStartScaleAt(index + DelayAfterItem / startScaleDelay));
        ++index;
    }
}

FancyState FancyScroller::GetStateAtIndex(int place) const {
    const Vector3 start = startPoint->WorldPosition(), end = endPoint->WorldPosition();
    const int lastVisible = itemCount - 2;  // the first one is 1
    if (place < 1) return {start, 0};
    if (place > lastVisible) return {end, 0};
    const float part = static_cast<float>(place - 1) / static_cast<float>(lastVisible - 1);
    return {start + (end - start) * part, scaleMultiplier};
}

// Blends the two neighbouring places. A hidden place shares its position with the visible one
// beside it, so between those two only the scale changes.
FancyState FancyScroller::GetStateAt(float place) const {
    const int before = static_cast<int>(std::floor(place));
    const FancyState from = GetStateAtIndex(before), to = GetStateAtIndex(before + 1);
    const float part = place - static_cast<float>(before);
    return {from.Position + (to.Position - from.Position) * part, from.Scale + (to.Scale - from.Scale) * part};
}

float FancyScroller::GetStartScaleAt(float index) const {
    return startScaleOverTime.At(passedTime - startScaleDelay * index);
}

void FancyScroller::Describe(Fields& field) {
    Base::Describe(field);
    field("spacerMolde", spacerMolde);
    field("startPoint", startPoint);
    field("endPoint", endPoint);
    field("startScaleOverTime", startScaleOverTime);
    field("startScaleDelay", startScaleDelay);
    field("speed", speed);
    field("smooth", smooth);
}

}  // namespace EndlessTreasure
