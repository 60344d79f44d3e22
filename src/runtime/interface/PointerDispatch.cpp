#include "runtime/interface/PointerDispatch.h"

#include <algorithm>
#include <type_traits>

#include "runtime/interface/CostlyTap.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"

namespace {

constexpr float DragDistance = 10;         // in points: a finger is never quite still
constexpr double DoubleTap = 0.3;          // longest time between the two taps, in seconds
constexpr double TappingOn = 0.5;          // longest time since the last tap of a player who taps again and again
constexpr double TimeToNotice = 0.4;       // a popup that the player did not expect, in seconds
constexpr double TimeToStopTapping = 0.8;  // the same if he is tapping on
constexpr double TimeToLook = 0.7;         // before the next tap at the same place, in seconds
constexpr double TimeToRead = 1.5;         // what a tap costs, in seconds
constexpr float DoubleTapReach = 0.05f;    // greatest distance between them, as a part of the screen's height
constexpr float TappingOnReach = 0.08f;    // the same for a player who taps again and again

// The nearest script that handles this kind of event, on the node or above it.
template <class Handler>
Ref<Script> FindHandler(Ref<Node> node) {
    for (Node* above = node.Get(); above; above = above->Parent().Get())
        for (const auto& script : above->Scripts())
            if (script->IsActive() && script->IsLiving() && As<Handler>(*script)) return *script;
    return nullptr;
}

template <class Handler, class... Args>
void Tell(Ref<Script> script, void (Handler::*method)(Args...), std::type_identity_t<Args>... event,
          std::string_view name) {
    if (!script || !script->IsActive()) return;
    RunGuarded(*script, name, [&] { ((*As<Handler>(script)).*method)(event...); });
}

std::vector<DrawingOrder::Hit> HitsAt(Vector2 position) {
    DrawingOrder& drawing = Runtime::Get().Parts().drawing;
    drawing.CollectIfOld(Scenes::Root());
    return drawing.HitsAt(position);
}

// The popup or screen that the node belongs to: the node directly below the topmost canvas.
Ref<Node> LayerOf(Ptr<Node> node) {
    Ref<Node> layer;
    for (; node; node = node->Parent())
        if (node->Parent() && node->Parent()->Get<Canvas>()) layer = *node;
    return layer;
}

}  // namespace

void PointerDispatch::Apply() {
    for (Pointer& pointer : pointers) pointer.wentDown = pointer.wentUp = false;
    for (KeyState& key : keys) key.wentDown = false;
    wheel = 0;

    isTelling = true;
    batch.swap(waiting);
    for (const Event& event : batch) {
        if (event.kind == Kind::Type) {
            Tell(writer, &WritingHandler::OnType, event.text, "OnType");
        } else if (event.kind == Kind::CloseKeyboard) {
            Tell(writer, &WritingHandler::OnTouchElsewhere, "OnTouchElsewhere");
        } else if (event.kind == Kind::TurnWheel) {
            wheel += event.notches;
        } else if (event.kind == Kind::PressKey || event.kind == Kind::ReleaseKey) {
            KeyState& key = keys.at(static_cast<std::size_t>(event.key));
            key.down = event.kind == Kind::PressKey;
            key.wentDown = key.wentDown || key.down;
            if (key.down) Tell(writer, &WritingHandler::OnKey, event.key, "OnKey");
        } else {
            Pointer& pointer = pointers.at(event.pointer);
            if (event.kind != Kind::Cancel) {
                pointer.event.movement = event.position - pointer.position;
                pointer.position = pointer.event.position = event.position;
                pointer.event.id = event.pointer;
            }
            if (event.kind == Kind::Press) Press(pointer);
            if (event.kind == Kind::Move) Move(pointer);
            if (event.kind == Kind::Release) Release(pointer, true);
            if (event.kind == Kind::Cancel) Release(pointer, false);
        }
    }
    batch.clear();
    isTelling = false;
}

