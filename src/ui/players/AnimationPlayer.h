#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"

// Plays one clip at a time on its node's rig. `onCompleted` is also called when another clip replaces this one.
class AnimationPlayer : public Base {
  public:
    void Play() { Play(animationName); }
    void Play(std::string_view name, Delegate<> onCompleted = {});
    void PlayClip(std::string name) { Play(name); }  // for templates
    void Stop();

    void Describe(Fields& field) override;

  private:
    std::string animationName;
    Ref<Rig> animationComp;
};

// Starts all particles and rigs on and below its node, again and again.
class EffectPlayer : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Routine Run();

    float duration = 1;
    std::string animationName;
};
