/*
 * Owns the states of all movements and carries them on frame by frame. Step advances each running
 * one by the time passed on its own clock; Seek turns that clock into a loop and a place within
 * it, calls Begin the first time, and then Show sets the value or PlayParts hands the time on to
 * the parts of a sequence. Callbacks may start or stop movements at almost any point, so stopping
 * only marks a state as dead. Step frees the dead ones at its end, which keeps references valid
 * until then.
 */
#include "runtime/motion/Tweens.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <fmt/format.h>
#include <numbers>

#include "kit/Log.h"
#include "runtime/scene/Node.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"

namespace {

constexpr double Rounding = 1e-6;  // because of rounding, the sum of frame times may be just short of the end

double NowFor(const TweenState& tween) { return tween.realTime ? Time::RealNow() : Time::Now(); }

// A callback that throws is logged and does not keep the other movements from their frame.
template <class... Args>
void Tell(const TweenState& tween, const Delegate<Args...>& told, Args... args) {
    if (!told) return;
    try {
        told(args...);
    } catch (const std::exception& failure) {
        LogError(fmt::format("A call from the movement of {} failed: {}",
                             tween.life.IsLiving() && tween.node ? tween.node->Path() : "a number", failure.what()));
    }
}

float Distance(const TweenValue& from, const TweenValue& to) {
    float sum = 0;
    for (std::size_t i = 0; i < from.size(); ++i) sum += (to[i] - from[i]) * (to[i] - from[i]);
    return std::sqrt(sum);
}

// Swings out and back, less and less, and ends where it began.
float Punched(float t, float vibrations, float elasticity) {
    // Each vibration is a quarter of a wave. With 4 of them the sine is 1 at t = 0.25, 0 at 0.5
    // and -1 at 0.75, where the fading leaves 0.58 of it. Elasticity scales only the swings to the
    // far side.
    const float swing = std::sin(std::numbers::pi_v<float> / 2 * vibrations * t);
    return swing * (1 - t * t * t) * (swing < 0 ? elasticity : 1);
}

// A random-looking number from -1 to 1, always the same for the same place.
float Noise(std::uint64_t place) {
    place *= 0x9e3779b97f4a7c15;
    place ^= place >> 32;
    place *= 0xd6e8feb86659fd93;
    // The upper 24 bits fit a float exactly. Divided by 2^23 they go from 0 to just under 2.
    return float(place >> 40) / float(1 << 23) - 1;
}

float Shaken(std::uint64_t seed, float t, float vibrations) {
    const float place = t * vibrations;
    const auto before = std::uint64_t(place);
    const float part = Eased(Ease::InOutSine, place - float(before));
    // The first shake starts from rest.
    const float from = before == 0 ? 0 : Noise(seed + before);
    // With 5 vibrations, t = 0.5 is place 2.5: halfway between the second and third random
    // numbers, at half strength. At t = 1 nothing is left, so it ends at rest.
    return Lerp(from, Noise(seed + before + 1), part) * (1 - t);
}

bool SwingsAround(const TweenState& tween) {
    return tween.kind == TweenState::Kind::Punch || tween.kind == TweenState::Kind::Shake;
}

}  // namespace

Tweens& Tweens::Current() { return Runtime::Get().Parts().tweens; }

TweenState& Tweens::Add(TweenState::Kind kind) {
    if (free.empty()) {
        free.push_back(std::uint32_t(states.size()));
        // Each state has its own allocation, so pointers to it stay valid when the list grows.
        states.push_back(std::make_unique<TweenState>());
    }
    const std::uint32_t slot = free.back();
    free.pop_back();
    TweenState& tween = *states[slot];
    // Free keeps the old id, so each use of a slot gets a new generation and handles to earlier
    // movements no longer match. Slot 0 gives 1 << 32 | 1 at first, then 2 << 32 | 1. Adding 1 to
    // the slot keeps its half of the id from being 0.
    const std::uint64_t generation = (tween.id >> 32) + 1;
    tween.id = generation << 32 | (slot + 1);
    tween.dead = false;
    tween.kind = kind;
    tween.lastNow = Time::Now();
    running.push_back(&tween);
    return tween;
}

TweenState* Tweens::Find(std::uint64_t id) const {
    // For the id 0 this wraps round to a huge number, which the next line turns away.
    const std::size_t slot = (id & 0xffffffff) - 1;
    if (slot >= states.size()) return nullptr;
    TweenState& tween = *states[slot];
    return tween.id == id && !tween.dead ? &tween : nullptr;
}

void Tweens::Step() {
    const std::size_t count = running.size();  // movements that callbacks start now begin in the next frame
    for (std::size_t i = 0; i < count; ++i)
        if (!running[i]->dead && !running[i]->isPart) Advance(*running[i]);
    // Parts leave the list first, because their sequences free them.
    std::erase_if(running, [](const TweenState* tween) { return tween->isPart; });
    // Each movement leaves the list before it is freed, because destroying what its callbacks hold may start new ones.
    std::size_t known = running.size();
    // New movements are added behind the first `known` ones, so this loop leaves them alone.
    for (std::size_t i = 0; i < known;) {
        TweenState& tween = *running[i];
        if (!tween.dead) {
            ++i;
            continue;
        }
        running.erase(running.begin() + std::ptrdiff_t(i));
        --known;
        Free(tween);
    }
}

