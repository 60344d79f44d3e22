/*
 * Spawns thieves at random intervals and runs the life of each. MobSpawner::Run waits, asks
 * canSpawn and copies the template; Setup gives the copy a path, a skin and a tap callback, and
 * Start lets it grow and begins Walk. Both the end of the walk and a tap lead to Leave, which
 * fades the thief out and destroys his node. They share isLeaving, so only one of the two endings
 * takes place.
 */
#include "liveops/events/orchardguard/lobby/Mob.h"

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Rambo {

const Named<Mob, Base> named("Mob");
const Named<MobSpawner, Base> namedSpawner("MobSpawner");

// --- A thief

void Mob::Setup(const WaypointPath& newPath, Delegate<Mob&> newOnTap) {
    path = newPath;
    onTap = std::move(newOnTap);
    GetNode().SetPosition(path.points.at(0).position);
    view->SetSkin(skins.at(Random::Shared().Index(skins.size())));
}

void Mob::Start() {
    GetNode().SetScale(0);
    ScaleTo(GetNode(), 1, 0.3f).SetEase(Ease::OutBack);
    StartRoutine(Walk());
}

Routine Mob::Walk() {
    // A delay belongs to the point he is about to leave, so that of the last point is not used.
    // With delays 1, 0 and 2 he pauses once, at the first point.
    for (std::size_t next = 1; next < path.points.size(); ++next) {
        if (path.points[next - 1].delay > 0) {
            view->Play("idle", {.loop = true, .fade = 0.15f});
            co_await Seconds(path.points[next - 1].delay);
        }
        const Vector2 place = path.points[next].position;
        Face(place.x - GetNode().Position().x);
        view->Play("walk", {.loop = true, .fade = 0.15f});
        co_await MoveTo(GetNode(), place, UnitsPerSecond(speed)).SetEase(Ease::Linear).Ended();
    }
    // Set before the fade, so that a tap during it no longer counts.
    isLeaving = true;
    co_await Leave(0.4f);
}

// A thief who walks straight up or down keeps looking the way he looked before.
void Mob::Face(float direction) {
    if (direction != 0) view->GetNode().SetScale({direction < 0 ? -1.f : 1.f, 1, 1});
}

void Mob::OnPress(const PointerEvent&) {
    // The exchange tests and sets in one step: a second press finds true and returns, so onTap
    // runs at most once for a thief.
    if (std::exchange(isLeaving, true)) return;
    StopRoutines();
    StopMotion(GetNode());
    // The press may interrupt the growth begun in Start, which would leave him at a partial size.
    GetNode().SetScale(1);
    view->Play("fly-away");
    // The fade lasts as long as the animation, so the node is not destroyed before it has played.
    StartRoutine(Leave(view->LengthOf("fly-away")));
    onTap(*this);
}

Routine Mob::Leave(float seconds) {
    co_await FadeTo(*image, 0, seconds).SetEase(Ease::InQuad).Ended();
    GetNode().Destroy();
}

void Mob::Describe(Fields& field) {
    Base::Describe(field);
    field("speed", speed);
    field("skins", skins);
    field("view", view);
    field("image", image);
}

// --- The spawner

void MobSpawner::Setup(Question<bool> newCanSpawn, Delegate<Mob&> newOnTapTarget) {
    canSpawn = std::move(newCanSpawn);
    onTapTarget = std::move(newOnTapTarget);
    StartRoutine(Run());
}

Routine MobSpawner::Run() {
    Random& chance = Random::Shared();
    co_await Seconds(chance.Range(startupTime.x, startupTime.y));
    for (;;) {
        // The question is asked anew in each round, and a refusal still costs a full cooldown.
        if (canSpawn()) Spawn();
        co_await Seconds(chance.Range(cooldownTime.x, cooldownTime.y));
    }
}

void MobSpawner::Spawn() {
    Node& thief = targetMolde->GetNode().Copy(GetNode());
    thief.SetName("thief");
    thief.SetActive(true);
    thief.Get<Mob>()->Setup(paths.at(Random::Shared().Index(paths.size())), onTapTarget);
}

void MobSpawner::Describe(Fields& field) {
    Base::Describe(field);
    field("startupTime", startupTime);
    field("cooldownTime", cooldownTime);
    field("targetMolde", targetMolde);
    field("paths", paths);
}

void WaypointPath::Describe(Fields& field) { field("points", points); }

void Waypoint::Describe(Fields& field) {
    field("position", position);
    field("delay", delay);
}

}  // namespace Rambo
