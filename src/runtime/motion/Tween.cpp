/*
 * Sets movements up and steers them. A function such as MoveTo takes a fresh state from Tweens,
 * fills in target, property, goal and time, and returns a handle; the value at the start is left
 * for Tweens to read once the delay is over. A handle holds only an id and looks its state up at
 * each call, so it does nothing once that id is no longer found. A Sequence is itself such a
 * movement, with its parts placed along its own time.
 */
#include "runtime/motion/Tween.h"

#include <algorithm>

#include "runtime/interface/Canvas.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tweens.h"
#include "runtime/scene/Node.h"
#include "runtime/scene/Time.h"
#include "runtime/sound/SoundSource.h"

namespace {

using Kind = TweenState::Kind;

// One to four numbers in a fixed order, which the FromValue for the same type undoes.
TweenValue ToValue(float number) { return {number}; }
TweenValue ToValue(Vector2 place) { return {place.x, place.y}; }
TweenValue ToValue(Vector3 place) { return {place.x, place.y, place.z}; }
TweenValue ToValue(Color color) { return {color.r, color.g, color.b, color.a}; }

void FromValue(const TweenValue& value, float& number) { number = value[0]; }
void FromValue(const TweenValue& value, Vector2& place) { place = {value[0], value[1]}; }
void FromValue(const TweenValue& value, Vector3& place) { place = {value[0], value[1], value[2]}; }
void FromValue(const TweenValue& value, Color& color) { color = {value[0], value[1], value[2], value[3]}; }

// Reads and writes one value of a Target through a void*, so that Tweens need not know the type.
// The pointer must have been a Target* before, not one to a derived class, because a cast from
// void* adjusts nothing. SetTarget keeps to this, as each function below passes the very type that
// its property names.
template <class Target, auto Get, auto Set>
constexpr TweenProperty Property{
    [](void* target) { return ToValue((static_cast<Target*>(target)->*Get)()); },
    [](void* target, const TweenValue& value) {
        decltype((static_cast<Target*>(target)->*Get)()) changed;
        FromValue(value, changed);
        (static_cast<Target*>(target)->*Set)(changed);
    },
};

// A template argument of type auto cannot choose between overloads, so the cast picks the one with
// a number for each axis.
constexpr auto SetScaleOfAxes = static_cast<void (Node::*)(Vector3)>(&Node::SetScale);

// Movements keep pointers to these constants, and Tweens compares the pointers to see whether two
// movements swing the same property.
constexpr TweenProperty Position = Property<Node, &Node::Position, &Node::SetPosition>;
constexpr TweenProperty WorldPosition = Property<Node, &Node::WorldPosition, &Node::SetWorldPosition>;
constexpr TweenProperty AnchoredPosition = Property<Node, &Node::AnchoredPosition, &Node::SetAnchoredPosition>;
constexpr TweenProperty Rotation = Property<Node, &Node::Rotation, &Node::SetRotation>;
constexpr TweenProperty Scale = Property<Node, &Node::Scale, SetScaleOfAxes>;
constexpr TweenProperty Size = Property<Node, &Node::Size, &Node::SetSize>;
constexpr TweenProperty Alpha = Property<Graphic, &Graphic::Alpha, &Graphic::SetAlpha>;
constexpr TweenProperty GroupAlpha = Property<CanvasGroup, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha>;
constexpr TweenProperty TheColor = Property<Graphic, &Graphic::GetColor, &Graphic::SetColor>;
constexpr TweenProperty Fill = Property<Image, &Image::FillAmount, &Image::SetFillAmount>;
constexpr TweenProperty Volume = Property<SoundSource, &SoundSource::Volume, &SoundSource::SetVolume>;

const TweenProperty& PositionIn(Space space) {
    return space == Space::World ? WorldPosition : space == Space::Anchored ? AnchoredPosition : Position;
}

void SetTarget(TweenState& tween, Node& node) {
    tween.target = &node;
    tween.life = LifeWatch(node);
    tween.node = &node;
}
// Notes the script's node too, if it has one, so that StopMotion for a node also finds the
// movements of its scripts. The overload for nodes notes no script, so stopping a script spares
// the movements of the node itself.
template <class T>
void SetTarget(TweenState& tween, T& script) {
    tween.target = &script;
    tween.life = LifeWatch(script);
    tween.script = &script;
    if (script.HasNode()) tween.node = &script.GetNode();
}

// Only one of seconds and speed is given. With a speed, the duration stays 0 until Tweens knows
// how far it is.
template <class Target>
TweenState& Change(Kind kind, Target& target, const TweenProperty& property, const TweenValue& to, TweenTime time) {
    TweenState& tween = Tweens::Current().Add(kind);
    SetTarget(tween, target);
    tween.property = &property;
    tween.to = to;
    tween.duration = time.seconds;
    tween.speed = time.speed;
    return tween;
}

template <class Target, class Value>
Tween To(Target& target, const TweenProperty& property, Value value, TweenTime time) {
    return Tweens::HandleOf(Change(Kind::To, target, property, ToValue(value), time));
}

// The number of swings: at least one out and one back.
float Swings(float vibrations, float seconds) { return std::max(2.f, float(int(vibrations * seconds))); }

Tween Punch(Node& node, const TweenProperty& property, Vector3 by, float seconds, float vibrations, float elasticity) {
    // Here `to` is no goal but the size of the swing, which is added to the value at rest.
    TweenState& tween = Change(Kind::Punch, node, property, ToValue(by), seconds);
    tween.vibrations = Swings(vibrations, seconds);
    tween.elasticity = elasticity;
    return Tweens::HandleOf(tween);
}

Tween Shake(Node& node, const TweenProperty& property, Vector3 strength, float seconds, float vibrations) {
    TweenState& tween = Change(Kind::Shake, node, property, ToValue(strength), seconds);
    tween.vibrations = Swings(vibrations, seconds);
    // Each single shake is eased already, so the whole runs evenly.
    tween.ease = Ease::Linear;
    return Tweens::HandleOf(tween);
}

}  // namespace