void Tweens::Free(TweenState& tween) {
    for (const TweenPart& part : tween.parts) Free(*part.tween);
    const std::uint64_t id = tween.id;
    tween = TweenState();  // destroys what its callbacks hold
    tween.id = id;
    tween.dead = true;
    // The slot is offered again only now. Otherwise a movement started while the callbacks are
    // destroyed could get the state that is just being cleared.
    free.push_back(std::uint32_t(id & 0xffffffff) - 1);
}

void Tweens::Advance(TweenState& tween) {
    const double passed = NowFor(tween) - tween.lastNow;
    // This goes on during a pause, so the movement does not jump ahead afterwards.
    tween.lastNow += passed;
    if (!tween.HasTarget())
        Finish(tween);
    else if (!tween.paused && Seek(tween, tween.clock + passed) && !tween.dead)
        Finish(tween);
}

void Tweens::Finish(TweenState& tween) {
    tween.ended = true;
    // Marked before the call, so that within it the handle finds nothing and cannot complete the
    // movement a second time.
    tween.dead = true;
    Tell(tween, tween.onComplete);
}

void Tweens::Begin(TweenState& tween) {
    tween.begun = true;
    if (tween.kind == TweenState::Kind::Sequence || !tween.property || !tween.life.IsLiving()) return;
    tween.from = tween.property->get(tween.target);
    // A punch that starts while another has pushed the value from 0 to 8 would otherwise settle at
    // 8.
    if (SwingsAround(tween)) {
        // If the same thing is swinging already, that movement knows its place at rest.
        for (const auto& other : states)
            if (other.get() != &tween && !other->dead && other->begun && !other->ended && SwingsAround(*other) &&
                other->property == tween.property && other->target == tween.target)
                tween.from = other->from;
    }
    for (std::size_t i = 0; i < tween.to.size(); ++i) {
        if (tween.relative) tween.to[i] += tween.from[i];
        // From 350 to 10 the difference is -340, whose remainder is 20, so the goal becomes 370.
        if (tween.shortWay) tween.to[i] = tween.from[i] + std::remainder(tween.to[i] - tween.from[i], 360.f);
    }
    float way = Distance(tween.from, tween.to);
    if (tween.kind == TweenState::Kind::Path) {
        tween.path.Set({tween.from[0], tween.from[1], tween.from[2]}, tween.steps);
        way = tween.path.Length();
    }
    if (tween.speed > 0) tween.duration = way / tween.speed;
}

bool Tweens::Seek(TweenState& tween, double clock) {
    tween.clock = clock;
    const double time = clock - tween.delay;
    if (time < 0) {
        if (tween.begun) Rewind(tween);
        // Rewind has set the clock to 0, but the time before the beginning must be kept.
        tween.clock = clock;
        return false;
    }
    // Begin comes before the end is worked out, because with a speed it sets the duration.
    if (!tween.begun) Begin(tween);
    const bool isOver = time + Rounding >= tween.WholeDuration();
    // With 3 loops of 1 second, time 2.5 is loop 2 at 0.5. At 3 it stays loop 2, at its very end,
    // instead of the start of a fourth.
    const int loop = isOver ? std::max(tween.loops, 1) - 1 : int(time / tween.duration);
    const double inLoop = isOver ? tween.duration : time - loop * tween.duration;
    if (tween.kind == TweenState::Kind::Sequence)
        PlayParts(tween, loop, inLoop);
    else
        Show(tween, tween.loopKind == Loop::BackAndForth && loop % 2 ? tween.duration - inLoop : inLoop);
    if (!tween.dead) Tell(tween, tween.onUpdate);
    return isOver;
}

