#pragma once

#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Pointer.h"
#include "runtime/motion/Rig.h"

namespace Rambo {

struct Waypoint {
    void Describe(Fields& field);

    Vector2 position;  // relative to the spawner
    float delay = 0;   // seconds for which the thief looks around there
};

struct WaypointPath {
    void Describe(Fields& field);

    std::vector<Waypoint> points;
};

// A thief who walks through the orchard. The player can chase him away once. Otherwise he leaves at the end of his way.
class Mob : public Base, public PressHandler {
  public:
    void Setup(const WaypointPath& newPath, Delegate<Mob&> newOnTap);

    void OnPress(const PointerEvent&) override;
    void OnRelease(const PointerEvent&) override {}

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Routine Walk();
    Routine Leave(float seconds);
    void Face(float direction);

    WaypointPath path;
    Delegate<Mob&> onTap;
    bool isLeaving = false;

    float speed = 100;  // units in a second
    std::vector<std::string> skins;
    Ref<Rig> view;
    Ref<CanvasGroup> image;
};

// Lets thieves into the orchard, one after the other.
class MobSpawner : public Base {
  public:
    void Setup(Question<bool> newCanSpawn, Delegate<Mob&> newOnTapTarget);

    void Describe(Fields& field) override;

  private:
    Routine Run();
    void Spawn();

    Question<bool> canSpawn;
    Delegate<Mob&> onTapTarget;

    Vector2 startupTime;  // in seconds: the least and the most
    Vector2 cooldownTime;
    Ref<Mob> targetMolde;
    std::vector<WaypointPath> paths;
};

}  // namespace Rambo
