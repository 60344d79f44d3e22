#pragma once

#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/RoutineRunner.h"
#include "runtime/scene/SceneTree.h"

// The runtime's own parts, for its own sources: they are reached through Node, Script, Scenes and Input.
struct RuntimeParts {
    FrameCalls calls;
    RoutineRunner routines;
    SceneTree tree;
};
