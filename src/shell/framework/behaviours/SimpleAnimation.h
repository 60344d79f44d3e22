#pragma once

#include <string>
#include <vector>

#include "runtime/motion/Rig.h"

// Plays one of a rig's clips, chosen by its number or at random from a group. Each call returns the clip that now
// plays.
class SimpleAnimation : public Script {
  public:
    struct AnimationData {
        std::string name;
        int id = 0;
        int group = 0;
        int chance = 1;  // its weight when a clip of the group is drawn
        void Describe(Fields& field);
    };
    enum class Mode { StopPrevious = 0, DiscardNext = 1 };  // what happens while a clip still runs

    const std::string& Play(const AnimationData& animation);
    const std::string& PlayById(int id);  // a clip that is already playing goes on
    const std::string& PlayRandom(int group, Mode mode);

    void Describe(Fields& field) override;

  private:
    Ref<Rig> target;
    std::vector<AnimationData> animations;
    std::string lastState;
    int lastId = -1;
    double endsAt = 0;  // when the clip that was started last ends
};
