/*
 * Shows and sounds what rainbows do: energy flying to the meter, new pieces flying out of it,
 * combo numbers, and the beams of rainbows that go off. The public methods start a motion or a
 * routine and return at once, and the delegates they are given report when a step is reached.
 * ActivateOne and ActivateTwo gather their beams in a local list, wait while they charge and then
 * burst them together through Explode. The flights to and from the meter refresh its fill after
 * the caller's delegate has run.
 */
#include "board/view/hud/RainbowPresentationHandler.h"

#include <algorithm>

#include "board/model/CellStack.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/components/DestructionExtraInfo.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "board/view/ViewOf.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "foundation/base/MathExtra.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"

const Named<RainbowPresentationHandler, Base> named("Zoror3.Presentation.Gameplay.RainbowPresentationHandler");

namespace {

constexpr float ChargingTime = 0.7f;  // seconds from the last beam until all of them burst
// Negative on purpose: ActivateOne tests for zero or more, so a delay of 0 still strikes a second
// colour, without a pause.
constexpr float NoSecondColor = -1;   // in place of the time until the second colour is struck

Color ColorOf(TileColor color) {
    switch (color) {
        case TileColor::Blue:
            return {0, 0, 1, 1};
        case TileColor::Green:
            return {0, 1, 0, 1};
        case TileColor::Pink:
            return {1, 0.44f, 0.82f, 1};
        case TileColor::Purple:
            return {0.88f, 0, 0.96f, 1};
        case TileColor::Red:
            return {1, 0, 0, 1};
        case TileColor::Yellow:
            return {1, 0.921569f, 0.015686f, 1};
        default:
            return Color::White;
    }
}

// The first tile, in the order of Stack(), that is a Nut or has a colour decides. An uncoloured
// tile followed by a red one gives red, a Nut followed by a red one gives white, and a stack with
// neither gives blue.
Color ColorFor(const TileStack& target) {
    for (const Tile& tile : target.Stack()) {
        if (As<Nut>(tile)) return Color::White;
        if (const auto color = tile.componentCache.colorComponent) return ColorOf(color->color);
    }
    return ColorOf(TileColor::Blue);
}

// Also works for a tile that has already left the board.
Vector3 PlaceOf(const Tile& tile) {
    const Ptr<TilePresenter> view = PresenterOf(tile);
    // A tile without a presenter must carry TileDestructionExtraInfo, whose parent still tells
    // where it stood.
    return (view ? view->GetNode() : ViewOf(*tile.GetComponent<TileDestructionExtraInfo>()->parent)).WorldPosition();
}

// Takes the sound as a pointer to a member function, so that the check for a missing sound manager
// stands in one place. Without a manager the effects run silently.
void Play(void (GameplaySoundManager::*sound)(const Rainbow&), const Rainbow& rainbow) {
    if (ServiceLocator::Has<GameplaySoundManager>()) (ServiceLocator::Find<GameplaySoundManager>().*sound)(rainbow);
}

}  // namespace

void RainbowPresentationHandler::OnCreated() {
    // Needs comboMolde and outSideTransform, so both have to be set before this is called.
    comboPresneterPool.emplace(*comboMolde, *outSideTransform);
    comboPresneterPool->Reserve(1);
}

// --- The meter

void RainbowPresentationHandler::HandleEnergyFlow(ExplosiveTile& tile, Delegate<> onCompleted) {
    Node& energy = eneryParticleMolde->GetNode().Copy(*effectContainer);
    energy.SetActive(true);
    energy.SetWorldPosition(PlaceOf(tile));
    ::MoveTo(energy, rainbowGeneratorPresenter->Center(), UnitsPerSecond(eneryMovementSpeed), Space::World)
        .SetDelay(0.5f)
        .OnComplete({*this, [this, energy = Ref(energy), onCompleted] {
                         // The delegate goes first, so that a change it makes to the energy is
                         // seen by the fill read right after it.
                         onCompleted();
                         rainbowGeneratorPresenter->UpdateFillAmount();
                         // If the particles are gone by now, there is nothing left to fade, but
                         // the delegate and the meter have been served.
                         if (!energy) return;
                         energy->Get<Particles>()->Stop();
                         energy->Destroy(1.5f);  // when its trail has faded
                     }});
}

// Inside this class the name hides the free MoveTo of the tweens, which is why HandleEnergyFlow
// has to write ::MoveTo.
void RainbowPresentationHandler::MoveTo(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) {
    const auto onPlaced = [this, onPlacedAction] {
        onPlacedAction();
        rainbowGeneratorPresenter->UpdateFillAmount();
    };
    rainbowGeneratorPresenter->MoveTilePresentationTo(tileTypeToMove, ViewOf(target).WorldPosition(), *effectContainer,
                                                      rainbowMovementInfo, {*this, onPlaced});
    // Read as the flight begins and again on landing, because the system may owe a rainbow at one
    // moment and not at the other.
    rainbowGeneratorPresenter->UpdateFillAmount();
}

