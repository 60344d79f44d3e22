#pragma once

#include <string>
#include <vector>

#include "runtime/motion/Rig.h"

// Plays one of a rig's clips, by its number or by chance out of a group. Each call gives back the clip that now plays.
class SimpleAnimation : public Script {
  public:
    struct AnimationData {
        std::string name;
        int id = 0;
        int group = 0;
        int chance = 1;  // how often it lies in its group's hat
        void Describe(Fields& field);
    };
    enum class Mode { StopPrevious = 0, DiscardNext = 1 };  // what happens while a clip still runs

    const std::string& Play(const AnimationData& animation);
    const std::string& PlayById(int id);  // runs on if it is the one that plays
    const std::string& PlayRandom(int group, Mode mode);

    void Describe(Fields& field) override;

  private:
    Ref<Rig> target;
    std::vector<AnimationData> animations;
    std::string lastState;
    int lastId = -1;
    double endsAt = 0;  // the clip started last
};
