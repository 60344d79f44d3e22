#include "runtime/interface/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "runtime/scene/WindowLoop.h"

const Named<ScrollView, ClipArea> named("Runtime.ScrollView");

namespace {

constexpr float Glide = 0.135f;   // how much of its speed is left after a second
constexpr float Spring = 12;      // how fast it springs back from beyond its ends
constexpr float Slowest = 1;      // units per second; slower motion cannot be seen and ends
constexpr float Stretch = 0.55f;  // how far it follows a finger beyond its ends
constexpr float Flick = 0.15f;    // seconds that a finger takes for a flick
constexpr float Smoothing = 10;   // how fast the measured velocity follows the finger: the lower, the smoother

// The farther the content is pulled beyond its end, the less it follows the finger.
float Rubber(float beyond, float viewSize) {
    if (viewSize <= 0) return 0;
    const float pulled = std::abs(beyond);
    return std::copysign((1 - 1 / (pulled * Stretch / viewSize + 1)) * viewSize, beyond);
}

float BeyondEnds(float contentFrom, float contentTo, float viewFrom, float viewTo, bool restsAtEnd) {
    if (contentTo - contentFrom <= viewTo - viewFrom) return restsAtEnd ? contentTo - viewTo : contentFrom - viewFrom;
    if (contentFrom > viewFrom) return contentFrom - viewFrom;
    return std::min(0.f, contentTo - viewTo);
}

}  // namespace

// Content that grows to the right grows to the left where people read from the right.
void ScrollView::OnCreated() {
    if (!isFromTheRight || !horizontal || !content || content->Pivot().x > 0) return;
    content->SetAnchors({1, content->AnchorMin().y}, {1, content->AnchorMax().y});
    content->SetPivot({1, content->Pivot().y});
}

Rect ScrollView::ContentRect() const {
    const Rect own = content->LocalRect();
    const Vector3 scale = content->Scale();
    const Vector2 place = content->Position().Flat();
    return {place.x + own.x * scale.x, place.y + own.y * scale.y, own.width * scale.x, own.height * scale.y};
}

Vector2 ScrollView::Beyond() const {
    const Rect inner = ContentRect(), view = GetNode().LocalRect();
    return {horizontal ? BeyondEnds(inner.x, inner.Right(), view.x, view.Right(), isFromTheRight) : 0,
            vertical ? BeyondEnds(inner.y, inner.Top(), view.y, view.Top(), RestsAtTop()) : 0};
}

Vector2 ScrollView::Position() const {
    if (!content) return {0, 1};
    const Rect inner = ContentRect(), view = GetNode().LocalRect();
    const float spareWidth = inner.width - view.width, spareHeight = inner.height - view.height;
    const float hidden = isFromTheRight ? inner.Right() - view.Right() : view.x - inner.x;
    return {spareWidth > 0 ? hidden / spareWidth : 0, spareHeight > 0 ? (view.y - inner.y) / spareHeight : 1};
}

void ScrollView::SetPosition(Vector2 value) {
    if (!content) return;
    const Rect inner = ContentRect(), view = GetNode().LocalRect();
    Vector2 by;
    const float hidden = value.x * std::max(0.f, inner.width - view.width);
    if (horizontal) by.x = isFromTheRight ? view.Right() + hidden - inner.Right() : view.x - hidden - inner.x;
    if (vertical) by.y = view.y - value.y * std::max(0.f, inner.height - view.height) - inner.y;
    if (vertical && inner.height <= view.height && RestsAtTop()) by.y = view.Top() - inner.Top();
    content->SetPosition(content->Position() + Vector3(by));
    velocity = {};
}

void ScrollView::OnTouch(const PointerEvent&) { velocity = {}; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!content) return;
    dragged = true;
    finger = event.id;
    pointerStart = event.PositionOn(GetNode());
    contentStart = lastPlace = content->Position();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!dragged) OnBeginDrag(event);  // the finger that moved it before was lifted
    if (!content || event.id != finger) return;
    const Vector2 by = event.PositionOn(GetNode()) - pointerStart;
    content->SetPosition(contentStart + Vector3(horizontal ? by.x : 0, vertical ? by.y : 0));
    const Vector2 beyond = Beyond(), view = GetNode().Size();
    content->SetPosition(content->Position() -
                         Vector3(beyond - Vector2{Rubber(beyond.x, view.x), Rubber(beyond.y, view.y)}));
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.id != finger || !std::exchange(dragged, false)) return;
    // On a slow phone a whole flick may lie between two frames, so that LateUpdate measured no speed.
    if (content && velocity == Vector2()) velocity = (content->Position() - lastPlace).Flat() / Flick;
}

void ScrollView::OnDisabled() {
    dragged = false;
    velocity = {};
}

void ScrollView::LateUpdate() {
    if (!content) return;
    const float seconds = Time::RealDelta();
    if (seconds <= 0) return;
    if (dragged) {
        const Vector2 speed = (content->Position() - lastPlace).Flat() / seconds;
        // A late frame took longer than `seconds` says, so this speed is too high and may only lower the velocity.
        const bool isLate = seconds >= LongestFrame && velocity != Vector2();
        if (!isLate || speed.Length() < velocity.Length())
            velocity = Lerp(velocity, speed, std::min(1.f, seconds * Smoothing));
        lastPlace = content->Position();
    } else if (const Vector2 beyond = Beyond(); beyond != Vector2() || velocity != Vector2()) {
        // It springs back more and more slowly, so the last half unit is done at once.
        const float back = std::abs(beyond.x) + std::abs(beyond.y) < 0.5f ? 1 : std::min(1.f, seconds * Spring);
        const auto slow = [seconds](float speed, float over) {  // it slows down four times as fast beyond the ends
            speed *= std::pow(over == 0 ? Glide : Glide * Glide * Glide * Glide, seconds);
            return std::abs(speed) < Slowest ? 0 : speed;
        };
        velocity = {slow(velocity.x, beyond.x), slow(velocity.y, beyond.y)};
        content->SetPosition(content->Position() + Vector3(velocity * seconds - beyond * back));
    }
    TellMoved();
}

void ScrollView::TellMoved() {
    if (content->Position() == toldPlace) return;
    toldPlace = content->Position();
    Moved.Raise(Position());
}

void ScrollView::Describe(Fields& field) {
    ClipArea::Describe(field);
    field("content", content);
    field("horizontal", horizontal);
    field("vertical", vertical);
}