// The id 0 of an empty handle is turned away before Tweens is asked.
TweenState* Tween::State() const { return id ? Tweens::Current().Find(id) : nullptr; }

// Call this before the movement goes into a sequence. The sequence measures a part once, when it
// is added, and makes no room for a delay or loops set later.
Tween& Tween::SetDelay(float seconds) {
    if (TweenState* tween = State()) tween->delay = seconds;
    return *this;
}
Tween& Tween::SetEase(Ease ease, float overshoot) {
    if (TweenState* tween = State()) {
        tween->ease = ease;
        tween->overshoot = overshoot;
        // A curve goes before the ease, so an earlier one has to be cleared for the ease to count.
        tween->curve = {};
    }
    return *this;
}
Tween& Tween::SetEase(const Curve& curve) {
    if (TweenState* tween = State()) tween->curve = curve;
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (TweenState* tween = State()) {
        // Any negative count means for ever, and 0 counts as 1.
        tween->loops = count < 0 ? -1 : std::max(count, 1);
        tween->loopKind = loop;
    }
    return *this;
}
Tween& Tween::SetRelative() {
    if (TweenState* tween = State()) tween->relative = true;
    return *this;
}
Tween& Tween::SetSnapping() {
    if (TweenState* tween = State()) tween->snapping = true;
    return *this;
}
Tween& Tween::SetRealTime() {
    if (TweenState* tween = State()) {
        tween->realTime = true;
        // Until now lastNow was in game time. Left so, the next step would take the gap between
        // the two clocks for time passed. The `::` is needed because Tween has a method called
        // Time.
        tween->lastNow = ::Time::RealNow();
    }
    return *this;
}
Tween& Tween::SetNose(float degrees) {
    if (TweenState* tween = State()) {
        tween->hasNose = true;
        tween->nose = degrees;
    }
    return *this;
}
Tween& Tween::OnUpdate(Delegate<> told) {
    if (TweenState* tween = State()) tween->onUpdate = std::move(told);
    return *this;
}
Tween& Tween::OnComplete(Delegate<> told) {
    if (TweenState* tween = State()) tween->onComplete = std::move(told);
    return *this;
}