void Tweens::Show(TweenState& tween, double time) {
    if (tween.kind == TweenState::Kind::Call || !tween.HasTarget()) return;
    // A movement that takes no time shows its end at once.
    const float part = tween.duration > 0 ? float(time / tween.duration) : 1;
    const float t = tween.curve.IsEmpty() ? Eased(tween.ease, part, tween.overshoot) : tween.curve.At(part);
    TweenValue value = tween.from;
    switch (tween.kind) {
        case TweenState::Kind::Punch:
            for (std::size_t i = 0; i < value.size(); ++i)
                value[i] += tween.to[i] * Punched(t, tween.vibrations, tween.elasticity);
            break;
        case TweenState::Kind::Shake:
            for (std::size_t i = 0; i < value.size(); ++i)  // each number of each movement shakes differently
                value[i] += tween.to[i] * Shaken(tween.id * 64 + i * 1000, t, tween.vibrations);
            break;
        case TweenState::Kind::Path: {
            const Vector3 place = tween.path.At(t);
            value = {place.x, place.y, place.z};
            if (tween.hasNose) {
                const Vector3 ahead = tween.path.DirectionAt(t);
                const float angle = std::atan2(ahead.y, ahead.x) * 180 / std::numbers::pi_v<float> - tween.nose;
                // Where the path has no direction, the angle would mean nothing, so the node keeps
                // the one it has.
                if (ahead.Length() > 0) static_cast<Node*>(tween.target)->SetAngle(angle);
            }
            break;
        }
        default:
            for (std::size_t i = 0; i < value.size(); ++i) value[i] = Lerp(tween.from[i], tween.to[i], t);
    }
    if (tween.kind == TweenState::Kind::Jump) {
        // Each hop is a parabola on top of the straight way. With 2 hops, t = 0.25 is the middle
        // of the first, where 4 * 0.5 * 0.5 gives the full height; at t = 1 it is 0 again.
        const float inJump = t * tween.vibrations - std::floor(t * tween.vibrations);
        value[1] += tween.height * 4 * inJump * (1 - inJump);
    }
    if (tween.snapping)
        for (float& number : value) number = std::round(number);
    if (tween.property)
        tween.property->set(tween.target, value);
    else
        Tell(tween, tween.changed, value[0]);
}

void Tweens::AddPart(TweenState& sequence, TweenState& part, double start) {
    part.isPart = true;
    part.lastNow = 0;
    if (part.speed > 0) {  // the sequence must know how long it takes
        const TweenValue to = part.to;
        Begin(part);
        // Begin was needed only to measure the way. It runs again when the part's turn comes, so
        // the goal goes back to what was given, or a relative one would be added twice. The
        // duration found now stays, as the speed is cleared.
        part.to = to;
        part.begun = false;
        part.speed = 0;
    }
    sequence.parts.push_back({&part, start});
    sequence.lastStart = start;
    sequence.duration = std::max(sequence.duration, start + part.delay + part.WholeDuration());
}

void Tweens::PlayParts(TweenState& sequence, int loop, double time) {
    const bool isBackAndForth = sequence.loopKind == Loop::BackAndForth;
    // Loops that a long frame has skipped are played to their end one by one, so the completion
    // calls of their parts still come. Going to -1 then rewinds the parts for the next loop.
    while (sequence.partsLoop < loop && !sequence.dead) {
        PlayPartsTo(sequence, isBackAndForth && sequence.partsLoop % 2 ? 0 : sequence.duration);
        if (!isBackAndForth) PlayPartsTo(sequence, -1);
        ++sequence.partsLoop;
    }
    sequence.partsLoop = loop;
    // In odd loops there and back, the time is mirrored: 0.5 into a loop of 2 seconds is 1.5 for
    // the parts.
    PlayPartsTo(sequence, isBackAndForth && loop % 2 ? sequence.duration - time : time);
}

void Tweens::PlayPartsTo(TweenState& sequence, double time) {
    const bool isForward = time >= sequence.partsTime;
    sequence.partsTime = time;
    const std::size_t count = sequence.parts.size();
    for (std::size_t i = 0; i < count && !sequence.dead; ++i) {
        // Backwards, the parts go in reverse, so where two change the same thing, the earlier one
        // has the last word. The entry is copied because callbacks may add parts and move the
        // list.
        const TweenPart part = sequence.parts[isForward ? i : count - 1 - i];
        TweenState& tween = *part.tween;
        const double clock = time - part.start;
        if (tween.dead) continue;
        if (isForward) {
            if (tween.ended || clock + Rounding < 0) continue;
            tween.ended = Seek(tween, std::max(clock, 0.0));
            if (tween.ended && !tween.dead) Tell(tween, tween.onComplete);
        } else if (tween.begun && clock < tween.delay + tween.WholeDuration()) {
            // Time has gone back to before the end of this part, so it may end, and make its call,
            // once more.
            tween.ended = false;
            Seek(tween, clock);
        }
    }
}

void Tweens::Rewind(TweenState& tween) {
    tween.clock = 0;
    tween.ended = false;
    // What Begin has found is kept, so the movement starts from the same value each time.
    if (!tween.begun) return;
    if (tween.kind == TweenState::Kind::Sequence) {
        PlayPartsTo(tween, -1);
        tween.partsLoop = 0;
    } else {
        Show(tween, 0);
    }
}

void Tweens::Stop(TweenState& tween, Ending ending) {
    if (ending == Ending::Silent) {
        tween.dead = true;
        return;
    }
    // An endless movement ends with its current loop: at 2.5 seconds in loops of 1 second, it gets
    // 3 loops.
    if (tween.loops < 0) tween.loops = tween.duration > 0 ? int(std::max(0.0, tween.clock) / tween.duration) + 1 : 1;
    if (tween.HasTarget()) {
        // The end in the next line depends on the duration, which a speed gives only here.
        if (!tween.begun) Begin(tween);
        Seek(tween, tween.delay + tween.WholeDuration());
    }
    // The update call during Seek may have stopped it already.
    if (!tween.dead) Finish(tween);
}
