#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "runtime/motion/Curve.h"
#include "runtime/motion/Tween.h"

// Up to four numbers: a place, a colour, a volume.
using TweenValue = std::array<float, 4>;

// Something of a node or script that can be changed over time.
struct TweenProperty {
    TweenValue (*get)(void* target);
    void (*set)(void* target, const TweenValue& value);
};

struct TweenPart {
    TweenState* tween;
    double start;
};

// The movement behind a Tween. `clock` runs from its start through its delay and all its loops.
struct TweenState {
    enum class Kind { To, Jump, Path, Punch, Shake, Sequence, Call };

    std::uint64_t id = 0;
    Kind kind = Kind::To;

    // What moves: a property of `target`, or the number that `changed` is called with.
    const TweenProperty* property = nullptr;
    void* target = nullptr;
    LifeWatch life;
    const Node* node = nullptr;
    const Script* script = nullptr;
    Delegate<float> changed;

    TweenValue from{}, to{};
    bool relative = false;
    bool shortWay = false;  // angles change the short way round
    bool snapping = false;
    float height = 0;      // of a jump
    float vibrations = 0;  // of a whole punch or shake; for a jump, how many jumps
    float elasticity = 1;
    bool hasNose = false;
    float nose = 0;
    std::vector<BezierStep> steps;
    BezierPath path;

    double duration = 0;  // of one loop
    float speed = 0;      // if there is one, the duration follows from it at the beginning
    float delay = 0;
    int loops = 1;
    Loop loopKind = Loop::Restart;
    Ease ease = Ease::OutQuad;
    float overshoot = UsualOvershoot;
    Curve curve;

    std::vector<TweenPart> parts;  // of a sequence
    double lastStart = 0;          // where its last part begins
    double partsTime = 0;          // up to where the parts have been played
    int partsLoop = 0;

    Delegate<> onUpdate;
    Delegate<> onComplete;

    double lastNow = 0;
    double clock = 0;
    bool realTime = false;
    bool paused = false;
    bool begun = false;
    bool ended = false;   // a part of a sequence may begin again after that
    bool dead = false;    // stopped, or over for good
    bool isPart = false;  // of a sequence, which plays it

    bool HasTarget() const { return changed || life.IsLiving() || kind == Kind::Sequence || kind == Kind::Call; }
    double WholeDuration() const {
        return loops >= 0 ? duration * loops : duration > 0 ? std::numeric_limits<double>::infinity() : 0;
    }
};

// All movements of the runtime. A step allocates nothing, and callbacks may start and stop any of them.
class Tweens {
  public:
    static Tweens& Current();

    TweenState& Add(TweenState::Kind kind);
    TweenState* Find(std::uint64_t id) const;
    static Tween HandleOf(const TweenState& tween) { return Tween(tween.id); }

    void Step();
    void Stop(TweenState& tween, Ending ending);
    void Rewind(TweenState& tween);
    void AddPart(TweenState& sequence, TweenState& part, double start);

    template <class Matches>
    bool HasAny(Matches matches) const {
        return std::ranges::any_of(states, [&](const auto& tween) { return !tween->dead && matches(*tween); });
    }
    // Does not stop movements that completion calls start meanwhile.
    template <class Matches>
    void StopAll(Matches matches, Ending ending) {
        std::vector<std::uint64_t> found;
        for (const auto& tween : states)
            if (!tween->dead && matches(*tween)) found.push_back(tween->id);
        for (const std::uint64_t id : found)
            if (TweenState* tween = Find(id)) Stop(*tween, ending);
    }

  private:
    void Advance(TweenState& tween);
    void Begin(TweenState& tween);
    bool Seek(TweenState& tween, double clock);  // true when it has reached its end
    void Show(TweenState& tween, double time);
    void PlayParts(TweenState& sequence, int loop, double time);
    void PlayPartsTo(TweenState& sequence, double time);
    void Finish(TweenState& tween);
    void Free(TweenState& tween);

    std::vector<std::unique_ptr<TweenState>> states;  // the lower half of an id, less one, is the place here
    std::vector<std::uint32_t> free;
    std::vector<TweenState*> running;  // parts of sequences are not in it
};
