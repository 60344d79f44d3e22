#pragma once

#include "runtime/motion/Rig.h"

// Plays a clip once and calls back at its end. The call also comes if the clip does not exist or is replaced.
namespace RigboneUtilities {

inline void SetAnimation(Rig& rig, int trackIndex, std::string_view animationName, Delegate<> onCompleted) {
    rig.Play(animationName, {.track = trackIndex}, std::move(onCompleted));
}
// Plays a clip shortly after the current one has ended.
inline void AddAnimation(Rig& rig, int trackIndex, std::string_view animationName, Delegate<> onCompleted) {
    constexpr float Pause = 0.1f;  // seconds
    rig.Queue(animationName, Pause, {.track = trackIndex}, std::move(onCompleted));
}

}  // namespace RigboneUtilities