void PointerDispatch::Appear(const Node& popup) {
    const double now = Time::RealNow();
    std::erase_if(newPopups, [](const NewPopup& one) { return !one.node; });
    if (isTelling || At(Key::Back).wentDown) {
        askedFor = popup;
        askedAt = now;
        return;
    }
    // What the player has asked for may first be a sign to wait, and then takes its place.
    if (!askedFor && now - askedAt < TimeToNotice) return;
    newPopups.push_back({popup, now + (now - lastTouch.time < TappingOn ? TimeToStopTapping : TimeToNotice)});
}

// A drag is not meant for what lies where it ends, nor a second finger's tap for what lies below the first.
void PointerDispatch::PassTapOn() {
    const Vector2 place = std::exchange(lastTap, {}).position;
    if ((At(0).position - place).Length() >= DragDistance) return;
    Feed({Kind::Press, 0, place});
    Feed({Kind::Release, 0, place});
}

// With two fingers a user may choose a second field while still writing in the first, which then has to end.
void PointerDispatch::WriteTo(Ref<Script> newWriter) {
    const Ref<Script> former = std::exchange(writer, std::move(newWriter));
    if (!(former == writer)) Tell(former, &WritingHandler::OnTouchElsewhere, "OnTouchElsewhere");
}

void PointerDispatch::TellDragged(Pointer& pointer, void (DragHandler::*method)(const PointerEvent&),
                                  std::string_view name) {
    for (std::size_t i = 0; i < pointer.dragged.size(); ++i) Tell(pointer.dragged[i], method, pointer.event, name);
}

void PointerDispatch::Press(Pointer& pointer) {
    if (pointer.down) Release(pointer, false);
    pointer.down = pointer.wentDown = true;
    pointer.dragging = pointer.hasLeft = false;
    PointerEvent& event = pointer.event;
    const Touch former = std::exchange(lastTouch, {Time::RealNow(), event.position});
    event.pressPosition = event.position;
    event.movement = {};
    const std::vector<DrawingOrder::Hit> hits = HitsAt(event.position);
    event.target = hits.empty() ? nullptr : hits.front().node;
    event.camera = hits.empty() ? nullptr : hits.front().camera;
    pointer.dragged.clear();
    if (const Ref<Script> dragged = FindHandler<DragHandler>(event.target))
        for (const auto& script : dragged->GetNode().Scripts())
            if (script->IsActive() && script->IsLiving() && As<DragHandler>(*script))
                pointer.dragged.push_back(*script);
    TellDragged(pointer, &DragHandler::OnTouch, "OnTouch");
    pointer.isHeldBack = IsMeantForLastTapped(event) || IsTooEarlyForPopup(event) || IsTooEarlyToSpend(event, former);
    if (!pointer.isHeldBack) TellPress(pointer);
}

void PointerDispatch::TellPress(Pointer& pointer) {
    PointerEvent event = pointer.event;
    event.position = event.pressPosition;
    pointer.pressed = FindHandler<PressHandler>(event.target);
    pointer.clicked = FindHandler<ClickHandler>(event.target);
    Tell(pointer.pressed, &PressHandler::OnPress, event, "OnPress");
    if (!(writer == pointer.pressed)) Tell(writer, &WritingHandler::OnTouchElsewhere, "OnTouchElsewhere");
}

// The first of two quick taps may have opened or closed a popup. The player cannot have seen yet what lies there now,
// so the second tap is not meant for it. But if the popup or screen of the first tap is still at one of the two places,
// the tap counts: the player may have missed a button and tried again at once.
bool PointerDispatch::IsMeantForLastTapped(const PointerEvent& event) const {
    const auto isStillAt = [this](Vector2 place) {
        const std::vector<DrawingOrder::Hit> hits = HitsAt(place);
        return !hits.empty() && LayerOf(hits.front().node) == lastTap.layer;
    };
    return Time::RealNow() - lastTap.time < DoubleTap &&
           (event.position - lastTap.position).Length() < DoubleTapReach * Runtime::Get().ScreenSize().y &&
           !isStillAt(event.position) && !isStillAt(lastTap.position);
}