void RainbowPresentationHandler::HandleCombo(Tile& tile, int comboNumber) {
    // One piece alone is no combo and gets no number.
    if (comboNumber < 2) return;
    RainbowExplosionComboPresenter& combo = comboPresneterPool->Acquire();
    Node& view = combo.GetNode();
    // The parent is set before the position is read, because the limit below compares the local
    // place with the container's own rectangle.
    view.SetParent(*effectContainer);
    view.SetWorldPosition(PlaceOf(tile));
    constexpr float RoomAbove = 90;  // the number rises
    const Vector3 place = view.Position();
    // Lowers a number that would start too near the upper edge. With the top at 600 the limit is
    // 510: a place at 550 comes down to 510, one at 300 stays.
    view.SetPosition({place.x, std::min(place.y, effectContainer->LocalRect().Top() - RoomAbove), place.z});
    // The presenter goes back to the pool for the next combo, so it must not be used after this
    // callback.
    combo.Setup(comboNumber, {*this, [this, &combo] { comboPresneterPool->Release(combo); }});
}

// --- Rainbows that go off

void RainbowPresentationHandler::HandleSingleRainbowActivation(Rainbow& rainbow, Targets targets,
                                                               Delegate<> onCompleted) {
    // The targets are copied into vectors because the routine goes on after this call has
    // returned. The rainbow is passed by reference and has to live until the routine is done.
    StartRoutine(ActivateOne(rainbow, {targets.begin(), targets.end()}, NoSecondColor, {}, std::move(onCompleted)));
}

void RainbowPresentationHandler::HandleDoubleRainbowActivation(Rainbow& rainbow, float secondSeletctionDelay,
                                                               Targets firstSelectionTargets,
                                                               Targets secondSelectionTargets, Delegate<> onCompleted) {
    // Both selections are copied now, though the second is struck much later, so some of its
    // targets may be destroyed by then. SendBeams passes over those.
    StartRoutine(ActivateOne(rainbow, {firstSelectionTargets.begin(), firstSelectionTargets.end()},
                             secondSeletctionDelay, {secondSelectionTargets.begin(), secondSelectionTargets.end()},
                             std::move(onCompleted)));
}

void RainbowPresentationHandler::HandleTwoRainbowsMatchedActivation(Rainbow& rainbow1, Rainbow& rainbow2,
                                                                    Delegate<> onCompleted) {
    StartRoutine(ActivateTwo(rainbow1, rainbow2, std::move(onCompleted)));
}

void RainbowPresentationHandler::HandleDoubleRainbowTwoWaveActivation(Rainbow& rainbow1, Rainbow& rainbow2,
                                                                      float secondWaveDelay,
                                                                      Delegate<> onFirstWaveExploded,
                                                                      Delegate<> onSecondWaveCharging,
                                                                      Delegate<> onSecondWaveExploded) {
    StartRoutine(ActivateTwoTwice(rainbow1, rainbow2, secondWaveDelay, std::move(onFirstWaveExploded),
                                  std::move(onSecondWaveCharging), std::move(onSecondWaveExploded)));
}

// Beams of the first colour keep hovering while the second is struck, and all burst together. With
// 10 targets in each selection and a delay of 0.3, the burst comes after about 1.2 + 0.3 + 1.2 =
// 2.7 seconds.
Routine RainbowPresentationHandler::ActivateOne(Rainbow& rainbow, TileStacks first, float secondDelay,
                                                TileStacks second, Delegate<> onCompleted) {
    Play(&GameplaySoundManager::PlaySingleRainbowChargeEffectFor, rainbow);
    Effects effects;
    co_await SendBeams(rainbow, std::move(first), effects);
    if (secondDelay >= 0) {
        co_await Seconds(secondDelay);
        co_await SendBeams(rainbow, std::move(second), effects);
    }
    Explode(effects);
    Play(&GameplaySoundManager::PlaySingleRainbowExplosionEffectFor, rainbow);
    // Called in the same step as the burst, not when the explosions have finished.
    onCompleted();
}