// A part that has ended within its sequence still counts as running, because it is only marked as
// ended, not as dead: the sequence may go back and play it again.
bool Tween::IsRunning() const { return State() != nullptr; }
float Tween::Time() const {
    const TweenState* tween = State();
    if (!tween || tween->clock < tween->delay || tween->duration <= 0) return 0;
    const double time = tween->clock - tween->delay;
    // With a delay of 1, a duration of 2 and the clock at 6, 5 seconds have passed; 2 whole loops
    // are taken off and 1 is left.
    return float(time - double(int(time / tween->duration)) * tween->duration);
}
void Tween::SetPaused(bool value) {
    if (TweenState* tween = State()) tween->paused = value;
}
void Tween::Restart() {
    // Goes back to the value found at the beginning, and the delay counts again. This works only
    // while the movement is running, as its state cannot be found afterwards.
    if (TweenState* tween = State()) Tweens::Current().Rewind(*tween);
}
void Tween::Stop(Ending ending) {
    if (TweenState* tween = State()) Tweens::Current().Stop(*tween, ending);
}
Until Tween::Ended() const {
    // Holds a copy of the handle, so the routine can go on waiting when the original is gone.
    return Until([tween = *this] { return !tween.IsRunning(); });
}

Tween MoveTo(Node& node, Vector3 place, TweenTime time, Space space) {
    return To(node, PositionIn(space), place, time);
}

Tween MoveAlong(Node& node, std::span<const BezierStep> path, TweenTime time, Space space) {
    const Vector3 end = path.empty() ? Vector3() : path.back().end;
    TweenState& tween = Change(Kind::Path, node, PositionIn(space), ToValue(end), time);
    // The steps are copied because the caller's span may be gone when the movement begins. Only
    // then is the path built, as it starts from where the node is at that time.
    tween.steps.assign(path.begin(), path.end());
    tween.path.Reserve(path.size());
    return Tweens::HandleOf(tween);
}

Tween JumpTo(Node& node, Vector3 place, float height, TweenTime time, int jumps, Space space) {
    TweenState& tween = Change(Kind::Jump, node, PositionIn(space), ToValue(place), time);
    tween.height = height;
    // For a jump, `vibrations` holds the number of hops, at least one.
    tween.vibrations = float(std::max(jumps, 1));
    return Tweens::HandleOf(tween);
}

Tween PunchPosition(Node& node, Vector3 by, float seconds, float vibrations, float elasticity) {
    return Punch(node, Position, by, seconds, vibrations, elasticity);
}
Tween ShakePosition(Node& node, Vector3 strength, float seconds, float vibrations) {
    return Shake(node, Position, strength, seconds, vibrations);
}

Tween RotateTo(Node& node, float angle, TweenTime time) {
    // The x and y angles are those of this moment, not those after the delay.
    return RotateTo(node, {node.Rotation().x, node.Rotation().y, angle}, time);
}
Tween RotateTo(Node& node, Vector3 degrees, TweenTime time) {
    TweenState& tween = Change(Kind::To, node, Rotation, ToValue(degrees), time);
    tween.shortWay = true;
    return Tweens::HandleOf(tween);
}
Tween RotateBy(Node& node, float angle, TweenTime time) {
    // Without the short way, 720 stays two full turns.
    return To(node, Rotation, Vector3(0, 0, angle), time).SetRelative();
}
Tween PunchAngle(Node& node, float by, float seconds, float vibrations, float elasticity) {
    return Punch(node, Rotation, {0, 0, by}, seconds, vibrations, elasticity);
}
Tween ShakeAngle(Node& node, float strength, float seconds, float vibrations) {
    return Shake(node, Rotation, {0, 0, strength}, seconds, vibrations);
}