// A popup that opens by itself may come between the player's decision to tap and his tap, which could buy something.
bool PointerDispatch::IsTooEarlyForPopup(const PointerEvent& event) const {
    return std::ranges::any_of(newPopups, [&event](const NewPopup& popup) {
        return Time::RealNow() < popup.noticedAt && popup.node && event.target && event.target->IsWithin(*popup.node);
    });
}

// Whoever taps again and again at one place has not seen yet what has come under his finger.
bool PointerDispatch::IsTooEarlyToSpend(const PointerEvent& event, const Touch& former) const {
    const Ptr<CostlyTap> costly = event.target ? event.target->FindAbove<CostlyTap>() : nullptr;
    const double now = Time::RealNow();
    return costly && now - former.time < TimeToLook && now - costly->ShownAt() < TimeToRead &&
           (event.position - former.position).Length() < TappingOnReach * Runtime::Get().ScreenSize().y;
}

void PointerDispatch::Leave(Pointer& pointer) {
    if (!std::exchange(pointer.hasLeft, true)) Tell(pointer.pressed, &PressHandler::OnLeave, pointer.event, "OnLeave");
}

void PointerDispatch::Move(Pointer& pointer) {
    if (!pointer.down) return;
    const PointerEvent& event = pointer.event;
    if (pointer.pressed && !pointer.hasLeft) {
        const std::vector<DrawingOrder::Hit> hits = HitsAt(event.position);
        if (hits.empty() || !(FindHandler<PressHandler>(hits.front().node) == pointer.pressed)) Leave(pointer);
    }
    if (pointer.dragged.empty()) return;
    if (!pointer.dragging) {
        if ((event.position - event.pressPosition).Length() < DragDistance) return;
        pointer.dragging = true;
        if (std::exchange(pointer.isHeldBack, false)) TellPress(pointer);
        // A player who scrolls a list does not mean the button under the finger.
        if (pointer.pressed && std::ranges::find(pointer.dragged, pointer.pressed) == pointer.dragged.end()) {
            Leave(pointer);
            Tell(std::exchange(pointer.pressed, {}), &PressHandler::OnRelease, event, "OnRelease");
        }
        pointer.clicked = {};
        TellDragged(pointer, &DragHandler::OnBeginDrag, "OnBeginDrag");
    }
    TellDragged(pointer, &DragHandler::OnDrag, "OnDrag");
}

void PointerDispatch::Release(Pointer& pointer, bool mayClick) {
    if (!pointer.down) return;
    pointer.down = false;
    pointer.wentUp = true;
    const PointerEvent event = pointer.event;
    const Ref<Script>& touched = pointer.clicked ? pointer.clicked : pointer.pressed;
    if (touched && !pointer.dragging) lastTap = {Time::RealNow(), event.pressPosition, LayerOf(touched->GetNode())};
    Tell(std::exchange(pointer.pressed, {}), &PressHandler::OnRelease, event, "OnRelease");
    if (std::exchange(pointer.dragging, false)) TellDragged(pointer, &DragHandler::OnEndDrag, "OnEndDrag");
    pointer.dragged.clear();
    const Ref<Script> clicked = std::exchange(pointer.clicked, {});
    if (!mayClick || !clicked) return;
    const std::vector<DrawingOrder::Hit> hits = HitsAt(event.position);
    if (!hits.empty() && FindHandler<ClickHandler>(hits.front().node) == clicked)
        Tell(clicked, &ClickHandler::OnClick, event, "OnClick");
}

Vector2 PointerEvent::PositionOn(const Node& node) const {
    const Camera& seen = camera ? *camera : Runtime::Get().Parts().drawing.Screen();
    return DrawingOrder::PlaceOn(node, seen.View(), Camera::ScreenToView(position) * 2 - Vector2{1, 1})
        .value_or(Vector2());
}

Vector3 PointerEvent::WorldPosition() const {
    const Camera& seen = camera ? *camera : Runtime::Get().Parts().drawing.Screen();
    return seen.ScreenToWorld(position);
}