// Sends a beam every 0.05 seconds and then waits for the charge: 10 targets take 10 × 0.05 + 0.7 =
// 1.2 seconds. The beams are added to the caller's list and left hovering; bursting them is up to
// the caller.
Routine RainbowPresentationHandler::SendBeams(Rainbow& rainbow, TileStacks targets, Effects& effects) {
    const Node& origin = ViewOf(rainbow);
    PresenterOf(rainbow)->Play("activate");
    // One colour serves the whole selection. It is taken before the shuffle, so it comes from the
    // first target as the caller ordered them.
    const Color color = targets.empty() ? Color::White : ColorFor(*targets.front());
    // A beam to the rainbow's own place, so that the rainbow bursts along with its targets.
    effects.push_back(SendBeam(origin, origin.WorldPosition(), color));
    MathExtra::Shuffle(targets, Random::Shared());
    constexpr double interval = 0.05;
    double next = Time::Now();
    for (const Ptr<TileStack> target : targets) {
        if (target->IsDestroyed()) continue;  // it may have been destroyed while the first colour was struck
        effects.push_back(SendBeam(origin, ViewOf(*target).WorldPosition(), color));
        next += interval;  // counted from the last beam, so that a late frame delays nothing
        // If the wait for the beam due at 0.05 ends at 0.12, that beam leaves late, next becomes
        // 0.10 and is already past, so another leaves at once. Then next is 0.15 and the wait is
        // 0.03 seconds.
        if (next > Time::Now()) co_await Seconds(float(next - Time::Now()));
    }
    co_await Seconds(ChargingTime);
}

Routine RainbowPresentationHandler::ActivateTwo(Rainbow& rainbow1, Rainbow& rainbow2, Delegate<> onCompleted) {
    Effects effects;
    Vector3 middle;
    for (const Rainbow* rainbow : {&rainbow1, &rainbow2}) {
        const Node& view = ViewOf(*rainbow);
        effects.push_back(SendBeam(view, view.WorldPosition(), Color::White));
        // Half of each place adds up to the point between them: x of 100 and 300 gives 50 + 150 =
        // 200.
        middle += view.WorldPosition() * 0.5f;
        PresenterOf(*rainbow)->Play("activate");
    }
    Play(&GameplaySoundManager::PlayDoubleRainbowChargeEffectFor, rainbow1);
    co_await Seconds(ChargingTime);
    Node& explosion = doubleRainbowExplosionParticleMolde->Copy(*effectContainer);
    explosion.SetWorldPosition(middle);
    // Switched on after it has been placed, so that it does not show at the place of the original
    // first.
    explosion.SetActive(true);
    Explode(effects);
    Play(&GameplaySoundManager::PlayDoubleRainbowExplosionEffectFor, rainbow1);
    onCompleted();
}

// Runs the same pair twice, so both rainbows must still have their views when the second wave
// starts. With a delay of 1 second, onFirst comes at 0.7, onCharging at 1.7 and onSecond at 2.4.
Routine RainbowPresentationHandler::ActivateTwoTwice(Rainbow& rainbow1, Rainbow& rainbow2, float secondWaveDelay,
                                                     Delegate<> onFirst, Delegate<> onCharging, Delegate<> onSecond) {
    co_await ActivateTwo(rainbow1, rainbow2, std::move(onFirst));
    co_await Seconds(secondWaveDelay);
    onCharging();
    co_await ActivateTwo(rainbow1, rainbow2, std::move(onSecond));
}

// Callers keep the result as a Ref, because the beam destroys its own node some time after it has
// burst.
RainbowTargetActivationEffect& RainbowPresentationHandler::SendBeam(const Node& rainbow, Vector3 target, Color color) {
    Node& beam = rainbowTargetActivationEffectMolde->GetNode().Copy(*effectContainer);
    beam.SetWorldPosition(rainbow.WorldPosition());
    beam.SetActive(true);
    RainbowTargetActivationEffect& effect = *beam.Get<RainbowTargetActivationEffect>();
    effect.Setup(target, color);
    return effect;
}

void RainbowPresentationHandler::Explode(const Effects& effects) {
    // A beam whose node has already gone is passed over.
    for (const Ref<RainbowTargetActivationEffect>& effect : effects)
        if (effect) effect->Explode();
}

void RainbowPresentationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("outSideTransform", outSideTransform);
    field("comboMolde", comboMolde);
    field("eneryMovementSpeed", eneryMovementSpeed);
    field("rainbowMovementInfo", rainbowMovementInfo);
    field("rainbowGeneratorPresenter", rainbowGeneratorPresenter);
    field("rainbowTargetActivationEffectMolde", rainbowTargetActivationEffectMolde);
    field("doubleRainbowExplosionParticleMolde", doubleRainbowExplosionParticleMolde);
    field("eneryParticleMolde", eneryParticleMolde);
    field("effectContainer", effectContainer);
}