Tween ScaleTo(Node& node, Vector3 scale, TweenTime time) { return To(node, Scale, scale, time); }
Tween ScaleTo(Node& node, float scale, TweenTime time) { return ScaleTo(node, {scale, scale, scale}, time); }
Tween PunchScale(Node& node, Vector3 by, float seconds, float vibrations, float elasticity) {
    return Punch(node, Scale, by, seconds, vibrations, elasticity);
}
Tween PunchScale(Node& node, float by, float seconds, float vibrations, float elasticity) {
    return PunchScale(node, {by, by, by}, seconds, vibrations, elasticity);
}
Tween ShakeScale(Node& node, float strength, float seconds, float vibrations) {
    return Shake(node, Scale, {strength, strength, strength}, seconds, vibrations);
}
Tween ResizeTo(Node& node, Vector2 size, TweenTime time) { return To(node, Size, size, time); }

Tween FadeTo(Graphic& graphic, float alpha, TweenTime time) { return To(graphic, Alpha, alpha, time); }
Tween FadeTo(CanvasGroup& group, float alpha, TweenTime time) { return To(group, GroupAlpha, alpha, time); }
// All four numbers of the color move, so this changes its `a` as well.
Tween ColorTo(Graphic& graphic, Color color, TweenTime time) { return To(graphic, TheColor, color, time); }
Tween FillTo(Image& image, float amount, TweenTime time) { return To(image, Fill, amount, time); }
Tween FadeVolume(SoundSource& source, float volume, TweenTime time) { return To(source, Volume, volume, time); }

Tween CountTo(float from, float to, TweenTime time, Delegate<float> changed) {
    TweenState& tween = Tweens::Current().Add(Kind::To);
    tween.changed = std::move(changed);
    tween.from = {from};
    tween.to = {to};
    // There is no property to read a start from, so Begin would not turn a speed into a duration.
    // It is done here: from 100 down to 0 at 50 a second takes 2 seconds.
    tween.duration = time.speed > 0 ? std::abs(to - from) / time.speed : time.seconds;
    return Tweens::HandleOf(tween);
}

// The sequence is in the list of running movements from here on, and the next Step advances it
// with the parts that it has by then.
Sequence::Sequence() : Tween(Tweens::HandleOf(Tweens::Current().Add(Kind::Sequence))) {}

// After a part of 0.3 seconds and a wait of 0.5, the next one starts at 0.8. If the sequence is
// over, the movement is not added and runs by itself.
Sequence& Sequence::Then(Tween next) {
    const TweenState* sequence = State();
    return sequence ? Insert(float(sequence->duration), next) : *this;
}
Sequence& Sequence::Together(Tween other) {
    const TweenState* sequence = State();
    return sequence ? Insert(float(sequence->lastStart), other) : *this;
}
Sequence& Sequence::Insert(float time, Tween other) {
    TweenState* sequence = State();
    TweenState* part = other.State();
    // A movement can belong to one sequence only, because the sequence frees its parts, and two
    // owners would free it twice.
    if (sequence && part && !part->isPart) Tweens::Current().AddPart(*sequence, *part, time);
    return *this;
}
Sequence& Sequence::Wait(float seconds) {
    if (TweenState* sequence = State()) {
        sequence->duration += seconds;
        // So that Together after a wait starts at the end of the wait, not with the part before
        // it.
        sequence->lastStart = sequence->duration;
    }
    return *this;
}
Sequence& Sequence::Call(Delegate<> told) {
    // The call is a part that takes no time of its own, and its completion is what calls. So it
    // comes again in each loop that plays forward over it.
    return Then(Tweens::HandleOf(Tweens::Current().Add(Kind::Call)).OnComplete(std::move(told)));
}

// Looks at the node itself and its scripts, not at the nodes below it.
bool IsMoving(const Node& node) {
    return Tweens::Current().HasAny([&node](const TweenState& tween) { return tween.node == &node; });
}
void StopMotion(const Node& node, Ending ending) {
    Tweens::Current().StopAll([&node](const TweenState& tween) { return tween.node == &node; }, ending);
}
void StopMotion(const Script& script, Ending ending) {
    Tweens::Current().StopAll([&script](const TweenState& tween) { return tween.script == &script; }, ending);
}
