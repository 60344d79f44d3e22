#pragma once

#include "runtime/motion/Rig.h"

// One clip, once, with a call at its end. The call also comes when the clip does not exist or is replaced.
namespace RigboneUtilities {

inline void SetAnimation(Rig& rig, int trackIndex, std::string_view animationName, Delegate<> onCompleted) {
    rig.Play(animationName, {.track = trackIndex}, std::move(onCompleted));
}
// After the one that plays.
inline void AddAnimation(Rig& rig, int trackIndex, std::string_view animationName, Delegate<> onCompleted) {
    rig.Queue(animationName, 0.1f, {.track = trackIndex}, std::move(onCompleted));
}

}  // namespace RigboneUtilities
